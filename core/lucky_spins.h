#pragma once

#include <QObject>

// How often the player may still turn the lucky wheel, as its window and the launcher tell him.
class LuckySpins : public QObject {
    Q_OBJECT

public:
    static LuckySpins &instance()
    {
        static LuckySpins spins;
        return spins;
    }

    int count() const { return m_count; }
    void set(int count)
    {
        m_count = count;
        Q_EMIT changed();
    }

Q_SIGNALS:
    void changed();

private:
    using QObject::QObject;
    int m_count = 0;
};
