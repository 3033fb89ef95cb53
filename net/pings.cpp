#include "net/pings.h"

static Routine wait(double longest)
{
    co_await unscaledSeconds(longest);
}

Pings::Ping Pings::next(QObject *owner)
{
    constexpr double Longest = 30;
    m_underWay.removeIf([](const UnderWay &ping) { return !ping.back.isRunning(); });
    const RoutineHandle back = startRoutine(owner, wait(Longest));
    m_underWay << UnderWay{++m_last, FrameClock::instance().unscaledTime(), back};
    return {QByteArray::number(m_last), back};
}

void Pings::comeBack(const QByteArray &number)
{
    constexpr int Remembered = 3;
    const quint32 newest = number.toUInt(); // 0 if it is none of ours
    while (!m_underWay.isEmpty() && m_underWay.first().number <= newest) {
        const UnderWay ping = m_underWay.takeFirst();
        ping.back.stop();
        FrameClock::instance().wake(); // for those who wait for it
        if (ping.number == newest)
            m_roundTrips << FrameClock::instance().unscaledTime() - ping.since;
    }
    while (m_roundTrips.size() > Remembered)
        m_roundTrips.removeFirst();
}

double Pings::roundTrip() const
{
    return m_roundTrips.isEmpty() ? 0 : *std::min_element(m_roundTrips.begin(), m_roundTrips.end());
}
