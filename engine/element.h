#pragma once

#include "engine/routine.h"
#include "engine/touch.h"

#include <QQuickItem>

class ElementTransform;

// Everything that controllers show, hide and move. It adds three things to a Qt Quick item:
// places that run upward, a life with named steps, and routines of its own.
//
// A place is where the pivot (a point of the element) lies, measured from the anchor (a point
// of its parent), to the right and upward. Both points are fractions from the lower left.
class Element : public QQuickItem {
    Q_OBJECT
    QML_NAMED_ELEMENT(Element)
    Q_PROPERTY(QPointF anchor READ anchor WRITE setAnchor)
    Q_PROPERTY(QPointF pivot READ pivot WRITE setPivot)
    Q_PROPERTY(QPointF place READ place WRITE setPlace NOTIFY placeChanged)
    Q_PROPERTY(QPointF scaling READ scaling WRITE setScaling)
    Q_PROPERTY(double turn READ turn WRITE setTurn)
    Q_PROPERTY(Touch *touch READ touch CONSTANT)

public:
    explicit Element(QQuickItem *parent = nullptr);
    ~Element() override;

    QPointF anchor() const { return m_anchor; }
    void setAnchor(QPointF anchor);
    QPointF pivot() const { return m_pivot; }
    void setPivot(QPointF pivot);
    QPointF place() const;
    void setPlace(QPointF place);

    // The place at which its pivot lies on that of another element, wherever that hangs.
    QPointF placeOn(const Element *other) const;

    // The scale that the game gives it, apart from the one of its looks; negative mirrors.
    QPointF scaling() const { return m_scaling; }
    void setScaling(QPointF factors);
    void setScaling(double factor) { setScaling(QPointF(factor, factor)); }

    // Degrees about the pivot, counter-clockwise.
    double turn() const { return m_turn; }
    void setTurn(double degrees);
    // Degrees about the vertical (x) and the horizontal axis (y): at 90 only its edge shows.
    QPointF tilt() const { return m_tilt; }
    void setTilt(QPointF degrees);

    void show() { setVisible(true); }
    void hide() { setVisible(false); }

    // Changes the parent; place, size and turn on the screen stay, also of a running tween.
    void moveInto(QQuickItem *parent);

    // Its drawing order among its siblings: first is drawn first, and so lies lowest.
    int order() const;
    void setOrder(int position);
    void drawFirst() { setOrder(0); }
    void drawLast();

    Touch *touch();

    // Plays the animation that the scene declares in it under this objectName, from its start
    // and in place of the one played before.
    void play(const QString &animation);

    // Like startRoutine(), but what the player no longer sees doesn't go on.
    RoutineHandle runUntilHidden(Routine routine)
    {
        return Routines::instance().start(this, std::move(routine), Routines::Until::Hidden);
    }

Q_SIGNALS:
    void placeChanged();

protected:
    // Its life, in order. Shown and hidden follow what the player sees, parents included.
    virtual void created() {}
    virtual void firstShown() {}
    virtual void becameVisible() {}
    virtual void becameHidden() {}

    // Asks for step() once a frame while the element is visible.
    void setStepping(bool stepping);
    virtual void step(double seconds) { Q_UNUSED(seconds) }

    void componentComplete() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseUngrabEvent() override;
    void touchEvent(QTouchEvent *event) override;
    void touchUngrabEvent() override;

private:
    friend class Updates;
    friend class ElementTransform;
    void followLife();
    void followParentSize();
    void keepPlace();
    void transformChanged();
    QPointF pivotInParent() const;
    QPointF placeOf(QPointF pivotInParent) const;

    QPointF m_anchor{0.5, 0.5};
    QPointF m_pivot{0.5, 0.5};
    QPointF m_place;
    QPointF m_scaling{1, 1};
    QPointF m_tilt;
    double m_turn = 0;
    ElementTransform *m_transform = nullptr;
    Touch *m_touch = nullptr;
    QPointer<QObject> m_animation;
    std::array<QMetaObject::Connection, 2> m_parentSize;
    bool m_placed = false;
    bool m_keepingPlace = false;
    bool m_visible = false;
    bool m_wasShown = false;
    bool m_stepping = false;
};
