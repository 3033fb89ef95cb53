/*
 * Reads sides in groups and makes a duel of each two neighbours. A side's total is its own byte
 * plus the points of its rows: 6 with rows of 1, -2 and 3 gives 8.
 */
#include "cards/mau_binh/duels.h"

static DuelSide readSide(InMessage &message)
{
    DuelSide side;
    side.slot = message.readByte();
    side.title = message.readAscii();
    message.readAscii();
    side.total = message.readByte();
    const int rows = message.readByte();
    for (int row = 0; row < rows && message.isOk(); ++row) {
        message.readByte(); // they come in their order
        const QString name = message.readString();
        const int points = message.readByte();
        side.total += points;
        // A row beyond the third is still read and counted, so that the next side begins at the
        // right byte.
        if (row < int(side.rows.size()))
            side.rows[row] = {name, points};
    }
    return side;
}

QList<Duel> readDuels(InMessage &message)
{
    QList<Duel> duels;
    message.readRows(message.readByte(), [&] {
        const QList<DuelSide> sides = message.readRows(message.readByte(), [&] { return readSide(message); });
        for (qsizetype i = 0; i + 1 < sides.size(); i += 2)
            duels << Duel{sides[i], sides[i + 1]};
    });
    return duels;
}
