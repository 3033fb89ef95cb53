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
    std::optional<bool> castling(const Position &position,
                                 const Position::Piece &king) const override;

private:
    enum class Side { Queen, King };
    // Nothing while the way to the corner is barred, or the corner empty.
    std::optional<bool> mayCastle(const Position &position, const Position::Piece &king,
                                  Side side) const;
    void addPawn(Reach &reach, const Position &position, const Position::Piece &pawn) const;
};
