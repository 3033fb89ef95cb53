#pragma once

#include <QObject>

class PracticeServer;

// Tells everybody who plays of the jackpots that are won elsewhere in the portal.
class Jackpots : public QObject {
public:
    explicit Jackpots(PracticeServer *server);

    void announce(const QString &winner, const QString &game, qint64 bet, qint64 win);

private:
    void waitForNext();

    PracticeServer *m_server;
};
