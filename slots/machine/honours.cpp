#include "slots/machine/honours.h"

#include "net/server_connection.h"

using namespace Qt::StringLiterals;

void Honours::ask()
{
    setAwaited(true);
    const auto onReply = [this](InMessage &reply) {
        const QStringList wins = reply.readRows(reply.readByte(), [&] { return reply.readString(); });
        if (reply.isOk())
            list(wins);
        setAwaited(false);
    };
    server().ask(OutMessage(m_command), this, onReply, [this](RequestEnd) { setAwaited(false); });
}

void Honours::setAwaited(bool isAwaited)
{
    m_isAwaited = isAwaited;
    Q_EMIT changed();
}

// "20:15-05/03|account|bet|won|true|false": the marks say that a pot broke, and that it was big. Some
// games leave out the last one.
void Honours::list(const QStringList &wins)
{
    constexpr int Fields = 5;
    QVariantList pots, bigWins;
    for (const QString &win : wins) {
        const QStringList fields = win.split(u'|');
        if (fields.size() < Fields)
            continue;
        const QStringList time = fields[0].split(u'-');
        const QStringList row{fields[1], time.size() == 2 ? time.join(u' ') : fields[0], fields[2],
                              fields[3]};
        const bool isPot = fields[4] == u"true";
        const bool isBigWin = fields.value(5) == u"true";
        if (isPot && (!isBigWin || m_both == Both::Pots))
            pots << QVariant(row);
        else if (isPot || isBigWin || m_neither == Neither::BigWins)
            bigWins << QVariant(row);
    }
    m_pots = pots;
    m_bigWins = bigWins;
}
