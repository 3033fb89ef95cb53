#pragma once

#include "engine/frame_clock.h"

#include <QPointer>

#include <coroutine>
#include <functional>
#include <memory>
#include <utility>

class Routines;
struct RoutineTask;

// Step-wise work that goes on over many frames:
//
//     Routine Table::deal(int cards)
//     {
//         for (int i = 0; i < cards; ++i) {
//             dealCard(i);
//             co_await seconds(0.1);
//         }
//     }
//
// An owner starts it with startRoutine(). Parameters go by value, since the caller is gone
// when the routine goes on; a lambda with captures never stands in the same expression as
// co_await, since the compiler destroys it twice.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    struct Ending {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(Handle ended) noexcept;
        void await_resume() noexcept {}
    };

    struct promise_type {
        RoutineTask *task = nullptr;
        std::coroutine_handle<> awaiting;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        Ending final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { std::terminate(); }
    };

    // Awaiting a routine runs it as a part of the awaiting one.
    struct Inner {
        Handle inner;
        bool await_ready() const { return !inner || inner.done(); }
        std::coroutine_handle<> await_suspend(Handle outer);
        void await_resume() {}
    };

    Routine() = default;
    Routine(Routine &&other) noexcept : m_handle(std::exchange(other.m_handle, {})) {}
    Routine &operator=(Routine &&other) noexcept
    {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~Routine()
    {
        if (m_handle)
            m_handle.destroy();
    }

    Inner operator co_await() const { return {m_handle}; }

private:
    friend class Routines;
    explicit Routine(Handle handle) : m_handle(handle) {}
    Handle m_handle;
};

// A started routine, as those who may stop it or wait for it know it.
class RoutineHandle {
public:
    bool isRunning() const;
    void stop() const;

private:
    friend class Routines;
    friend struct RoutineWait;
    std::weak_ptr<RoutineTask> m_task;
};

// What a routine can wait for. Each wait takes at least one frame.
struct RoutineWait {
    enum class For { Frame, Seconds, UnscaledSeconds, Routine };

    For kind = For::Frame;
    double duration = 0;
    RoutineHandle routine = {};

    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle waiting) const;
    void await_resume() const {}
};

inline RoutineWait nextFrame() { return {}; }
inline RoutineWait seconds(double duration) { return {RoutineWait::For::Seconds, duration}; }
inline RoutineWait unscaledSeconds(double duration)
{
    return {RoutineWait::For::UnscaledSeconds, duration};
}
inline RoutineWait ended(RoutineHandle routine)
{
    return {RoutineWait::For::Routine, 0, std::move(routine)};
}

enum class RoutineEnds { WhenHidden, WhenDestroyed };

// Runs the first step at once and the rest on later frames. An owner that isn't an element
// can't be hidden; its routines end when it is destroyed.
RoutineHandle startRoutine(QObject *owner, Routine routine,
                           RoutineEnds ends = RoutineEnds::WhenHidden);
void stopRoutines(QObject *owner);

// Calls once, after a delay; the handle cancels it.
RoutineHandle callLater(QObject *owner, double delay, std::function<void()> action,
                        RoutineEnds ends = RoutineEnds::WhenDestroyed);

// A place for one routine at a time: a new one stops the one before it.
class RoutineSlot {
public:
    void start(QObject *owner, Routine routine, RoutineEnds ends = RoutineEnds::WhenHidden)
    {
        stop();
        m_running = startRoutine(owner, std::move(routine), ends);
    }
    void stop() { m_running.stop(); }
    bool isRunning() const { return m_running.isRunning(); }

private:
    RoutineHandle m_running;
};

// All started routines, resumed in the order in which they were started.
class Routines : public FrameStage {
public:
    static Routines &instance();

    RoutineHandle start(QObject *owner, Routine routine, RoutineEnds ends);
    void stopAllOf(const QObject *owner);
    void ownerHidden(const QObject *owner);

    void runFrame() override;
    double idleFor() const override;

private:
    Routines();
    void resume(RoutineTask &task);

    std::vector<std::shared_ptr<RoutineTask>> m_tasks;
};
