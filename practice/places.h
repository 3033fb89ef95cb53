#pragma once

#include "net/command.h"

#include <QObject>

struct Account;
class InMessage;
class PracticeServer;
class Session;

// Where the players stand: in the lobby, in it at a game, there in a zone, and in that at a table.
class Places : public QObject {
public:
    explicit Places(PracticeServer *server);

    // From his table, if he is at one.
    void leave(Session &session);
    // From the table to the place of its game; his client hears why.
    void sendAway(const Account &player, const QString &why);

private:
    void tellPath(Session &session);
    void enter(Session &session, Command command, const QStringList &path, InMessage &request);
    QString obstacle(const QStringList &path, const Account &player, const QString &password) const;

    PracticeServer *m_server;
};
