#pragma once

#include <QObject>
#include <QPointer>
#include <QPointF>
#include <QtQml/qqmlregistration.h>

#include <functional>

class Element;

// The finger on an element: press, release and click, and a drag that starts once the finger has
// travelled the threshold. Several elements can be touched at once; each follows its own finger.
class Touch : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool pressed READ isPressed NOTIFY pressedChanged)
    Q_PROPERTY(bool draggable MEMBER draggable)

public:
    explicit Touch(Element *element);

    bool isPressed() const { return m_finger != None; }
    bool isDragging() const { return m_dragging; }

    // Where the finger is, in the window.
    QPointF point() const { return m_point; }

    // Moves the element, or another one whose handle it is, so that it stays under the finger
    // where it was grabbed. What is let go of at the edge of the window can be grabbed again.
    void carry(Element *carried = nullptr);

    // An element that can't be dragged leaves the movement to the list it lies in.
    bool draggable = false;

    // Units of the element that a finger may wander before it drags. Until then it taps what it came down on.
    double wandering = 0;
    // No further away than that: it has come back, or has been cancelled.
    bool isWhereItPressed() const;

    // Pixels that a finger may wander during a tap: about the same way on every screen.
    static int dragThreshold(double dotsPerInch);

    void press(int finger, QPointF point);
    void move(int finger, QPointF point);
    void release(int finger, QPointF point);
    void cancel();

Q_SIGNALS:
    void pressedChanged();
    void pressed();
    void released();
    void clicked();
    void dragBegan();
    void dragged();
    void dragEnded();

private:
    static constexpr int None = -1;
    void letGo();
    QPointF reachable(QPointF point) const;

    Element *m_element;
    int m_finger = None;
    bool m_dragging = false;
    QPointF m_point;
    QPointF m_pressedAt;
    QPointF m_grabbed;
};

// The topmost visible element under a point of the window that the test accepts; the dragged
// one and what it holds don't count.
Element *elementUnder(QPointF point, const Element *dragged,
                      const std::function<bool(Element *)> &accepts);
