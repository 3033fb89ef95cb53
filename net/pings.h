#pragma once

#include "engine/routine.h"

#include <QByteArray>
#include <QList>

// Pings and messages keep their order: once a ping has come back, the server has got whatever went out
// before it. How long they are under way is what the line takes there and back.
class Pings {
public:
    struct Ping {
        QByteArray number; // that the server sends back
        RoutineHandle back; // runs until then, or for so long that it counts as come back
    };

    Ping next(QObject *owner);
    // The server may have answered only the newest of several.
    void comeBack(const QByteArray &number);
    // In seconds, of the quickest of the last few; 0 while none has come back.
    double roundTrip() const;

private:
    struct UnderWay {
        quint32 number;
        double since;
        RoutineHandle back;
    };

    quint32 m_last = 0;
    QList<UnderWay> m_underWay;
    QList<double> m_roundTrips;
};
