#pragma once

#include "engine/routine.h"

#include <QtQml/qqmlregistration.h>

// A text that goes away by itself, if it is given a time; a newer one stays its full time.
class PassingText : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QString text MEMBER m_text NOTIFY changed)

public:
    using QObject::QObject;

    void show(const QString &text, double seconds = 0)
    {
        m_end.stop();
        set(text);
        if (seconds > 0)
            m_end = callLater(this, seconds, [this] { set({}); });
    }
    // Behind what he has yet to read, unless that says it already.
    void add(const QString &text, double seconds)
    {
        const bool isSaid = m_text.endsWith(text);
        show(isSaid ? m_text : m_text.isEmpty() ? text : m_text + QStringLiteral(". ") + text, seconds);
    }
    void hide() { show({}); }
    QString text() const { return m_text; }

Q_SIGNALS:
    void changed();

private:
    void set(const QString &text)
    {
        m_text = text;
        Q_EMIT changed();
    }

    QString m_text;
    RoutineSlot m_end;
};
