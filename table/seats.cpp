/*
 * Seats the players of a table and moves the seats round it. A seat's index in m_seats is its slot
 * on the server, while its spot on the screen follows from m_mySlot, m_ownerSlot and m_ownerSpot
 * through spotOf(). load() sets up a whole table; change() and setOwner() then bring single news.
 * Whatever shifts the spots goes through place(), which while m_stayPut holds only marks the own
 * seat and leaves the moving to stayPut(false).
 */
#include "table/seats.h"

#include "core/global_state.h"
#include "core/sound_manager.h"
#include "table/table_data.h"

using namespace Qt::StringLiterals;

void Seats::created()
{
    // The order of the children gives the slots their numbers, so seats must be declared in slot
    // order.
    for (QQuickItem *item : childItems()) {
        if (auto *seat = qobject_cast<Seat *>(item))
            m_seats << seat;
    }
    place(-1, false);
}

// Whoever sits at the owner's spot changes places with him.
int Seats::spotOf(int slot) const
{
    // The swap keeps each spot filled once. With four seats, own slot 1, owner slot 2 and
    // m_ownerSpot 2, slot 2 goes from spot 1 to 2, and slot 3 from 2 to 1.
    const int spot = countedFromOwn(slot);
    if (m_ownerSpot < 0 || !at(m_ownerSlot) || m_ownerSlot == m_mySlot)
        return spot;
    if (slot == m_ownerSlot)
        return m_ownerSpot;
    return spot == m_ownerSpot ? countedFromOwn(m_ownerSlot) : spot;
}

int Seats::countedFromOwn(int slot) const
{
    const int count = int(m_seats.size());
    // Adding count keeps the remainder from falling below zero: with own slot 3 of four, slot 0
    // gives (0 - 3 + 4) % 4 = 1.
    return m_mySlot < 0 ? slot : (slot - m_mySlot + count) % count;
}

void Seats::place(int mySlot, bool glides)
{
    m_mySlot = mySlot < m_seats.size() ? mySlot : -1;
    for (int slot = 0; slot < m_seats.size(); ++slot)
        m_seats[slot]->setOwn(slot == m_mySlot);
    if (m_stayPut)
        return;
    // Not reached while all stay put, so ownPlace() still finds his cards.
    m_ownPlace = m_mySlot;
    const int count = int(m_seats.size());
    if (!glides || count == 2) { // two who face each other sit at no round table
        for (int slot = 0; slot < count; ++slot)
            m_seats[slot]->standAt(spotOf(slot), glides);
        return;
    }
    QList<QPointF> homes(count);
    for (const Seat *seat : std::as_const(m_seats))
        homes[seat->spot()] = seat->home();
    // All go the same way round, so that none crosses another's.
    for (int slot = 0; slot < count; ++slot) {
        QList<QPointF> way;
        // From spot 1 to 3 of four the way leads over 0, and its last point is the home of 3. The
        // loop ends only because spotOf() stays within the seats.
        for (int spot = m_seats[slot]->spot(); spot != spotOf(slot);) {
            spot = (spot + count - 1) % count;
            way << homes[spot];
        }
        if (!way.isEmpty())
            m_seats[slot]->glideTo(spotOf(slot), way);
    }
}

void Seats::stayPut(bool stay)
{
    if (std::exchange(m_stayPut, stay) && !stay)
        place(m_mySlot, true);
}

void Seats::settle()
{
    for (Seat *seat : std::as_const(m_seats))
        seat->arrive();
}

// A table may have fewer places than its game, and nobody says which slots they are.
void Seats::countFree()
{
    const int places = GlobalState::table.places ? GlobalState::table.places : int(m_seats.size());
    // Taken seats don't use up the count, as free-- runs for empty ones alone. Four seats, three
    // places and two players leave one: the first empty seat is free, the second isn't.
    int free = places - int(taken().size());
    for (Seat *seat : std::as_const(m_seats))
        seat->setFree(!seat->isTaken() && free-- > 0);
}

void Seats::load(const TableData &data)
{
    for (Seat *seat : std::as_const(m_seats))
        seat->leave();
    // Must be known before place(), which reads it through spotOf().
    m_ownerSlot = data.ownerSlot;
    m_isOwnerToCome = false;
    place(data.mySlot, false);
    for (const SeatPlayer &player : data.players) {
        // Slots below zero have been dropped by readTableData().
        if (player.slotId < m_seats.size())
            m_seats[player.slotId]->sitDown(player);
    }
    countFree();
}

void Seats::change(const SeatPlayer &player)
{
    if (player.slotId < 0 || player.slotId >= m_seats.size())
        return;
    Seat *seat = m_seats[player.slotId];
    // His name may still be on its way.
    const bool isMe = player.nickName == GlobalState::accountName
                      || player.playerId == GlobalState::playerId;
    if (player.nickName.isEmpty()) {
        SoundManager::instance().playUISound(u"door_close"_s);
        seat->leave();
        countFree();
        if (player.slotId == m_mySlot)
            place(-1, true); // from now on he watches
        return;
    }
    SoundManager::instance().playUISound(u"join_table"_s);
    if (isMe && player.slotId != m_mySlot)
        place(player.slotId, true);
    // Who is told of again stays the owner, until another one is named.
    const bool staysOwner = seat->isOwner() && seat->player().nickName == player.nickName;
    // Read before setOwner() resets it: the owner may be named before he sits down.
    const bool wasNamed = m_isOwnerToCome && player.slotId == m_ownerSlot;
    seat->sitDown(player);
    countFree();
    if (player.isOwner || staysOwner || wasNamed)
        setOwner(player.slotId);
}

void Seats::setOwner(int slot)
{
    for (Seat *seat : taken())
        seat->setOwner(seat->player().slotId == slot);
    m_isOwnerToCome = !takenAt(slot);
    // The exchange stands first so that the new owner is stored even where the table has no
    // owner's spot.
    if (std::exchange(m_ownerSlot, slot) != slot && m_ownerSpot >= 0)
        place(m_mySlot, true);
}

void Seats::endTurns()
{
    for (Seat *seat : std::as_const(m_seats))
        seat->endTurn();
}

Seat *Seats::takenAt(int slot) const
{
    Seat *seat = at(slot);
    return seat && seat->isTaken() ? seat : nullptr;
}

Seat *Seats::ofPlayer(const QString &name) const
{
    for (Seat *seat : taken()) {
        if (seat->player().nickName == name)
            return seat;
    }
    return nullptr;
}

QList<Seat *> Seats::taken() const
{
    QList<Seat *> taken;
    for (Seat *seat : m_seats) {
        if (seat->isTaken())
            taken << seat;
    }
    return taken;
}
