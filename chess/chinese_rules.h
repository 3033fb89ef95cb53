#pragma once

#include "chess/reach.h"

// In the game with hidden pieces all but the kings begin covered and move by the square on which
// they stand; once they are open, advisors and elephants go wherever they like.
class ChineseRules : public Rules {
public:
    explicit ChineseRules(bool isHidden) : Rules(10, 9), m_isHidden(isHidden) {}

    Kind kindOf(int code) const override;
    Position start() const override;
    QList<int> targets(const Position &position, const Position::Piece &piece) const override;

private:
    void addElephant(Reach &reach, const Position::Piece &piece) const;

    const bool m_isHidden;
};
