#pragma once

#include "engine/picture.h"
#include "engine/tween.h"
#include "table/chip_pile.h"

#include <QQmlComponent>

// Chips on their way over a table. A flight to a pile carries its own amount and adds it where it
// lands; other chips stay where they were laid until they are sent on.
class ChipFlights : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(ChipFlightsElement)
    Q_PROPERTY(QQmlComponent *chip MEMBER m_chip)

public:
    using Element::Element;

    static constexpr double Flight = 0.5;
    void fly(const Element *from, ChipPile *to, qint64 amount, double delay = 0);
    // All that lies there.
    void move(ChipPile *from, ChipPile *to);
    // So much of it, to a player.
    void giveBack(ChipPile *from, const Element *to, qint64 amount);

    // So far from the middle of an element.
    Picture *lay(const QString &face, const Element *from, const Element *to, QPointF offset);
    // Nobody may keep it.
    void send(Picture *chip, const Element *to, double seconds);

    // None of them lands, and none stays.
    void clear();

private:
    Picture *takeChip(const QString &face, const Element *from, const ChipPile *to = nullptr);
    void putAway(Picture *chip);
    void stop(const QList<Picture *> &chips);

    QQmlComponent *m_chip = nullptr;
    QHash<Picture *, const ChipPile *> m_used; // and the pile that it flies to
    QList<Picture *> m_spare;
};
