#pragma once

#include "practice/chan/match.h"
#include "practice/match_game.h"

#include <optional>

namespace Chan {

// Chan at a table. Its clients only watch the cards: the server plays for everybody.
class Game : public MatchGame {
public:
    using MatchGame::MatchGame;

    bool needsPlayers() const override { return false; }
    void request(int, Session &, Command, InMessage &) override {}
    void writeStates(OutMessage &answer) const override { answer.writeByte(0).writeByte(0); }
    void writeBoard(OutMessage &answer, int slot) const override;

private:
    enum Line { Stock, Hand, Taken, Door };

    void deal(const QList<int> &players) override;
    void goOn() override;
    void moveFor(int slot, bool isAsleep) override;
    void showMove(int card, int from, Line fromLine, int to, Line toLine) const;
    void settle();

    std::optional<Match> m_match;
};

} // namespace Chan
