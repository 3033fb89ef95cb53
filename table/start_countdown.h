#pragma once

#include "engine/routine.h"

#include <QtQml/qqmlregistration.h>

// Counts a match down: "CHUẨN BỊ", the seconds, "BẮT ĐẦU", each with a gap behind it.
class StartCountdown : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QString text MEMBER m_text NOTIFY textChanged)
    Q_PROPERTY(bool running MEMBER m_isRunning NOTIFY textChanged) // also between two texts

public:
    using QObject::QObject;

    // One that ends at the same time goes on: it may be told each second.
    void start(int length);
    void stop();

Q_SIGNALS:
    void textChanged();

private:
    Routine run();
    void show(const QString &text);

    QString m_text;
    bool m_isRunning = false;
    double m_end = 0; // on the clock that goes on while the device sleeps
    RoutineSlot m_running;
};
