#pragma once

#include "practice/match_game.h"
#include "practice/tien_len/match.h"

#include <optional>

namespace TienLen {

// Tien Len at a table: the match, as its clients hear of it.
class Game : public MatchGame {
public:
    using MatchGame::MatchGame;

    void request(int slot, Session &session, Command command, InMessage &message) override;
    void writeStates(OutMessage &answer) const override;
    void writeBoard(OutMessage &answer, int slot) const override;

private:
    void deal(const QList<int> &players) override;
    void goOn() override;
    void moveFor(int slot, bool isAsleep) override;
    void play(const Cards &cards);
    void pass();
    void settle();

    std::optional<Match> m_match;
    const Account *m_lastWinner = nullptr;
};

} // namespace TienLen
