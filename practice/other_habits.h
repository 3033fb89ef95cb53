#pragma once

#include "net/in_message.h"
#include "net/out_message.h"

#include <QSet>

class Session;

// The messages leave much open, and a client must play with any server that keeps to them. This one can
// take on other habits than its own, all at once. What it sends to a client changes on the way, so that
// no game knows of them.
class OtherHabits {
public:
    explicit OtherHabits(const Session &session) : m_session(session) {}

    // What the client asks for.
    void hear(Command command, InMessage request);
    // What goes out instead, in this order.
    QList<OutMessage> inPlaceOfAnswer(const OutMessage &answer);
    QList<OutMessage> inPlaceOfPush(const OutMessage &push);

private:
    QList<OutMessage> inAnotherOrder(const OutMessage &push);
    OutMessage longer(OutMessage push) const;
    QString game() const;
    bool tellsHowThingsStand(const OutMessage &push) const;

    const Session &m_session;
    struct Letter {
        qint64 partner = 0;
        QString text;
    } m_letter; // that he has just written
    QSet<quint16> m_answersNext; // commands whose last request was left to its push
    QList<OutMessage> m_deal; // waits for the first turn
    QList<OutMessage> m_hands; // wait for the result
    QList<OutMessage> m_late; // an answer that waits for the next one
};
