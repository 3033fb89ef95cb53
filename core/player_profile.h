#pragma once

#include "net/server_connection.h"

// How a player has done in one game.
struct GameStanding {
    QString game;
    int wins = 0;
    int losses = 0;
    int draws = 0;
    int level = 0;
    qint64 score = 0;
    qint64 progress = 0; // towards the next level
    qint64 goal = 0;
};

struct Achievement {
    QString title;
    QString description;
    int picture = 0; // its number
    qint64 time = 0; // in milliseconds
    QString game;
};

// What the server tells of a player.
struct PlayerProfile {
    QString accountName;
    QString displayName;
    QString avatar;
    qint64 chipBalance = 0;
    qint64 manBalance = 0;
    QString phoneNumber;
    bool isFriend = false;
    QString status;
    QStringList titles;
    QList<GameStanding> standings;
    QList<Achievement> achievements;
};

std::optional<PlayerProfile> readPlayerProfile(InMessage &message);

// It fails when somebody else asks meanwhile, when it is refused, or when the answer can't be read.
// A late answer may be about another account; without a name any is taken.
void askPlayerProfile(qint64 playerId, const QString &accountName, QObject *owner,
                      std::function<void(const PlayerProfile &)> onProfile,
                      std::function<void()> onFailed = {},
                      ServerConnection::How how = ServerConnection::Openly);

// Of the player himself: the state that all screens share takes it over.
void rememberOwnProfile(const PlayerProfile &profile);
