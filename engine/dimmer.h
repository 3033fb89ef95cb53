#pragma once

#include "engine/game_window.h"

class DimmerElement;

// Tells what dims the screen.
class Dimming : public QObject {
    Q_OBJECT

public:
    static Dimming &instance()
    {
        static Dimming dimming;
        return dimming;
    }
    // By something for which the launcher makes way.
    bool isOn() const;
    // By anything that doesn't lie in this item, if there is one.
    bool isOnBeside(const QQuickItem *item) const;
    void setSeen(const DimmerElement *dimmer, bool isSeen)
    {
        m_seen.removeOne(dimmer);
        if (isSeen)
            m_seen << dimmer;
        Q_EMIT changed();
    }

Q_SIGNALS:
    void changed();

private:
    QList<const DimmerElement *> m_seen;
};

// Darkens the whole window behind a dialog. What rests at the edge of the screen makes way meanwhile.
class DimmerElement : public WindowFill {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool counts MEMBER m_counts) // the launcher doesn't make way for its own

public:
    using WindowFill::WindowFill;
    ~DimmerElement() override { becameHidden(); }

    bool counts() const { return m_counts; }

protected:
    void becameVisible() override
    {
        WindowFill::becameVisible();
        Dimming::instance().setSeen(this, true);
    }
    void becameHidden() override { Dimming::instance().setSeen(this, false); }

private:
    bool m_counts = true;
};

inline bool Dimming::isOn() const
{
    return std::any_of(m_seen.begin(), m_seen.end(), std::mem_fn(&DimmerElement::counts));
}

inline bool Dimming::isOnBeside(const QQuickItem *item) const
{
    return std::any_of(m_seen.begin(), m_seen.end(),
                       [=](const DimmerElement *dimmer) { return !item || !item->isAncestorOf(dimmer); });
}
