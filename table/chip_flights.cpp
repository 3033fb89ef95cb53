#include "table/chip_flights.h"

#include <QQmlContext>

using namespace Qt::StringLiterals;

Picture *ChipFlights::takeChip(const QString &face, const Element *from, const ChipPile *to)
{
    Picture *chip = m_spare.isEmpty() ? nullptr : m_spare.takeLast();
    if (!chip) {
        chip = qobject_cast<Picture *>(m_chip->beginCreate(qmlContext(this)));
        chip->setParent(this);
        chip->setParentItem(this);
        chip->setAnchor({0, 0});
        m_chip->completeCreate();
    }
    m_used[chip] = to;
    chip->setSource(face);
    chip->setScaling(1);
    chip->setPlace(chip->placeOn(from));
    return chip;
}

void ChipFlights::putAway(Picture *chip)
{
    chip->hide();
    m_used.remove(chip);
    m_spare << chip;
}

void ChipFlights::fly(const Element *from, ChipPile *to, qint64 amount, double delay)
{
    to->expect(amount);
    Picture *chip = takeChip(u"qrc:/Core/art/chip.svg"_s, from, to);
    chip->setVisible(delay <= 0);
    moveTo(chip, chip->placeOn(to), Flight)
        .delay(delay)
        .onStart([=] { chip->show(); })
        .then([=, this] {
            putAway(chip);
            to->land(amount);
        });
}

void ChipFlights::move(ChipPile *from, ChipPile *to)
{
    const qint64 amount = from->expected(); // with what is still on its way there
    if (amount <= 0)
        return;
    stop(m_used.keys(from));
    fly(from, to, amount);
    from->set(0);
}

void ChipFlights::giveBack(ChipPile *from, const Element *to, qint64 amount)
{
    from->setExpected(from->expected() - amount);
    Picture *chip = takeChip(u"qrc:/Core/art/chip.svg"_s, from);
    chip->show();
    send(chip, to, Flight);
}

Picture *ChipFlights::lay(const QString &face, const Element *from, const Element *to, QPointF offset)
{
    constexpr double Lying = 0.9;
    Picture *chip = takeChip(face, from);
    chip->setScaling(1.4);
    chip->drawLast();
    chip->show();
    moveTo(chip, chip->placeOn(to) + offset, Flight).ease(QEasingCurve::OutBack).then([=] {
        scaleTo(chip, Lying, 0.2);
    });
    return chip;
}

void ChipFlights::send(Picture *chip, const Element *to, double seconds)
{
    Tweens::instance().stopAllOf(chip);
    moveTo(chip, chip->placeOn(to), seconds).then([=, this] {
        scaleTo(chip, 0.5, 0.25).then([=, this] { putAway(chip); });
    });
}

void ChipFlights::stop(const QList<Picture *> &chips)
{
    for (Picture *chip : chips) {
        Tweens::instance().stopAllOf(chip);
        putAway(chip);
    }
}

void ChipFlights::clear()
{
    stop(m_used.keys());
}
