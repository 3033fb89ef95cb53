#include "engine/routine.h"

struct RoutineTask {
    QPointer<QObject> owner;
    Routines::Until end;
    Routine body;

    std::coroutine_handle<> next;
    RoutineWait wait;
    double due = 0;
    double waitsFrom = 0;
    double unscaledWaitsFrom = 0;
    quint64 suspendedInFrame = 0;
    bool running = false;
    bool stopped = false;

    bool isOver() const { return stopped || !owner || (!running && !next); }

    // The time left until the wait ends, or less than nothing when it has.
    double timeLeft() const
    {
        FrameClock &clock = FrameClock::instance();
        switch (wait.kind) {
        case RoutineWait::For::Seconds:
            return due - clock.time();
        case RoutineWait::For::UnscaledSeconds:
            return due - clock.unscaledTime();
        case RoutineWait::For::Routine:
            return wait.routine.isRunning() ? FrameStage::Forever : 0;
        case RoutineWait::For::Frame:
            break;
        }
        return 0;
    }
};

void RoutineWait::suspend(std::coroutine_handle<> waiting, RoutineTask &task) const
{
    task.next = waiting;
    task.wait = *this;
    task.suspendedInFrame = FrameClock::instance().frame();
    if (kind == For::Seconds)
        task.due = task.waitsFrom + duration;
    else if (kind == For::UnscaledSeconds)
        task.due = task.unscaledWaitsFrom + duration;
}

bool RoutineHandle::isRunning() const
{
    const auto task = m_task.lock();
    return task && !task->isOver();
}

void RoutineHandle::stop() const
{
    if (const auto task = m_task.lock())
        task->stopped = true;
}

RoutineHandle startRoutine(QObject *owner, Routine routine)
{
    return Routines::instance().start(owner, std::move(routine), Routines::Until::Destroyed);
}

void stopRoutines(QObject *owner)
{
    Routines::instance().stopAllOf(owner);
}

static Routine callAfter(double delay, std::function<void()> action)
{
    co_await seconds(delay);
    action();
}

RoutineHandle callLater(QObject *owner, double delay, std::function<void()> action)
{
    return startRoutine(owner, callAfter(delay, std::move(action)));
}

Routines &Routines::instance()
{
    static Routines routines;
    return routines;
}

Routines::Routines()
{
    FrameClock::instance().setStage(FrameClock::Stage::Routines, this);
}

RoutineHandle Routines::start(QObject *owner, Routine routine, Until end)
{
    const auto task = std::make_shared<RoutineTask>();
    task->owner = owner;
    task->end = end;
    task->body = std::move(routine);
    task->body.m_handle.promise().task = task.get();
    task->next = task->body.m_handle;
    task->waitsFrom = FrameClock::instance().time();
    task->unscaledWaitsFrom = FrameClock::instance().unscaledTime();
    m_tasks.push_back(task);

    RoutineHandle handle;
    handle.m_task = task;
    resume(*task);
    FrameClock::instance().wake();
    return handle;
}

void Routines::stopAllOf(const QObject *owner)
{
    for (const auto &task : m_tasks) {
        if (task->owner == owner)
            task->stopped = true;
    }
}

void Routines::ownerHidden(const QObject *owner)
{
    for (const auto &task : m_tasks) {
        if (task->owner == owner && task->end == Until::Hidden)
            task->stopped = true;
    }
}

void Routines::runFrame()
{
    FrameClock &clock = FrameClock::instance();
    const size_t known = m_tasks.size();
    for (size_t i = 0; i < known; ++i) {
        const std::shared_ptr<RoutineTask> task = m_tasks[i];
        if (task->isOver() || task->running || task->suspendedInFrame >= clock.frame()
            || task->timeLeft() > FrameClock::Rounding)
            continue;
        // The next wait counts from the moment this one was due, but at most one frame back,
        // so that a row of short waits keeps its pace.
        const bool wasDue = task->wait.kind == RoutineWait::For::Seconds;
        const bool wasUnscaledDue = task->wait.kind == RoutineWait::For::UnscaledSeconds;
        const double frameBegan = clock.time() - clock.frameTime();
        const double unscaledFrameBegan = clock.unscaledTime() - clock.unscaledFrameTime();
        task->waitsFrom = wasDue ? std::max(task->due, frameBegan) : clock.time();
        task->unscaledWaitsFrom =
            wasUnscaledDue ? std::max(task->due, unscaledFrameBegan) : clock.unscaledTime();
        resume(*task);
    }
    // What they let go may start others, so that happens when the list is whole again.
    std::vector<std::shared_ptr<RoutineTask>> ended;
    std::erase_if(m_tasks, [&](const auto &task) {
        const bool hasEnded = task->isOver() && !task->running;
        if (hasEnded)
            ended.push_back(task);
        return hasEnded;
    });
}

void Routines::resume(RoutineTask &task)
{
    const std::coroutine_handle<> next = std::exchange(task.next, {});
    task.running = true;
    next.resume();
    task.running = false;
}

double Routines::idleFor() const
{
    double idle = Forever;
    for (const auto &task : m_tasks) {
        if (!task->isOver())
            idle = std::min(idle, task->timeLeft());
    }
    return idle;
}
