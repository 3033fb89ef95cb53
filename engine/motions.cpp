#include "engine/element.h"
#include "engine/random.h"
#include "engine/tween_track.h"

static Tween start(QObject *target, double duration, TweenTrack track)
{
    track.target = target;
    track.duration = duration;
    return Tweens::instance().add(std::make_shared<TweenTrack>(std::move(track)));
}

static TweenTrack placeTrack(Element *target, QPointF to)
{
    TweenTrack track;
    track.moves = TweenTrack::Moves::Place;
    track.to = {to.x(), to.y()};
    track.get = [target]() -> Values { return {target->place().x(), target->place().y()}; };
    track.set = [target](const Values &place) { target->setPlace({place[0], place[1]}); };
    return track;
}

static TweenTrack scalingTrack(Element *target, QPointF to)
{
    TweenTrack track;
    track.moves = TweenTrack::Moves::Scaling;
    track.to = {to.x(), to.y()};
    track.get = [target]() -> Values { return {target->scaling().x(), target->scaling().y()}; };
    track.set = [target](const Values &factors) { target->setScaling({factors[0], factors[1]}); };
    return track;
}

Tween moveTo(Element *target, QPointF place, double seconds)
{
    return start(target, seconds, placeTrack(target, place));
}

Tween scaleTo(Element *target, QPointF factors, double seconds)
{
    return start(target, seconds, scalingTrack(target, factors));
}

Tween scaleTo(Element *target, double factor, double seconds)
{
    return scaleTo(target, QPointF(factor, factor), seconds);
}

Tween turnTo(Element *target, double degrees, double seconds)
{
    TweenTrack track;
    track.moves = TweenTrack::Moves::Turn;
    track.to = {degrees};
    track.get = [target]() -> Values { return {target->turn()}; };
    track.set = [target](const Values &turn) { target->setTurn(turn[0]); };
    return start(target, seconds, std::move(track));
}

Tween tiltTo(Element *target, QPointF degrees, double seconds)
{
    TweenTrack track;
    track.to = {degrees.x(), degrees.y()};
    track.get = [target]() -> Values { return {target->tilt().x(), target->tilt().y()}; };
    track.set = [target](const Values &tilt) { target->setTilt({tilt[0], tilt[1]}); };
    return start(target, seconds, std::move(track));
}

Tween fadeTo(QQuickItem *target, double opacity, double seconds)
{
    TweenTrack track;
    track.to = {opacity};
    track.get = [target]() -> Values { return {target->opacity()}; };
    track.set = [target](const Values &opacity) { target->setOpacity(opacity[0]); };
    return start(target, seconds, std::move(track));
}

Tween jumpTo(Element *target, QPointF place, double height, int hops, double seconds)
{
    TweenTrack track = placeTrack(target, place);
    track.bend = [height, hops](Values straight, double progress) {
        const double hop = std::fmod(progress * hops, 1);
        straight[1] += height * 4 * hop * (1 - hop);
        return straight;
    };
    return start(target, seconds, std::move(track));
}

static TweenTrack shaking(TweenTrack track, QPointF strength, int vibrations, bool fading)
{
    // It swings from one random point to the next and ends where it began.
    std::vector<QPointF> points{{0, 0}};
    for (int i = 1; i < vibrations; ++i) {
        points.emplace_back(strength.x() * (2 * randomUnit() - 1),
                            strength.y() * (2 * randomUnit() - 1));
    }
    points.emplace_back(0, 0);
    track.toIsRelative = true;
    track.bend = [points, fading](Values values, double progress) {
        const double along = progress * double(points.size() - 1);
        const size_t last = std::min(size_t(along), points.size() - 2);
        const QPointF offset = points[last] + (points[last + 1] - points[last]) * (along - last);
        const double left = fading ? 1 - progress : 1;
        values[0] += offset.x() * left;
        values[1] += offset.y() * left;
        return values;
    };
    return track;
}

Tween shakePlace(Element *target, QPointF strength, int vibrations, double seconds, bool fading)
{
    return start(target, seconds, shaking(placeTrack(target, {}), strength, vibrations, fading));
}

Tween shakeScaling(Element *target, double strength, int vibrations, double seconds, bool fading)
{
    return start(target, seconds,
                 shaking(scalingTrack(target, {}), {strength, strength}, vibrations, fading));
}

Tween flip(Element *target, double seconds, std::function<void()> changePicture)
{
    return tweenValue(target, 0, 180, seconds,
                      [=, isChanged = false](double degrees) mutable {
                          target->setTilt({degrees < 90 ? degrees : degrees - 180, 0});
                          if (degrees >= 90 && !std::exchange(isChanged, true))
                              changePicture();
                      })
        .ease(QEasingCurve::Linear);
}

Tween tweenValue(QObject *target, double from, double to, double seconds,
                 std::function<void(double)> set)
{
    TweenTrack track;
    track.from = {from};
    track.to = {to};
    track.set = [set = std::move(set)](const Values &value) { set(value[0]); };
    return start(target, seconds, std::move(track));
}

Tween tweenColor(QObject *target, QColor from, QColor to, double seconds,
                 std::function<void(QColor)> set)
{
    const auto values = [](QColor c) -> Values {
        return {c.redF(), c.greenF(), c.blueF(), c.alphaF()};
    };
    TweenTrack track;
    track.from = values(from);
    track.to = values(to);
    track.set = [set = std::move(set)](const Values &value) {
        const auto part = [&](size_t i) { return float(std::clamp(value[i], 0.0, 1.0)); };
        set(QColor::fromRgbF(part(0), part(1), part(2), part(3)));
    };
    return start(target, seconds, std::move(track));
}
