#include "betting/bet_history.h"

#include "core/formats.h"
#include "net/server_connection.h"

BetHistory::BetHistory(Command question, int texts, QStringList (*shown)(const QStringList &told))
    : m_question(question), m_texts(texts), m_shown(shown)
{
}

void BetHistory::ask()
{
    const auto onReply = [this](InMessage &reply) {
        QVariantList rows;
        for (int left = reply.readByte(); left > 0 && reply.isOk(); --left) {
            QStringList told;
            for (int i = 0; i < m_texts; ++i)
                told << reply.readString();
            rows << QVariant(m_shown(told));
        }
        set(reply.isOk() ? QVariant(rows) : QVariant(), false);
    };
    set({}, true);
    server().ask(OutMessage(m_question), this, onReply, [this](RequestEnd) { set({}, false); });
}

void BetHistory::set(const QVariant &rows, bool isAwaited)
{
    m_rows = rows;
    m_isAwaited = isAwaited;
    Q_EMIT changed();
}

QString BetHistory::amount(const QString &text)
{
    bool isNumber = false;
    const qint64 amount = text.toLongLong(&isNumber);
    return isNumber ? GameUtil::formatMoney(amount) : text;
}
