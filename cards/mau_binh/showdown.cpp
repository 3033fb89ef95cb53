/*
 * Plays the end of a match as a timed sequence on the table. show() picks one reference player,
 * keeps the duels he is in, turned so that he comes first, and sums the points of all duels by
 * slot. run() then covers the cards and opens them row by row, writing names and points beside the
 * hands, followed by sweeps and totals. stop() can break this off at any point.
 */
#include "cards/mau_binh/showdown.h"

#include "cards/mau_binh/mau_binh_table.h"

using namespace Qt::StringLiterals;

Showdown::Showdown(MauBinhTable *table) : QObject(table), m_table(table) {}

void Showdown::show(const QList<Duel> &duels)
{
    const Seats *seats = m_table->seats();
    Seat *own = seats->ownPlace();
    const auto isOwn = [=](const DuelSide &side) { return own && seats->at(side.slot) == own; };
    const bool takesPart = std::any_of(duels.begin(), duels.end(), [&](const Duel &duel) {
        return isOwn(duel.first) || isOwn(duel.second);
    });
    // Somebody who watches follows the first side of the first duel, so the list must not be
    // empty.
    const int reference = takesPart ? int(seats->all().indexOf(own)) : duels.constFirst().first.slot;

    Totals totals;
    QList<Duel> ofReference; // he is the first of each
    // Totals count every duel, also those between two others, while the rows are shown only
    // against the reference.
    for (const Duel &duel : duels) {
        totals[duel.first.slot] += duel.first.total;
        totals[duel.second.slot] += duel.second.total;
        if (duel.first.slot == reference)
            ofReference << duel;
        else if (duel.second.slot == reference)
            ofReference << Duel{duel.second, duel.first};
    }
    m_running = startRoutine(this, run(ofReference, totals, takesPart));
}

void Showdown::stop()
{
    // Asked before the routine is stopped: notes are wiped only when it is broken off midway.
    // After a full run the totals stay beside the hands.
    if (m_running.isRunning())
        clearNotes();
    m_running.stop();
    m_table->coverCards(false);
    m_table->caption()->hide();
}

// Lists are taken by value because the routine goes on after show() has returned and its locals
// are gone.
Routine Showdown::run(QList<Duel> duels, Totals totals, bool takesPart)
{
    constexpr double Turn = 0.125;
    constexpr double Look = 0.5;
    const int reference = duels.constFirst().first.slot;
    for (int row = 0; row < 3; ++row) {
        clearNotes();
        m_table->caption()->show(u"SO CHI %1"_s.arg(row + 1));
        // Covers the row opened in the previous round again, so that only the current one is seen.
        m_table->coverCards(true);
        co_await seconds(Look);

        const QString name = duels.constFirst().first.rows[row].name;
        if (takesPart) {
            for (Card *card : m_table->rowOf(m_table->seats()->at(reference), row))
                card->setCovered(false);
        } else {
            turnOver(reference, row);
            co_await seconds(Turn);
        }
        note(reference, name);
        co_await seconds(Turn);
        // Points are told from the opponent's side, so the reference gets their negated sum:
        // opponents with 2 and -3 give him 0 - 2 + 3 = 1.
        int sum = 0;
        for (const Duel &duel : std::as_const(duels)) {
            const RowScore &other = duel.second.rows[row];
            turnOver(duel.second.slot, row);
            co_await seconds(Turn);
            notePoints(duel.second.slot, other.name, other.points);
            sum -= other.points;
            co_await seconds(Look);
        }
        notePoints(reference, name, sum);
        co_await seconds(Look);
    }
    clearNotes();
    co_await seconds(1);
    if (noteSweeps(duels))
        co_await seconds(1);
    m_table->coverCards(false);
    m_table->caption()->show(u"TỔNG KẾT"_s);
    co_await seconds(Look);
    for (auto total = totals.begin(); total != totals.end(); ++total)
        notePoints(total.key(), {}, *total);
    co_await seconds(Look);
}

void Showdown::turnOver(int slot, int row)
{
    if (const Seat *seat = m_table->seats()->at(slot)) {
        for (Card *card : m_table->rowOf(seat, row))
            card->turnOver(0.25);
    }
}

void Showdown::note(int slot, const QString &text)
{
    if (Seat *seat = m_table->seats()->at(slot))
        seat->showWorth(text, m_table->handOf(seat));
}

void Showdown::notePoints(int slot, const QString &name, int points)
{
    // A negative number brings its own sign, a positive one needs it added: 3 reads "+ 3 Chi", -2
    // reads "-2 Chi".
    const QString result = points > 0   ? u"+ %1 Chi"_s.arg(points)
                           : points < 0 ? u"%1 Chi"_s.arg(points)
                                        : u"Hòa"_s;
    note(slot, name.isEmpty() ? result : name + u"  "_s + result);
}

void Showdown::clearNotes()
{
    for (Seat *seat : m_table->seats()->all())
        seat->showWorth({}, {});
}

bool Showdown::noteSweeps(const QList<Duel> &duels)
{
    // Titles are read from the second side, so the note appears at the opponent and never at the
    // reference. The result decides whether run() waits another second.
    bool isAny = false;
    for (const Duel &duel : duels) {
        const QString &title = duel.second.title;
        if (title == u"win3band")
            note(duel.second.slot, u"THẮNG 3 CHI"_s);
        else if (title == u"lost3band")
            note(duel.second.slot, u"SẬP 3 CHI"_s);
        else
            continue;
        isAny = true;
    }
    return isAny;
}
