#pragma once

#include "cards/card_table.h"
#include "engine/button.h"

// Phom: whoever is left with the fewest points outside of his sets wins. A player draws a card or
// eats the last discard, discards one, and in his last turn lays his sets down.
class PhomTable : public CardTable {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(Label *shout MEMBER m_shout) // of who has all his cards in sets
    // In this turn, all his sets that the server finds.
    Q_PROPERTY(bool hasLaidDown MEMBER m_hasLaidDown NOTIFY hasLaidDownChanged)

public:
    enum class Btn { Eat, Take, Remove, Drop, DropChosen, Send };
    Q_ENUM(Btn)
    BOUND_LIST(Button, Btn, buttons)
    enum class Spot { Own, Right, Top, Left };
    Q_ENUM(Spot)
    BOUND_LIST(CardLine, Spot, laid)
    BOUND_LIST(CardLine, Spot, discards)

    explicit PhomTable(QQuickItem *parent = nullptr);

Q_SIGNALS:
    void hasLaidDownChanged();

protected:
    void created() override;
    void layBoard(const QList<CardGroup> &groups, Board how) override;
    void layCards(const CardGroup &group, Board how) override;
    void showState() override;
    void makeMove(Command move) override;
    void matchEnded(const QList<MatchResult> &results) override;
    QString resultText(const MatchResult &result) const override;

private:
    CardLine *lineOf(const Seat *seat, int line) const;
    void drawInTime(Seat *seat);
    void markEdible();
    void shadeOwnDiscards();
    void setLaidDown(bool hasLaidDown);

    void onMove(InMessage &push);
    void draw(Seat *seat, const QList<int> &ids, int position);
    void layDown(Seat *seat, const QList<int> &ids);
    bool hasCards(const Seat *seat, int line, const QList<int> &ids) const;
    void putDown(Seat *from, CardLine *line, const QList<int> &ids);
    Card *takeDiscard(const Seat *from, const QList<int> &ids);
    void moveDiscard(const Seat *from, Seat *to, int line, const QList<int> &ids);

    void onSetCards(InMessage &push);
    void onShowPlayerCard(InMessage &push);
    void shoutOver(const Seat *seat);

    Label *m_shout = nullptr;
    bool m_hasBegun = false; // somebody has discarded
    bool m_hasLaidDown = false;
    const CardLine *m_lastDiscards = nullptr; // where the last one lies
};
