#pragma once

#include "practice/slots/spin.h"

#include <QHash>

struct Account;
class InMessage;
class PracticeServer;
class Session;

namespace Slots {

// The games that a spin can win: cards of gold, red and black eggs, balloons. Each is drawn whole
// when it is won; what the player does only reveals it, and what he leaves is paid as well.
class Bonuses {
public:
    explicit Bonuses(PracticeServer *server);

    void begin(const Account &player, const Values &values, int bet, int size, bool isTrial);
    // He does something else in this game.
    void leave(const Account &player, const QString &game);

private:
    struct Bonus {
        int number;
        const Values *values;
        int bet;
        int size;
        bool isTrial;
        QList<int> prizes; // in bets
        int revealed = 0;
        bool isPaid = false;

        qint64 sum(int first) const;
    };

    void reveal(Session &session, Command command, BonusGame game, InMessage &request);
    void showUp(Session &session, Command command, BonusGame game, InMessage &request);
    void tellExits(Session &session) const;
    void payRest(qint64 player);
    // Null when he has won nothing like it.
    Bonus *find(const Session &session, BonusGame game, int bet, bool isTrial);

    PracticeServer *m_server;
    QHash<qint64, Bonus> m_bonuses; // by player
    int m_count = 0;
};

}
