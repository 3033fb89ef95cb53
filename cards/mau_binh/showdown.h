#pragma once

#include "cards/mau_binh/duels.h"
#include "engine/routine.h"

#include <QMap>

class MauBinhTable;
class Seat;

// The rows of all players turn over one after the other, each with what it wins against the
// player's own; or, for somebody who watches, against those of one of them.
class Showdown : public QObject {
    Q_OBJECT

public:
    explicit Showdown(MauBinhTable *table);

    void show(const QList<Duel> &duels);
    void stop(); // nothing of it stays but the cards that have turned over
    bool isRunning() const { return m_running.isRunning(); }

private:
    using Totals = QMap<int, int>; // by slot

    Routine run(QList<Duel> duels, Totals totals, bool takesPart);
    void turnOver(int slot, int row);
    void note(int slot, const QString &text);
    void notePoints(int slot, const QString &name, int points);
    void clearNotes();
    // Tells whether there was any.
    bool noteSweeps(const QList<Duel> &duels);

    MauBinhTable *m_table;
    RoutineSlot m_running;
};
