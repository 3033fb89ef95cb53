#pragma once

#include <QPointer>
#include <QTimer>

#include <functional>

// What the server does later: opponents that think, turns that run out, pots that grow. It runs
// by itself, or by hand, for tests that are in a hurry.
class Timetable {
public:
    Timetable();

    // Seconds since it began.
    double now() const { return m_now; }
    void after(double seconds, QObject *owner, std::function<void()> action);
    void advance(double seconds);
    void runByHand() { m_timer.stop(); }

private:
    struct Entry {
        double due;
        QPointer<QObject> owner;
        std::function<void()> action;
    };

    double m_now = 0;
    std::vector<Entry> m_entries;
    QTimer m_timer;
};
