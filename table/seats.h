#pragma once

#include "shell/flying_coins.h"
#include "table/seat.h"

struct TableData;

// All places round a table. Each seat belongs to a slot of the server for good; when the player
// sits down the seats move on round the table, until his own stands at the first spot.
class Seats : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(SeatsElement)
    // Where the owner sits if he is another player; below 0 he has no place of his own.
    Q_PROPERTY(int ownerSpot MEMBER m_ownerSpot)
    Q_PROPERTY(FlyingCoins *coins MEMBER m_coins) // they pass behind cards and plates

public:
    using Element::Element;

    void load(const TableData &data);
    // Somebody has sat down, or, without a name, left.
    void change(const SeatPlayer &player);
    void setOwner(int slot);
    void endTurns();
    FlyingCoins *coins() const { return m_coins; }
    // They stay where they are, whoever sits down or gets up, and go to their places afterwards.
    void stayPut(bool stay);
    // Whoever is on his way to another place is there.
    void settle();

    // Null for a slot where nobody sits, and for one that the table doesn't have.
    Seat *takenAt(int slot) const;
    // Also the place of somebody who has left.
    Seat *at(int slot) const { return m_seats.value(slot); }
    Seat *ofPlayer(const QString &name) const;
    // It stays his until another owner is named, also when he has left.
    Seat *ofOwner() const { return m_seats.value(m_ownerSlot); }
    QList<Seat *> taken() const;
    const QList<Seat *> &all() const { return m_seats; }

    // None for somebody who watches.
    Seat *own() const { return takenAt(m_mySlot); }
    // Where his cards lie: his own seat, also when it has been emptied and they all stay put.
    Seat *ownPlace() const { return at(m_ownPlace); }
    bool isOwnerMe() const { return own() && own()->isOwner(); }

protected:
    void created() override;

private:
    FlyingCoins *m_coins = nullptr;
    int spotOf(int slot) const;
    int countedFromOwn(int slot) const;
    void place(int mySlot, bool glides);
    void countFree();

    QList<Seat *> m_seats;
    int m_mySlot = -1;
    int m_ownPlace = -1;
    int m_ownerSlot = -1;
    bool m_isOwnerToCome = false; // nobody sat there when it was named
    int m_ownerSpot = -1;
    bool m_stayPut = false;
};
