#pragma once

#include "net/out_message.h"

#include <QHash>

struct Account;

namespace Chess {

// How each player has done at each of the boards.
class Ratings {
public:
    // What red has of the point: 1, 0.5 or 0.
    void add(const QString &game, const Account &red, const Account &black, double result);
    int level(const QString &game, const Account &player) const;
    void write(OutMessage &profile, const Account &player) const;
    void writeAchievements(OutMessage &profile, const Account &player) const;

private:
    struct Rating {
        int wins = 0;
        int losses = 0;
        int draws = 0;
        double score = 1000;
        qint64 firstWin = 0; // when it was, in milliseconds

        int experience() const { return 3 * wins + 2 * draws + losses; }
        int level() const;
    };
    using Key = std::pair<QString, qint64>;
    static Key keyOf(const QString &game, const Account &player);

    QHash<Key, Rating> m_ratings;
};

} // namespace Chess
