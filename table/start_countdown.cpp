#include "table/start_countdown.h"

using namespace Qt::StringLiterals;

static constexpr double Blink = 0.5;

void StartCountdown::start(int length)
{
    const double end = FrameClock::instance().bootTime() + length;
    if (std::abs(end - m_end) < 1)
        return;
    m_end = end;
    m_running.start(this, run());
}

Routine StartCountdown::run()
{
    // The match begins on time, also for a device that slept meanwhile.
    const double start = m_end - 1;
    m_isRunning = true;
    show(u"CHUẨN BỊ"_s);
    co_await seconds(Blink);
    show({});
    co_await seconds(Blink);
    while (true) {
        const int left = int(std::lround(start - FrameClock::instance().bootTime()));
        show(left > 0 ? QString::number(left) : u"BẮT ĐẦU"_s);
        co_await seconds(Blink);
        m_isRunning = left > 0;
        show({});
        if (!m_isRunning)
            co_return;
        co_await seconds(Blink);
    }
}

void StartCountdown::stop()
{
    m_running.stop();
    m_isRunning = false;
    m_end = 0;
    show({});
}

void StartCountdown::show(const QString &text)
{
    m_text = text;
    Q_EMIT textChanged();
}
