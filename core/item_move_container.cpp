/*
 * Turns a reel frame by frame: spin() switches the stepping on, step() moves the cells, and when
 * as many were recycled as the strip holds, a loop has ended, which may stop the reel.
 * ItemMovement steps a single element in the same way.
 */
#include "core/item_move_container.h"

void ItemMoveContainer::spin(bool fast)
{
    m_speed = fast ? m_fastSpeed : m_normalSpeed;
    if (!std::exchange(m_isPlaying, true)) {
        willStopNextLoop = false;
        m_loopTimes = 0;
        m_loopsToGoal = m_loopTimesGoal;
        m_recycledCount = 0;
        setStepping(true);
    }
    Q_EMIT startRollEvent();
}

void ItemMoveContainer::forceStop()
{
    m_isPlaying = false;
    setStepping(false);
    arrange();
    Q_EMIT endRollEvent();
}

void ItemMoveContainer::step(double seconds)
{
    advance(m_speed * seconds);
    if (m_recycledCount >= items().size())
        endLoop();
}

void ItemMoveContainer::endLoop()
{
    m_recycledCount = 0;
    const int loop = ++m_loopTimes;
    // With goals of 5 and 3 the count stays at 5 until the result is known, then falls to 4 and 3,
    // where the reel stops.
    if (willStopNextLoop)
        --m_loopsToGoal;
    // A slot of endRollEvent() may delete the reel, or spin it again and so reset m_loopTimes;
    // hence the guard and the copy in loop.
    const QPointer<ItemMoveContainer> alive = this;
    if (m_loopsToGoal <= m_beforeLoopTimesGoal)
        forceStop();
    if (alive && loop == m_loopForSendRequest)
        Q_EMIT sendRequestEvent();
}

void ItemMovement::setMoving(bool moving)
{
    m_isMoving = moving;
    setStepping(moving);
}

void ItemMovement::step(double seconds)
{
    setPlace(place() + m_speed * seconds);
    m_movedDistance += std::abs(m_speed.y() * seconds);
}
