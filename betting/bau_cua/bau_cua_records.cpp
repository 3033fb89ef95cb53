#include "betting/bau_cua/bau_cua_records.h"

#include "core/formats.h"
#include "net/server_connection.h"

void BauCuaRecords::askBets()
{
    m_bets = {};
    Q_EMIT changed();
    server().ask(OutMessage("BAUCUA.GET_INFO"), this, [this](InMessage &reply) {
        constexpr int Columns = 5;
        QVariantList rows;
        for (int left = reply.readByte(); left > 0 && reply.isOk(); --left) {
            QStringList texts;
            for (int column = 0; column < Columns; ++column)
                texts << reply.readString();
            texts.last() = GameUtil::formatMoney(texts.last().toLongLong());
            rows << QVariant(texts);
        }
        if (!reply.isOk())
            return;
        m_bets = rows;
        Q_EMIT changed();
    });
}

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
