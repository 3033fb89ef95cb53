#include "cards/tien_len/combination.h"

#include <algorithm>

namespace {

// From the three, which is the lowest, to the two; equal ranks by suit, hearts on top.
int rank(int card) { return (card + 11) % 13; }
int strength(int card) { return 4 * rank(card) + card / 13; }
constexpr int Two = 12;

enum class Kind { None, Same, Run, PairRun };

struct Play {
    Kind kind = Kind::None;
    int size = 0;
    int highest = 0;

    bool isTwos() const { return kind == Kind::Same && highest / 4 == Two; }
    // Bombs, the weaker first: three pairs in a row, four of a kind, four pairs in a row.
    int bomb() const
    {
        if (kind == Kind::PairRun)
            return size == 6 ? 1 : 3;
        return kind == Kind::Same && size == 4 ? 2 : 0;
    }
};

Play playOf(QList<int> cards)
{
    if (cards.isEmpty())
        return {};
    std::sort(cards.begin(), cards.end(), [](int a, int b) { return strength(a) < strength(b); });
    const int size = int(cards.size());
    // Each rank so many times, one after the other.
    const auto climbs = [&](int times) {
        for (int i = 0; i < size; ++i) {
            if (rank(cards[i]) != rank(cards[0]) + i / times)
                return false;
        }
        return size % times == 0;
    };
    const bool hasTwo = rank(cards.last()) == Two;
    const int highest = strength(cards.last());
    if (climbs(size))
        return {Kind::Same, size, highest};
    if (!hasTwo && size >= 3 && climbs(1))
        return {Kind::Run, size, highest};
    if (!hasTwo && size >= 6 && climbs(2))
        return {Kind::PairRun, size, highest};
    return {};
}

} // namespace

bool TienLen::canPlay(const QList<int> &cards, const QList<int> &lastPlay)
{
    const Play play = playOf(cards);
    const Play last = playOf(lastPlay);
    if (play.kind == Kind::None || last.kind == Kind::None)
        return play.kind != Kind::None;
    if (play.kind == last.kind && play.size == last.size)
        return play.highest > last.highest;
    if (last.isTwos())
        return last.size == 1 ? play.bomb() > 0 : last.size == 2 && play.bomb() > 1;
    return last.bomb() > 0 && play.bomb() > last.bomb();
}
