#pragma once

#include "engine/element.h"

#include <QColor>

// A straight, coloured line between two places of its parent.
class Line : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(LineElement)
    Q_PROPERTY(QColor color READ color WRITE setColor NOTIFY colorChanged)

public:
    explicit Line(QQuickItem *parent = nullptr);

    Q_INVOKABLE void draw(QPointF from, QPointF to);
    void join(const Element *from, const Element *to) { draw(placeOn(from), placeOn(to)); }

    QColor color() const { return m_color; }
    void setColor(QColor color);

Q_SIGNALS:
    void colorChanged();

private:
    QColor m_color = Qt::white;
};
