#pragma once

#include <QObject>
#include <QtQml/qqmlregistration.h>

// The lines that the player plays.
class LineChoice : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each slot has one")
    Q_PROPERTY(QList<bool> states READ states NOTIFY changed) // of each line
    Q_PROPERTY(int count READ count NOTIFY changed)
    Q_PROPERTY(int first MEMBER m_first CONSTANT) // the number that the first line bears

public:
    enum Some { All, None, Odd, Even };
    Q_ENUM(Some)

    // The number of the first one says which are even.
    explicit LineChoice(int lines, int first = 1) : m_states(lines, true), m_first(first) {}

    const QList<bool> &states() const { return m_states; }
    int count() const { return int(m_states.count(true)); }
    QList<int> chosen() const
    {
        QList<int> lines;
        for (int line = 0; line < m_states.size(); ++line) {
            if (m_states[line])
                lines << line;
        }
        return lines;
    }

    void setStates(const QList<bool> &states)
    {
        m_states = states;
        Q_EMIT changed();
    }
    Q_INVOKABLE void toggle(int line)
    {
        m_states[line] = !m_states[line];
        Q_EMIT changed();
    }
    Q_INVOKABLE void choose(Some lines)
    {
        for (int line = 0; line < m_states.size(); ++line) {
            const bool isOdd = (line + m_first) % 2;
            m_states[line] = lines == All || (lines == Odd && isOdd) || (lines == Even && !isOdd);
        }
        Q_EMIT changed();
    }

Q_SIGNALS:
    void changed();

private:
    QList<bool> m_states;
    const int m_first;
};
