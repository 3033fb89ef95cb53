#include "engine/slider.h"

Slider::Slider(QQuickItem *parent) : Element(parent)
{
    touch()->draggable = true;
    connect(touch(), &Touch::pressed, this, &Slider::followFinger);
    connect(touch(), &Touch::dragged, this, &Slider::followFinger);
}

void Slider::setUp(int minimum, int maximum, int value)
{
    m_minimum = minimum;
    m_maximum = std::max(minimum, maximum);
    m_value = std::clamp(value, m_minimum, m_maximum);
    Q_EMIT moved();
}

void Slider::setValue(int value)
{
    value = std::clamp(value, m_minimum, m_maximum);
    if (value == m_value)
        return;
    m_value = value;
    Q_EMIT moved();
    Q_EMIT chosen(value);
}

double Slider::position() const
{
    return m_maximum > m_minimum ? double(m_value - m_minimum) / (m_maximum - m_minimum) : 0;
}

void Slider::followFinger()
{
    // The knob is as wide as the slider is high, and stays inside.
    const double way = std::max(1.0, width() - height());
    const double along = (mapFromScene(touch()->point()).x() - height() / 2) / way;
    setValue(m_minimum + int(std::lround(std::clamp(along, 0.0, 1.0) * (m_maximum - m_minimum))));
}
