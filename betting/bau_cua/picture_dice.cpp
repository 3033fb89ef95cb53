/*
 * Animates the dice through a round: tumble() throws them about and drops the cover, uncover()
 * lays them down as told and slides it off, and the hits are counted once it is gone. Both start
 * from cover(), which ends whatever was moving, so they may be called at any moment. m_motion
 * holds the one routine that runs.
 */
#include "betting/bau_cua/picture_dice.h"

#include "engine/random.h"
#include "engine/tween.h"

#include <cmath>

static constexpr QPointF Middle{0, 0};
static constexpr PictureDice::Die All[] = {PictureDice::Die::Left, PictureDice::Die::Right,
                                           PictureDice::Die::Front};
static constexpr double CoverSlides = 0.8;

void PictureDice::cover()
{
    m_motion.stop();
    m_isTumbling = false;
    // Tweens run on their own once started, so stopping the routine doesn't stop them.
    for (Element *moved : {m_cover, m_dish})
        Tweens::instance().stopAllOf(moved);
    m_dish->setPlace(Middle);
    m_cover->setPlace(Middle);
    m_cover->setOpacity(1);
    m_cover->setScaling(1);
    m_cover->show();
    forget();
}

void PictureDice::forget()
{
    m_motion.stop(); // after a while in the background the next round comes before they are lit
    m_hits.clear();
    m_isOpening = false;
    Q_EMIT hitsChanged();
}

// Nobody sees them while the window is closed.
void PictureDice::tumble()
{
    cover();
    if (isVisible())
        m_motion = runUntilHidden(throwAbout());
}

void PictureDice::becameHidden()
{
    // A throw cut short would leave the cover hidden and the dish out of place.
    if (m_isTumbling)
        cover();
}

// They run round the dish, now nearer to its middle and now to its rim, each in a third of its own.
Routine PictureDice::throwAbout()
{
    constexpr double Shaking = 5;
    constexpr int Throws = 20;
    // 4.75 seconds over 20 throws make 0.2375 each; the cover then falls in the remaining time.
    constexpr double Step = (Shaking - 0.25) / Throws;
    m_isTumbling = true;
    m_cover->hide();
    shakePlace(m_dish, {50, 50}, 20, Shaking - 0.25);
    double around = 0;
    for (int i = 0; i < Throws; ++i) {
        around += 0.7 + randomUnit();
        for (const Die each : All) {
            // The thirds keep the dice 120 degrees apart, so they don't land on one another.
            const double angle = around + int(each) * 2 * M_PI / 3;
            const double distance = width() * (0.18 + 0.06 * randomUnit());
            const QPointF spot = distance * QPointF(std::cos(angle), std::sin(angle));
            dice[each]->setFace(randomBelow(6));
            jumpTo(dice[each], spot, 26, 1, Step).ease(QEasingCurve::Linear);
            turnTo(dice[each], dice[each]->turn() + 60 + 90 * randomUnit(), Step)
                .ease(QEasingCurve::Linear);
        }
        co_await seconds(Step);
    }
    m_isTumbling = false;
    m_cover->setScaling(1.3);
    m_cover->show();
    scaleTo(m_cover, 1, 0.2).ease(QEasingCurve::InQuad);
}

void PictureDice::uncover(const QList<int> &faces)
{
    cover();
    layDown(faces);
    // Only after cover(), which resets it through forget().
    m_isOpening = true;
    Q_EMIT hitsChanged();
    m_motion = startRoutine(this, slideCoverOff(faces));
}

void PictureDice::layDown(const QList<int> &faces)
{
    constexpr QPointF Spots[] = {{-0.18, 0.1}, {0.17, 0.13}, {0.01, -0.17}};
    constexpr double Turns[] = {9, -12, 4};
    for (const Die each : All) {
        const int i = int(each);
        // A jump or turn still under way would carry the die off its spot.
        Tweens::instance().stopAllOf(dice[each]);
        dice[each]->setPlace(Spots[i] * width());
        dice[each]->setTurn(Turns[i]);
        dice[each]->setFace(faces[i]);
    }
}

// Takes the faces by value, as it goes on after the caller's list may be gone.
Routine PictureDice::slideCoverOff(QList<int> faces)
{
    moveTo(m_cover, {106, -133}, CoverSlides);
    fadeTo(m_cover, 0, CoverSlides).ease(QEasingCurve::InQuad);
    co_await seconds(CoverSlides);
    m_cover->hide();
    m_isOpening = false;
    // Faces 2, 2 and 5 give 0, 0, 2, 0, 0, 1; an unknown face is counted nowhere.
    m_hits.fill(0, 6);
    for (const int face : faces) {
        if (face >= 0)
            ++m_hits[face];
    }
    Q_EMIT hitsChanged();
}
