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
    // Either can still be tried when it won't do: the server has the last word.
    Q_PROPERTY(bool canFire MEMBER m_canFire NOTIFY playableChanged)
    Q_PROPERTY(bool canPass MEMBER m_canPass NOTIFY playableChanged)

public:
    enum class Btn { Fire, Pass, Unselect };
    Q_ENUM(Btn)
    BOUND_LIST(Button, Btn, buttons)

    explicit TienLenTable(QQuickItem *parent = nullptr);

    Q_INVOKABLE void unselect() { m_hand->lowerAll(); }

    void clearMatch() override;

Q_SIGNALS:
    void playableChanged();

protected:
    static constexpr int InHand = 1; // the kind of those cards on the board

    void created() override;
    void layCards(const CardGroup &group, Board how) override;
    void showState() override;
    void makeMove(Command move) override;
    void matchEnded(const QList<MatchResult> &results) override;
    virtual bool isMyTurn() const { return currentState().name == QStringLiteral("turn"); }
    QString resultText(const MatchResult &result) const override;
    virtual QString placeText(const MatchResult &result) const;

    // What is special about a hand or a play, by the server's name for it.
    static QString getSpecialWinText(const QString &key);
    virtual void showSpecial(int slot, const QString &key, int action);
    // It says more than a place: it stands there instead, whichever is told first.
    void nameResult(int slot, const QString &text, bool atOnce);
    void announce(const QString &text);

private:
    void onMove(InMessage &push);
    void onClearCards(InMessage &push);
    void onShowPlayerCard(InMessage &push);
    void onSetPlayerAttr(InMessage &push);

    void showWhatCanBePlayed();

    TrickPile *m_pile = nullptr;
    bool m_canFire = false;
    bool m_canPass = false;
    QHash<int, QString> m_specials; // by slot
};
