/*
 * Checks that timelines turn a time into positions, sizes, angles and alpha of an object, and that
 * controllers play such timelines frame by frame. The first tests add animations to one timeline
 * and jump to chosen times with SetTime, so their results don't depend on the frame rate. The
 * controller tests run frames instead and read the order of callbacks from the shared trace, which
 * Traced also empties. Easing lookup is tested apart, without an object.
 */
#include <gtest/gtest.h>

#include "engine/data/Template.h"
#include "tests/support/TouchScreen.h"
#include "ui/anim/VyxoGUIAnimationController.h"

using namespace Vyxo;
using namespace Vyxo::Components;

struct Timelines : TouchScreen {
    void SetUp() override {
        TouchScreen::SetUp();
        object = Place("moved", root, {0, 0, 100, 40});
        // The gui and the timeline work on the same object, so the tests set a starting state
        // through one and read the effect of the other.
        gui = object;
        timeline.Initialize(object);
    }
    SceneObject* object = nullptr;
    VyxoGUI gui;
    VyxoGUIAnimationTimeline timeline;
};

TEST_F(Timelines, ShowWhatBelongsToATime) {
    EXPECT_TRUE(timeline.IsEnd());  // empty
    // The move lasts one second after a delay of 0.5, which makes 1.5 in total. At time 1 half of
    // it has run, so x is 50.
    timeline.AddMoveX(0, 100, 1, 0.5f);
    EXPECT_EQ(timeline.TotalTime, 1.5f);
    timeline.SetTime(1);
    EXPECT_EQ(gui.GetPositionX(), 50);
    // A time past the end is cut to the total, 1.5.
    timeline.SetTime(2);
    EXPECT_EQ(gui.GetPositionX(), 100);
    EXPECT_EQ(timeline.CurrentTime, 1.5f);
    EXPECT_TRUE(timeline.IsEnd());

    timeline.SetTime(0.75f);  // backwards
    EXPECT_EQ(gui.GetPositionX(), 25);
    timeline.SetTime(0);  // before an animation begins, it doesn't set the position
    EXPECT_EQ(gui.GetPositionX(), 25);

    timeline.ClearAnimation();
    // Without a delay the animation has already begun at time 0, so going back there does set its
    // first value, 7.
    timeline.AddMoveX(7, 100, 1);
    timeline.SetTime(1);
    timeline.SetTime(0);
    EXPECT_EQ(gui.GetPositionX(), 7);
    timeline.Pause = true;
    timeline.AdvanceTime(0.5f);
    EXPECT_EQ(timeline.CurrentTime, 0);
}

TEST_F(Timelines, ReadOpenEndsWhenTheyBegin) {
    timeline.AddMoveXTo(100, 1);
    timeline.AddMoveYFrom(100, 1, 1);
    // The position is set after the animations were added but before they begin, and it is the one
    // they use. At 0.5, x is halfway from 40 to 100, while y waits for its delay. At 1.5, y is
    // halfway from 100 to the 20 it had: 60.
    gui.SetPosition(40, 20);
    timeline.SetTime(0.5f);
    EXPECT_EQ(gui.GetPosition(), Vector2(70, 20));
    timeline.SetTime(1.5f);
    EXPECT_EQ(gui.GetPosition(), Vector2(100, 60));
}

TEST_F(Timelines, FollowEachOtherWrapAndBlink) {
    // Each push starts where the previous one ends: the wait fills 0 to 0.5, the fades 0.5 to 1.5
    // and 1.5 to 2.5. Time 2 is the middle of the second fade.
    timeline.PushWait(0.5f);
    timeline.PushFade(0, 1, 1);
    timeline.PushFade(1, 0, 1);
    EXPECT_EQ(timeline.TotalTime, 2.5f);
    timeline.SetTime(2);
    EXPECT_EQ(gui.GetAlpha(), 0.5f);

    timeline.ClearAnimation();
    timeline.AddMoveX(0, 100, 1);
    timeline.Loop = true;
    // The pause belongs to each round, so a round takes 1.5. Time 1.7 is 0.2 into the second one,
    // giving x 20, while CurrentTime isn't wrapped.
    timeline.LoopWaitTime = 0.5f;
    timeline.SetTime(1.7f);
    EXPECT_NEAR(gui.GetPositionX(), 20, 0.01);
    EXPECT_EQ(timeline.CurrentTime, 1.7f);
    EXPECT_FALSE(timeline.IsEnd());

    timeline.ClearAnimation();
    gui.SetAlpha(1);
    timeline.AddBlink(0.2f, 0, 3, 0.5f, true);
    EXPECT_NEAR(timeline.TotalTime, 0.725f, 1e-5);
}

TEST_F(Timelines, EveryKindReachesItsEnds) {
    timeline.AddScale({1, 1}, {2, 3}, 1);
    timeline.AddRotateZ(0, 90, 1);
    timeline.AddSize({10, 10}, {20, 30}, 1);
    timeline.AddFade(0, 1, 1, 0, Easing::VyxoEaseOutBack());  // goes beyond its end value in between
    // The easing is above 1 at this time, but the alpha must stay at 1.
    timeline.SetTime(0.58f);
    EXPECT_EQ(gui.GetAlpha(), 1);
    timeline.SetTime(1);
    EXPECT_EQ(gui.GetScale(), Vector2(2, 3));
    EXPECT_NEAR(gui.GetRotateZ(), 90, 0.01);
    EXPECT_EQ(gui.GetSize(), Vector2(20, 30));
}

TEST(Easings, AreFoundByFamilyAndWay) {
    using namespace Vyxo::Easing;
    const auto type = [](int family, int way) {
        // 99 marks a lookup without a result, so that found and missing easings can be compared as
        // plain numbers.
        return int(VyxoEasingUtility::GetEasing(EasingType(family), EasingInOutType(way)).value_or(Ease(EaseType(99))).type);
    };
    // Family 0 is linear and has no ways, so even the unknown way 7 is accepted. The other
    // families take only ways 0 to 2, and the last family is 10.
    EXPECT_EQ(type(0, 7), int(EaseType::Linear));
    EXPECT_EQ(type(1, 0), int(EaseType::InSine));
    EXPECT_EQ(type(7, 1), int(EaseType::OutCircle));
    EXPECT_EQ(type(10, 2), int(EaseType::InOutBounce));
    for (auto [family, way] : {std::pair(2, 3), {11, 0}, {-1, 0}, {3, -1}}) EXPECT_EQ(type(family, way), 99);
}

// ---- controllers ----

TEST_F(Timelines, ControllersCountLoops) {
    auto* controller = object->Add<VyxoGUIAnimationController>();
    controller->LoopType = AnimationLoopType::Count;
    controller->LoopVal = 2;
    controller->AniamtionLoopCallback.Add([](int loop) { trace.push_back(std::to_string(loop)); });
    controller->AnimationEndCallback.Add([] { trace.push_back("end"); });
    Frames(5);
    controller->Pause = false;
    Frames(5);
    EXPECT_EQ(Traced(), "");  // nothing to play
    controller->CreateTimeline().AddMoveX(0, 100, 0.1f);
    Frames(30);
    EXPECT_EQ(Traced(), "0 1 end");
    EXPECT_TRUE(controller->Pause);
    EXPECT_EQ(gui.GetPositionX(), 100);

    // Play goes back to the beginning at once, without waiting for a frame.
    controller->Play();
    EXPECT_EQ(gui.GetPositionX(), 0);
    // Two rounds of 0.1 seconds take 0.05 seconds at fourfold speed. Nine frames are enough for
    // that, but wouldn't be at normal speed.
    controller->SpeedMagnification = 4;
    Frames(9);
    EXPECT_EQ(Traced(), "0 1 end");
}

TEST_F(Timelines, ControllersPlayWhatTemplatesDescribe) {
    SceneObject* made = Clone(Template::FromText(R"({ "size": [10, 10], "VyxoGUIAnimationController": { "Pause": false, "RegistTimelineInfoList": [
        { "RegistAnimationInfoList": [ { "AnimationType": "Wait", "AnimationTime": 0.5 },
                                       { "AnimationType": "Fade", "AnimationTime": 1, "BeginParam": { "FloatValue": 1 } } ] },
        { "RegistAnimationInfoList": [ { "AnimationType": "Move", "AnimationTime": 1, "AutoSetParameterType": "From",
                                         "EndParam": { "Vector2Value": [100, 0] }, "EasingType": "Quad" } ] } ] } })")
                                  .Get(),
                              root);
    const VyxoGUI moved = made;
    const auto controller = made->Get<VyxoGUIAnimationController>();
    controller->CreateTimeline();  // the template's timelines replace this one
    moved.SetPosition(20, 0);
    // About half a second: the quadratic move has covered a quarter of the way from 20 to 100,
    // which is 40, and the fade is only just beginning after its wait.
    Frames(31);
    ASSERT_EQ(controller->GetTimelineVal(), 2);
    EXPECT_NEAR(moved.GetPositionX(), 40, 2);
    EXPECT_NEAR(moved.GetAlpha(), 1, 0.05);
    Frames(60);
    EXPECT_TRUE(controller->IsEndAllTimeline());
    // The template gives no EndParam for the fade, so it ends at 0.
    EXPECT_EQ(moved.GetAlpha(), 0);
}
