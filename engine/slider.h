#pragma once

#include "engine/element.h"

// Picks a whole number. Whoever sets it up tells nobody; every later change, also by code, is
// reported as chosen.
class Slider : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(SliderElement)
    Q_PROPERTY(int value READ value NOTIFY moved)
    Q_PROPERTY(double position READ position NOTIFY moved)

public:
    explicit Slider(QQuickItem *parent = nullptr);

    Q_INVOKABLE void setUp(int minimum, int maximum, int value);

    int value() const { return m_value; }
    void setValue(int value); // kept within the range

    // Where the knob stands: from 0 at the left end to 1 at the right.
    double position() const;

Q_SIGNALS:
    void moved();
    void chosen(int number);

private:
    void followFinger();

    int m_minimum = 0;
    int m_maximum = 1;
    int m_value = 0;
};
