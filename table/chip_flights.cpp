#include "table/chip_flights.h"

#include <QQmlContext>

static constexpr double Flight = 0.5;

Element *ChipFlights::takeChip()
{
    if (!m_spare.isEmpty())
        return m_spare.takeLast();
    auto *chip = qobject_cast<Element *>(m_chip->beginCreate(qmlContext(this)));
    chip->setParent(this);
    chip->setParentItem(this);
    chip->setAnchor({0, 0});
    m_chip->completeCreate();
    return chip;
}

void ChipFlights::fly(const Element *from, ChipPile *to, qint64 amount, double delay)
{
    to->expect(amount);
    Element *chip = takeChip();
    m_flying << chip;
    chip->setPlace(chip->placeOn(from));
    chip->setVisible(delay <= 0);
    moveTo(chip, chip->placeOn(to), Flight)
        .delay(delay)
        .onStart([=] { chip->show(); })
        .then([=, this] {
            chip->hide();
            m_flying.removeOne(chip);
            m_spare << chip;
            to->land(amount);
        });
}

void ChipFlights::move(ChipPile *from, ChipPile *to, double delay)
{
    if (from->amount() <= 0)
        return;
    fly(from, to, from->amount(), delay);
    if (delay <= 0)
        from->set(0);
    else
        callLater(from, delay, [=] { from->set(0); });
}

void ChipFlights::clear()
{
    for (Element *chip : std::exchange(m_flying, {})) {
        Tweens::instance().stopAllOf(chip);
        chip->hide();
        m_spare << chip;
    }
}
