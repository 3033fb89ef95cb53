/*
 * Reads the server's list of pieces and the two squares after it, in exactly the order in which
 * they are sent. readBoard makes a Position of them, while readsAsStart only judges them and uses
 * up the message as it does so.
 */
#include "chess/board_data.h"

#include "table/table_data.h"

static QList<Position::Piece> readPieces(InMessage &message, const Rules &rules, bool isDealt)
{
    QList<Position::Piece> pieces;
    message.readRows(message.readByte(), [&] {
        Position::Piece piece;
        piece.id = message.readByte();
        piece.code = message.readByte();
        piece.square = std::max(-1, message.readByte());
        piece.isOpen = message.readByte() == 1 || rules.isWestern();
        if (isDealt && (!piece.isOpen || rules.isWestern()))
            piece.code = piece.id;
        // On a board of 64 squares a piece on 63 is kept and one on 64 is dropped.
        if (piece.square < rules.squares())
            pieces << piece;
    });
    // Only these rules send the second list. It has to be read even if none of its ids matches,
    // for the squares of the last move come after it.
    if (!rules.isWestern()) {
        message.readByte();
        message.readRows(message.readByte(), [&] {
            const int id = message.readByte();
            for (Position::Piece &piece : pieces)
                piece.wasCovered |= piece.id == id;
        });
    }
    return pieces;
}

Position readBoard(InMessage &message, const Rules &rules, bool isDealt)
{
    const QList<Position::Piece> pieces = readPieces(message, rules, isDealt);
    const int from = message.readByte();
    const int to = message.readByte();
    return pieces.isEmpty() ? rules.start() : Position(pieces, from, to);
}

bool readsAsStart(InMessage &push, const Rules &rules)
{
    readMatchPoints(push);
    const QList<Position::Piece> pieces = readPieces(push, rules, true);
    const int lastFrom = push.readByte();
    const int lastTo = push.readByte();
    const auto kings = std::ranges::count_if(pieces, [&](const Position::Piece &piece) {
        return rules.kindOf(piece.id) == Rules::Kind::King;
    });
    return kings == 2 || (lastFrom < 0 && lastTo < 0);
}
