/*
 * Turns the ticks of a clock into texts that show for half a second each. A length of 5 gives
 * "CHUẨN BỊ", 3, 2, 1 and "BẮT ĐẦU".
 */
#include "table/start_countdown.h"

using namespace Qt::StringLiterals;

StartCountdown::StartCountdown()
{
    connect(&m_clock, &RoundClock::changed, this, [this] {
        const int left = m_clock.left();
        m_blinking = startRoutine(this, blink(left == 0          ? QString()
                                              : left == m_length ? u"CHUẨN BỊ"_s
                                              : left == 1        ? u"BẮT ĐẦU"_s
                                                                 : QString::number(left - 1)));
    });
}

void StartCountdown::start(int length)
{
    const int sooner = m_clock.left() - length;
    if (sooner == 0 || sooner == 1) // it shows the second that has begun
        return;
    // The clock's handler compares with this to find the first text, so it is set before the clock
    // starts.
    m_length = length;
    m_clock.start(length);
}

Routine StartCountdown::blink(QString text)
{
    show(text);
    co_await seconds(0.5);
    show({});
}

void StartCountdown::show(const QString &text)
{
    m_text = text;
    Q_EMIT textChanged();
}
