// How dancers keep to the music, and how cameras follow a dancer.
#include <gtest/gtest.h>

#include "live/direction/CameraCtrl.h"
#include "live/direction/CameraHistory.h"
#include "live/direction/DanceTiming.h"
#include "tests/support/Recorder.h"

using namespace Ovra;
using namespace Ovra::Live;

// A negative drift means the dancer is behind the music and speeds her up, a positive one slows
// her down. Falling behind is made up faster than being ahead is given back: at speed 1, a drift
// of -1 gives 1.25 but a drift of 1 gives 0.875. Small drifts such as 0.03 and -0.04 bring the
// speed to 1 or leave it there.
TEST(DanceTiming, SmallDriftsAreMadeUpForBySpeed) {
    constexpr struct {
        float drift, speed, wanted;
    } cases[] = {{-0.1f, 1, 1.05f},      {-0.5f, 1, 1.125f}, {0.2f, 1, 0.975f}, {-1, 1, 1.25f},         {1, 1, 0.875f},
                 {1.9f, 0.55f, 0.5375f}, {0.03f, 1.002f, 1}, {-0.04f, 1, 1},    {-0.01f, 1.2f, 1.005f}, {0, 1, 1}};
    for (const auto& one : cases) EXPECT_NEAR(DanceTiming::SteadySpeed(one.drift, one.speed), one.wanted, 1e-5f) << one.drift << " at " << one.speed;
}

TEST(DanceTiming, ANewDelayIsTakenByEachModeInItsWay) {
    constexpr float frame = 1 / 60.0f;
    DanceIdolInfoAppendix dancer;
    dancer.TakeDelay(0);
    EXPECT_FALSE(dancer.isDelayChanging);
    dancer.TakeDelay(0.0375f);
    EXPECT_FALSE(dancer.Follow(0.0375f, frame, DanceLagMode::None));
    EXPECT_EQ(dancer.currentSpeed, 1);
    EXPECT_TRUE(dancer.Follow(0.0375f, frame, DanceLagMode::Seek));  // true: the motion must jump to the right time
    EXPECT_FALSE(dancer.isDelayChanging);

    // She stands still for two frames until the music has almost caught up, then dances on.
    dancer.TakeDelay(0.15f);
    // Standing still takes 1/60 off the drift per frame, so it goes from 0.0375 to about 0.0208
    // and then 0.0042. That remainder is less than a frame, which is why the third speed is close
    // to 1 again.
    float drift = 0.0375f;
    std::vector<float> speeds;
    for (int i = 0; i < 60 && dancer.isDelayChanging; ++i) {
        EXPECT_FALSE(dancer.Follow(drift, frame, DanceLagMode::Speed));
        speeds.push_back(dancer.currentSpeed);
        drift += (dancer.currentSpeed - 1) * frame;
    }
    EXPECT_EQ(speeds[0], 0);
    EXPECT_EQ(speeds[1], 0);
    EXPECT_GT(speeds[2], 0.9f);
    EXPECT_FALSE(dancer.isDelayChanging);
    dancer.TakeDelay(0);
    // She is now 0.1 s behind, which is six frames. Dancing at speed 6 for one frame gains five of
    // them. A lead of 0.17 s is too much for this mode, so the next call asks for a jump.
    EXPECT_FALSE(dancer.Follow(-0.1f, frame, DanceLagMode::Speed));
    EXPECT_NEAR(dancer.currentSpeed, 6, 1e-5f);
    EXPECT_TRUE(dancer.Follow(0.17f, frame, DanceLagMode::Speed));
}

TEST(DanceTiming, LargeDriftsAndStandingPicturesJump) {
    DanceIdolInfoAppendix dancer;
    dancer.currentSpeed = 1.5f;
    EXPECT_TRUE(dancer.Follow(-2.1f, 1 / 60.0f, DanceLagMode::Seek));
    EXPECT_EQ(dancer.currentSpeed, 1);
    // With a frame of 0 no speed could make up a drift, so the choice is between jumping and
    // leaving it: 0.06 jumps, 0.04 stays.
    EXPECT_TRUE(dancer.Follow(0.06f, 0, DanceLagMode::Seek));
    EXPECT_FALSE(dancer.Follow(0.04f, 0, DanceLagMode::Seek));
}

TEST(LiveCameras, FollowSidewaysAtOnceAndUpSlowly) {
    CameraHistory history;
    history.Smooth({1, 1, 0});
    EXPECT_EQ(history.Smooth({2, 3, 0}), Vector3(1.5f, 2, 0));
    // With the check below, six calls pass x = 4, enough to push the earlier 1 and 2 out of the
    // sideways average. The one y below 3 came with the first call and still weighs on the height
    // after that.
    for (int i = 0; i < 5; ++i) history.Smooth({4, 3, 0});
    EXPECT_EQ(history.Smooth({4, 3, 0}).x, 4);
    EXPECT_LT(history.Smooth({4, 3, 0}).y, 3);
    history.Clear();
    EXPECT_EQ(history.Smooth({7, 7, 7}), Vector3(7, 7, 7));
}

TEST(LiveCameras, StandAroundAHead) {
    FrameLoop::Shutdown();
    const CameraCtrl& camera = *SceneObject::Create("Cameras")->Add<CameraCtrl>();
    const Vector3 head{1, 1.5f, 2};
    EXPECT_EQ(camera.PlaceIn(CameraCtrl::CENTER, head, 0), head + Vector3(0, 0, 1.6f));
    EXPECT_EQ(camera.PlaceIn(CameraCtrl::T_UP2, head, 0).x, 0);
    EXPECT_EQ(CameraCtrl::ModeIn(CameraCtrl::T_AUTO, 2), CameraCtrl::T_UP);
    EXPECT_EQ(CameraCtrl::ModeIn(CameraCtrl::T_AUTO, 3), CameraCtrl::T_LOOP);
    // The result lies 2, the last argument, from the point at z = 1. FREE leaves the camera where
    // it is.
    EXPECT_EQ(CameraCtrl::GetAdjustCameraPos(CameraCtrl::LOOKAT_IDOL_FACE, {0, 0, 4}, {0, 0, 1}, 2), Vector3(0, 0, 3));
    EXPECT_EQ(CameraCtrl::GetAdjustCameraPos(CameraCtrl::FREE, {0, 0, 4}, {0, 0, 1}, 2), Vector3(0, 0, 4));
    FrameLoop::Shutdown();
}
