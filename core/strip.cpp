#include "core/strip.h"

Strip::Strip(Exit exit, double gap, QQuickItem *parent) : Element(parent), m_exit(exit), m_gap(gap)
{
    setClip(true);
}

std::vector<Element *> Strip::items() const
{
    std::vector<Element *> items;
    for (QQuickItem *child : childItems()) {
        if (auto *item = qobject_cast<Element *>(child))
            items.push_back(item);
    }
    return items;
}

double Strip::way(const Element *item) const
{
    return m_exit == Exit::Left ? item->x() : height() - item->y() - item->height();
}

void Strip::setWay(Element *item, double way) const
{
    if (m_exit == Exit::Left)
        item->setX(way);
    else
        item->setY(height() - way - item->height());
}

double Strip::wayBehind(const Element *item) const
{
    return way(item) + (m_exit == Exit::Left ? item->width() : item->height()) + m_gap;
}

void Strip::arrange()
{
    double next = 0;
    for (Element *item : items()) {
        setWay(item, next);
        next = wayBehind(item);
    }
    m_foremost = 0;
}

void Strip::advance(double units)
{
    const std::vector<Element *> items = this->items();
    const size_t count = items.size();
    if (count == 0)
        return;
    // However long the frame took, nothing passes twice in it.
    const auto last = [&] { return items[(m_foremost + count - 1) % count]; };
    units = std::min(units, wayBehind(last()) - way(items[m_foremost]));
    for (Element *item : items)
        setWay(item, way(item) - units);
    for (size_t i = 0; i < count && wayBehind(items[m_foremost]) <= 0; ++i) {
        Element *item = items[m_foremost];
        setWay(item, wayBehind(last()));
        m_foremost = (m_foremost + 1) % count;
        recycled(item);
    }
}
