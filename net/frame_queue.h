#pragma once

#include "engine/frame_clock.h"

#include <functional>

// Hands what the connection has to tell to the frame: it runs in the next step, in order. What a running
// action queues waits for the step after.
class FrameQueue : public FrameStage {
public:
    static void queue(std::function<void()> action);

    void runFrame() override;
    double idleFor() const override { return m_actions.empty() ? Forever : 0; }

private:
    FrameQueue();

    std::vector<std::function<void()>> m_actions;
};
