#include "core/strip.h"

Strip::Strip(double gap, QQuickItem *parent) : Element(parent), m_gap(gap)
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

double Strip::placeBehind(const Element *item) const
{
    return item->x() + item->width() + m_gap;
}

void Strip::arrange()
{
    double next = 0;
    for (Element *item : items()) {
        item->setX(next);
        next = placeBehind(item);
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
    units = std::min(units, placeBehind(last()) - items[m_foremost]->x());
    for (Element *item : items)
        item->setX(item->x() - units);
    for (size_t i = 0; i < count && placeBehind(items[m_foremost]) <= 0; ++i) {
        Element *item = items[m_foremost];
        item->setX(placeBehind(last()));
        m_foremost = (m_foremost + 1) % count;
        recycled(item);
    }
}
