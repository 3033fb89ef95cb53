/*
 * Keeps a record of each payment in the device's settings until it is answered, its warning is
 * closed or it grows too old. begin() adds the record, end() strikes it out or leaves it open, and
 * tell() gathers the open ones of the current player into one warning. m_untold lives only as long
 * as this object and names the records that tell() must pass over; the stored ones outlast it.
 */
#include "lobby/payments/open_payments.h"

#include "core/global_state.h"
#include "core/notices.h"
#include "core/open_table.h"
#include "engine/device/settings.h"
#include "net/server_connection.h"

#include <QDateTime>
#include <QRandomGenerator>

using namespace Qt::StringLiterals;

static const QString Key = u"openPayments"_s;

static void storeRecords(const QList<QVariantMap> &records)
{
    store(Key, QVariantList(records.begin(), records.end()));
}

// The oldest first. Those that are too old to matter are dropped.
static QList<QVariantMap> readRecords()
{
    // 30 days are 2,592,000,000 ms, more than a signed 32-bit number holds, so the product is
    // computed in 64 bits.
    constexpr qint64 Longest = 30ll * 24 * 60 * 60 * 1000;
    const qint64 now = QDateTime::currentMSecsSinceEpoch();
    QList<QVariantMap> records;
    const auto all = stored<QVariantList>(Key);
    for (const QVariant &each : all) {
        QVariantMap record = each.toMap();
        const qint64 time = std::min(record[u"time"_s].toLongLong(), now); // the clock was set back
        record[u"time"_s] = time;
        if (time > now - Longest && !record[u"purpose"_s].toString().isEmpty())
            records << record;
    }
    // Written back only if something was dropped or a time was cut to now. Without that, a record
    // from the future would be cut anew at each reading and never age.
    if (QVariantList(records.begin(), records.end()) != all)
        storeRecords(records);
    return records;
}

static qint64 numberOf(const QVariantMap &record)
{
    return record[u"number"_s].toLongLong();
}

static void strikeOut(const QSet<qint64> &numbers)
{
    QList<QVariantMap> records = readRecords();
    records.removeIf([&](const QVariantMap &record) { return numbers.contains(numberOf(record)); });
    storeRecords(records);
}

static QString warningOf(const QVariantMap &record)
{
    const QDate day = QDateTime::fromMSecsSinceEpoch(record[u"time"_s].toLongLong()).date();
    // The space before the date is part of its format, so none is left over when the payment was
    // made today.
    const QString date = day == QDate::currentDate() ? QString() : day.toString(u" 'ngày' dd-MM-yyyy"_s);
    return u"Chưa rõ kết quả %1%2. Giao dịch có thể đã xong, hãy kiểm tra %3 trước khi thử lại."_s.arg(
        record[u"purpose"_s].toString(), date, record[u"whereToLook"_s].toString());
}

qint64 OpenPayments::begin(const QString &purpose, QStringView whereToLook)
{
    // Random, since records outlast the run: a counter starting anew could meet the number of an
    // old one.
    const auto number = qint64(QRandomGenerator::global()->generate64());
    m_untold << number;
    storeRecords(readRecords() << QVariantMap{{u"number"_s, number},
                                              {u"player"_s, GlobalState::playerId},
                                              {u"time"_s, QDateTime::currentMSecsSinceEpoch()},
                                              {u"purpose"_s, purpose},
                                              {u"whereToLook"_s, whereToLook.toString()}});
    return number;
}

void OpenPayments::end(const QSet<qint64> &numbers, bool isAnswered)
{
    m_untold -= numbers;
    if (isAnswered)
        strikeOut(numbers);
    else if (server().isOpen() && OpenTable::of(GlobalState::gameCode).isEmpty())
        tell();
}

void OpenPayments::tell()
{
    const QList<QVariantMap> records = readRecords();
    QSet<qint64> numbers;
    QStringList warnings;
    for (const QVariantMap &record : records) {
        // Another player's records stay stored until he is the current one.
        if (record[u"player"_s] != GlobalState::playerId || m_untold.contains(numberOf(record)))
            continue;
        numbers << numberOf(record);
        warnings << warningOf(record);
    }
    if (warnings.isEmpty())
        return;
    // Until the warning is closed, another tell() doesn't repeat these.
    m_untold |= numbers;
    // Struck out on closing and not before: if the game ends first, the records are still stored
    // and a later tell() names them again.
    GameUtil::showWarning(warnings.join(u'\n'), {this, [=, this] {
        m_untold -= numbers;
        strikeOut(numbers);
    }});
}
