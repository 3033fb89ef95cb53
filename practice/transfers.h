#pragma once

#include <QObject>

class InMessage;
class PracticeServer;
class Session;

// Chips that one player sends to another. The house keeps a part of them.
class Transfers : public QObject {
public:
    explicit Transfers(PracticeServer *server);

private:
    void transfer(Session &session, InMessage &request);

    PracticeServer *m_server;
};
