#pragma once

#include "engine/tween.h"
#include "engine/element.h"

// A card that pops up over a darkened screen. Who closes it can tap at once what lies beside it.
class PopUp : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(PopUpElement)
    Q_PROPERTY(Element *card MEMBER m_card)
    Q_PROPERTY(Element *dimmer MEMBER m_dimmer)
    Q_PROPERTY(bool asks MEMBER m_asks) // nobody answers at once what comes from others
    Q_PROPERTY(double closeSeconds MEMBER m_closeSeconds)

public:
    explicit PopUp(QQuickItem *parent = nullptr);

    Q_INVOKABLE void open();
    Q_INVOKABLE void close();
    bool isOpen() const { return isVisible() && !m_isClosing; }

Q_SIGNALS:
    void closed();

protected:
    bool childMouseEventFilter(QQuickItem *, QEvent *event) override;

private:
    Element *m_card = nullptr;
    Element *m_dimmer = nullptr;
    bool m_asks = false;
    double m_closeSeconds = 0.25;
    Tween m_motion;
    bool m_isClosing = false;
};
