#pragma once

#include "engine/tween.h"

#include <QPointer>

#include <array>

using Values = std::array<double, 4>;

// A motion as it runs.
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
