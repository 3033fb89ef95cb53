#pragma once

#include "practice/chess/match.h"

#include <QDateTime>
#include <QObject>
#include <QStringList>

class GameTable;
class InMessage;
class PracticeServer;
class Session;

namespace Chess {

// The moves of one match, as those who watch it again read them.
class Log {
public:
    Log(Rules rules, const QString &red, const QString &black);

    void add(const Match &before, const Move &move, const Match::Step &step);
    void finish(const Match &match);

    const QStringList &lines() const { return m_lines; }
    const QDateTime &started() const { return m_started; }
    int milliseconds() const { return m_milliseconds; }

private:
    void addReveal(int id, int code);

    Rules m_rules;
    QString m_names[2];
    QDateTime m_started = QDateTime::currentDateTime();
    int m_milliseconds = 0;
    QStringList m_lines;
};

// All matches that have been played at the boards.
class Records : public QObject {
public:
    explicit Records(PracticeServer *server);

    void add(const GameTable &table, const Log &log);

private:
    struct Player {
        qint64 id;
        QString name;
        int avatar;
        qint64 chips;
        int level;
    };
    struct Record {
        QString game;
        qint32 bet;
        QList<Player> players; // red first
        Log log;
    };

    void list(Session &session, InMessage &request) const;
    void tell(Session &session, InMessage &request) const;

    PracticeServer *m_server;
    QList<Record> m_records; // numbered from 1
};

} // namespace Chess
