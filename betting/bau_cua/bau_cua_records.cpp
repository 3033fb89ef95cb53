/*
 * Reads a number and that many counts, and replaces the old ones only if the reply is ok
 * afterwards.
 */
#include "betting/bau_cua/bau_cua_records.h"

#include "net/server_connection.h"

void BauCuaRecords::askCounts()
{
    server().ask(OutMessage("BAUCUA.REPORT"), this, [this](InMessage &reply) {
        const QList<int> counts = reply.readRows(reply.readInt(), [&] { return reply.readInt(); });
        if (!reply.isOk())
            return;
        m_counts = counts;
        Q_EMIT changed();
    });
}
