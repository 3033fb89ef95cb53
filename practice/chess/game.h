#pragma once

#include "practice/chess/records.h"
#include "practice/chess/table_options.h"
#include "practice/game_table.h"

#include <optional>

namespace Chess {

// Two at a board. The owner starts each match; both have their own clock, which runs on when
// somebody is away.
class Game : public GameRules {
public:
    Game(PracticeServer *server, GameTable &table);

    void joined(int slot) override;
    void left(int slot) override;
    void request(int slot, Session &session, Command command, InMessage &message) override;
    void writeStates(OutMessage &answer) const override { answer.writeByte(0).writeByte(0); }
    void writeBoard(OutMessage &answer, int slot) const override;
    bool isBoardGame() const override { return true; }
    void writeTurn(OutMessage &answer) const override;
    int level(const Account &player) const override;

    // For tests: the next match begins from here.
    std::optional<Board> nextStart;

private:
    void prepare(double pause);
    void inviteOpponent();
    QString obstacleToStart(int slot) const;
    QString obstacleToMove(int slot, const Move &move) const;
    bool canAllPay();
    // He goes on watching.
    void getUp(const Account &player, const QString &why);
    void start();
    void giveTurn();
    void tellCheck() const;
    void think();
    void play(const Move &move);
    void tellMove(const Move &move, const Match::Step &step) const;
    void offerDraw(Side side);
    void end(End end, Side winner = Red);
    void settle();

    bool isBot(int slot) const;
    int secondsLeft(Side side) const;
    void writeMen(OutMessage &answer, int viewer) const;
    void wait(double seconds, std::function<void()> action);

    PracticeServer *const m_server;
    GameTable &m_table;
    const TableOptions m_options;
    Match m_match;
    std::optional<Log> m_log; // of the running match
    double m_clocks[2] = {0, 0};
    double m_turnBegan = 0;
    bool m_offersDraw[2] = {false, false};
    int m_step = 0;
};

} // namespace Chess
