// The computations of the developers' tools.
#include <gtest/gtest.h>

#include "debug/CPUFreqInfo.h"
#include "debug/TouchCtrl.h"
#include "engine/data/Files.h"

using namespace Ovra::Live;

TEST(FreeCamera, ThePointSlidesBackTowardsTheEyeIntoItsBox) {
    const Vector3 min{-12, 0, -6.5f}, max{12, 11, 33};
    // From the eye at y 1 to the point at y 21, the top at 11 is reached half way, so z is half of
    // 10.
    EXPECT_EQ(TouchCtrl::KeepInBox({0, 1, 0}, {0, 21, 10}, min, max), Vector3(0, 11, 5));
    EXPECT_EQ(TouchCtrl::KeepInBox({0, 15, 0}, {0, 21, 10}, min, max), Vector3(0, 15, 0)) << "an eye outside of it";
    EXPECT_EQ(TouchCtrl::KeepInBox({0, 1, 0}, {3, 2, 1}, min, max), Vector3(3, 2, 1));
}

TEST(ProcessorClock, IsToldInStepsOfTheFastest) {
    const std::string folder = Files::Join(Files::TemporaryFolder(), "clock/");
    Files::CreateFolder(folder);
    // The steps are unsorted on purpose of the check: in ascending order 600000 has level 1, and
    // it is half of the fastest.
    Files::Replace(folder + "scaling_available_frequencies", "1200000 300000 600000 \n");
    // The clock object outlives these rewrites, so it has to read the current frequency again for
    // each query.
    const auto run = [&](const char* frequency) { Files::Replace(folder + "scaling_cur_freq", frequency); };
    const CPUFreqInfo clock(folder);
    run("600000\n");
    EXPECT_EQ(clock.GetCurrentFrequencyLv(), 1);
    EXPECT_EQ(clock.GetClockPerformance(), "50.0 %");
    run("1500000");
    EXPECT_EQ(clock.GetClockPerformance(), "--- %") << "between the steps";
    // 1500000 isn't a listed step, so the text shows dashes, but the number is still its share of
    // 1200000.
    EXPECT_FLOAT_EQ(clock.GetClockPerformanceFloat(), 1.25f);
    EXPECT_EQ(CPUFreqInfo("/nowhere/").GetMaxLv(), -1);
}
