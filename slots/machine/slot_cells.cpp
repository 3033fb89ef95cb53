#include "slots/machine/slot_cells.h"

#include "engine/tween.h"

bool SlotCells::canShow(const QList<int> &symbols) const
{
    return symbols.size() == m_columns * m_rows
           && std::all_of(symbols.begin(), symbols.end(),
                          [this](int symbol) { return symbol >= 1 && symbol <= m_symbols; });
}

QString SlotCells::face(int symbol) const
{
    return QStringLiteral("%1/%2.svg").arg(m_art).arg(symbol);
}

void SlotCells::light(const QList<int> &cells)
{
    constexpr double Dimmed = 0.28;
    constexpr double Growth = 1.12;
    for (int number = 0; number < m_columns * m_rows; ++number) {
        Picture *cell = this->cell(number);
        const bool wins = cells.contains(number);
        Tweens::instance().stopAllOf(cell);
        cell->setScaling(1);
        cell->setOpacity(wins || cells.isEmpty() ? 1 : Dimmed);
        if (wins)
            scaleTo(cell, Growth, 0.25).thereAndBack(4);
    }
}
