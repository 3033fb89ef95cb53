#include "net/loom.h"

Loom &Loom::current()
{
    static Loom loom;
    return loom;
}

Loom::Loom()
{
    FrameClock::instance().setStage(FrameClock::Stage::Dispatcher, this);
}

void Loom::queue(std::function<void()> action)
{
    Loom &loom = current();
    {
        const QMutexLocker lock(&loom.m_mutex);
        loom.m_actions.push_back(std::move(action));
    }
    QMetaObject::invokeMethod(&FrameClock::instance(), &FrameClock::wake);
}

void Loom::runFrame()
{
    std::vector<std::function<void()>> actions;
    {
        const QMutexLocker lock(&m_mutex);
        actions.swap(m_actions);
    }
    for (auto action = actions.begin(); action != actions.end(); ++action) {
        try {
            (*action)();
        } catch (const std::exception &failure) {
            // One bad message must not lose the ones behind it: they run in the next frame.
            qCritical("An action failed: %s", failure.what());
            const QMutexLocker lock(&m_mutex);
            m_actions.insert(m_actions.begin(), std::make_move_iterator(action + 1),
                             std::make_move_iterator(actions.end()));
            return;
        }
    }
}

double Loom::idleFor() const
{
    const QMutexLocker lock(&m_mutex);
    return m_actions.empty() ? Forever : 0;
}
