#include "engine/tween.h"

#include "engine/element.h"
#include "engine/random.h"

#include <array>

using Values = std::array<double, 4>;

struct TweenTrack {
    enum class Moves { Something, Place, Scaling, Turn };

    QPointer<QObject> target;
    double duration = 0;
    Moves moves = Moves::Something;
    Values from{};
    Values to{};
    std::function<Values()> get; // from where it starts; without it, from `from`
    std::function<void(const Values &)> set;
    std::function<Values(const Values &straight, double progress)> bend;
    bool toIsRelative = false;

    QEasingCurve curve{QEasingCurve::OutQuad};
    QString id;
    double delay = 0;
    int loops = 1;
    bool returns = false;
    std::function<void()> onStart;
    std::function<void()> onLoop;
    std::function<void()> onEnd;

    quint64 addedInFrame = 0;
    double elapsed = 0;
    int passes = 0;
    bool started = false;
    bool paused = false;
    bool over = false;

    bool isRunning() const { return target && !over; }
    void advance(double seconds);
    void begin();
    void apply(double progress) const;
    void applyEndOf(int pass) const { apply(returns && pass % 2 == 0 ? 0 : 1); }
    void complete();
    void end();
    bool belongsTo(const QQuickItem *scene) const;
};

static void call(const std::function<void()> &step)
{
    // A step may replace or end the motion that it belongs to.
    if (const auto copy = step)
        copy();
}

void TweenTrack::begin()
{
    started = true;
    if (get)
        from = get();
    if (toIsRelative) {
        for (size_t i = 0; i < to.size(); ++i)
            to[i] += from[i];
    }
    call(onStart);
}

void TweenTrack::apply(double progress) const
{
    const double eased = curve.valueForProgress(progress);
    Values values;
    for (size_t i = 0; i < values.size(); ++i)
        values[i] = from[i] + (to[i] - from[i]) * eased;
    set(bend ? bend(values, progress) : values);
}

void TweenTrack::advance(double seconds)
{
    elapsed += seconds;
    if (elapsed + FrameClock::Rounding < delay)
        return;
    if (!started)
        begin();
    const double along = duration > 0 ? (elapsed - delay) / duration : passes + 1;
    while (isRunning() && passes + 1 <= along + FrameClock::Rounding) {
        applyEndOf(++passes);
        call(onLoop);
        if (isRunning() && passes == loops)
            end();
    }
    if (isRunning() && duration > 0) {
        const double progress = std::max(0.0, along - passes);
        apply(returns && passes % 2 == 1 ? 1 - progress : progress);
    }
}

void TweenTrack::complete()
{
    if (!started)
        begin();
    if (!isRunning())
        return;
    applyEndOf(loops);
    end();
}

void TweenTrack::end()
{
    over = true;
    call(onEnd);
}

bool TweenTrack::belongsTo(const QQuickItem *scene) const
{
    for (QObject *object = target; object; object = object->parent()) {
        if (const auto *item = qobject_cast<QQuickItem *>(object))
            return item == scene || scene->isAncestorOf(item);
    }
    return false;
}

Tween &Tween::ease(QEasingCurve::Type curve)
{
    m_track->curve.setType(curve);
    return *this;
}

Tween &Tween::delay(double seconds)
{
    m_track->delay = seconds;
    return *this;
}

Tween &Tween::id(const QString &id)
{
    Tweens::instance().stop(id);
    return sharedId(id);
}

Tween &Tween::sharedId(const QString &id)
{
    m_track->id = id;
    return *this;
}

Tween &Tween::loops(int count)
{
    m_track->loops = count;
    return *this;
}

Tween &Tween::thereAndBack(int count)
{
    m_track->returns = true;
    return loops(count);
}

Tween &Tween::onStart(std::function<void()> step)
{
    m_track->onStart = std::move(step);
    return *this;
}

Tween &Tween::onLoop(std::function<void()> step)
{
    m_track->onLoop = std::move(step);
    return *this;
}

Tween &Tween::then(std::function<void()> step)
{
    m_track->onEnd = std::move(step);
    return *this;
}

void Tween::stop()
{
    if (m_track)
        m_track->over = true;
}

void Tween::complete()
{
    if (isRunning())
        m_track->complete();
}

void Tween::restart()
{
    if (!m_track || !m_track->target)
        return;
    const bool wasOver = std::exchange(m_track->over, false);
    m_track->elapsed = 0;
    m_track->passes = 0;
    if (m_track->started)
        m_track->apply(0);
    if (wasOver)
        Tweens::instance().add(m_track);
}

void Tween::pause(bool paused)
{
    if (m_track)
        m_track->paused = paused;
    FrameClock::instance().wake();
}

bool Tween::isRunning() const
{
    return m_track && m_track->isRunning();
}

Tweens &Tweens::instance()
{
    static Tweens tweens;
    return tweens;
}

Tweens::Tweens()
{
    FrameClock::instance().setStage(FrameClock::Stage::Tweens, this);
}

Tween Tweens::add(std::shared_ptr<TweenTrack> track)
{
    track->addedInFrame = FrameClock::instance().frame();
    if (std::find(m_tracks.begin(), m_tracks.end(), track) == m_tracks.end())
        m_tracks.push_back(track);
    FrameClock::instance().wake();
    Tween tween;
    tween.m_track = std::move(track);
    return tween;
}

void Tweens::stop(const QString &id)
{
    for (const auto &track : m_tracks) {
        if (track->id == id)
            track->over = true;
    }
}

void Tweens::complete(const QString &id)
{
    const auto tracks = m_tracks;
    for (const auto &track : tracks) {
        if (track->id == id && track->isRunning())
            track->complete();
    }
}

void Tweens::stopAllOf(const QObject *target)
{
    for (const auto &track : m_tracks) {
        if (track->target == target)
            track->over = true;
    }
}

bool Tweens::isMoving(const QObject *target) const
{
    return std::any_of(m_tracks.begin(), m_tracks.end(),
                       [=](const auto &track) { return track->target == target && !track->over; });
}

void Tweens::stopScene(const QQuickItem *scene)
{
    for (const auto &track : m_tracks) {
        if (track->belongsTo(scene))
            track->over = true;
    }
}

void Tweens::pauseScene(const QQuickItem *scene, bool paused)
{
    for (const auto &track : m_tracks) {
        if (track->belongsTo(scene))
            track->paused = paused;
    }
    FrameClock::instance().wake();
}

void Tweens::parentChanged(const Element *target, const std::function<QPointF(QPointF)> &carryOver,
                           QPointF factors, double turned)
{
    for (const auto &track : m_tracks) {
        if (track->target != target || track->over)
            continue;
        for (Values *end : {&track->from, &track->to}) {
            Values &values = *end;
            if (track->moves == TweenTrack::Moves::Place) {
                const QPointF place = carryOver({values[0], values[1]});
                values = {place.x(), place.y()};
            } else if (track->moves == TweenTrack::Moves::Scaling) {
                values = {values[0] * factors.x(), values[1] * factors.y()};
            } else if (track->moves == TweenTrack::Moves::Turn) {
                values[0] += turned;
            }
        }
    }
}

void Tweens::runFrame()
{
    const FrameClock &clock = FrameClock::instance();
    const size_t known = m_tracks.size();
    for (size_t i = 0; i < known; ++i) {
        const std::shared_ptr<TweenTrack> track = m_tracks[i];
        if (!track->over && !track->paused && track->target && track->addedInFrame < clock.frame())
            track->advance(clock.frameTime());
    }
    std::erase_if(m_tracks, [](const auto &track) { return track->over || !track->target; });
}

double Tweens::idleFor() const
{
    const bool moving = std::any_of(m_tracks.begin(), m_tracks.end(),
                                    [](const auto &track) { return !track->paused; });
    return moving ? 0 : Forever;
}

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
