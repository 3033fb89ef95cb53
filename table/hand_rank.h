#pragma once

#include <QList>
#include <QString>

#include <array>
#include <compare>
#include <vector>

// From the weakest to the strongest.
enum class HandKind {
    HighCard,
    Pair,
    TwoPairs,
    ThreeOfAKind,
    Straight,
    Flush,
    FullHouse,
    FourOfAKind,
    StraightFlush
};
QString nameOf(HandKind kind);

// What cards are worth together; the greater one wins. Hands of different sizes compare too.
struct HandRank {
    HandKind kind = HandKind::HighCard;
    // Decide between hands of one kind, the first that differs: from 1 for a two to 13 for an ace.
    std::vector<int> values = {};

    auto operator<=>(const HandRank &) const = default;
};
HandRank rankHand(const QList<int> &cards);

// Thirteen cards in rows of five, five and three. No row may be stronger than the one before it, or
// the whole hand is "lủng".
struct RowRanks {
    std::array<HandRank, 3> rows;
    bool isInOrder = false;
};
RowRanks rankRows(const QList<int> &cards);
