#pragma once

#include <QElapsedTimer>
#include <QObject>
#include <QPointer>
#include <QTimer>

#include <array>
#include <limits>

class QQuickWindow;

// A part of every frame: the clock runs the stages one after the other.
class FrameStage {
public:
    virtual ~FrameStage() = default;
    virtual void runFrame() = 0;

    // Seconds until this stage has something to do: 0 while it wants every drawn frame,
    // infinity while it is idle.
    virtual double idleFor() const = 0;
    static constexpr double Forever = std::numeric_limits<double>::infinity();
};

// The one clock of the client. While something moves it steps once for each drawn frame;
// at rest it sleeps until a message, a touch or a due wait wakes it, and nothing is drawn.
class FrameClock : public QObject {
    Q_OBJECT

public:
    // Motions come before routines: one that waits as long as a motion lasts finds it ended.
    enum class Stage { Scenes, Updates, Tweens, Routines, Messages, Count };

    static FrameClock &instance();

    void setStage(Stage position, FrameStage *stage);
    void drive(QQuickWindow *window);

    // Something has begun that needs a frame.
    void wake();

    // Game time follows the time scale, unscaled time does not. Both leave out stalls.
    double time();
    double unscaledTime();
    double frameTime() const { return m_frameTime; }
    double unscaledFrameTime() const { return m_unscaledFrameTime; }
    quint64 frame() const { return m_frame; }

    void setTimeScale(double scale);

    // Seconds since the device was started, its sleep included: for the ends of countdowns.
    double bootTime() const;

    // Tests move the clock by hand.
    void useManualTime();
    void advance(double seconds);
    void sleepDevice(double seconds) { m_manualBoot += seconds; }

    // A frame that took longer than this moves things on by this much only.
    static constexpr double LongestFrame = 0.25;

    // Sums of frame times miss a round number of seconds by less than this.
    static constexpr double Rounding = 1e-6;

private:
    FrameClock();
    void catchUp();
    void tick();
    void runStages(double seconds);
    void planNextTick();
    double frameMs() const;

    std::array<FrameStage *, int(Stage::Count)> m_stages{};
    QPointer<QQuickWindow> m_window;
    QTimer m_alarm;
    QElapsedTimer m_sinceTick;
    double m_time = 0;
    double m_unscaledTime = 0;
    double m_frameTime = 0;
    double m_unscaledFrameTime = 0;
    double m_timeScale = 1;
    double m_manualBoot = 0;
    quint64 m_frame = 0;
    bool m_manual = false;
    bool m_moving = false;
    bool m_inTick = false;
};
