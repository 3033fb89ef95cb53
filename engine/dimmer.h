#pragma once

#include "engine/game_window.h"

// Tells whether anything dims the screen.
class Dimming : public QObject {
    Q_OBJECT

public:
    static Dimming &instance()
    {
        static Dimming dimming;
        return dimming;
    }
    bool isOn() const { return m_count > 0; }
    void change(int by)
    {
        m_count += by;
        Q_EMIT changed();
    }

Q_SIGNALS:
    void changed();

private:
    int m_count = 0;
};

// Darkens the whole window behind a dialog. What rests at the edge of the screen makes way meanwhile.
class DimmerElement : public WindowFill {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool counts MEMBER m_counts) // nobody makes way for his own

public:
    using WindowFill::WindowFill;
    ~DimmerElement() override { setSeen(false); }

protected:
    void becameVisible() override
    {
        WindowFill::becameVisible();
        setSeen(m_counts);
    }
    void becameHidden() override { setSeen(false); }

private:
    void setSeen(bool isSeen)
    {
        if (std::exchange(m_isSeen, isSeen) != isSeen)
            Dimming::instance().change(isSeen ? 1 : -1);
    }

    bool m_counts = true;
    bool m_isSeen = false;
};
