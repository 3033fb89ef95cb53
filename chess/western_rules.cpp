#include "chess/western_rules.h"

Rules::Kind WesternRules::kindOf(int code) const
{
    switch (std::abs(code)) {
    case 8:
        return Kind::King;
    case 16:
        return Kind::Queen;
    case 24:
    case 25:
        return Kind::Rook;
    case 32:
    case 33:
        return Kind::Bishop;
    case 40:
    case 41:
        return Kind::Horse;
    default:
        return std::abs(code) >= 48 && std::abs(code) <= 55 ? Kind::Pawn : Kind::None;
    }
}

Position WesternRules::start() const
{
    static constexpr int line[] = {24, 40, 32, 16, 8, 33, 41, 25};
    QList<Position::Piece> pieces;
    for (int column = 0; column < columns; ++column) {
        const int officer = line[column];
        const int pawn = 48 + column;
        pieces << Position::Piece{officer, officer, column, true, false};
        pieces << Position::Piece{pawn, pawn, 8 + column, true, false};
        pieces << Position::Piece{-pawn, -pawn, 48 + column, true, false};
        pieces << Position::Piece{-officer, -officer, 56 + column, true, false};
    }
    return Position(pieces);
}

QList<int> WesternRules::targets(const Position &position, const Position::Piece &piece) const
{
    Reach reach(*this, position, piece);
    const Kind kind = kindOf(piece.code);
    if (kind == Kind::Rook || kind == Kind::Queen) {
        for (const auto &[up, right] : Straight)
            reach.walk(up, right);
    }
    if (kind == Kind::Bishop || kind == Kind::Queen) {
        for (const auto &[up, right] : Diagonal)
            reach.walk(up, right);
    }
    if (kind == Kind::Horse) {
        for (const auto &[up, right] : HorseJumps)
            reach.step(up, right);
    }
    if (kind == Kind::Pawn)
        addPawn(reach, position, piece);
    if (kind == Kind::King) {
        for (const auto &[up, right] : Straight)
            reach.step(up, right);
        for (const auto &[up, right] : Diagonal)
            reach.step(up, right);
        if (mayCastle(position, piece, Side::Queen))
            reach.add(0, -2);
        if (mayCastle(position, piece, Side::King))
            reach.add(0, 2);
    }
    return reach.squares();
}

void WesternRules::addPawn(Reach &reach, const Position &position,
                           const Position::Piece &pawn) const
{
    const int ahead = pawn.isRed() ? 1 : -1;
    const int home = pawn.isRed() ? 1 : rows - 2;
    if (reach.isFree(ahead, 0)) {
        reach.add(ahead, 0);
        if (pawn.square / columns == home && reach.isFree(2 * ahead, 0))
            reach.add(2 * ahead, 0);
    }
    // A pawn that has just gone two squares can be taken where it passed.
    const Position::Step last = position.last();
    const Position::Piece *passing = position.find(last.piece);
    const bool hasPassed = passing && kindOf(passing->code) == Kind::Pawn
                           && passing->isRed() != pawn.isRed()
                           && std::abs(last.to - last.from) == 2 * columns;
    for (const int side : {-1, 1}) {
        if (reach.isEnemy(ahead, side)
            || (hasPassed && reach.square(0, side) == last.to && reach.isFree(ahead, side)))
            reach.add(ahead, side);
    }
}

bool WesternRules::areAtHome(const Position &position, bool isWhite, Side side) const
{
    const int line = isWhite ? 0 : columns * (rows - 1);
    const auto stands = [&](Kind kind, int column) {
        const Position::Piece *piece = position.at(line + column);
        return piece && !piece->hasMoved && kindOf(piece->id) == kind && piece->isRed() == isWhite;
    };
    return stands(Kind::King, 4) && stands(Kind::Rook, side == Side::King ? columns - 1 : 0);
}

bool WesternRules::keepsCastling(const Position &position, bool isWhite) const
{
    return areAtHome(position, isWhite, Side::Queen) || areAtHome(position, isWhite, Side::King);
}

bool WesternRules::mayCastle(const Position &position, const Position::Piece &king, Side side) const
{
    if (!areAtHome(position, king.isRed(), side))
        return false;
    const QList<int> between = side == Side::King ? QList{1, 2} : QList{-1, -2, -3};
    return std::none_of(between.begin(), between.end(),
                        [&](int step) { return position.at(king.square + step); });
}

std::optional<Position::Step> WesternRules::step(const Position &position, int from, int to) const
{
    std::optional<Position::Step> step = Rules::step(position, from, to);
    if (!step)
        return {};
    const Kind kind = kindOf(position.at(from)->code);
    if (kind == Kind::Pawn && !step->victim && from % columns != to % columns) {
        const Position::Piece *passed = position.at(from / columns * columns + to % columns);
        step->victim = passed ? passed->id : 0;
    } else if (kind == Kind::King && std::abs(to - from) == 2) {
        const Position::Piece *rook = position.at(to > from ? from + 3 : from - 4);
        step->rook = rook ? rook->id : 0;
        step->rookTo = (from + to) / 2;
    }
    return step;
}

bool WesternRules::promotes(const Position::Piece &piece, int to) const
{
    return kindOf(piece.code) == Kind::Pawn && to / columns == (piece.isRed() ? rows - 1 : 0);
}
