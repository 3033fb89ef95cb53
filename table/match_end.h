#pragma once

#include "engine/routine.h"

#include <QHash>

class Seat;
class SeatedTable;
struct MatchResult;

// How a game ends its matches. Times are seconds from the end of the match.
struct MatchEndStyle {
    double results = 0;
    double over = 1;    // then nothing holds the player
    double leaving = 2; // then goes who has registered to leave
    bool staysOpen = false; // results stay, and players, until the next match is announced
    bool paysAllWinners = false; // coins fly to each of them, not only to the first
    bool nothingLostIsWon = false;
    QString wonSound = QStringLiteral("phom_win");
    bool drawIsSilent = false;
    bool soundsWithResults = false; // not at once
};

// What follows the end of a match: results over the seats, coins on their way to the winner, and
// a clean table a few seconds later.
class MatchEnd : public QObject {
    Q_OBJECT

public:
    explicit MatchEnd(SeatedTable *table);

    // Who sits there now plays in the match. Its results are theirs, also if they leave before its
    // end, and nobody's who comes instead of them.
    void rememberPlayers();
    void show(QList<MatchResult> results);
    // The next match doesn't wait for the rest of this.
    void cutShort();
    bool isRunning() const { return m_running.isRunning(); }
    // Its results are still read.
    bool isShown() const { return m_running.isRunning() || m_calm.isRunning(); }
    // It is over, but nobody can see yet who has won.
    bool isAwaited() const { return m_isAwaited; }

private:
    Routine run(QList<MatchResult> results);
    bool isLookedAt() const;
    Seat *seatOf(const MatchResult &result) const;
    bool isWon(const MatchResult &result) const;
    void playSound(const QList<MatchResult> &results) const;
    void showResults(const QList<MatchResult> &results);
    void flyCoins(const QList<MatchResult> &results) const;

    SeatedTable *m_table;
    QHash<int, qint64> m_players; // by slot
    RoutineSlot m_running;
    RoutineSlot m_calm; // results that stay are no longer celebrated
    bool m_isAwaited = false;
};
