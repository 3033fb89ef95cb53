#pragma once

#include <QList>
#include <QMap>

#include <array>

namespace XocDia {

constexpr int Nobody = -1;
constexpr int Coins = 4;

// Where chips lie. Each of the first two can be sold, and has two of the others beside it.
enum Door { Even, Odd, AllRed, AllWhite, ThreeRed, ThreeWhite };
constexpr int Doors = 6;

// By how many of the coins fall with their red side up.
bool wins(int door, int reds);
int oddsOf(int door); // what is won for each chip
QList<int> besides(int mainDoor);

// What lies on the doors in one round, who stands behind each of them, and what that means for
// everybody when the coins have fallen.
class Round {
public:
    using Amounts = QMap<int, qint64>; // by slot

    explicit Round(int dealer) : m_dealer(dealer) {}

    int dealer() const { return m_dealer; }
    int sold() const { return m_sold; }
    int buyer() const { return m_buyer; }

    const Amounts &on(int door) const { return m_doors[size_t(door)]; }
    qint64 total(int door) const;
    void bet(int slot, int door, qint64 amount) { m_doors[size_t(door)][slot] += amount; }
    void clear(int door) { m_doors[size_t(door)].clear(); }
    void takeBack(int slot);

    void sell(int door) { m_sold = door; }
    void buy(int slot) { m_buyer = slot; }
    // Between two players: who has offered it wins with the door.
    void betAside(int offering, int taking, int door, qint64 amount);

    // The most that the dealer can lose.
    qint64 risk() const;
    // All that can come to one player.
    qint64 most() const;
    // What each wins or loses. A sold door that nobody has bought counts for nothing.
    Amounts results(int reds) const;

private:
    struct SideBet {
        int offering;
        int taking;
        int door;
        qint64 amount;
    };

    int m_dealer;
    int m_sold = Nobody;
    int m_buyer = Nobody;
    std::array<Amounts, Doors> m_doors;
    QList<SideBet> m_sideBets;
};

} // namespace XocDia
