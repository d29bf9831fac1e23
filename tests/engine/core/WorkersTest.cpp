/*
 * Checks jobs on worker threads, the queue of calls that the main thread runs, and the application
 * state whose changes go through that queue. What a worker finishes shows on the main thread only
 * when it runs the queue or waits for the job. No frame loop runs here, so the tests call
 * MainQueue::Run themselves.
 */
#include "engine/core/Workers.h"

#include <gmock/gmock.h>

#include "engine/core/Application.h"
#include "tests/support/Failures.h"

namespace {
// Has no time limit: a condition that never comes true hangs the test.
void RunQueueUntil(auto isOver) {
    while (!isOver()) MainQueue::Run();
}
}  // namespace

TEST(Workers, AnswersArriveWithTheQueue) {
    std::atomic<bool> ran{false};
    auto result = Workers::Run([&] {
        ran = true;
        ran.notify_all();
        return std::make_unique<int>(5);
    });
    EXPECT_TRUE(MainQueue::Pending::Any());
    ran.wait(false);
    // Gives the worker time to hand over its result. Otherwise the next check could pass just
    // because the job is still running.
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    EXPECT_FALSE(result.IsDone());  // a job isn't done until the main thread runs its queue or waits for the job
    RunQueueUntil([&] { return result.IsDone(); });
    EXPECT_EQ(*result.Get(), 5);
    EXPECT_FALSE(MainQueue::Pending::Any());
}

TEST(Workers, WaitingBlocksAndErrorsReachWhoAsks) {
    auto failing = Workers::Run([]() -> int { throw std::runtime_error("no"); });
    EXPECT_THROW(failing.Get(), std::runtime_error);
    EXPECT_TRUE(failing.IsDone());
    auto plain = Workers::Run([] {});
    plain.Wait();
    EXPECT_TRUE(plain.IsDone());
    MainQueue::Run();

    testing::internal::CaptureStderr();
    // The result is dropped at once, so no caller can receive the error, and it has to appear on
    // stderr instead.
    Workers::Run([] { throw std::runtime_error("nobody listens"); });
    RunQueueUntil([] { return !MainQueue::Pending::Any(); });
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr("nobody listens"));
}

TEST(Workers, ManyThatWaitForOthersDoNotLockUp) {
    std::atomic<int> sum{0};
    std::vector<Workers::Result<void>> results;
    // Each outer job blocks a worker until its inner job is done. With more outer jobs than
    // threads, this would lock up if a waiting worker couldn't get other jobs run.
    for (int i = 0; i < 200; ++i) results.push_back(Workers::Run([&sum] { sum += Workers::Run([] { return 1; }).Get(); }));
    for (auto& result : results) result.Wait();
    EXPECT_EQ(sum, 200);
    for (int i = 0; i < 50; ++i) Workers::Run([&sum] { ++sum; });
    // The results of these 50 jobs were dropped, so Finish is the only way to wait for them: 200 +
    // 50 = 250.
    Workers::Finish();
    EXPECT_EQ(sum, 250);
    MainQueue::Run();
    EXPECT_FALSE(MainQueue::Pending::Any());
}

TEST(MainQueue, KeepsTheOrderAndGoesOnAfterAnError) {
    const ExpectedFailure expected("expected by the test");
    std::string seen;
    MainQueue::Post([&] {
        seen += 'a';
        MainQueue::Post([&] { seen += 'd'; });  // runs with the next call of Run
    });
    MainQueue::Post([&] { throw std::runtime_error("expected by the test"); });
    MainQueue::Post([&] { seen += 'c'; });
    MainQueue::Run();
    EXPECT_EQ(seen, "ac");
    MainQueue::Run();
    EXPECT_EQ(seen, "acd");
}

TEST(Application, TellsChangesOnceWithTheQueue) {
    // Static, so that the listener can reach it without a capture.
    static std::vector<Application::Notice> notices;
    Application::SetListener([](Application::Notice notice) { notices.push_back(notice); });
    Application::SetFocus(false);
    Application::SetFocus(false);
    Application::SetPaused(true);
    EXPECT_FALSE(Application::IsPaused());
    MainQueue::Run();
    EXPECT_TRUE(Application::IsPaused());
    Application::PauseBriefly();  // changes nothing now
    Application::SetPaused(false);
    Application::SetFocus(true);
    Application::PauseBriefly();
    MainQueue::Run();
    using enum Application::Notice;
    // The first Run tells FocusLost and Paused, the second the other four. The repeated
    // SetFocus(false) and the PauseBriefly during the pause add nothing.
    EXPECT_THAT(notices, testing::ElementsAre(FocusLost, Paused, Resumed, FocusGained, Paused, Resumed));
    Application::SetListener(nullptr);

    // Rates above 60 are cut to 60, and zero or less also gives 60.
    for (auto [asked, kept] : {std::pair(30, 30), {1, 1}, {120, 60}, {-1, 60}, {0, 60}}) {
        Application::SetTargetFrameRate(asked);
        EXPECT_EQ(Application::TargetFrameRate(), kept);
    }

    {
        const Application::FullSpeed loading;
        Application::SetTargetFrameRate(30);  // a scene that begins during loading sets the rate, which applies after loading
        EXPECT_EQ(Application::FrameRate(), 240);
    }
    EXPECT_EQ(Application::FrameRate(), 30);
}
