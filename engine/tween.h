#pragma once

#include "engine/frame_clock.h"

#include <QColor>
#include <QEasingCurve>
#include <QPointF>

#include <functional>
#include <memory>

class Element;
struct TweenTrack;

// A motion under way. Options are chained behind the call that starts it:
//
//     moveTo(card, centre, 0.3).ease(QEasingCurve::OutBack).id(u"deal"_s).then([this] { … });
//
// It starts with the next frame, from where its target is then. A stopped motion never runs its
// completion step; a hidden target doesn't stop it, a destroyed one does.
class Tween {
public:
    // Without a call of this a motion slows down at its end.
    Tween &ease(QEasingCurve::Type curve);
    Tween &delay(double seconds);
    // Stops what runs under the same id, in the whole application.
    Tween &id(const QString &id);
    // An id that several motions bear, to be stopped or completed together.
    Tween &sharedId(const QString &id);
    // A count of 0 goes on without end.
    Tween &loops(int count);
    Tween &thereAndBack(int count);
    Tween &onStart(std::function<void()> step);
    Tween &onLoop(std::function<void()> step);
    Tween &then(std::function<void()> step);

    void stop();
    void complete();
    void restart();
    void pause(bool paused);
    bool isRunning() const;

private:
    friend class Tweens;
    std::shared_ptr<TweenTrack> m_track;
};

Tween moveTo(Element *target, QPointF place, double seconds);
Tween scaleTo(Element *target, QPointF factors, double seconds);
Tween scaleTo(Element *target, double factor, double seconds);
// Through the whole signed difference, several turns included; counter-clockwise.
Tween turnTo(Element *target, double degrees, double seconds);
Tween tiltTo(Element *target, QPointF degrees, double seconds);
Tween fadeTo(QQuickItem *target, double opacity, double seconds);
// Hops to a place, the given height above the straight line.
Tween jumpTo(Element *target, QPointF place, double height, int hops, double seconds);
Tween shakePlace(Element *target, QPointF strength, int vibrations, double seconds,
                 bool fading = true);
Tween shakeScaling(Element *target, double strength, int vibrations, double seconds,
                   bool fading = true);
// Turns about the vertical axis; the picture changes while only the edge shows.
Tween flip(Element *target, double seconds, std::function<void()> changePicture);
// Any number of a target, such as a fill or a scroll position.
Tween tweenValue(QObject *target, double from, double to, double seconds,
                 std::function<void(double)> set);
Tween tweenColor(QObject *target, QColor from, QColor to, double seconds,
                 std::function<void(QColor)> set);

// All motions, by id, by target or by scene.
class Tweens : public FrameStage {
public:
    static Tweens &instance();

    void stop(const QString &id);
    void complete(const QString &id);
    void stopAllOf(const QObject *target);
    bool isMoving(const QObject *target) const;

    // Only what belongs to this scene: the shell's own motions go on.
    void stopScene(const QQuickItem *scene);
    void pauseScene(const QQuickItem *scene, bool paused);

    // A target that changes its parent in mid-flight still ends in the same spot.
    void parentChanged(const Element *target, const std::function<QPointF(QPointF)> &carryOver,
                       QPointF factors, double turned);

    Tween add(std::shared_ptr<TweenTrack> track);

    void runFrame() override;
    double idleFor() const override;

private:
    Tweens();
    std::vector<std::shared_ptr<TweenTrack>> m_tracks;
};
