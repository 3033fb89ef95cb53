#include "table/chip_pile.h"

#include "core/formats.h"

void ChipPile::set(qint64 amount)
{
    m_amount = amount;
    m_coming = 0;
    m_label->setText(GameUtil::formatMoney(amount));
    setVisible(amount > 0);
}

void ChipPile::land(qint64 amount)
{
    const qint64 coming = m_coming - amount;
    set(m_amount + amount);
    m_coming = coming;
}
