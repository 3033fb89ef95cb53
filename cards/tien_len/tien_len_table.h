#pragma once

#include "engine/button.h"
#include "table/deck.h"
#include "table/seated_table.h"
#include "table/trick_pile.h"

// Tien Len Mien Nam: who is first without cards wins. The player raises cards and plays them; what
// he may play the server decides, and it tells every play to all, his own included.
class TienLenTable : public SeatedTable {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(Deck *deck MEMBER m_deck)
    Q_PROPERTY(Hand *hand MEMBER m_hand)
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
    Step readBoard(InMessage &message, Board how) override;
    bool holdsCards() const override { return !m_hand->isEmpty(); }
    void enterState(const TableState &state) override;
    QString resultText(const MatchResult &result) const override;

private:
    void layCards(const CardGroup &group, Board how);
    void onMove(InMessage &push);
    void onClearCards(InMessage &push);
    void onShowPlayerCard(InMessage &push);
    void onSetPlayerAttr(InMessage &push);

    void fire(const QList<int> &cards);
    void showWhatCanBePlayed();

    Deck *m_deck = nullptr;
    Hand *m_hand = nullptr;
    TrickPile *m_pile = nullptr;
    bool m_hasFired = false; // and the server has accepted it
};
