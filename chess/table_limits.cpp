#include "chess/table_limits.h"

#include <QHash>
#include <QRegularExpression>

using namespace Qt::StringLiterals;

QString TableLimits::text() const
{
    const QString move = std::abs(moveSeconds) == 1 ? u"∞"_s : QString::number(moveSeconds / 60);
    return u"%1'/ván\n%2'/nước"_s.arg(matchMinutes).arg(move);
}

std::optional<TableLimits> readTableLimits(InMessage &reply)
{
    reply.readAscii();
    for (int left = reply.readByte(); left > 0 && reply.isOk(); --left) {
        reply.readLong(); // the seats know the players better
        reply.readAscii();
        reply.readAscii();
        reply.readShort();
        for (int amounts = 0; amounts < 3; ++amounts)
            reply.readLong();
        reply.readByte();
    }
    static const QRegularExpression number(u"-?\\d+"_s);
    QHash<QString, int> options;
    for (int left = reply.readByte(); left > 0 && reply.isOk(); --left) {
        const QString name = reply.readAscii();
        options[name] = number.match(reply.readString()).captured().toInt();
    }
    reply.readByte();
    const TableLimits limits{reply.readByte(), options.value(u"matchDuration"_s),
                             options.value(u"turnDuration"_s)};
    return reply.isOk() ? std::optional(limits) : std::nullopt;
}
