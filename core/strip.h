#pragma once

#include "engine/element.h"

// Elements that run to the left through a window without end: one that has left it goes behind the
// last. The first one declared stands there at the start, and the others behind it.
class Strip : public Element {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(double gap MEMBER m_gap)

protected:
    Strip(double gap, QQuickItem *parent);

    void arrange();
    void advance(double units);
    // It stands behind the last one now.
    virtual void recycled(Element *item) = 0;

    std::vector<Element *> items() const;

    void firstShown() override { arrange(); }

private:
    double placeBehind(const Element *item) const;

    double m_gap;
    size_t m_foremost = 0;
};
