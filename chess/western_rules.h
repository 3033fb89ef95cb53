/*
 * Fits an eight-by-eight board to the Rules interface. Apart from the start position, its queries
 * get the code, piece or position they judge as arguments, and the class adds no fields of its
 * own, so it keeps nothing itself from one move to the next.
 */
#pragma once

#include "chess/reach.h"

class WesternRules : public Rules {
public:
    WesternRules() : Rules(8, 8) {}

    Kind kindOf(int code) const override;
    Position start() const override;
    QList<int> targets(const Position &position, const Position::Piece &piece) const override;
    std::optional<Position::Step> step(const Position &position, int from, int to) const override;
    bool promotes(const Position::Piece &piece, int to) const override;
    bool keepsCastling(const Position &position, bool isWhite) const override;

private:
    enum class Side { Queen, King };
    // That both stand there since the match began.
    bool areAtHome(const Position &position, bool isWhite, Side side) const;
    bool mayCastle(const Position &position, const Position::Piece &king, Side side) const;
    void addPawn(Reach &reach, const Position &position, const Position::Piece &pawn) const;
};
