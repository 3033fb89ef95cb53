#pragma once

#include "engine/element.h"

// Elements that run through a window without end: one that has left it goes behind the last.
// They leave at the left or at the bottom. The first one declared stands there at the start, and
// the others behind it.
class Strip : public Element {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(double gap MEMBER m_gap)

protected:
    enum class Exit { Left, Bottom };
    Strip(Exit exit, double gap, QQuickItem *parent);

    void arrange();
    void advance(double units);
    // It stands behind the last one now.
    virtual void recycled(Element *item) = 0;

    std::vector<Element *> items() const;
    // Units from the exit to an element.
    double way(const Element *item) const;
    void setWay(Element *item, double way) const;

    void firstShown() override { arrange(); }

private:
    double wayBehind(const Element *item) const;

    const Exit m_exit;
    double m_gap;
    size_t m_foremost = 0;
};
