/*
 * Turns symbol numbers into pictures, and lists of winning cells into dimmed or pulsing ones, for
 * the kinds of cells that derive from it.
 */
#include "slots/machine/slot_cells.h"

#include "engine/tween.h"

#include <numeric>

QList<int> SlotCells::symbolsOf(int column) const
{
    // With 5 columns, 1 of them for factors, 8 symbols and 3 factors, column 4 holds 9 to 11 and
    // the others 1 to 8.
    const bool areFactors = column >= lineColumns();
    QList<int> symbols(areFactors ? m_factors : m_symbols);
    std::iota(symbols.begin(), symbols.end(), areFactors ? m_symbols + 1 : 1);
    return symbols;
}

QList<int> SlotCells::completed(const QList<int> &symbols)
{
    m_newest.resize(m_columns * m_rows);
    std::copy_n(symbols.begin(), std::min(symbols.size(), m_newest.size()), m_newest.begin());
    return m_newest;
}

QString SlotCells::face(int symbol) const
{
    if (symbol < 1 || symbol > m_symbols + m_factors)
        return QStringLiteral("qrc:/Slots/machine/art/unknown.svg");
    return QStringLiteral("%1/%2.svg").arg(m_art).arg(symbol);
}

void SlotCells::light(const QList<int> &cells)
{
    constexpr double Dimmed = 0.28;
    constexpr double Growth = 1.12;
    for (int number = 0; number < lineColumns() * m_rows; ++number) {
        Picture *cell = this->cell(number);
        const bool wins = cells.contains(number);
        // A pulse still under way would go on changing the scale that is reset next.
        Tweens::instance().stopAllOf(cell);
        cell->setScaling(1);
        cell->setOpacity(wins || cells.isEmpty() ? 1 : Dimmed);
        if (wins)
            scaleTo(cell, Growth, 0.25).thereAndBack(4);
    }
}
