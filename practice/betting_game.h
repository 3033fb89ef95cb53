#pragma once

#include "practice/betting_round.h"
#include "practice/match_game.h"

#include <limits>
#include <optional>

// Hands that are played for a pot: cards are dealt between rounds of bets, until only one player is
// left or the last ones compare theirs.
class BettingGame : public MatchGame {
public:
    using MatchGame::MatchGame;

    void request(int slot, Session &session, Command command, InMessage &message) override;
    void writeStates(OutMessage &answer) const override;
    void tellRest(Session &session) const override;

protected:
    static constexpr qint64 Unlimited = std::numeric_limits<qint64>::max();
    struct Limits {
        qint64 stack; // what one player can lose in a hand
        qint64 raise;
    };
    virtual Limits limits() const = 0;
    virtual void dealHands(const QList<int> &players) = 0; // and antes or blinds
    // The cards before the next round, told to all; false when everything has been dealt.
    virtual bool dealMore() = 0;
    virtual int opener() const = 0; // of this round
    virtual Cards handAsSeen(int slot, int reader) const = 0;
    virtual int strengthOf(int slot) const = 0; // at the end
    virtual QList<OutMessage> newsOfHands() const = 0; // that are compared
    // To beat any one rival, by what the player of this slot can see.
    virtual double chanceOf(int slot) const = 0;
    // Of whoever ends with as much as he began.
    virtual int placeOfDraw() const = 0;

    const BettingRound &bets() const { return *m_bets; }
    void post(int slot, qint64 amount);
    // The option of the table, in chips, or 0.
    qint64 maxBet() const;
    // Each with what the reader can put in, what this player has put in, and how much of it has been
    // gathered. Who has folded has no cards.
    void writeHands(OutMessage &answer, int reader) const;
    static constexpr int Hidden = 52; // in place of a card
    // How often it holds, with the cards that somebody doesn't see in any order.
    double shareOf(Cards unseen, const std::function<bool(const Cards &)> &holds) const;

private:
    void deal(const QList<int> &players) override;
    void goOn() override;
    void moveFor(int slot, bool isAsleep) override;
    QString objection(int slot, Command command, qint64 amount) const;
    // What the player does whose turn it is, told to all.
    void move(const std::function<void()> &act);
    int stateOfTurn() const;
    void limitTurn(); // chips can be spent elsewhere during a hand
    void endRound();
    void endHand();
    void payOut(const QMap<int, qint64> &shares);

    std::optional<BettingRound> m_bets;
    QList<int> m_playedFor; // since their last turn
    bool m_isCompared = false;
};
