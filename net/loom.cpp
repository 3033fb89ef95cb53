#include "net/loom.h"

Loom::Loom()
{
    FrameClock::instance().setStage(FrameClock::Stage::Dispatcher, this);
}

void Loom::queue(std::function<void()> action)
{
    static Loom loom;
    loom.m_actions.push_back(std::move(action));
    FrameClock::instance().wake();
}

void Loom::runFrame()
{
    for (const auto &action : std::exchange(m_actions, {}))
        action();
}
