#pragma once

#include "practice/match_game.h"
#include "practice/xi_dach/match.h"

#include <optional>

namespace XiDach {

// Xi Dach at a table, whose owner is the dealer: the match, as its clients hear of it.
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

    void bet(int slot, int steps);
    void hit(int slot);
    void stay(int slot);
    // After each move: the player waits, or the next phase begins.
    void follow(int slot, Match::Phase before);

    Cards cardsFor(int reader, int slot, bool isOpen) const;
    void tellDeal();
    void tellPoints(int slot) const;
    void showHand(int slot) const;
    QMap<int, int> grades() const;
    void divideBets();

    std::optional<Match> m_match;
};

} // namespace XiDach
