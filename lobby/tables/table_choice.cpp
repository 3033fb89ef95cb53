#include "lobby/tables/table_choice.h"

#include "core/formats.h"

void TableChoice::created()
{
    connect(m_slider, &Slider::chosen, this, &TableChoice::showAmount);
}

void TableChoice::offer(const QList<qint32> &amounts, int chosen)
{
    m_amounts = amounts;
    m_slider->setUp(0, int(amounts.size()) - 1, chosen);
    showAmount();
}

void TableChoice::moveOn(int by)
{
    m_slider->setValue(index() + by);
}

// The text stays readable when the bubble is mirrored.
void TableChoice::showAmount()
{
    const bool isOnTheRight = index() <= m_lastOnTheRight;
    const QPointF side(isOnTheRight ? -1 : 1, 1);
    m_text->setText(m_sign + GameUtil::formatMoney(amount()));
    m_text->setScaling(side);
    m_bubble->setScaling(side);
    m_bubble->setPlace({isOnTheRight ? 140.0 : -105.0, 60});
    Q_EMIT changed();
}
