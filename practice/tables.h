#pragma once

#include "practice/game_table.h"

#include <functional>

// All tables of all games: in each zone of a game stand those of four bets.
class Tables : public QObject {
public:
    using Maker = std::function<std::unique_ptr<GameRules>(GameTable &)>;

    explicit Tables(PracticeServer *server);

    // By the code of a game, and what its players send. It replaces the usual rules.
    void addGame(const QString &code, const Maker &maker, const QList<Command> &commands);

    GameTable &open(const QString &game, int level, const QMap<QString, QString> &options = {},
                bool isPermanent = true);
    GameTable *find(int id) const;
    GameTable *find(const QStringList &path) const;
    // Where he has a seat, or waits for one; else where he has left a match that needs him.
    GameTable *tableOf(const Account &player) const;

    QList<GameTable *> inZone(const QStringList &path) const;

    static bool isChess(const QString &game);
    // The lobby, the place of a game, or one of its zones.
    static bool isPlace(const QStringList &path);
    // Why he can't play there, if there is a reason.
    QString obstacle(const Account &player, const QString &game, qint32 bet) const;

    static const QString NotInRoom; // clients then ask where they are
    static const QString Full;
    static const QString Closed;

private:
    void tellBets(Session &session);
    void tellTables(Session &session, InMessage &request);
    void tellTable(Session &session, InMessage &request);
    void create(Session &session, InMessage &request);
    void closeDeserted();

    void tellTableData(Session &session);
    void setMode(Session &session, InMessage &request);
    void forward(Session &session, Command command, InMessage &request);

    PracticeServer *m_server;
    QHash<QString, Maker> m_makers;
    std::vector<std::unique_ptr<GameTable>> m_tables;
    int m_lastId = 0;
};
