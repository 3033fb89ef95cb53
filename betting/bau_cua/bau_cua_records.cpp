#include "betting/bau_cua/bau_cua_records.h"

#include "net/server_connection.h"

void BauCuaRecords::askCounts()
{
    server().ask(OutMessage("BAUCUA.REPORT"), this, [this](InMessage &reply) {
        QList<int> counts;
        for (int left = reply.readInt(); left > 0 && reply.isOk(); --left)
            counts << reply.readInt();
        if (!reply.isOk())
            return;
        m_counts = counts;
        Q_EMIT changed();
    });
}
