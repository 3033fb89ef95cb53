#pragma once

#include <QObject>

class Rules;
class Seat;

// Who looks at past matches still sits at his board. When a match begins there, he is brought back.
class KeptSeat : public QObject {
    Q_OBJECT

public:
    // His own, or null while he has none. It ends when he is at a table again, or in a room.
    static void hold(const Seat *seat, const Rules &rules);

private:
    KeptSeat(int slot, const Rules &rules);
    void comeBack();

    int m_slot;
    const QString m_table; // the scene
};
