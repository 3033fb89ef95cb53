#pragma once

#include <QObject>
#include <QtQml/qqmlregistration.h>

// Where the player chooses a side and lays out a stake for it, by digits or by chips.
class StakePad : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The game has it")
    Q_PROPERTY(int side MEMBER m_side NOTIFY changed) // -1 while it is closed
    Q_PROPERTY(bool hasChips MEMBER m_hasChips NOTIFY changed)
    Q_PROPERTY(bool filled READ isFilled NOTIFY changed)
    Q_PROPERTY(QString text READ text NOTIFY changed)

public:
    using QObject::QObject;

    static constexpr int Closed = -1;

    int side() const { return m_side; }
    qint64 stake() const { return m_stake; }
    bool isFilled() const { return m_stake > 0; }
    QString text() const;

    void open(int side);
    Q_INVOKABLE void close() { open(Closed); }
    Q_INVOKABLE void showChips(bool hasChips);
    // Keys that would make the stake too long for its field do nothing.
    Q_INVOKABLE void addDigit(int digit);
    Q_INVOKABLE void addThousand();
    Q_INVOKABLE void removeDigit() { set(m_stake / 10); }
    Q_INVOKABLE void lay(int chip) { set(chip); }

Q_SIGNALS:
    void changed();

private:
    void set(qint64 stake);

    int m_side = Closed;
    bool m_hasChips = true;
    qint64 m_stake = 0;
};
