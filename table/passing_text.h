#pragma once

#include "engine/routine.h"

#include <QtQml/qqmlregistration.h>

// A text that goes away by itself; a newer one stays its full time.
class PassingText : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QString text MEMBER m_text NOTIFY changed)

public:
    using QObject::QObject;

    void show(const QString &text, double seconds)
    {
        m_end.stop();
        set(text);
        m_end = callLater(this, seconds, [this] { set({}); });
    }

Q_SIGNALS:
    void changed();

private:
    void set(const QString &text)
    {
        m_text = text;
        Q_EMIT changed();
    }

    QString m_text;
    RoutineHandle m_end;
};
