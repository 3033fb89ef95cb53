#pragma once

#include "practice/betting_game.h"

namespace Poker {

// Hold'em: two cards each, blinds, and up to five cards on the board for all.
class Game : public BettingGame {
public:
    using BettingGame::BettingGame;

    void writeBoard(OutMessage &answer, int slot) const override;

private:
    Limits limits() const override;
    void dealHands(const QList<int> &players) override;
    bool dealMore() override;
    int opener() const override;
    Cards handAsSeen(int slot, int reader) const override;
    int strengthOf(int slot) const override;
    QList<OutMessage> newsOfHands() const override;
    double chanceOf(int slot) const override;
    int placeOfDraw() const override { return 10; }

    Cards m_deck;
    Cards m_board;
    QMap<int, Cards> m_hands; // by slot
    int m_dealer = GameTable::Watcher;
    int m_smallBlind = GameTable::Watcher;
    int m_bigBlind = GameTable::Watcher;
};

} // namespace Poker
