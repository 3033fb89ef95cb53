#include "engine/line.h"

#include <QtMath>

Line::Line(QQuickItem *parent) : Element(parent)
{
    setPivot({0, 0.5});
}

void Line::draw(QPointF from, QPointF to)
{
    const QPointF way = to - from;
    setWidth(std::hypot(way.x(), way.y()));
    setPlace(from);
    setTurn(qRadiansToDegrees(std::atan2(way.y(), way.x())));
}

void Line::setColor(QColor color)
{
    if (color == m_color)
        return;
    m_color = color;
    Q_EMIT colorChanged();
}
