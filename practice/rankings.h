#pragma once

#include <QHash>
#include <QObject>

struct Account;
class InMessage;
class PracticeServer;
class Session;

// Who is best at a game.
class Rankings : public QObject {
public:
    explicit Rankings(PracticeServer *server);

    void addWin(const QString &game, const Account &player, qint64 amount);

private:
    // How they are measured.
    enum Kind { HighestWin, AllWins, Chips };
    struct Wins {
        qint64 highest = 0;
        qint64 sum = 0;
    };

    void list(Session &session, InMessage &request);

    PracticeServer *m_server;
    QHash<QString, QHash<qint64, Wins>> m_wins; // by game and player
};
