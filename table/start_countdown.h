#pragma once

#include "core/round_clock.h"

// Counts a match down: "CHUẨN BỊ", the seconds, "BẮT ĐẦU", each with a gap behind it.
class StartCountdown : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QString text MEMBER m_text NOTIFY textChanged)
    Q_PROPERTY(bool running READ isRunning NOTIFY textChanged) // also between two texts

public:
    StartCountdown();

    // One that ends at the same time goes on: it may be told each second.
    void start(int length);
    void stop() { m_clock.set(0); }

Q_SIGNALS:
    void textChanged();

private:
    bool isRunning() const { return m_clock.left() > 1 || !m_text.isEmpty(); }
    Routine blink(QString text);
    void show(const QString &text);

    QString m_text;
    int m_length = 0;
    RoundClock m_clock;
    RoutineSlot m_blinking;
};
