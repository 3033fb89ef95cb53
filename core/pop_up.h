#pragma once

#include "engine/tween.h"
#include "engine/element.h"

// A card that pops up over a darkened screen. The second of two quick taps does nothing: nobody
// answers what he can't have read, or touches what lies below while it closes.
class PopUp : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(PopUpElement)
    Q_PROPERTY(Element *card MEMBER m_card)
    Q_PROPERTY(Element *shield MEMBER m_shield) // takes the taps until its buttons have been read
    Q_PROPERTY(double closeSeconds MEMBER m_closeSeconds)

public:
    using Element::Element;

    Q_INVOKABLE void open();
    Q_INVOKABLE void close();
    bool isOpen() const { return isVisible() && !m_isClosing; }
    // Its buttons can be tapped.
    bool canBeAnswered() const { return isOpen() && !m_shield->isVisible(); }

Q_SIGNALS:
    void closed();

private:
    Element *m_card = nullptr;
    Element *m_shield = nullptr;
    double m_closeSeconds = 0.25;
    Tween m_motion;
    RoutineSlot m_unread;
    bool m_isClosing = false;
};
