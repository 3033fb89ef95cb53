/*
 * Counts down the time of one slot at a time and keeps it as text. stop leaves the texts as they
 * are, while clear empties both.
 */
#include "chess/chess_clocks.h"

using namespace Qt::StringLiterals;

void ChessClocks::run(int slot, double secondsLeft)
{
    if (slot < 0 || slot >= m_texts.size())
        return;
    m_running = slot;
    // It goes on while the device sleeps.
    m_count = startRoutine(this, countDown(slot, FrameClock::instance().bootTime() + secondsLeft));
}

Routine ChessClocks::countDown(int slot, double end)
{
    for (;;) {
        const double left = std::max(0.0, end - FrameClock::instance().bootTime());
        // The hundredth keeps a wait that ends a little early from showing the same second twice:
        // 9.005 gives 9, not 10.
        const int shown = int(std::ceil(left - 0.01));
        m_texts[slot] = u"%1:%2"_s.arg(shown / 60).arg(shown % 60, 2, 10, QChar(u'0'));
        Q_EMIT changed();
        if (shown <= 0)
            co_return;
        // Until the next whole second: 65.4 shows 1:06 and waits 0.4.
        co_await seconds(left - (shown - 1));
    }
}

void ChessClocks::stop()
{
    m_count.stop();
    m_running = -1;
    Q_EMIT changed();
}

void ChessClocks::forget(int slot)
{
    if (slot < 0 || slot >= m_texts.size())
        return;
    m_texts[slot].clear();
    Q_EMIT changed();
}

void ChessClocks::clear()
{
    m_texts = QStringList(2);
    stop();
}
