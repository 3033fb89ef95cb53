#include "chess/rules.h"

#include "chess/chinese_rules.h"
#include "chess/western_rules.h"

const Rules *Rules::of(const QString &game)
{
    static const ChineseRules open(false);
    static const ChineseRules hidden(true);
    static const WesternRules western;
    if (game == u"xiangqi")
        return &open;
    if (game == u"mystery_xiangqi")
        return &hidden;
    return game == u"chess" ? &western : nullptr;
}

std::optional<Position::Step> Rules::step(const Position &position, int from, int to) const
{
    const Position::Piece *piece = position.at(from);
    if (!piece || to < 0 || to >= squares() || to == from)
        return {};
    const Position::Piece *victim = position.at(to);
    return Position::Step{from, to, piece->id, victim ? victim->id : 0};
}

bool Rules::isThreatened(const Position &position, const Position::Piece &piece) const
{
    const int last = position.last().piece;
    return std::ranges::any_of(position.pieces(), [&](const Position::Piece &other) {
        const bool isKnown = other.isOpen || other.id != last; // else it has yet to turn over
        return !other.isTaken() && other.isRed() != piece.isRed() && isKnown
               && targets(position, other).contains(piece.square);
    });
}
