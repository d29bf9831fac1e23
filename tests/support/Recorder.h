// A list in which tests record events, and the base of most test cases.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Scenes.h"

inline std::vector<std::string> trace;
inline std::string Traced() {
    std::string all;
    for (const std::string& line : trace) all += (all.empty() ? "" : " ") + line;
    trace.clear();
    return all;
}

// Every case begins with an empty world on the test clock.
struct World0 : ::testing::Test {
    void SetUp() override {
        FrameLoop::Shutdown();
        TestClock::Use();
        FrameTime::Reset();
        trace.clear();
    }
    void TearDown() override { FrameLoop::Shutdown(); }
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            FrameLoop::Frame();
            Clock::WaitForFrame(60);
        }
    }
};
