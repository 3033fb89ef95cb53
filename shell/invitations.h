#pragma once

#include "net/in_message.h"
#include "shell/shell.h"

// One of those who are looking for a game.
struct ZonePlayer {
    QString name;
    qint64 chips = 0;
    int avatar = 0;
};
QList<ZonePlayer> readZonePlayers(InMessage &list);

// Invites a few of those who are looking for a game to the player's table.
class Invitations : public QObject {
    Q_OBJECT

public:
    using QObject::QObject;

    // At most once in ten seconds.
    void sendInvite();
    // Another table, another try: nothing more is heard of the last one.
    void endWait();

private:
    void invite(const QList<ZonePlayer> &players);

    double m_waitEnd = 0;
    std::unique_ptr<QObject> m_try = std::make_unique<QObject>();
};
