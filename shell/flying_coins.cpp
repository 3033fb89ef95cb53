/*
 * Throws coin pictures across the screen in three patterns, each of them a routine. A pattern
 * takes a coin from coinAt(), builds its flight and hands both to fly(), which adds the spin and
 * at the end shrinks and hides the coin. A hidden coin is a free one, so visibility is all the
 * state that the pool needs.
 */
#include "shell/flying_coins.h"

#include "engine/picture.h"
#include "engine/random.h"

#include <QtMath>

using namespace Qt::StringLiterals;

static constexpr QSizeF CoinSize{42, 42};
static constexpr double SecondsBetweenCoins = 0.05;

void FlyingCoins::flyCoins(Kind kind, int count, const Element *from, const Element *to,
                           double delay)
{
    // Taken once, so all coins of a flight start from the same place even if the element moves
    // meanwhile.
    const QPointF place = placeOn(from);
    if (kind == Kind::Line)
        runUntilHidden(line(count, place, to, delay));
    else if (kind == Kind::Volcano)
        runUntilHidden(volcano(count, place));
    else
        runUntilHidden(fireWorks(count, place));
}

// The one who is paid may change his seat meanwhile.
Routine FlyingCoins::line(int count, QPointF from, QPointer<const Element> to, double delay)
{
    co_await seconds(delay);
    // The pointer turns null when its element is destroyed, so it is looked at again after each
    // pause.
    for (int i = 0; i < count && to; ++i) {
        Element *coin = coinAt(from);
        const QPointF beside(randomBelow(16) - 8, randomBelow(16) - 8);
        // The goal is read anew for each coin, and up to 8 is added or taken off on both axes, so
        // that the coins don't pile up on one point.
        fly(coin, moveTo(coin, placeOn(to) + beside, 0.5), 0.1);
        co_await seconds(SecondsBetweenCoins);
    }
}

Routine FlyingCoins::volcano(int count, QPointF from)
{
    co_await seconds(0.5);
    for (int i = 0; i < count; ++i) {
        Element *coin = coinAt(from);
        const QPointF below(800 * randomUnit() - 400, -100 - 300 * randomUnit());
        fly(coin, jumpTo(coin, from + below, 400, 1, 1), 0.1);
        co_await seconds(SecondsBetweenCoins);
    }
}

Routine FlyingCoins::fireWorks(int count, QPointF from)
{
    // With a count of 10 there are 20 coins: 0 to 10 leave at once, 11 to 19 half a second later.
    // Each one flies 0.1 seconds longer than the one before.
    for (int i = 0; i < 2 * count; ++i) {
        Element *coin = coinAt(from);
        const double angle = qDegreesToRadians(double(randomBelow(360)));
        const QPointF away(500 * std::cos(angle), 500 * std::sin(angle));
        fly(coin, moveTo(coin, from + away, 0.5 + 0.1 * i), 0.25);
        if (i == count)
            co_await seconds(0.5);
    }
}

Element *FlyingCoins::coinAt(QPointF place)
{
    // The pool grows only when all its coins are in the air.
    const auto landed = std::find_if(m_coins.cbegin(), m_coins.cend(),
                                     [](const Element *coin) { return !coin->isVisible(); });
    Element *coin = landed == m_coins.cend() ? nullptr : *landed;
    if (!coin) {
        auto *picture = new Picture(this);
        picture->setSource(u"qrc:/Engine/art/coin.svg"_s);
        picture->setSize(CoinSize);
        m_coins << picture;
        coin = picture;
    }
    coin->setPlace(place);
    // The last flight left the coin at a quarter of its size.
    coin->setScaling(1);
    coin->setTilt({360 * randomUnit(), 0});
    coin->show();
    return coin;
}

static void land(Element *coin)
{
    // A tween left over from the old flight would go on turning or moving the coin after coinAt()
    // has given it out again.
    Tweens::instance().stopAllOf(coin);
    coin->hide();
}

void FlyingCoins::fly(Element *coin, Tween flight, double shrinkSeconds)
{
    tiltTo(coin, coin->tilt() + QPointF(360, 0), 0.4).ease(QEasingCurve::Linear).loops(0);
    flight.ease(QEasingCurve::OutCubic).then([=] {
        scaleTo(coin, 0.25, shrinkSeconds).then([=] { land(coin); });
    });
}

void FlyingCoins::delCoins()
{
    // The routines go first, or one that still waits would send out more coins after these have
    // landed.
    stopRoutines(this);
    for (Element *coin : std::as_const(m_coins))
        land(coin);
}
