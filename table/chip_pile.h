#pragma once

#include "engine/element.h"
#include "engine/label.h"

// Chips that lie together: a bet, the pot, what stands at a door. Empty it isn't seen.
class ChipPile : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(ChipPileElement)
    Q_PROPERTY(Label *label MEMBER m_label)

public:
    using Element::Element;

    void set(qint64 amount);
    qint64 amount() const { return m_amount; }
    // With what is still on its way here.
    qint64 expected() const { return m_amount + m_coming; }
    void setExpected(qint64 amount);

    // A flight announces itself, and is counted when it lands.
    void expect(qint64 amount) { m_coming += amount; }
    void land(qint64 amount);

private:
    Label *m_label = nullptr;
    qint64 m_amount = 0;
    qint64 m_coming = 0;
};
