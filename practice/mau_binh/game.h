/*
 * Fits Mau Binh into the course of a MatchGame, which calls deal(), goOn() and moveFor() when
 * their time has come, while the public functions write the board and take requests.
 */
#pragma once

#include "practice/match_game.h"
#include "practice/mau_binh/match.h"

#include <optional>

namespace MauBinh {

// Mau Binh at a table: the match, as its clients hear of it.
class Game : public MatchGame {
public:
    using MatchGame::MatchGame;

    void request(int slot, Session &session, Command command, InMessage &message) override;
    void writeStates(OutMessage &answer) const override { answer.writeByte(0).writeByte(0); }
    void writeBoard(OutMessage &answer, int slot) const override;
    void tellRest(Session &session) const override;
    Clock clock() const override { return Clock::Left; }

private:
    void deal(const QList<int> &players) override;
    void goOn() override;
    void moveFor(int slot, bool isAsleep) override;
    void lay(int slot, const Rows &rows);
    QMap<int, int> places() const;
    void showCards() const;
    void showDuels() const;
    void settle();

    // Empty until the first deal; after a match it stays as it was until the next deal replaces
    // it.
    std::optional<Match> m_match;
};

} // namespace MauBinh
