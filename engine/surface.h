#pragma once

#include "engine/painted.h"

#include <QColor>

// A rounded rectangle with a light that falls from above. Its corners are smooth on every painter.
class Surface : public Painted {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList colors READ colors WRITE setColors) // from its top to its bottom
    Q_PROPERTY(double radius READ radius WRITE setRadius)
    // Where its corners differ: their radii, clockwise from the upper left.
    Q_PROPERTY(QVariantList corners READ corners WRITE setCorners)
    Q_PROPERTY(QColor line READ line WRITE setLine)
    Q_PROPERTY(double lineWidth READ lineWidth WRITE setLineWidth)

public:
    using Painted::Painted;

    QVariantList colors() const { return m_colors; }
    void setColors(const QVariantList &colors) { change(m_colors, colors); }
    double radius() const { return m_radius; }
    void setRadius(double radius) { change(m_radius, radius); }
    QVariantList corners() const { return m_corners; }
    void setCorners(const QVariantList &corners) { change(m_corners, corners); }
    QColor line() const { return m_line; }
    void setLine(QColor line) { change(m_line, line); }
    double lineWidth() const { return m_lineWidth; }
    void setLineWidth(double width) { change(m_lineWidth, width); }

protected:
    QImage paint(QSize pixels) const override;

private:
    QVariantList m_colors;
    double m_radius = 0;
    QVariantList m_corners;
    QColor m_line;
    double m_lineWidth = 0;
};
