/*
 * Animates one egg from whole to cracked to open. The owner may await strike() for single blows;
 * breakOpen() then runs burst() in m_burst, which ends in open(). lay() stops that routine and
 * puts the parts back.
 */
#include "minigames/egg_break/egg.h"

#include "core/count_up.h"
#include "engine/random.h"

using namespace Qt::StringLiterals;

static constexpr double Raised = -55; // the hammer, before it falls

void Egg::lay(int look)
{
    // The routine goes before the tweens, or it could wake later and open the egg that has just
    // been laid.
    m_burst.stop();
    for (Element *part : {m_shell, m_crown, m_hammer, m_prize, m_rays}) {
        Tweens::instance().stopAllOf(part);
        part->setTurn(0);
    }
    m_hammer->setTurn(Raised);
    m_shell->setPlace({});
    m_shell->setScaling(1);
    m_crown->setPlace({});
    m_crown->setOpacity(1);
    for (Element *part : {m_cracks, m_hammer, m_prize, m_rays})
        part->hide();
    m_look = look;
    m_isSplit = m_isChosen = m_isJackpot = false;
    Q_EMIT changed();
}

void Egg::popUp()
{
    m_shell->setScaling(0);
    scaleTo(m_shell, 1, Growing).ease(QEasingCurve::OutBack).delay(Falling);
}

void Egg::breakOpen(const Prize &prize, bool isChosen)
{
    m_isChosen = isChosen;
    m_isJackpot = prize.isJackpot;
    Q_EMIT changed();
    m_burst = runUntilHidden(burst(prize.amount));
}

// Both ways take 0.5 s, 0.3 and 0.2 for the blow or Breaking for the shaking, so that all eggs
// open together.
Routine Egg::burst(qint64 amount)
{
    if (m_isChosen) {
        co_await strike(true);
        m_hammer->hide();
    } else {
        shakePlace(m_shell, {5, 0}, 20, Breaking, false);
        co_await seconds(Breaking);
    }
    open(amount);
}

Routine Egg::strike(bool isLast)
{
    m_hammer->show();
    // It waits 0.15 s and falls for 0.15 s, so the cracks appear just as it hits.
    turnTo(m_hammer, 0, 0.15).ease(QEasingCurve::InQuad).delay(0.15);
    co_await seconds(0.3);
    m_cracks->show();
    m_isSplit = isLast;
    Q_EMIT changed();
    shakePlace(m_shell, {9, 5}, 12, 0.18);
    turnTo(m_hammer, Raised, 0.2);
    co_await seconds(0.2);
}

void Egg::open(qint64 amount)
{
    constexpr double Flight = 0.7;
    const int side = randomBelow(2) ? 1 : -1;
    m_cracks->hide();
    moveTo(m_crown, {side * 120.0, 170}, Flight);
    turnTo(m_crown, side * -110, Flight);
    fadeTo(m_crown, 0, Flight).ease(QEasingCurve::InQuad);

    m_amount->setText(u"0"_s);
    m_prize->setScaling(0.2);
    m_prize->show();
    scaleTo(m_prize, 1, 0.45).ease(QEasingCurve::OutBack);
    // Opened at 0.5 s and counted for 1.5 s, the amount is complete when breakEgg() releases the
    // win at 2 s.
    countUp(m_amount, amount, 1.5);
    if (m_isChosen) {
        m_rays->show();
        turnTo(m_rays, -90, 2.5).ease(QEasingCurve::Linear);
        m_sparks->burst(m_isJackpot ? 90 : 36);
    }
}
