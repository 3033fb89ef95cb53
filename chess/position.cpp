/*
 * Keeps the pieces of a match and a history to undo its moves. play stores the whole list before
 * it alters anything, so takeBack only has to put that list back, and whatever change did since
 * then goes with it. Taken pieces stay in the list with square -1.
 */
#include "chess/position.h"

#include <algorithm>

Position::Position(const QList<Piece> &pieces, int lastFrom, int lastTo) : m_pieces(pieces)
{
    // With the default of -1 no piece is found, and m_before stays empty.
    if (const Piece *piece = at(lastTo))
        m_before = {lastFrom, lastTo, piece->id};
}

const Position::Piece *Position::at(int square) const
{
    const auto found = std::find_if(m_pieces.begin(), m_pieces.end(), [=](const Piece &piece) {
        return piece.square == square && !piece.isTaken();
    });
    return found == m_pieces.end() ? nullptr : &*found;
}

const Position::Piece *Position::find(int id) const
{
    const auto found = std::find_if(m_pieces.begin(), m_pieces.end(),
                                    [=](const Piece &piece) { return piece.id == id; });
    return found == m_pieces.end() ? nullptr : &*found;
}

Position::Piece *Position::piece(int id)
{
    const Piece *found = std::as_const(*this).find(id);
    // The index is worked out first, because the list may still share its data with the copies in
    // m_moves. The access by index detaches it; writing through found would alter the history.
    return found ? &m_pieces[found - m_pieces.constData()] : nullptr;
}

QList<Position::Piece> Position::taken(bool isRed) const
{
    QList<Piece> taken;
    std::copy_if(m_pieces.begin(), m_pieces.end(), std::back_inserter(taken),
                 [=](const Piece &piece) { return piece.isTaken() && piece.isRed() == isRed; });
    // Being stable, it leaves pieces with the same takenIn, such as 0, in the order of the list.
    std::stable_sort(taken.begin(), taken.end(), [](const Piece &one, const Piece &other) {
        return one.takenIn < other.takenIn;
    });
    return taken;
}

void Position::setCastling(bool red, bool black)
{
    for (Piece &piece : m_pieces)
        piece.hasMoved = !(piece.isRed() ? red : black);
}

void Position::play(const Step &step, const QList<Change> &changes)
{
    m_moves << Move{step, m_pieces};
    if (Piece *victim = piece(step.victim)) {
        victim->wasCovered = !victim->isOpen;
        victim->square = -1;
        // The move is already in m_moves, so the first one counts as 1.
        victim->takenIn = moves();
    }
    const auto put = [this](int id, int square) {
        if (Piece *moving = piece(id)) {
            moving->square = square;
            moving->hasMoved = true;
        }
    };
    put(step.rook, step.rookTo);
    put(step.piece, step.to);
    for (const Change &each : changes)
        change(each);
}

void Position::change(const Change &change)
{
    if (Piece *changed = piece(change.id)) {
        changed->code = change.code;
        changed->isOpen = true;
    }
}

std::optional<Position::Step> Position::takeBack()
{
    if (m_moves.isEmpty())
        return {};
    const Move move = m_moves.takeLast();
    m_pieces = move.pieces;
    return move.step;
}
