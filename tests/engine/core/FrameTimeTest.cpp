/*
 * Checks the frame times and the stopwatch against a clock that moves only when told. A frame
 * waits on the clock and then samples it, and the tests read the resulting delta, total time and
 * fixed steps. One test measures real time instead.
 */
#include "engine/core/FrameTime.h"

#include "engine/core/Clock.h"
#include "engine/core/MainQueue.h"
#include "engine/core/Stopwatch.h"

namespace {
class FrameTimeTest : public testing::Test {
protected:
    // The test clock comes first, so that FrameTime starts afresh on it.
    void SetUp() override {
        TestClock::Use();
        FrameTime::Reset();
    }
    // Resetting again keeps a changed scale from reaching later tests.
    void TearDown() override {
        TestClock::Stop();
        FrameTime::Reset();
    }
    static void Frame(bool newScene = false) {
        Clock::WaitForFrame(60);
        FrameTime::Sample(newScene);
    }
};
}  // namespace

TEST_F(FrameTimeTest, TestFramesAreExact) {
    int steps = 0;
    for (int i = 0; i < 6000; ++i) {
        Frame();
        EXPECT_EQ(FrameTime::Delta(), 1.0f / 60);
        steps += FrameTime::TakeFixedSteps();
    }
    // A fixed step is as long as a frame here, so 6000 frames, or 100 seconds, must give 6000
    // steps without drift.
    EXPECT_EQ(steps, 6000);
    EXPECT_EQ(FrameTime::Count(), 6000);
    EXPECT_NEAR(FrameTime::Time(), 100, 1e-4);
}

TEST_F(FrameTimeTest, ScaleStopsAndStretchesAllButRealTime) {
    Frame();
    const double time = FrameTime::Time();
    FrameTime::SetScale(0);
    Frame();
    EXPECT_EQ(FrameTime::Delta(), 0);
    EXPECT_EQ(FrameTime::SmoothDelta(), 0);
    EXPECT_EQ(FrameTime::Time(), time);
    EXPECT_EQ(FrameTime::UnscaledDelta(), 1.0f / 60);
    // Takes the steps that are already due, so that only those at half speed are counted: 120
    // frames give 60.
    FrameTime::TakeFixedSteps();
    FrameTime::SetScale(0.5f);
    int steps = 0;
    for (int i = 0; i < 120; ++i) {
        Frame();
        steps += FrameTime::TakeFixedSteps();
    }
    EXPECT_EQ(steps, 60);
}

TEST_F(FrameTimeTest, LongFramesCountForLess) {
    Frame();
    TestClock::Advance(5 * Clock::Second);
    Frame();
    // A pause of five seconds counts as a third of a second, though RealTime keeps all of it. On a
    // new scene, the same pause counts as one ordinary frame.
    EXPECT_FLOAT_EQ(FrameTime::Delta(), 1.0f / 3);
    EXPECT_GT(FrameTime::RealTime(), 5);
    TestClock::Advance(5 * Clock::Second);
    Frame(true);
    EXPECT_FLOAT_EQ(FrameTime::Delta(), 1.0f / 60);
}

TEST_F(FrameTimeTest, TestFramesLastAsLongAsTheySayWhileAnAnswerIsDue) {
    const auto start = std::chrono::steady_clock::now();
    {
        // While this object lives, frames take real time. Seven of them last about 117 ms, a
        // little above the limit checked below.
        MainQueue::Pending pending;
        for (int i = 0; i < 7; ++i) Frame();
    }
    EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(100));
}

TEST_F(FrameTimeTest, StopwatchCountsOnlyWhileItRuns) {
    Stopwatch watch;
    TestClock::Advance(5);
    EXPECT_EQ(watch.ElapsedTicks(), 0);
    watch.Start();
    TestClock::Advance(7);
    watch.Stop();
    TestClock::Advance(100);
    EXPECT_EQ(watch.ElapsedTicks(), 7);
    watch.Start();
    TestClock::Advance(1);
    // Start after Stop continues the count: 7 + 1 = 8, without the 100 that passed in between.
    EXPECT_EQ(watch.ElapsedTicks(), 8);
    watch.Restart();
    EXPECT_EQ(watch.ElapsedTicks(), 0);
    EXPECT_TRUE(watch.IsRunning());
}
