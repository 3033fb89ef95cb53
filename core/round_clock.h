#pragma once

#include "engine/routine.h"

#include <QtQml/qqmlregistration.h>

// The seconds that are left for a move or a phase. They run down, or stand still where they are.
class RoundClock : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(int left READ left NOTIFY changed)
    Q_PROPERTY(QString text READ text NOTIFY changed)

public:
    // Some go on showing the last second until the next phase begins.
    explicit RoundClock(int last = 0) : m_last(last) {}

    int left() const { return m_left; } // below 0: there is no time to show
    QString text() const;               // 01:05

    void set(int seconds);
    void run();
    void start(int seconds);
    // For what has to be with the server before they are over: the line takes some of them.
    void startOverLine(int seconds);
    void stop() { m_running.stop(); }

Q_SIGNALS:
    void changed();
    void ranOut();

private:
    Routine runDown();

    const int m_last;
    int m_left = 0;
    RoutineSlot m_running;
};
