#pragma once

#include "net/in_message.h"
#include "net/out_message.h"

#include <QWebSocket>

class PracticeServer;

// Another player, without a screen: what he sends and what reaches him.
class Peer {
public:
    Peer(PracticeServer &practice, const QString &name);

    void send(const OutMessage &message);
    // The next message of a command, answers with their status byte. It waits for it; a message
    // that never comes fails the test.
    InMessage receive(Command command);

private:
    QWebSocket m_socket;
    QList<QByteArray> m_received;
};
