/*
 * Turns cards into numbers that compare with a plain <, and judges whole hands by them. strengthOf
 * packs the kind of a row and its card values into one integer, which kindOf, withoutRun and
 * nameOf read again. strengthsOf rates three rows together, because what the front is worth
 * depends on the other two, and specialOf builds on that. A card's remainder by 13 is its rank, 0
 * being the ace, and its quotient is its suit.
 */
#include "practice/mau_binh/rules.h"

using namespace Qt::StringLiterals;

namespace MauBinh {

// A strength is a kind and then the values of the cards, those of pairs and the like first.
static constexpr int BitsOfValue = 4;
static constexpr int BitsOfValues = 5 * BitsOfValue;
static constexpr int BitsBehindFront = 2 * BitsOfValue; // where a row of five has two more cards

static constexpr int Ranks = 13;

// From 1 for a two to 13 for an ace.
static int valueOf(int card)
{
    const int rank = card % Ranks;
    return rank == 0 ? Ranks : rank;
}

static bool isOfOneSuit(const Cards &cards)
{
    return std::all_of(cards.begin(), cards.end(),
                       [&](int card) { return card / Ranks == cards.first() / Ranks; });
}

Rows rowsOf(const Cards &hand)
{
    return {hand.mid(0, 5), hand.mid(5, 5), hand.mid(10)};
}

// Values that occur more often are written first, so pairs and triples decide before side cards.
// Two aces with king, queen and two give 0xDDCB1, and with the kind in front 0x1DDCB1.
int strengthOf(const Cards &row)
{
    int counts[Ranks + 1] = {};
    for (const int card : row)
        ++counts[valueOf(card)];
    // doubles loses one for each different value and ends as the number of cards that repeat
    // another: 1 for a pair, 2 for two pairs or a triple, 3 for a full house or four of a kind.
    int values = 0, most = 0, doubles = int(row.size()), top = 0, lowest = 0;
    for (int count = 4; count > 0; --count) {
        for (int value = Ranks; value > 0; --value) {
            if (counts[value] != count)
                continue;
            for (int card = 0; card < count; ++card)
                values = values << BitsOfValue | value;
            most = std::max(most, count);
            top = std::max(top, value);
            lowest = value;
            --doubles;
        }
    }
    const bool isFront = row.size() == 3;
    const auto strength = [&](Kind kind) {
        // In front a straight or flush is lower than any other.
        const bool isLow = !isFront || kind == Straight || kind == Flush;
        // Three values fill only 12 bits and are moved up to line up with those of five cards. Two
        // aces and a king in front make 0x1DDC00, just below 0x1DDCB1.
        return kind << BitsOfValues | (isLow ? values : values << BitsBehindFront);
    };
    if (doubles == 1)
        return strength(Pair);
    if (doubles == 2)
        return strength(most == 3 ? Triple : TwoPairs);
    if (doubles == 3)
        return strength(most == 4 ? FourOfAKind : FullHouse);

    // All values differ here, so a span of one less than the number of cards means a run.
    const bool isStraight = top - lowest == row.size() - 1;
    if (isOfOneSuit(row))
        return strength(isStraight && !isFront ? StraightFlush : Flush);
    constexpr int AceToFive = 0xD4321;
    if (values == AceToFive) {
        // As 0xD4321 it would beat the straight up to the king, 0xCBA98; now it lies below two to
        // six, 0x54321.
        values = 0x43210; // its ace is the lowest card
        return strength(Straight);
    }
    return strength(isStraight ? Straight : HighCard);
}

Kind kindOf(int strength)
{
    return Kind(strength >> BitsOfValues);
}

// For front rows only: the values of five cards would be shifted into the bits of the kind.
int withoutRun(int strength)
{
    const Kind kind = kindOf(strength);
    const int values = strength & ((1 << BitsOfValues) - 1);
    return kind == Straight || kind == Flush ? values << BitsBehindFront : strength;
}

QList<Cards> fivesOf(const Cards &cards)
{
    QList<Cards> fives;
    QList<bool> isChosen(cards.size(), false);
    // This is the highest order, from which prev_permutation reaches each other choice once. It
    // takes at least five cards; seven give 21 choices.
    std::fill_n(isChosen.begin(), 5, true);
    do {
        Cards five;
        for (qsizetype i = 0; i < cards.size(); ++i) {
            if (isChosen[i])
                five << cards[i];
        }
        fives << five;
    } while (std::prev_permutation(isChosen.begin(), isChosen.end()));
    return fives;
}

Strengths strengthsOf(const Rows &rows)
{
    const int back = strengthOf(rows[0]);
    const int middle = strengthOf(rows[1]);
    int front = strengthOf(rows[2]);
    if (kindOf(back) != kindOf(front) || kindOf(middle) != kindOf(front))
        front = withoutRun(front);
    if (back < middle || middle < front)
        return {Foul, Foul, Foul};
    return {back, middle, front};
}

QString nameOf(int strength)
{
    static const QString names[] = {u"Mậu thầu"_s, u"Đôi"_s,   u"Thú"_s,
                                    u"Sám cô"_s,   u"Sảnh"_s,  u"Thùng"_s,
                                    u"Cù lũ"_s,    u"Tứ quý"_s, u"Thùng phá sảnh"_s};
    // Foul is -1 and has no kind, so it must be caught before the lookup.
    return strength == Foul ? u"Binh lủng"_s : names[kindOf(strength)];
}

Special specialOf(const Rows &rows)
{
    const Cards hand = rows[0] + rows[1] + rows[2];
    int counts[Ranks + 1] = {};
    for (const int card : hand)
        ++counts[valueOf(card)];
    int pairs = 0;
    // Four alike count as two pairs.
    for (const int count : counts)
        pairs += count / 2;
    if (pairs == 0)
        return isOfOneSuit(hand) ? Special::DragonOfOneSuit : Special::Dragon;
    if (pairs == 6) {
        const bool hasTriple = std::count(std::begin(counts), std::end(counts), 3) > 0;
        return hasTriple ? Special::FivePairsAndTriple : Special::SixPairs;
    }
    // The front keeps its straight or flush only if all three rows are of that kind, so its kind
    // alone decides.
    const int front = strengthsOf(rows)[2];
    if (front == Foul || kindOf(front) < Straight)
        return Special::None;
    return kindOf(front) == Straight ? Special::ThreeStraights : Special::ThreeFlushes;
}

int betsFor(Special special)
{
    // By the order of Special.
    static constexpr int bets[] = {0, 6, 6, 6, 12, 24, 36};
    return bets[int(special)];
}

} // namespace MauBinh
