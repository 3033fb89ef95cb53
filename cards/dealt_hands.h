#pragma once

#include "table/seated_table.h"

// Hands that lie beside their seats, open or face down, as the server deals them.
class DealtHands : public QObject {
    Q_OBJECT

public:
    explicit DealtHands(SeatedTable *table) : QObject(table), m_table(table) {}

    static constexpr int FaceDown = 52; // in place of an id

    // Null for a slot where nobody plays. A hand is played to its end, also when its player has left.
    Seat *seatOf(int slot) const;

    // An open card that he has already was only told of again.
    void deal(Seat *seat, const QList<int> &ids, const Element *deck, double seconds);
    // Turns over what was dealt; cards of which nothing is known yet come from his seat.
    void show(Seat *seat, const QList<int> &ids);
    // Away to the middle of the table.
    void fold(Seat *seat, const Element *pile);
    void clear();
    bool isOpen(const Seat *seat) const { return timeUntilOpen(seat) <= 0; }
    // As soon as his last card has been turned over.
    RoutineHandle whenOpen(const Seat *seat, std::function<void()> then);
    // What it is worth stands on it from then on.
    void name(Seat *seat, const QString &worth);

    const QList<Card *> &of(const Seat *seat) const;
    QList<int> ids(const Seat *seat) const;

private:
    struct Hand {
        QList<Card *> cards;
        double openAt = 0;
        RoutineSlot naming;
    };
    double timeUntilOpen(const Seat *seat) const;

    SeatedTable *m_table;
    QHash<const Seat *, Hand> m_hands; // of all who play, also without cards
};
