#pragma once

#include "engine/frame_clock.h"

#include <QPointer>

#include <coroutine>
#include <functional>
#include <memory>
#include <optional>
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
// startRoutine() runs it until its owner is destroyed, Element::runUntilHidden() until that is hidden.
// Parameters go by value, since the caller is gone when the routine goes on; a lambda with captures
// never stands in the same expression as co_await, since the compiler destroys it twice.
template <class Value> class RoutineOf;
using Routine = RoutineOf<void>;

// What the run of every routine knows, whatever it returns.
struct RoutineRun {
    struct Ending {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> ended) noexcept
        {
            const std::coroutine_handle<> awaiting = ended.promise().awaiting;
            return awaiting ? awaiting : std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };

    RoutineTask *task = nullptr;
    std::coroutine_handle<> awaiting;

    std::suspend_always initial_suspend() noexcept { return {}; }
    Ending final_suspend() noexcept { return {}; }
    void unhandled_exception() { std::terminate(); }
};

template <class Value> struct RoutineResult : RoutineRun {
    std::optional<Value> value;
    void return_value(Value result) { value = std::move(result); }
};
template <> struct RoutineResult<void> : RoutineRun {
    void return_void() {}
};

// One that gives a value to whoever awaits it:  const int cards = co_await countCards();
template <class Value> class [[nodiscard]] RoutineOf {
public:
    struct promise_type : RoutineResult<Value> {
        RoutineOf get_return_object() { return RoutineOf(Handle::from_promise(*this)); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    // Awaiting a routine runs it as a part of the awaiting one.
    struct Inner {
        Handle inner;
        bool await_ready() const { return !inner || inner.done(); }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> outer)
        {
            inner.promise().task = outer.promise().task;
            inner.promise().awaiting = outer;
            return inner;
        }
        Value await_resume()
        {
            if constexpr (!std::is_void_v<Value>)
                return std::move(*inner.promise().value);
        }
    };

    RoutineOf() = default;
    RoutineOf(RoutineOf &&other) noexcept : m_handle(std::exchange(other.m_handle, {})) {}
    RoutineOf &operator=(RoutineOf &&other) noexcept
    {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~RoutineOf()
    {
        if (m_handle)
            m_handle.destroy();
    }

    Inner operator co_await() const { return {m_handle}; }

private:
    friend class Routines;
    explicit RoutineOf(Handle handle) : m_handle(handle) {}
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
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> waiting) const
    {
        suspend(waiting, *waiting.promise().task);
    }
    void await_resume() const {}

private:
    void suspend(std::coroutine_handle<> waiting, RoutineTask &task) const;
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

// Runs the first step at once and the rest on later frames.
RoutineHandle startRoutine(QObject *owner, Routine routine);
void stopRoutines(QObject *owner);

// Calls once, after a delay, unless its owner is gone by then; the handle cancels it.
RoutineHandle callLater(QObject *owner, double delay, std::function<void()> action);

// A member that holds one routine at a time, whoever has started it: a new one stops the one before it,
// once it has run its own first step.
class RoutineSlot : public RoutineHandle {
public:
    void operator=(const RoutineHandle &next)
    {
        stop();
        RoutineHandle::operator=(next);
    }
};

// All started routines, resumed in the order in which they were started.
class Routines : public FrameStage {
public:
    enum class Until { Hidden, Destroyed };
    static Routines &instance();

    RoutineHandle start(QObject *owner, Routine routine, Until end);
    void stopAllOf(const QObject *owner);
    void ownerHidden(const QObject *owner);

    void runFrame() override;
    double idleFor() const override;

private:
    Routines();
    void resume(RoutineTask &task);

    std::vector<std::shared_ptr<RoutineTask>> m_tasks;
};
