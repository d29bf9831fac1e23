#include "tests/engine/motion/Figure.h"

#include "engine/core/Log.h"
#include "tests/support/Failures.h"

DESCRIBE(Ears, HANDLERS(Ended, Heard))

namespace {

using When = Controller::Move::When;

// x shows the state and the time in it: idle begins at 0, p05.start at 10, p05.loop at 20, in at 30.
struct States : Motion {
    Asset<Clip> idle = MakeClip("idle_clip", 1, true, 0, 1), start = MakeClip("start_clip", 0.5f, false, 10, 10.5f),
                loop = MakeClip("loop_clip", 0.8f, true, 20, 20.8f), in = MakeClip("in_clip", 0.6f, false, 30, 30.6f);
    Asset<Controller> graph = Controller::Make(
        "graph", {.layer = "Base",
                  .states = {{"idle", idle}, {"p05.start", start}, {"p05.loop", loop}, {"in", in}, {"empty", nullptr}},
                  .moves = {{1, 2, When::End, 0, 0}, {3, 0, When::End, 0, 0}, {0, 2, When::Trigger, "go", 0}, {2, 0, When::On, "home", 0.1f}},
                  .switches = {"home"},
                  .triggers = {"go"}});
    StateController* player = nullptr;

    void SetUp() override {
        Motion::SetUp();
        player = figure->Add<StateController>();
        player->SetController(graph);
    }
    // Returns the state ("idle", or "idle>in" while "idle" blends into "in"), then the bone's x.
    std::string Shown() const {
        std::string text = player->Current().name.Name();
        if (player->IsBlending()) text += ">" + player->Entered().name.Name();
        return text + " " + Rounded(X());
    }
    std::string After(int frames) {
        Frames(frames);
        return Shown();
    }
};

TEST_F(States, StartsShowExactlyTheirStartAndMoveFromTheNextStepOn) {
    EXPECT_EQ(player->Current().name, 0);
    EXPECT_EQ(After(1), "idle 0.00");
    EXPECT_EQ(After(30), "idle 0.50");
    EXPECT_TRUE(player->Play("in", 0.3));
    EXPECT_EQ(Shown(), "idle 0.50") << "only an evaluation makes it current";
    EXPECT_EQ(After(1), "in 30.30");
    EXPECT_EQ(After(6), "in 30.40");

    player->Play("idle", 0.2);
    player->Evaluate();
    EXPECT_EQ(Shown(), "idle 0.20");
    EXPECT_EQ(After(1), "idle 0.20") << "evaluated by hand or not";
    EXPECT_EQ(After(6), "idle 0.30");

    EXPECT_FALSE(player->Play("nowhere"));
    EXPECT_FALSE(player->Blend(NameId(), 1));
    player->Play("in");
    player->Play("Base.p05.start");
    EXPECT_EQ(After(1), "p05.start 10.00") << "the last call counts, and the layer may be named";
    EXPECT_TRUE(player->Current().Is("Base.p05.start"));
    EXPECT_FALSE(player->Current().Is("Base"));
}

TEST_F(States, PassesGrowForEverAndLengthsAreNeverZero) {
    Frames(1 + 150);
    EXPECT_NEAR(player->Current().Passes(), 2.5, 1e-4);
    player->PlayAtPass("in", 2);  // beyond its end, but Evaluate doesn't leave the state
    player->Evaluate();
    EXPECT_NEAR(player->Current().Passes(), 2, 1e-6);
    EXPECT_FLOAT_EQ(player->Current().length, 0.6f);
    EXPECT_EQ(Shown(), "in 30.60");
    player->speed = 20;
    EXPECT_FLOAT_EQ(player->Current().length, 0.6f);

    player->Play("empty");
    Frames(2);
    EXPECT_FLOAT_EQ(player->Current().length, 1.0f / 60);
    EXPECT_GE(player->Current().Passes(), 1);
    EXPECT_FALSE(player->Current().clip);
}

TEST_F(States, AStateThatEndsHandsOverTheTimeLeftAfterTellingOfItsEnd) {
    player->Play("p05.start", 0.45);
    Frames(1);
    // 0.45 s and 4 frames are 0.0167 s more than the clip lasts: the loop begins with this time.
    EXPECT_EQ(After(4), "p05.loop 20.02");
    EXPECT_EQ(Traced(), "start_clip");

    player->Play("in", 0.6);  // a jump to the end still reports the end
    Frames(1);
    EXPECT_EQ(Shown(), "in 30.60");
    EXPECT_EQ(Traced(), "");
    EXPECT_EQ(After(1), "idle 0.02");
    EXPECT_EQ(Traced(), "in_clip");

    player->Play("in", 5);  // a jump beyond the end reports the end, too
    Frames(2);
    EXPECT_EQ(Traced(), "in_clip");
}

TEST_F(States, AStateThatIsReplacedAtOnceTellsNothingMore) {
    Frames(1);
    player->Play("idle", 1);
    Frames(1);
    // "in" replaces idle in the frame that would report the end of idle. From now on, only the end of "in" may be reported.
    player->Play("in");
    Frames(1);
    EXPECT_EQ(Traced(), "");
    EXPECT_EQ(After(35), "in 30.58");
    EXPECT_EQ(Traced(), "");
    Frames(1);
    EXPECT_EQ(Traced(), "in_clip");
}

TEST_F(States, TheOldStateStaysTheCurrentOneWhileItBlends) {
    Frames(1 + 30);
    player->Blend("in", 0.1f, 0.2);
    EXPECT_EQ(After(1), "idle>in 0.52") << "the old one moves on, the new one shows nothing yet";
    Frames(3);
    EXPECT_EQ(Shown().substr(0, 7), "idle>in");
    EXPECT_NEAR(X(), (0.5 + 4 / 60.0 + 30.2 + 3 / 60.0) / 2, 1e-3);
    EXPECT_NEAR(player->Entered().time, 0.25, 1e-4);
    EXPECT_NEAR(player->Current().time, 0.5 + 4 / 60.0, 1e-4);
    EXPECT_EQ(After(4), "in 30.32");

    // A blend into the current state starts it again, while its previous run goes on until the blend ends.
    player->Blend("in", 0.1f);
    Frames(1 + 3);
    EXPECT_NEAR(X(), 30 + (0.3167 + 4 / 60.0 + 0.05) / 2, 1e-3);
    player->Play("idle");
    EXPECT_EQ(After(1), "idle 0.00") << "a direct start ends a blend";
}

TEST_F(States, ABlendThatIsBrokenOffSetsOutFromThePoseShown) {
    Frames(1);
    player->Blend("in", 0.1f);
    Frames(1 + 3);
    const float shown = X();
    EXPECT_GT(shown, 10);
    player->Blend("p05.loop", 0.1f);
    EXPECT_EQ(After(1), "idle>p05.loop " + Rounded(shown));
    Frames(3);
    EXPECT_NEAR(X(), (shown + 20.05) / 2, 1e-3);
    EXPECT_EQ(After(4), "p05.loop 20.12");
}

TEST_F(States, TriggersWaitForTheirMoveAndSwitchesStay) {
    player->Play("in");
    Frames(1);
    player->SetTrigger("go");  // only idle has a transition for it
    EXPECT_EQ(After(30), "in 30.50");
    Frames(6);
    EXPECT_EQ(After(1), "p05.loop 20.00");
    player->SetSwitch("home", true);
    EXPECT_EQ(After(1).substr(0, 13), "p05.loop>idle");
    EXPECT_EQ(After(10).substr(0, 5), "idle ") << "the trigger has been taken";
    player->SetTrigger("go");
    player->ClearTrigger("go");
    EXPECT_EQ(After(2).substr(0, 5), "idle ");
}

TEST_F(States, TheSameEventsAtAnyFrameRate) {
    std::vector<std::string> heard;
    for (int rate : {7, 30, 60, 144}) {
        player->Play("idle");
        FramesAt(rate, 1);
        trace.clear();
        FramesAt(rate, rate * 10 / 3);  // 3.3 s, in which idle ends three times
        player->Play("p05.start");
        FramesAt(rate, 1 + rate);  // 0.5 s of start, then 0.5 s of its loop
        player->SetTrigger("go");
        player->Blend("in", 0.35f);  // the loop ends during this blend
        FramesAt(rate, 1 + rate);
        heard.push_back(Traced());
    }
    EXPECT_EQ(heard[1], "idle_clip idle_clip idle_clip start_clip loop_clip in_clip");
    for (const std::string& other : heard) EXPECT_EQ(other, heard[1]);
}

TEST_F(States, RestsWhileDisabledButAnswersAndEvaluates) {
    Frames(1 + 6);
    for (bool byObject : {false, true}) {
        const auto rest = [&](bool rests) { byObject ? figure->SetActive(!rests) : player->SetEnabled(!rests); };
        player->Play("idle", 0.1);
        Frames(1);
        rest(true);
        bone->place.SetLocalPosition({5, 0, 0});
        EXPECT_EQ(After(10), "idle 5.00");
        player->Play("in", 0.2);
        EXPECT_EQ(After(1), "idle 5.00");
        player->Evaluate();
        EXPECT_EQ(Shown(), "in 30.20");
        rest(false);
        EXPECT_EQ(After(7), "in 30.30");
    }
}

TEST_F(States, TimeScaleZeroStopsAllButJumps) {
    Frames(1 + 6);
    FrameTime::SetScale(0);
    Frames(1);
    const std::string before = Shown();
    EXPECT_EQ(After(5), before);
    player->Play("idle", 0.7);
    EXPECT_EQ(After(5), "idle 0.70");
    FrameTime::SetScale(1);
}

TEST_F(States, ClipsAreReplacedUnderTheRunningState) {
    Asset<Overrides> overrides = Overrides::Make(*graph);
    Frames(1 + 30);
    player->SetController(overrides);
    EXPECT_EQ(After(1), "idle 0.52") << "the same graph goes on";
    ASSERT_EQ(overrides->Pairs().size(), 4u);
    EXPECT_EQ(overrides->Pairs()[1].own->Name(), "start_clip");

    EXPECT_TRUE(overrides->Set("idle_clip", MakeClip("wave", 2, true, 100, 102)));
    EXPECT_FALSE(overrides->Set("wave", idle)) << "pairs go by the own clip's name";
    EXPECT_EQ(player->Current().clip->Name(), "wave");
    EXPECT_EQ(After(1), "idle 100.53");
    EXPECT_FLOAT_EQ(player->Current().length, 2);
    overrides->Set("idle_clip", nullptr);
    EXPECT_EQ(After(1), "idle 0.55");
    EXPECT_EQ(graph->StateList(), "idle idle_clip\np05.start start_clip\np05.loop loop_clip\nin in_clip\n");
}

TEST_F(States, TracksFollowTheirNodesOnceTheyAreFound) {
    Frames(1);
    bone->SetName("Renamed");
    SceneObject* inserted = SceneObject::Create("Inserted", figure);
    bone->SetParent(inserted);
    EXPECT_EQ(After(30), "idle 0.50");

    // The clip is replaced while the player is off, and while the bone has its old name and parent again.
    Asset<Overrides> overrides = Overrides::Make(*graph);
    player->SetController(overrides);
    player->SetEnabled(false);
    bone->SetName("Bone");
    bone->SetParent(figure);
    overrides->Set("idle_clip", MakeClip("wave", 2, true, 100, 102));
    bone->SetParent(inserted);
    player->SetEnabled(true);
    EXPECT_EQ(After(30), "idle 101.00");

    // Bind looks the nodes up again. From then on, the clip moves the node that its path names now, not the former one.
    SceneObject* other = SceneObject::Create("Bone", figure);
    bone->place.SetLocalPosition({-1, 0, 0});
    player->Bind();
    Frames(1);
    EXPECT_EQ(X(), -1);
    EXPECT_GT(other->place.LocalPosition().x, 99);
}

TEST_F(States, CallbacksMayDoAnything) {
    const ExpectedFailure expected("expected by the test");
    Ears* ears = figure->Get<Ears>();
    ears->onEnd = [&](Clip*) { player->Play("in"); };
    EXPECT_EQ(After(1 + 60 + 1), "in 30.00");
    ears->onEnd = [&](Clip*) { throw std::runtime_error("expected by the test"); };
    Log::SetSilent(true);
    EXPECT_EQ(After(36), "idle 0.00");
    ears->onEnd = [&](Clip*) { player->SetController(nullptr); };
    Frames(60);
    EXPECT_FALSE(player->HasState("idle"));
    player->SetController(graph);
    ears->onEnd = [&](Clip*) { DestroyNow(figure); };
    Frames(70);
    Log::SetSilent(false);
}

TEST_F(States, CopiesPlayForThemselves) {
    player->SetController(Overrides::Make(*graph));
    Frames(1);
    SceneObject* copy = Clone(figure);
    copy->Get<StateController>()->Play("in", 0.3);
    Frames(1);
    EXPECT_FLOAT_EQ(copy->Find("Bone")->place.LocalPosition().x, 30.3f);
    EXPECT_LT(X(), 1);
}

TEST_F(States, AnEndEventDoesNotHoldItsClip) {
    Ref<Clip> watched;
    {
        Asset<Clip> clip = MakeClip("clip", 1, false, 0, 1);
        watched = clip.Get();
        EXPECT_EQ(clip->Events()[0].Argument(), clip);
    }
    EXPECT_FALSE(watched);
}

}  // namespace
