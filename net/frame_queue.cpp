#include "net/frame_queue.h"

FrameQueue::FrameQueue()
{
    FrameClock::instance().setStage(FrameClock::Stage::Messages, this);
}

void FrameQueue::queue(std::function<void()> action)
{
    static FrameQueue queue;
    queue.m_actions.push_back(std::move(action));
    FrameClock::instance().wake();
}

void FrameQueue::runFrame()
{
    for (const auto &action : std::exchange(m_actions, {}))
        action();
}
