#pragma once

#include "engine/element.h"

// Says something over the board for a while; a newer notice replaces an older one.
class NoticeBubble : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(NoticeBubbleElement)
    Q_PROPERTY(QString text MEMBER m_text NOTIFY changed)

public:
    using Element::Element;

    void tell(const QString &text, double seconds)
    {
        dismiss();
        m_text = text;
        Q_EMIT changed();
        show();
        m_end = callLater(this, seconds, [this] { hide(); });
    }
    // Below what he has yet to read, unless that says it already.
    void add(const QString &text, double seconds)
    {
        const bool isSaid = m_text.endsWith(text);
        tell(!isVisible() ? text : isSaid ? m_text : m_text + u'\n' + text, seconds);
    }
    void dismiss()
    {
        m_end.stop();
        hide();
    }

Q_SIGNALS:
    void changed();

private:
    QString m_text;
    RoutineSlot m_end;
};
