#pragma once

#include "cards/card_table.h"
#include "engine/button.h"
#include "table/trick_pile.h"

// Tien Len Mien Nam: who is first without cards wins. The player raises cards and plays them; what
// he may play the server decides, and it tells every play to all, his own included.
class TienLenTable : public CardTable {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(TrickPile *pile MEMBER m_pile)

public:
    enum class Btn { Fire, Pass, Unselect };
    Q_ENUM(Btn)
    BOUND_LIST(Button, Btn, buttons)

    explicit TienLenTable(QQuickItem *parent = nullptr);

    // "fire", "pass" or "unselect"
    Q_INVOKABLE void stateBtnsAction(const QString &action);

protected:
    void created() override;
    void layCards(const CardGroup &group, Board how) override;
    void enterState(const TableState &state) override;
    QString resultText(const MatchResult &result) const override;

    // What is special about a hand or a play, by the server's name for it.
    static QString getSpecialWinText(const QString &key);
    virtual void showSpecial(Seat *seat, const QString &key, int action);
    void announce(const QString &text);

private:
    void onMove(InMessage &push);
    void onClearCards(InMessage &push);
    void onShowPlayerCard(InMessage &push);
    void onSetPlayerAttr(InMessage &push);

    void fire(const QList<int> &cards);
    void showWhatCanBePlayed();

    TrickPile *m_pile = nullptr;
};
