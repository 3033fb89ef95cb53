#pragma once

#include "engine/routine.h"

class SeatedTable;
struct MatchResult;

// What follows the end of a match: results over the seats, coins on their way to the winner, and
// a clean table a few seconds later.
class MatchEnd : public QObject {
    Q_OBJECT

public:
    explicit MatchEnd(SeatedTable *table);

    void show(const QList<MatchResult> &results);
    // The next match doesn't wait for the rest of this.
    void cutShort() { m_running.stop(); }
    bool isRunning() const { return m_running.isRunning(); }

private:
    Routine run(bool isLeaving);
    void flyCoins(const QList<MatchResult> &results);

    SeatedTable *m_table;
    RoutineSlot m_running;
};
