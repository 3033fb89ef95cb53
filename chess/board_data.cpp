#include "chess/board_data.h"

#include "net/in_message.h"

Position readBoard(InMessage &message, const Rules &rules, bool isDealt)
{
    const bool isWestern = rules.rows == rules.columns;
    QList<Position::Piece> pieces;
    for (int left = message.readByte(); left > 0 && message.isOk(); --left) {
        Position::Piece piece;
        piece.id = message.readByte();
        piece.code = message.readByte();
        piece.square = std::max(-1, message.readByte());
        piece.isOpen = message.readByte() == 1 || isWestern;
        if (isDealt && !piece.isOpen)
            piece.code = piece.id;
        if (piece.square < rules.squares())
            pieces << piece;
    }
    if (!isWestern) {
        message.readByte();
        for (int left = message.readByte(); left > 0 && message.isOk(); --left) {
            const int id = message.readByte();
            for (Position::Piece &piece : pieces)
                piece.wasCovered |= piece.id == id;
        }
    }
    const int from = message.readByte();
    const int to = message.readByte();
    return Position(pieces, from, to);
}
