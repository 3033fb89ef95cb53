#pragma once

#include "net/in_message.h"
#include "net/out_message.h"

#include <QWebSocket>

#include <functional>

class GameTable;
class PracticeServer;

// Another player, without a screen: what he sends and what reaches him.
class Peer {
public:
    Peer(PracticeServer &practice, const QString &name);

    void send(const OutMessage &message);
    // The next message of a command, answers with their status byte. It waits for it; a message
    // that never comes fails the test.
    InMessage receive(Command command);
    // All that the server has sent until now and nobody has received yet.
    void receiveAll(const std::function<void(Command, InMessage)> &read);
    // Sits down at a table, or watches until he can; or he only wants to watch.
    void enter(const GameTable &table, bool plays = true);

private:
    QWebSocket m_socket;
    QList<QByteArray> m_received;
};
