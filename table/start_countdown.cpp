#include "table/start_countdown.h"

using namespace Qt::StringLiterals;

static constexpr double Blink = 0.5;

Routine StartCountdown::run(int length)
{
    // The match begins on time, also for a device that slept meanwhile.
    const double start = FrameClock::instance().bootTime() + length - 1;
    show(u"CHUẨN BỊ"_s);
    co_await seconds(Blink);
    show({});
    co_await seconds(Blink);
    while (true) {
        const int left = int(std::lround(start - FrameClock::instance().bootTime()));
        show(left > 0 ? QString::number(left) : u"BẮT ĐẦU"_s);
        co_await seconds(Blink);
        show({});
        if (left <= 0)
            co_return;
        co_await seconds(Blink);
    }
}

void StartCountdown::stop()
{
    m_running.stop();
    show({});
}

void StartCountdown::show(const QString &text)
{
    m_text = text;
    Q_EMIT textChanged();
}
