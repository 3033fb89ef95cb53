#pragma once

#include "practice/betting_game.h"

namespace XiTo {

// Five cards each, the first one hidden, and a round of bets after every card from the second on.
class Game : public BettingGame {
public:
    using BettingGame::BettingGame;

    void writeBoard(OutMessage &answer, int slot) const override;

private:
    Limits limits() const override;
    void dealHands(const QList<int> &players) override;
    bool dealMore() override;
    int opener() const override; // who shows the best cards
    Cards handAsSeen(int slot, int reader) const override;
    int strengthOf(int slot) const override;
    QList<OutMessage> newsOfHands() const override;
    double chanceOf(int slot) const override;
    int placeOfDraw() const override { return 1; }

    Cards m_deck;
    QMap<int, Cards> m_hands; // by slot
};

} // namespace XiTo
