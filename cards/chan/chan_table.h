#pragma once

#include "table/deck.h"
#include "table/seated_table.h"

// Chan, with long cards of which there are four each. The player watches his cards: the server
// moves for everybody. At his door lie the cards that others may take, elsewhere his pairs.
class ChanTable : public SeatedTable {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(Deck *deck MEMBER m_deck)
    Q_PROPERTY(Hand *hand MEMBER m_hand)
    Q_PROPERTY(CardLine *shown MEMBER m_shown) // all cards of the winner

public:
    enum class Spot { Own, Right, Top, Left };
    Q_ENUM(Spot)
    BOUND_LIST(CardLine, Spot, doors)
    BOUND_LIST(CardLine, Spot, pairs)

    explicit ChanTable(QQuickItem *parent = nullptr);

protected:
    void created() override;
    Step readBoard(InMessage &message, Board how) override;
    // Whoever leaves is played for, so that he can go at any time.
    bool holdsCards() const override { return false; }
    void enterState(const TableState &) override {}
    QString resultText(const MatchResult &result) const override;

private:
    void layCards(const CardGroup &group, Board how);
    void onMove(InMessage &push);
    QList<Card *> takeFromHand(Seat *seat, const QList<int> &ids);
    void onSpread(InMessage &push);
    void onShowPlayerCard(InMessage &push);

    Deck *m_deck = nullptr;
    Hand *m_hand = nullptr;
    CardLine *m_shown = nullptr;
};
