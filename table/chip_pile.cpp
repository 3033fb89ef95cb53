#include "table/chip_pile.h"

#include "core/formats.h"

void ChipPile::set(qint64 amount)
{
    m_amount = amount;
    m_coming = 0;
    m_label->setText(GameUtil::formatMoney(amount));
    setVisible(amount > 0);
}

void ChipPile::setExpected(qint64 amount)
{
    const qint64 coming = m_coming;
    set(amount - coming);
    m_coming = coming;
}

void ChipPile::land(qint64 amount)
{
    const qint64 all = expected();
    m_coming -= amount;
    setExpected(all);
}
