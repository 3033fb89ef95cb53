#pragma once

#include "engine/tween.h"
#include "table/chip_pile.h"

#include <QQmlComponent>

// Chips on their way over a table. Each flight carries its own amount and adds it where it lands.
class ChipFlights : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(ChipFlightsElement)
    Q_PROPERTY(QQmlComponent *chip MEMBER m_chip)

public:
    using Element::Element;

    void fly(const Element *from, ChipPile *to, qint64 amount, double delay = 0);
    // All that lies there.
    void move(ChipPile *from, ChipPile *to, double delay = 0);
    // None of them lands.
    void clear();

private:
    Element *takeChip();

    QQmlComponent *m_chip = nullptr;
    QList<Element *> m_flying;
    QList<Element *> m_spare;
};
