#pragma once

#include "net/command.h"
#include "practice/deck.h"

#include <QDate>
#include <QHash>
#include <QString>

struct Account;
class PracticeServer;
class Session;

// The event of the best hand of the day: what each player has held at each game.
class BestHands {
public:
    explicit BestHands(PracticeServer *server);

    void add(const QString &game, const Account &player, const Cards &hand);

private:
    struct Best {
        int strength = 0;
        Cards cards;
        QDate day;
    };
    void tell(Session &session, Command command, const QString &game) const;

    QHash<QString, QHash<qint64, Best>> m_best; // by game and player
};
