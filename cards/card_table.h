#pragma once

#include "table/deck.h"
#include "table/seated_table.h"

#include <QSet>

// A table at which everybody holds cards of his own, and those of the others are only counted.
class CardTable : public SeatedTable {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each game has one of its own")
    Q_PROPERTY(Deck *deck MEMBER m_deck)
    Q_PROPERTY(Hand *hand MEMBER m_hand)

public:
    using SeatedTable::SeatedTable;

    // As the game has it: so many cards has everybody who sits there when a match begins, also if
    // the board tells only of the player's own. 0: who isn't on the board doesn't play.
    int cardsEach = 0;

    void clearMatch() override;
    QList<Card *> handOf(const Seat *seat) const override
    {
        return seat == seats()->ownPlace() ? seat->openHand() + m_hand->cards() : seat->openHand();
    }

protected:
    void created() override;
    Step readBoard(InMessage &message, Board how) override;
    // A game lays its board as a whole, or group by group.
    virtual void layBoard(const QList<CardGroup> &groups, Board how);
    virtual void layCards(const CardGroup &group, Board how);
    void layHand(Seat *seat, const CardGroup &group, Board how);
    bool holdsCards() const override { return !m_hand->isEmpty(); }

    // With the cards that he has raised; without any he is told to.
    void playRaised(Command command);
    virtual bool takesOneCard() const { return currentState().kind == 1; }
    // A move of the player's cards. It is shown when the server tells it to all.
    void play(const OutMessage &move, const std::function<void()> &onAccepted = {});
    // The server may also have moved for him while he was busy with his cards.
    void hearOwnMove();

    // At the end he looks at it, and no longer moves anything.
    void restHand();

    // Without those that have left a hand before: where each card is there once, it does so once,
    // however often that is told.
    QList<int> firstSeen(const QList<int> &ids);
    // What isn't known to be there comes out of his stack.
    QList<Card *> takeFromHand(Seat *seat, const QList<int> &ids);
    // From now on he holds these, in this order.
    void setHand(const QList<int> &ids);
    // None where the server only counts them.
    static QList<int> readSetCards(InMessage &push);

    Deck *m_deck = nullptr;
    Hand *m_hand = nullptr;

private:
    bool m_hasPlayed = false; // and the server has accepted it
    QSet<int> m_seen; // in this match
};
