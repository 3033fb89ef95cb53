#pragma once

#include "engine/routine.h"

#include <QtQml/qqmlregistration.h>

// Counts a match down: "CHUẨN BỊ", the seconds, "BẮT ĐẦU", each with a gap behind it.
class StartCountdown : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QString text MEMBER m_text NOTIFY textChanged)

public:
    using QObject::QObject;

    void start(int length) { m_running.start(this, run(length)); }
    void stop();

Q_SIGNALS:
    void textChanged();

private:
    Routine run(int length);
    void show(const QString &text);

    QString m_text;
    RoutineSlot m_running;
};
