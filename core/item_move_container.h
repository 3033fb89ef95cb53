#pragma once

#include "core/strip.h"

// A reel: its cells fall through the window in loops. It turns until the result is known, then a
// few loops more, and comes to rest as it stood at the start.
class ItemMoveContainer : public Strip {
    Q_OBJECT
    QML_ELEMENT
    // Units per second.
    Q_PROPERTY(double normalSpeed MEMBER m_normalSpeed)
    Q_PROPERTY(double fastSpeed MEMBER m_fastSpeed)
    // Once the result is known, loopTimesGoal - beforeLoopTimesGoal loops are still to end.
    Q_PROPERTY(int loopTimesGoal MEMBER m_loopTimesGoal)
    Q_PROPERTY(int beforeLoopTimesGoal MEMBER m_beforeLoopTimesGoal)
    // After this many loops it is time to ask for the result.
    Q_PROPERTY(int loopForSendRequest MEMBER m_loopForSendRequest)

public:
    explicit ItemMoveContainer(QQuickItem *parent = nullptr) : Strip(Exit::Bottom, 0, parent) {}

    // Another call changes the speed of a turning reel.
    void spin(bool fast);
    void forceStop();
    bool isPlaying() const { return m_isPlaying; }

    // The result is known.
    bool willStopNextLoop = false;

Q_SIGNALS:
    void startRollEvent();
    void sendRequestEvent();
    void endRollEvent();

protected:
    void step(double seconds) override;
    void recycled(Element *) override { ++m_recycledCount; }

private:
    void endLoop();

    double m_normalSpeed = 0;
    double m_fastSpeed = 0;
    int m_loopTimesGoal = 1;
    int m_beforeLoopTimesGoal = 1;
    int m_loopForSendRequest = 2;

    bool m_isPlaying = false;
    double m_speed = 0;
    int m_loopTimes = 0;
    int m_loopsToGoal = 0;
    size_t m_recycledCount = 0;
};

// Moves at a constant speed while it is told to.
class ItemMovement : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QPointF speed MEMBER m_speed) // units per second, upward
    Q_PROPERTY(bool isMoving READ isMoving WRITE setMoving)

public:
    using Element::Element;

    bool isMoving() const { return m_isMoving; }
    void setMoving(bool moving);

    // Up and down, added up.
    double movedDistance() const { return m_movedDistance; }

protected:
    void step(double seconds) override;

private:
    QPointF m_speed{0, -100};
    bool m_isMoving = false;
    double m_movedDistance = 0;
};
