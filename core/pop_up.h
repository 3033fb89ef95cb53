#pragma once

#include "engine/tween.h"
#include "engine/element.h"

// A card that pops up over a darkened screen. Until it has closed the second of two quick taps
// does nothing, on it or below it.
class PopUp : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(PopUpElement)
    Q_PROPERTY(Element *card MEMBER m_card)
    Q_PROPERTY(Element *shield MEMBER m_shield) // takes the taps while it closes
    Q_PROPERTY(double closeSeconds MEMBER m_closeSeconds)

public:
    using Element::Element;

    Q_INVOKABLE void open();
    Q_INVOKABLE void close();
    bool isOpen() const { return isVisible() && !m_shield->isVisible(); }

Q_SIGNALS:
    void closed();

private:
    Element *m_card = nullptr;
    Element *m_shield = nullptr;
    double m_closeSeconds = 0.25;
    Tween m_motion;
};
