#include "lobby/tables/table_messages.h"

std::optional<QList<ZoneTable>> readZoneTables(InMessage &reply)
{
    QList<ZoneTable> tables;
    for (int left = reply.readInt(); left > 0 && reply.isOk(); --left) {
        ZoneTable table;
        table.id = reply.readShort();
        table.name = reply.readString();
        table.type = reply.readByte();
        table.betLevel = reply.readByte();
        table.seatsTaken = reply.readByte();
        table.isWaiting = reply.readByte() == 1;
        table.isLocked = reply.readByte() == 1;
        tables << table;
    }
    return reply.isOk() ? std::optional(tables) : std::nullopt;
}

static void skipPlayer(InMessage &reply)
{
    reply.readLong();
    reply.readAscii();
    reply.readAscii();
    reply.readShort();
    for (int i = 0; i < 3; ++i)
        reply.readLong();
    reply.readByte();
}

std::optional<QHash<QString, QString>> readTableOptions(InMessage &reply)
{
    reply.readAscii();
    for (int left = reply.readByte(); left > 0 && reply.isOk(); --left)
        skipPlayer(reply);
    QHash<QString, QString> options;
    for (int left = reply.readByte(); left > 0 && reply.isOk(); --left) {
        const QString name = reply.readAscii();
        options[name] = reply.readString();
    }
    reply.readByte();
    reply.readByte(); // bet level
    return reply.isOk() ? std::optional(options) : std::nullopt;
}
