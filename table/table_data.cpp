/*
 * Reads the table messages field by field into plain structs. The order of the reads is the
 * format: a value nobody needs must still be read, or those behind it would come out wrong.
 * readTableData() puts the larger message together from the smaller readers, and Seats::load()
 * takes its result.
 */
#include "table/table_data.h"

using namespace Qt::StringLiterals;

static TableState readState(InMessage &message)
{
    const int id = message.readByte();
    const QString name = message.readAscii();
    // Braces evaluate from left to right, so the kind is read after the id and the name.
    const TableState state{id, name, message.readByte()};
    // The rows are read only to get past them; what they hold is dropped.
    message.readRows(message.readByte(), [&] {
        message.readByte();
        message.readAscii();
        message.readString(); // the games label their buttons themselves
        message.readByte();
        message.readByte();
    });
    return state;
}

static SeatPlayer readPlayer(InMessage &message)
{
    SeatPlayer player;
    player.slotId = message.readByte();
    player.playerId = message.readLong();
    player.nickName = message.readAscii();
    player.avatar = message.readShort();
    message.readAscii();
    message.readByte();
    player.chip = message.readLong();
    player.man = message.readLong();
    message.readLong();
    player.level = message.readByte();
    player.isOwner = message.readByte() == 1;
    return player;
}

TableData readTableData(InMessage &message)
{
    TableData data;
    // Every table knows these two; the server's own come over them.
    data.states = {{0, {0, u"waitStart"_s, 1}}, {1, {1, u"viewTable"_s, 1}}};
    // The key is the state's id, so a state from the server with id 0 or 1 replaces the one set
    // above.
    for (const auto &state : message.readRows(message.readByte(), [&] { return readState(message); }))
        data.states.insert(state.id, state);
    data.phase = message.readByte();

    data.mySlot = message.readByte();
    data.isPlaying = message.readByte() == 1;
    for (const auto &player : message.readRows(message.readByte(), [&] { return readPlayer(message); })) {
        if (player.isOwner)
            data.ownerSlot = player.slotId;
        // Seats::load() checks slots only against the upper end, so those below zero must stop
        // here.
        if (player.slotId >= 0)
            data.players << player;
    }
    data.turn = readTurn(message);
    data.state = message.readByte();
    data.points = readMatchPoints(message);
    return data;
}

QHash<int, int> readMatchPoints(InMessage &message)
{
    QHash<int, int> points;
    message.readRows(message.readByte(), [&] {
        const int slot = message.readByte();
        // If a slot comes twice, its last value counts.
        points[slot] = message.readInt();
    });
    return points;
}

// Much the same fields as in readPlayer(), but in another order, so the two can't share their
// reads.
SeatPlayer readSeatChange(InMessage &message)
{
    SeatPlayer player;
    player.nickName = message.readAscii();
    player.slotId = message.readByte();
    player.chip = message.readLong();
    message.readLong();
    player.level = message.readByte();
    player.avatar = message.readShort();
    message.readAscii();
    message.readByte();
    player.isOwner = message.readByte() == 1;
    player.playerId = message.readLong();
    player.man = message.readLong();
    return player;
}

Turn readTurn(InMessage &message)
{
    Turn turn{message.readByte(), message.readShort()};
    // A countdown may come without it.
    message.readIfWhole([&](InMessage &rest) { turn.elapsed = rest.readShort(); });
    return turn;
}

QList<MatchResult> readResults(InMessage &message)
{
    return message.readRows(message.readByte(), [&] {
        const int slot = message.readByte();
        const int place = message.readByte();
        // The message names no player, so playerId stays 0 here and is left to the caller.
        return MatchResult{slot, place, message.readLong()};
    });
}

CardGroup readCardGroup(InMessage &message)
{
    CardGroup group;
    group.kind = message.readByte();
    group.count = message.readByte();
    // A count below zero says that the cards themselves follow. The count is then taken from their
    // list, so that it is right for both sorts of group.
    group.isOpen = group.count < 0;
    if (group.isOpen) {
        group.cards = message.readByteList();
        group.count = int(group.cards.size());
    }
    return group;
}

QList<CardGroup> readBoard(InMessage &message)
{
    QList<CardGroup> board;
    message.readRows(message.readByte(), [&] {
        const int slot = message.readByte();
        auto groups = message.readRows(message.readByte(), [&] { return readCardGroup(message); });
        // A group doesn't tell where it belongs: its slot stands once before all of them, and its
        // position is its place in the row, from 0.
        for (int i = 0; i < groups.size(); ++i) {
            groups[i].slot = slot;
            groups[i].position = i;
        }
        board << groups;
    });
    return board;
}

CardMove readMove(InMessage &message)
{
    CardMove move;
    move.ids = message.readByteList();
    // The list gives the order in which the bytes arrive, which isn't that of the struct for
    // certain readers to rely on; keep it as it is.
    for (int *field :
         {&move.fromSlot, &move.fromLine, &move.toSlot, &move.toLine, &move.position})
        *field = message.readByte();
    return move;
}
