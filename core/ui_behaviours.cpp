#include "core/ui_behaviours.h"

#include <QQmlContext>

void BriefHighlight::becameVisible()
{
    m_end = callLater(this, 3, [this] { hide(); });
}

void DestroyAfterSeconds::firstShown()
{
    callLater(this, 5, [this] { deleteLater(); });
}

void TurningOrnament::becameVisible()
{
    setTilt({});
    m_spin = tiltTo(this, {-3000, -30}, 5).loops(0);
}

void TurningOrnament::slidePanel()
{
    constexpr QPointF Way(0, 300);
    auto *panel = qobject_cast<Element *>(parentItem());
    // A slide that is still under way counts as done, or the panel would wander.
    m_slide.complete();
    m_slide = moveTo(panel, panel->place() + (++m_clickCount % 2 ? Way : -Way), 0.2);
}

Line *DrawLineEffect::drawLine(const Element *from, const Element *to, QColor color)
{
    auto *line = qobject_cast<Line *>(m_line->create(qmlContext(this)));
    line->setParent(this);
    line->setParentItem(this);
    if (color.isValid())
        line->setColor(color);
    line->join(from, to);
    return line;
}
