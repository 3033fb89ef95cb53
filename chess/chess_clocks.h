#pragma once

#include "engine/routine.h"

#include <QStringList>
#include <QtQml/qqmlregistration.h>

// The time that each side has left for the match; only one clock runs at a time.
class ChessClocks : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QStringList texts MEMBER m_texts NOTIFY changed) // by slot; empty until it has run
    Q_PROPERTY(int running READ running NOTIFY changed)

public:
    using QObject::QObject;

    int running() const { return m_running; }
    void run(int slot, double secondsLeft);
    void stop();
    void forget(int slot);
    void clear();

Q_SIGNALS:
    void changed();

private:
    Routine countDown(int slot, double end);

    QStringList m_texts = QStringList(2);
    int m_running = -1;
    RoutineSlot m_count;
};
