/*
 * Draws cells and bonus games by weight and judges what cells bring on the chosen lines. Drawing
 * and judging are apart, so given cells can be judged like drawn ones. Cells run down one reel
 * after another, hold numbers from 1, and may be followed by two columns of factors. A wanted
 * outcome is reached by drawing again until the judgement fits.
 */
#include "practice/slots/spin.h"

#include <QRandomGenerator>

namespace Slots {

// The place in a list of things with a weight.
template <class Item>
static int pick(const Item *items, size_t count, QRandomGenerator &random)
{
    int sum = 0;
    for (size_t i = 0; i < count; ++i)
        sum += items[i].weight;
    // Takes weights off until the rest fits. For weights 50, 30, 15, 5 a draw of 85 leaves 35,
    // then 5, which is below 15: place 2. The sum must be above 0.
    int left = random.bounded(sum);
    int place = 0;
    while (left >= items[place].weight)
        left -= items[place++].weight;
    return place;
}

QList<int> drawCells(const Values &values, QRandomGenerator &random)
{
    constexpr int FactorCells = 2 * Rows;
    const int symbolCells = values.reels * values.rows;
    QList<int> cells(symbolCells + (values.factors.empty() ? 0 : FactorCells));
    int *cell = cells.data();
    for (int i = 0; i < symbolCells; ++i)
        cell[i] = 1 + pick(values.symbols.data(), values.symbols.size(), random);
    for (int i = symbolCells; i < int(cells.size()); ++i)
        cell[i] = 1 + pick(values.factors.data(), values.factors.size(), random);
    return cells;
}

static void judgeLine(const Values &values, const int *cells, int line, Result &result)
{
    // Indexed by symbol, with place 0 unused, so symbols may go up to 15.
    constexpr int MostSymbols = 16;
    int counts[MostSymbols] = {};
    const int *rows = values.lines[line].rows;
    // Symbols count wherever they stand on the line; they needn't be neighbours.
    for (int reel = 0; reel < values.reels; ++reel)
        ++counts[cells[reel * values.rows + rows[reel]]];

    const Symbol *symbols = values.symbols.data();
    for (int reel = 0; reel < values.reels; ++reel) {
        const int symbol = cells[reel * values.rows + rows[reel]];
        // Setting the count to 0 judges each symbol once: a line of 2, 5, 2 gives two of symbol 2,
        // one of 5, and nothing at the last reel.
        const int count = std::exchange(counts[symbol], 0);
        if (count == 0)
            continue;
        const bool isPot = symbol == values.pot && count == values.reels;
        const bool isBonus = symbol == values.bonus && count >= 3;
        const double bets = symbols[symbol - 1].prizes[count - 1];
        // A pot or bonus is kept even when its prize in bets is 0.
        if (!isPot && !isBonus && bets <= 0)
            continue;
        result.hasPot |= isPot;
        result.bonus += isBonus ? bonusFor(values.bonusGame, count) : 0;
        result.bets += bets;
        result.prizes << Prize{line, symbol, count};
    }
}

Result judge(const Values &values, const QList<int> &cells, const QList<int> &lines)
{
    constexpr int MostInByte = 127;
    Result result{.cells = cells};
    for (const int line : lines)
        judgeLine(values, cells.constData(), line, result);
    // The answer sends the bonus in one byte, so it is cut to fit.
    result.bonus = std::min(result.bonus, MostInByte);
    if (values.freeSpins > 0) {
        // Counted over the cells and not by line, so the chosen lines don't matter. Three symbols
        // read the first entry, five or more the third.
        const qsizetype count = cells.count(values.freeSpins);
        result.freeSpins = count < 3 ? 0 : freeSpinsFor[std::min<qsizetype>(count, 5) - 3];
    }
    if (!values.factors.empty()) {
        // The second cell of each factor column. With 3 reels and 3 rows these are cells 10 and
        // 13, and both multiply the win.
        const int middle = values.reels * Rows + 1;
        for (const int cell : {middle, middle + Rows})
            result.factor *= values.factors[cells[cell] - 1].times;
    }
    // Compares the win with bigWin times the stake, without dividing. For bigWin 10, 20 lines and
    // linesPerBet 1, it takes 200 bets. A pot is never big as well.
    result.isBig =
        !result.hasPot
        && result.bets * result.factor * values.linesPerBet >= double(values.bigWin * lines.size());
    return result;
}

// The first that holds names the result, so a bonus that also brings a big win counts as a bonus.
Outcome Result::outcome() const
{
    return hasPot        ? Outcome::Pot
           : bonus > 0   ? Outcome::Bonus
           : freeSpins > 0 ? Outcome::FreeSpins
           : isBig       ? Outcome::BigWin
           : bets > 0    ? Outcome::Win
                         : Outcome::Loss;
}

// A pot may come with free spins and a bonus.
static bool isJust(Outcome outcome, const Result &result)
{
    // Extras that weren't asked for are turned down, so a wanted big win brings neither free spins
    // nor a bonus.
    return result.outcome() == outcome && (outcome == Outcome::FreeSpins || result.freeSpins == 0)
           && (outcome == Outcome::Bonus || result.bonus == 0);
}

Result draw(const Values &values, const QList<int> &lines, QRandomGenerator &random, Outcome outcome)
{
    // After so many tries the last result is returned even if it doesn't fit, so callers can't
    // rely on the outcome.
    constexpr int Longest = 2'000'000; // not every game has everything
    Result result = judge(values, drawCells(values, random), lines);
    for (int i = 0; outcome != Outcome::Any && !isJust(outcome, result) && i < Longest; ++i)
        result = judge(values, drawCells(values, random), lines);
    return result;
}

// Cards above the multiplier keep it going, the first one that isn't ends it.
static QList<int> drawGoldRush(int multiplier, QRandomGenerator &random)
{
    constexpr int Cards = 30;
    static constexpr Exit nuggets[] = {{50, 2}, {30, 3}, {15, 5}, {5, 10}};
    QList<int> prizes;
    // Goes on in three of four cases, for at most 29 cards, which leaves room for the last.
    while (prizes.size() < Cards - 1 && random.bounded(4) > 0)
        prizes << multiplier * nuggets[pick(nuggets, std::size(nuggets), random)].times;
    // The last card brings the multiplier once or nothing, less than any nugget.
    return prizes << multiplier * random.bounded(2);
}

// One of four eggs is black, and ends it.
static QList<int> drawRedBlack(int multiplier, QRandomGenerator &random)
{
    QList<int> prizes;
    // The upper end is excluded, so a red egg brings one to three times the multiplier.
    while (random.bounded(4) > 0)
        prizes << multiplier * random.bounded(1, 4);
    return prizes << 0;
}

// The size multiplies the prizes of the first two games, but is the number of balloons in the
// third: 4 gives four prizes.
QList<int> drawBonus(BonusGame game, int size, QRandomGenerator &random)
{
    if (game == BonusGame::GoldRush)
        return drawGoldRush(size, random);
    if (game == BonusGame::RedBlack)
        return drawRedBlack(size, random);
    QList<int> prizes;
    while (prizes.size() < size)
        prizes << exits[pick(exits, std::size(exits), random)].times;
    return prizes;
}

}
