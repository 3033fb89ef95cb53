#pragma once

#include <QDateTime>
#include <QObject>

struct Account;
class InMessage;
class PracticeServer;
class Session;

// The matches that have been played, for the players to look up.
class MatchRecords : public QObject {
public:
    explicit MatchRecords(PracticeServer *server);

    // Whatever the game: a match has ended for this player. It brings him a VIP point. Some of what
    // he won may still be on its way to his balance. Returns the number of the match.
    qint64 add(Account &player, const QString &game, qint64 bet, qint64 result, qint64 coming = 0,
               const QDateTime &time = QDateTime::currentDateTime());

private:
    struct Match {
        qint64 player;
        QString game;
        qint64 bet;
        qint64 result; // in chips
        qint64 balance; // after it
        QDateTime time;
    };

    void list(Session &session, InMessage &request) const;

    const PracticeServer *const m_server;
    QList<Match> m_matches; // numbered from 1
};
