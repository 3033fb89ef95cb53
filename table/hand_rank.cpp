#include "table/hand_rank.h"

#include <QStringList>

#include <algorithm>
#include <map>

using namespace Qt::StringLiterals;

namespace {

constexpr int Five = 4;
constexpr int Ace = 13;

int valueOf(int card) { return card % 13 == 0 ? Ace : card % 13; }

bool isOneSuit(const QList<int> &cards)
{
    return std::all_of(cards.begin(), cards.end(),
                       [&](int card) { return card / 13 == cards[0] / 13; });
}

// Of so many different values, from the highest down.
bool isRun(const std::vector<int> &values, int size)
{
    return int(values.size()) == size && values.front() - values.back() == size - 1;
}

// A straight or a flush of three cards counts only beside two rows of that name, and below them.
HandRank rankFront(const QList<int> &cards, const HandRank &back, const HandRank &middle)
{
    HandRank rank = rankHand(cards);
    const bool isFlush = isOneSuit(cards);
    if (!isFlush && !isRun(rank.values, 3))
        return rank;
    const HandKind kind = isFlush ? HandKind::Flush : HandKind::Straight;
    if (back.kind == kind && middle.kind == kind) {
        rank.kind = kind;
        rank.values.insert(rank.values.begin(), 0);
    }
    return rank;
}

} // namespace

QString nameOf(HandKind kind)
{
    static const QStringList names{u"Mậu thầu"_s, u"Đôi"_s,   u"Thú"_s,
                                   u"Sám cô"_s,   u"Sảnh"_s,  u"Thùng"_s,
                                   u"Cù lũ"_s,    u"Tứ quý"_s, u"Thùng phá sảnh"_s};
    return names[int(kind)];
}

HandRank rankHand(const QList<int> &cards)
{
    if (cards.isEmpty())
        return {};
    std::map<int, int> counts;
    for (int card : cards)
        ++counts[valueOf(card)];
    // What is there most often weighs most, then what is highest.
    std::vector<std::pair<int, int>> groups;
    for (const auto &[value, count] : counts)
        groups.emplace_back(count, value);
    std::sort(groups.rbegin(), groups.rend());
    std::vector<int> values;
    for (const auto &[count, value] : groups)
        values.push_back(value);

    if (cards.size() == 5) {
        const bool isFlush = isOneSuit(cards);
        if (isRun(values, 5))
            return {isFlush ? HandKind::StraightFlush : HandKind::Straight, {values[0]}};
        if (isFlush)
            return {HandKind::Flush, values};
        // A-2-3-4-5 is the lowest straight; of one suit it is only a flush.
        if (values == std::vector{Ace, Five, 3, 2, 1})
            return {HandKind::Straight, {Five}};
    }

    const int most = groups[0].first;
    const bool hasSecondPair = groups.size() > 1 && groups[1].first == 2;
    if (most == 4)
        return {HandKind::FourOfAKind, values};
    if (most == 3)
        return {hasSecondPair ? HandKind::FullHouse : HandKind::ThreeOfAKind, values};
    if (most == 2)
        return {hasSecondPair ? HandKind::TwoPairs : HandKind::Pair, values};
    return {HandKind::HighCard, values};
}

RowRanks rankRows(const QList<int> &cards)
{
    if (cards.size() != 13)
        return {};
    const HandRank back = rankHand(cards.first(5));
    const HandRank middle = rankHand(cards.sliced(5, 5));
    const HandRank front = rankFront(cards.last(3), back, middle);
    return {{back, middle, front}, back >= middle && middle >= front};
}
