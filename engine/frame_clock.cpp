#include "engine/frame_clock.h"

#include <QQuickWindow>
#include <QScreen>

#include <ctime>

namespace {

// A window that isn't shown draws nothing; what moves goes on at this pace then.
constexpr int UndrawnFrameMs = 100;
// The screen's own pace varies by less than this.
constexpr double JitterMs = 4;

} // namespace

FrameClock &FrameClock::instance()
{
    static FrameClock clock;
    return clock;
}

FrameClock::FrameClock()
{
    m_alarm.setSingleShot(true);
    m_alarm.setTimerType(Qt::PreciseTimer);
    connect(&m_alarm, &QTimer::timeout, this, &FrameClock::tick);
    m_sinceTick.start();
}

void FrameClock::setStage(Stage position, FrameStage *stage)
{
    m_stages[int(position)] = stage;
}

void FrameClock::drive(QQuickWindow *window)
{
    m_window = window;
    connect(window, &QQuickWindow::afterAnimating, this, [this] {
        if (m_moving && double(m_sinceTick.nsecsElapsed()) * 1e-6 > frameMs() - JitterMs)
            tick();
    });
    wake();
}

void FrameClock::wake()
{
    if (m_manual || m_inTick || m_moving)
        return;
    catchUp();
    m_alarm.start(0);
}

double FrameClock::time()
{
    catchUp();
    return m_time;
}

double FrameClock::unscaledTime()
{
    catchUp();
    return m_unscaledTime;
}

void FrameClock::setTimeScale(double scale)
{
    catchUp();
    m_timeScale = scale;
    wake();
}

double FrameClock::bootTime() const
{
    if (m_manual)
        return m_manualBoot;
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

void FrameClock::useManualTime()
{
    m_manualBoot = bootTime();
    m_manual = true;
    m_moving = false;
    m_alarm.stop();
}

void FrameClock::advance(double seconds)
{
    m_manualBoot += seconds;
    runStages(seconds);
}

// At rest no frame counts the time, so it is added when somebody asks.
void FrameClock::catchUp()
{
    if (m_manual || m_inTick || m_moving)
        return;
    const double elapsed = double(m_sinceTick.nsecsElapsed()) * 1e-9;
    m_sinceTick.start();
    m_unscaledTime += elapsed;
    m_time += elapsed * m_timeScale;
}

void FrameClock::tick()
{
    if (m_manual || m_inTick)
        return;
    catchUp();
    const double elapsed = double(m_sinceTick.nsecsElapsed()) * 1e-9;
    m_sinceTick.start();
    runStages(elapsed);
    planNextTick();
}

void FrameClock::runStages(double seconds)
{
    m_unscaledFrameTime = std::min(seconds, LongestFrame);
    m_frameTime = m_unscaledFrameTime * m_timeScale;
    m_unscaledTime += m_unscaledFrameTime;
    m_time += m_frameTime;
    ++m_frame;

    m_inTick = true;
    for (FrameStage *stage : m_stages) {
        if (stage)
            stage->runFrame();
    }
    m_inTick = false;
}

double FrameClock::frameMs() const
{
    return 1000 / std::max(30.0, m_window->screen()->refreshRate());
}

void FrameClock::planNextTick()
{
    // The time that this tick has taken belongs to the next one, for all alike: asking for the time
    // here must not add it.
    m_moving = true;
    double idle = FrameStage::Forever;
    for (const FrameStage *stage : m_stages) {
        if (stage)
            idle = std::min(idle, stage->idleFor());
    }
    m_moving = idle <= 0;
    if (m_moving) {
        // The frame that shows this step brings the next one, unless there is nothing new to show
        // or the screen doesn't wait for its own refresh.
        const bool isDrawn = m_window && m_window->isExposed();
        m_alarm.start(isDrawn ? int(std::ceil(frameMs())) : UndrawnFrameMs);
    } else if (idle < FrameStage::Forever) {
        const double passed = double(m_sinceTick.nsecsElapsed()) * 1e-9;
        m_alarm.start(int(std::ceil(std::clamp(idle - passed, 0.0, 3600.0) * 1000)));
    } else {
        m_alarm.stop();
    }
}
