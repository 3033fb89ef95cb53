/*
 * Runs actions on a clock of its own: after files them by due time, and advance moves the clock
 * and runs what is due, unless its owner is gone. The timer passes on the time really elapsed, so
 * late ticks lose nothing.
 */
#include "practice/timetable.h"

#include <QElapsedTimer>

Timetable::Timetable()
{
    constexpr int StepMs = 20;
    QElapsedTimer clock;
    clock.start();
    QObject::connect(&m_timer, &QTimer::timeout, &m_timer, [this, clock, told = 0.0]() mutable {
        const double now = double(clock.nsecsElapsed()) * 1e-9;
        advance(now - std::exchange(told, now));
    });
    m_timer.start(StepMs);
}

void Timetable::after(double seconds, QObject *owner, std::function<void()> action)
{
    // In the order in which they are due, and those due at once in the order in which they came.
    const double due = m_now + seconds;
    const auto later = std::find_if(m_entries.begin(), m_entries.end(),
                                    [=](const Entry &entry) { return entry.due > due; });
    m_entries.insert(later, {due, owner, std::move(action)});
}

void Timetable::advance(double seconds)
{
    const double end = m_now + seconds;
    while (!m_entries.empty() && m_entries.front().due <= end) {
        // Taken out before it runs, because the action may call after and shift the entries.
        const Entry entry = std::move(m_entries.front());
        m_entries.erase(m_entries.begin());
        // The action sees its own due time: if one due at 1 calls after with 1 second, the next
        // runs at 2, even within the same advance.
        m_now = std::max(m_now, entry.due);
        if (entry.owner)
            entry.action();
    }
    m_now = end;
}
