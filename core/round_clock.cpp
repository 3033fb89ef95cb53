#include "core/round_clock.h"

#include "net/server_connection.h"

using namespace Qt::StringLiterals;

QString RoundClock::text() const
{
    const QChar zero(u'0');
    return m_left > 0 ? u"%1:%2"_s.arg(m_left / 60, 2, 10, zero).arg(m_left % 60, 2, 10, zero)
                      : u"0:00"_s;
}

void RoundClock::set(int seconds)
{
    stop();
    m_left = seconds;
    Q_EMIT changed();
}

void RoundClock::run()
{
    if (m_left > 0)
        m_running = startRoutine(this, runDown());
}

void RoundClock::start(int seconds)
{
    set(seconds);
    run();
}

void RoundClock::startOverLine(int seconds)
{
    const int left = seconds - int(std::lround(server().lineDelay()));
    start(seconds > 0 ? std::max(0, left) : seconds);
}

Routine RoundClock::runDown()
{
    // A device that sleeps loses its time.
    const double end = FrameClock::instance().bootTime() + m_left;
    while (m_left > m_last) {
        co_await unscaledSeconds(1);
        m_left = std::max(m_last, int(std::lround(end - FrameClock::instance().bootTime())));
        Q_EMIT changed();
    }
    Q_EMIT ranOut();
}
