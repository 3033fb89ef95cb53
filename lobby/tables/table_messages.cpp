#include "lobby/tables/table_messages.h"

std::optional<QList<qint32>> readBets(InMessage &reply)
{
    const QList<qint32> bets = reply.readRows(reply.readByte(), [&] { return reply.readInt(); });
    return reply.isOk() ? std::optional(bets) : std::nullopt;
}

ZoneTable readZoneTable(InMessage &message)
{
    ZoneTable table;
    table.id = message.readShort();
    table.name = message.readString();
    table.type = message.readByte();
    table.betLevel = message.readByte();
    table.seatsTaken = message.readByte();
    table.isWaiting = message.readByte() == 1;
    table.isLocked = message.readByte() == 1;
    return table;
}

std::optional<QList<ZoneTable>> readZoneTables(InMessage &reply)
{
    const QList<ZoneTable> tables = reply.readRows(reply.readInt(), [&] { return readZoneTable(reply); });
    return reply.isOk() ? std::optional(tables) : std::nullopt;
}

static ZoneTableData::Player readPlayer(InMessage &reply)
{
    ZoneTableData::Player player;
    reply.readLong(); // id
    player.name = reply.readAscii();
    reply.readAscii();
    player.avatar = reply.readShort();
    player.chips = reply.readLong();
    reply.readLong();
    reply.readLong();
    reply.readByte();
    return player;
}

std::optional<ZoneTableData> readZoneTableData(InMessage &reply)
{
    ZoneTableData table;
    reply.readAscii();
    table.players = reply.readRows(reply.readByte(), [&] { return readPlayer(reply); });
    reply.readRows(reply.readByte(), [&] {
        const QString name = reply.readAscii();
        table.options[name] = reply.readString();
    });
    reply.readByte();
    table.betLevel = reply.readByte();
    return reply.isOk() ? std::optional(table) : std::nullopt;
}
