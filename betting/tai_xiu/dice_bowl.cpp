#include "betting/tai_xiu/dice_bowl.h"

#include "engine/tween.h"

static constexpr QPointF Rest{0, 0};

void DiceBowl::clear()
{
    m_shaking.stop();
    Tweens::instance().stopAllOf(m_bowl);
    m_bowl->hide();
    m_bowl->setPlace(Rest);
    m_dice.clear();
    m_isCovering = false;
    Q_EMIT changed();
}

void DiceBowl::shake(const TaiXiuRoom::Throw &result)
{
    clear();
    m_isCovering = true;
    m_thrown = result;
    m_shaking = startRoutine(this, shakeAndShow(result));
}

Routine DiceBowl::shakeAndShow(TaiXiuRoom::Throw result)
{
    constexpr double Shaking = 4.0 / 3;
    m_bowl->show();
    shakePlace(m_bowl, {22, 10}, 14, Shaking - 0.1);
    co_await seconds(Shaking);
    m_bowl->setPlace(Rest);
    m_dice = result.dice;
    Q_EMIT changed();
    if (!m_peeks)
        open();
}

void DiceBowl::open()
{
    if (!m_isCovering)
        return;
    m_shaking.stop();
    Tweens::instance().stopAllOf(m_bowl);
    m_dice = m_thrown.dice;
    m_isCovering = false;
    m_bowl->hide();
    Q_EMIT changed();
    Q_EMIT opened();
}

void DiceBowl::tick(int secondsLeft)
{
    if (m_peeks && !m_dice.isEmpty() && secondsLeft <= m_thrown.seconds / 3)
        open();
}

void DiceBowl::changePeeking()
{
    m_peeks = !m_peeks;
    Q_EMIT changed();
}

// Once its middle has left the plate, nothing is hidden any more.
void DiceBowl::pull()
{
    if (m_dice.isEmpty() || !m_isCovering)
        return;
    m_bowl->touch()->carry();
    if (QLineF(Rest, m_bowl->place()).length() > 0.5 * width())
        open();
}
