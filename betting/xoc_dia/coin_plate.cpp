/*
 * Animates the plate and its bowl: the plate grows and jolts, the bowl goes up off the coins, and
 * later it comes back down. shake() and lift() begin with reset(), which ends the shaking routine,
 * the delayed sound and the tweens of both parts, so a phase may be broken off at any moment.
 * cover() leaves the coins known, since they are still there while the bowl descends.
 */
#include "betting/xoc_dia/coin_plate.h"

#include "core/sound_manager.h"
#include "engine/random.h"
#include "engine/tween.h"

using namespace Qt::StringLiterals;

static constexpr QPointF OnPlate{0, 0};

void CoinPlate::shake()
{
    reset();
    m_isShaking = true;
    m_shaking = startRoutine(this, runShaking());
}

Routine CoinPlate::runShaking()
{
    constexpr double Jolting = 3;
    scaleTo(this, 1.5, 1);
    co_await seconds(1);
    // Given 2.95 s, it is over just before the routine puts the plate home after 3 s.
    shakePlace(this, {40, 40}, 59, Jolting - 0.05, false);
    SoundManager::instance().playUISound(u"taxiu_shake"_s);
    co_await seconds(2);
    SoundManager::instance().playUISound(u"taxiu_shake"_s);
    co_await seconds(Jolting - 2);
    setPlace(m_home);
    m_isShaking = false;
    scaleTo(this, 1, 1);
}

void CoinPlate::reset()
{
    m_shaking.stop();
    m_sound.stop();
    m_isShaking = false;
    for (Element *part : {static_cast<Element *>(this), m_bowl}) {
        Tweens::instance().stopAllOf(part);
        part->setScaling(1);
    }
    setPlace(m_home);
    m_bowl->setPlace(OnPlate);
    m_coins.clear();
    Q_EMIT changed();
}

void CoinPlate::lift(int reds)
{
    constexpr int Nearest = 38, Room = 22; // from the middle, each coin in a corner of its own
    reset();
    m_reds = reds;
    for (const auto &[right, up] : {std::pair{-1, 1}, {1, 1}, {1, -1}, {-1, -1}}) {
        m_coins << QPointF(right * (Nearest + randomBelow(Room)), up * (Nearest + randomBelow(Room)));
    }
    Q_EMIT changed();
    SoundManager::instance().playUISound(u"open_bowl"_s);
    moveTo(m_bowl, {0, 1000}, LiftingTime);
}

void CoinPlate::cover()
{
    moveTo(m_bowl, OnPlate, 2);
    m_sound = callLater(this, 1.5, [] { SoundManager::instance().playUISound(u"open_bowl"_s); });
}
