/*
 * Places, transforms and stacks items of the scene, and passes frames and touches on to them. A
 * place is the distance of the pivot from the anchor, and keepPlace() derives the Qt position from
 * it whenever a size or the parent changes. followLife() condenses completion, window and
 * visibility into m_visible, which decides whether a stepping element is registered with Updates.
 */
#include "engine/element.h"

#include "engine/touch.h"
#include "engine/tween.h"

#include <QMatrix4x4>
#include <QtMath>

// What elements do frame by frame: new ones are shown first, then those step that asked for it.
class Updates : public FrameStage {
public:
    static Updates &instance()
    {
        static Updates updates;
        return updates;
    }

    void showFirst(Element *element)
    {
        m_new.push_back(element);
        FrameClock::instance().wake();
    }

    void add(Element *element)
    {
        m_stepping.push_back(element);
        FrameClock::instance().wake();
    }

    void remove(Element *element)
    {
        // Leaves a null instead of erasing, because a step() may remove elements while runFrame()
        // walks the list. The nulls are dropped at the end of the frame.
        std::replace(m_stepping.begin(), m_stepping.end(), element, gone);
    }

    void runFrame() override
    {
        // The list is taken out first, so elements that firstShown() brings up wait for the next
        // frame. One that was hidden meanwhile isn't marked as shown, and followLife() enters it
        // again later.
        for (const QPointer<Element> &element : std::exchange(m_new, {})) {
            if (element && element->m_visible && !std::exchange(element->m_wasShown, true))
                element->firstShown();
        }
        const double frameTime = FrameClock::instance().frameTime();
        // Elements that a step() adds start with the next frame. The loop goes by index since
        // adding may move the vector's storage.
        const size_t known = m_stepping.size();
        for (size_t i = 0; i < known; ++i) {
            if (m_stepping[i])
                m_stepping[i]->step(frameTime);
        }
        std::erase(m_stepping, gone);
    }

    double idleFor() const override { return m_stepping.empty() && m_new.empty() ? Forever : 0; }

private:
    Updates() { FrameClock::instance().setStage(FrameClock::Stage::Updates, this); }

    // Typed, because std::replace needs the old and the new value to be of one type.
    static constexpr Element *gone = nullptr;
    // Guarded pointers, as a new element may be destroyed before its first frame.
    std::vector<QPointer<Element>> m_new;
    // Plain pointers: the destructor of an element has to remove it.
    std::vector<Element *> m_stepping;
};

// Scaling, turn and tilt of an element, about its pivot.
class ElementTransform : public QQuickTransform {
public:
    explicit ElementTransform(Element *element) : QQuickTransform(element), m_element(element) {}

    // The pivot counts from the bottom and Qt from the top, hence 1 - y. The turn is negated to
    // run counter-clockwise. A point meets these steps from last to first: pivot to the origin,
    // scaling, turn, and back.
    void applyTo(QMatrix4x4 *matrix) const override
    {
        const Element &e = *m_element;
        const float x = float(e.m_pivot.x() * e.width());
        const float y = float((1 - e.m_pivot.y()) * e.height());
        matrix->translate(x, y);
        matrix->rotate(float(-e.m_turn), 0, 0, 1);
        // Tilt is drawn flat, as a narrowing by its cosine: 60 degrees in x halve the width, 90
        // leave nothing of it.
        matrix->scale(float(e.m_scaling.x() * std::cos(qDegreesToRadians(e.m_tilt.x()))),
                      float(e.m_scaling.y() * std::cos(qDegreesToRadians(e.m_tilt.y()))));
        matrix->translate(-x, -y);
    }

    void changed() { update(); }

private:
    Element *m_element;
};

Element::Element(QQuickItem *parent) : QQuickItem(parent) {}

Element::~Element()
{
    if (m_stepping && m_visible)
        Updates::instance().remove(this);
}

void Element::setAnchor(QPointF anchor)
{
    // m_place keeps its numbers and now counts from the new anchor, so a placed element moves.
    m_anchor = anchor;
    keepPlace();
}

void Element::setPivot(QPointF pivot)
{
    m_pivot = pivot;
    keepPlace();
    transformChanged();
}

// In the parent's coordinates, with y downwards. An element at (10, 20), 100 wide and 40 high,
// with pivot (0.5, 0) gives (60, 60), the middle of its bottom edge.
QPointF Element::pivotInParent() const
{
    return {x() + m_pivot.x() * width(), y() + (1 - m_pivot.y()) * height()};
}

// The place counts y upwards. In a parent of 200 by 100 with anchor (0.5, 0.5), a pivot at (120,
// 30) has the place (20, 20).
QPointF Element::placeOf(QPointF pivotInParent) const
{
    const QQuickItem *parent = parentItem();
    const double parentWidth = parent ? parent->width() : 0;
    const double parentHeight = parent ? parent->height() : 0;
    return {pivotInParent.x() - m_anchor.x() * parentWidth,
            (1 - m_anchor.y()) * parentHeight - pivotInParent.y()};
}

// The place that would lay this pivot on the other one's, even across parents. The other element
// must have a parent.
QPointF Element::placeOn(const Element *other) const
{
    return placeOf(other->parentItem()->mapToItem(parentItem(), other->pivotInParent()));
}

QPointF Element::place() const
{
    return placeOf(pivotInParent());
}

void Element::setPlace(QPointF place)
{
    m_place = place;
    // Until its first place an element keeps the x and y that it was given, and ignores its
    // parent's size.
    if (!m_placed) {
        m_placed = true;
        followParentSize();
    }
    keepPlace();
}

void Element::keepPlace()
{
    const QQuickItem *parent = parentItem();
    if (!m_placed || !parent)
        return;
    // setPosition() comes back through geometryChange(), which would otherwise take this for a
    // move from outside and derive the place anew.
    m_keepingPlace = true;
    // Reverses placeOf() and steps from the pivot to the top left corner. Place (20, 20) in that
    // parent of 200 by 100 puts an element of 40 by 20 with a central pivot at (100, 20).
    setPosition({m_anchor.x() * parent->width() + m_place.x() - m_pivot.x() * width(),
                 (1 - m_anchor.y()) * parent->height() - m_place.y()
                     - (1 - m_pivot.y()) * height()});
    m_keepingPlace = false;
}

void Element::followParentSize()
{
    // The former parent is let go first, or its size would still move the element.
    for (QMetaObject::Connection &connection : m_parentSize)
        disconnect(connection);
    QQuickItem *parent = parentItem();
    if (!m_placed || !parent)
        return;
    m_parentSize = {connect(parent, &QQuickItem::widthChanged, this, &Element::keepPlace),
                    connect(parent, &QQuickItem::heightChanged, this, &Element::keepPlace)};
}

void Element::geometryChange(const QRectF &now, const QRectF &before)
{
    QQuickItem::geometryChange(now, before);
    // A new size keeps the place and shifts the corner, also when both change at once. A mere move
    // from outside, such as a binding of x, becomes the new place.
    if (now.size() != before.size()) {
        keepPlace();
        transformChanged();
    } else if (m_placed && !m_keepingPlace) {
        m_place = place();
    }
    if (now.topLeft() != before.topLeft())
        Q_EMIT placeChanged();
}

void Element::setScaling(QPointF factors)
{
    m_scaling = factors;
    transformChanged();
}

void Element::setTurn(double degrees)
{
    m_turn = degrees;
    transformChanged();
}

void Element::setTilt(QPointF degrees)
{
    m_tilt = degrees;
    transformChanged();
}

void Element::transformChanged()
{
    if (!m_transform) {
        // Elements that were never scaled, turned or tilted do without a transform. Once made it
        // stays, also when the values return to neutral.
        if (m_scaling == QPointF(1, 1) && m_tilt.isNull() && m_turn == 0)
            return;
        m_transform = new ElementTransform(this);
        m_transform->appendToItem(this);
    }
    m_transform->changed();
}

void Element::moveInto(QQuickItem *parent)
{
    QQuickItem *from = parentItem();
    if (from == parent)
        return;
    if (!from || !parent) {
        setParentItem(parent);
        return;
    }
    // The lengths of the mapped axes give the scaling, the direction of the x axis the turn. If
    // the old parent is drawn at half the size of the new one, the factors are 0.5, and a scaling
    // of 1 becomes 0.5 to look the same.
    const QTransform between = from->itemTransform(parent, nullptr);
    const QPointF factors(std::hypot(between.m11(), between.m12()),
                          std::hypot(between.m21(), between.m22()));
    const double turned = -qRadiansToDegrees(std::atan2(between.m12(), between.m11()));

    // A place in the old parent, as the new one counts it.
    const double oldLeft = m_anchor.x() * from->width();
    const double oldTop = (1 - m_anchor.y()) * from->height();
    // Must be read before the parent changes, because setParentItem() leads to keepPlace(), which
    // moves a placed element by its old numbers.
    const QPointF pivot = between.map(pivotInParent());
    setParentItem(parent);
    const auto carryOver = [&](QPointF place) {
        return placeOf(between.map(QPointF(oldLeft + place.x(), oldTop - place.y())));
    };
    setPlace(placeOf(pivot));
    setScaling({m_scaling.x() * factors.x(), m_scaling.y() * factors.y()});
    setTurn(m_turn + turned);
    Tweens::instance().parentChanged(this, carryOver, factors, turned);
}

int Element::order() const
{
    return parentItem() ? int(parentItem()->childItems().indexOf(this)) : 0;
}

void Element::setOrder(int position)
{
    if (!parentItem())
        return;
    // The position counts among the other children: with A, B, C, moving A to 1 puts it before C
    // and gives B, A, C. Negative positions mean first, too large ones last.
    QList<QQuickItem *> siblings = parentItem()->childItems();
    siblings.removeOne(this);
    if (siblings.isEmpty())
        return;
    if (position < siblings.size())
        stackBefore(siblings[std::max(0, position)]);
    else
        stackAfter(siblings.last());
}

void Element::drawLast()
{
    setOrder(std::numeric_limits<int>::max());
}

Touch *Element::touch()
{
    if (!m_touch) {
        m_touch = new Touch(this);
        // The mouse is accepted only from here on, together with m_touch, which the mouse handlers
        // use without a check.
        setAcceptedMouseButtons(Qt::LeftButton);
        setAcceptTouchEvents(true);
    }
    return m_touch;
}

void Element::play(const QString &animation)
{
    // The running animation stops even if the new name isn't found.
    if (m_animation)
        QMetaObject::invokeMethod(m_animation, "stop");
    m_animation = findChild<QObject *>(animation);
    if (m_animation)
        QMetaObject::invokeMethod(m_animation, "restart");
    else
        qCritical().noquote() << metaObject()->className() << "has no animation" << animation;
}

void Element::setStepping(bool stepping)
{
    if (m_stepping == stepping)
        return;
    m_stepping = stepping;
    // A hidden element only notes the wish; followLife() registers it once it is visible.
    if (!m_visible)
        return;
    if (stepping)
        Updates::instance().add(this);
    else
        Updates::instance().remove(this);
}

void Element::componentComplete()
{
    QQuickItem::componentComplete();
    // Until the component is complete followLife() does nothing, so created() comes before
    // becameVisible().
    created();
    followLife();
}

void Element::itemChange(ItemChange change, const ItemChangeData &data)
{
    QQuickItem::itemChange(change, data);
    if (change == ItemVisibleHasChanged || change == ItemSceneChange) {
        followLife();
    } else if (change == ItemParentHasChanged) {
        followParentSize();
        keepPlace();
    }
}

void Element::followLife()
{
    const bool visible = isComponentComplete() && window() && isVisible();
    if (visible == m_visible)
        return;
    // Set before the hooks run, since setStepping() consults it when they call it.
    m_visible = visible;
    if (visible) {
        if (m_stepping)
            Updates::instance().add(this);
        becameVisible();
        if (!m_wasShown)
            Updates::instance().showFirst(this);
    } else {
        if (m_stepping)
            Updates::instance().remove(this);
        Routines::instance().ownerHidden(this);
        becameHidden();
    }
}

void Element::mousePressEvent(QMouseEvent *event)
{
    // The mouse plays the part of finger 0.
    m_touch->press(0, event->scenePosition());
}

void Element::mouseMoveEvent(QMouseEvent *event)
{
    m_touch->move(0, event->scenePosition());
}

void Element::mouseReleaseEvent(QMouseEvent *event)
{
    m_touch->release(0, event->scenePosition());
}

void Element::mouseUngrabEvent()
{
    m_touch->cancel();
}

void Element::touchEvent(QTouchEvent *event)
{
    // One event may carry several fingers, told apart by their ids; those at rest are passed over.
    for (const QEventPoint &point : event->points()) {
        if (point.state() == QEventPoint::Pressed)
            m_touch->press(point.id(), point.scenePosition());
        else if (point.state() == QEventPoint::Updated)
            m_touch->move(point.id(), point.scenePosition());
        else if (point.state() == QEventPoint::Released)
            m_touch->release(point.id(), point.scenePosition());
    }
}

void Element::touchUngrabEvent()
{
    if (m_touch) // or it has only kept the finger from what lies in it
        m_touch->cancel();
}
