// Runs the main thread's queue like the frame loop, for tests that wait for another thread.
#pragma once
#include <chrono>
#include <functional>
#include <thread>

#include "engine/core/MainQueue.h"

// Runs the queue until the condition holds. Returns false if that takes longer than the given time.
inline bool FramesUntil(const std::function<bool()>& condition, int seconds = 20) {
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        MainQueue::Run();
    }
    return true;
}
