#include "engine/element.h"
#include "engine/tween_track.h"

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
