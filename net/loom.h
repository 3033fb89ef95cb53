#pragma once

#include "engine/frame_clock.h"

#include <QMutex>

#include <functional>

// Hands work to the frame: what any thread queues runs on the main thread in the next step, in
// order. What a running action queues waits for the step after.
class Loom : public FrameStage {
public:
    static void queue(std::function<void()> action);

    void runFrame() override;
    double idleFor() const override;

private:
    static Loom &current();
    Loom();

    mutable QMutex m_mutex;
    std::vector<std::function<void()>> m_actions;
};
