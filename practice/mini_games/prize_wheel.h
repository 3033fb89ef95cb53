#pragma once

#include <QHash>

#include <optional>

struct Account;
class InMessage;
class PracticeServer;
class Session;

// The lucky wheel. A turn costs a spin, which an event has given or the player has bought.
class PrizeWheel {
public:
    explicit PrizeWheel(PracticeServer *server);

    // How many he has left.
    int &spinsOf(const Account &player);

    // The sector that comes next, for who wants to see it.
    std::optional<int> next;

private:
    void tellSpins(Session &session);
    void tellPacks(Session &session) const;
    void sell(Session &session, InMessage &request);
    void turn(Session &session);
    int drawSector();

    PracticeServer *m_server;
    QHash<qint64, int> m_spins; // by player
    qint64 m_turns = 0;
};
