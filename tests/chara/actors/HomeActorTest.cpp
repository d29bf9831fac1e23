/*
 * Drives a character in Lumeth mode through sitting, acts, touch reactions and walking, and
 * compares the clips that play with an expected list. SetUp serves a small controller and its
 * clips, builds a script of two acts and two reactions, and only then creates the character. The
 * tests give orders to the actor, let frames pass with Watch or Frames, and then read clips, steps
 * or voice events. What is expected therefore depends on the number of frames run just before.
 */
#include "chara/actors/CharacterActorLumeth.h"
#include "chara/acts/ActSequence.h"
#include "chara/acts/LumethActPointData.h"
#include "chara/acts/LumethPath.h"
#include "chara/acts/LumethPathData.h"
#include "chara/acts/Script.h"
#include "chara/acts/TrackPlayer.h"
#include "engine/core/Maths.h"
#include "tests/chara/runtime/CharacterTest.h"

namespace Ovra {
namespace {

using namespace CharaLumethActScript;
using namespace Lumeth;

struct HomeActorTest : CharacterTest {
    using STEP = CharacterActorLumeth::STEP;

    void SetUp() override {
        CharacterTest::SetUp();
        server.Serve("chr_anim_ctrl_zoq",
                     {{"AnimCtrl_Lumeth.controller",
                       Controller("dmy_zoq_",
                                  "idle idle_sit sitdown.right standup.right turn.left turn.right walk00.start walk00.loop walk00.end "
                                  "act00.start act00.loop_0 act00.loop_1 act00.end t_react00.start t_react00.loop t_react00.end t_react01.loop",
                                  "t_react00.start>t_react00.loop")},
                      {"chr_anim_zoq_stand.bundle_contents.txt",
                       "chr_anim_zoq_standd_base_ver01.engine3d zoq_standd_base_lop_ver01 zoq_standd_trnr90_act_ver02 zoq_standd_trnl90_act_ver02 "
                       "zoq_standd_walk_str_cut01 zoq_standd_walk_lop_cut01  zoq_standd_walk_end_cut01\r\n\r\n"
                       "acts.engine3d zoq_wave_str zoq_wave_lop zoq_wave_lop2 zoq_wave_end zoq_hey_str zoq_hey_lop zoq_hey_end"},
                      {"chr_anim_zoq_sit.bundle_contents.txt",
                       "sit.engine3d zoq_sitchr_base_lop_ver01 zoq_standd_sitl_str_ver01 zoq_standd_sitr_str_ver01 zoq_standd_sitl_end_ver01 "
                       "zoq_standd_sitr_end_ver01"}});
        server.Serve("chr_anim_zoq_standd_base_ver01",
                     {Clip("zoq_standd_base_lop_ver01"), Clip("zoq_standd_trnr90_act_ver02"), Clip("zoq_standd_trnl90_act_ver02"),
                      Clip("zoq_standd_walk_str_cut01", 1.14f, 0.94f), Clip("zoq_standd_walk_lop_cut01", 67 / 60.0f),
                      Clip("zoq_standd_walk_end_cut01", 1.25f, 0.757f)});
        ServeClips("sit", "zoq_", "sitchr_base_lop_ver01 standd_sitl_str_ver01 standd_sitr_str_ver01 standd_sitl_end_ver01 standd_sitr_end_ver01");
        // The prefix is joined to each name, so "zoq_" and "wave_str" make the zoq_wave_str that
        // the bundle list above and the script below refer to.
        ServeClips("acts", "zoq_", "wave_str wave_lop wave_lop2 wave_end hey_str hey_lop hey_end");
        StartUp();

        const auto track = [](std::string clip) { return std::make_shared<Track>(Track{clip, clip, {}}); };
        // The command stands at 0.15 in a loop that lasts 0.2 s, so every round passes it. "Once"
        // is what keeps the line from being said again each time.
        const auto says = [](std::string clip, std::string line) {
            return std::make_shared<Track>(
                Track{clip, clip, {{TrackCommandType::PlayVoice, TrackFrameSpace::Absolute, 0.15f, {"AsIs", "room/" + line, "Once"}}}});
        };
        const auto script = std::make_shared<Script>();
        const auto act = std::make_shared<Act>();
        act->name = "wave";
        act->start = track("zoq_wave_str");
        // The order matters: the units of an ActSequence refer to these loops by index, 0 for
        // zoq_wave_lop and 1 for zoq_wave_lop2.
        act->loops = {{TrackUsage::BaseLoop, says("zoq_wave_lop", "talk")}, {TrackUsage::Action, track("zoq_wave_lop2")}};
        act->end = track("zoq_wave_end");
        script->Add(act);
        const auto other = std::make_shared<Act>();
        other->name = "greet";
        other->start = track("zoq_hey_str");
        other->loops = {{TrackUsage::BaseLoop, track("zoq_hey_lop")}};
        other->end = track("zoq_hey_end");
        script->Add(other);
        const auto reaction = [](std::string name, TrackPtr start, TrackPtr loop, TrackPtr end) {
            return std::make_shared<TouchReaction>(TouchReaction{name, TouchReactionPurpose::General, start, loop, end});
        };
        // The second reaction has neither start nor end, only a loop. Its clip is the one that the
        // act "wave" loops too, but with another line to say.
        script->touch_reactions = {reaction("hey", track("zoq_hey_str"), says("zoq_hey_lop", "hey"), track("zoq_hey_end")),
                                   reaction("go on", nullptr, says("zoq_wave_lop", "yes"), nullptr)};
        auto desc = Describe("001mir", Mode::Lumeth);
        desc.lumeth->script = script;
        // "unknown" is not in the script, and creation has to succeed all the same. "greet" is in
        // the script but not asked for, so a test that wants it must attach it first.
        desc.lumeth->require_acts = {"wave", "unknown"};
        idol = Make(desc);
        ASSERT_EQ(idol->GetCreationResult(), Result::Success);
        idol->SetVisible(true);
        actor = idol->GetActor<CharacterActorLumeth>();
    }
    // The 4 cuts "zoq_" off the clip names, so zoq_wave_str is listed as wave_str. A clip that
    // goes on looping is listed once.
    std::string Watch(int frames = 60) { return CharacterTest::Watch(*idol, frames, 4); }

    Ref<Character> idol;
    // Taken from idol in SetUp. It is still used after idol->Release() in the cache test, which
    // holds because CreateCharacter hands back the same object there.
    CharacterActorLumeth* actor = nullptr;
};

TEST_F(HomeActorTest, SitsActsAndIsTouched) {
    EXPECT_EQ(Watch(), "standd_base_lop_ver01");
    actor->SitDown(CharacterActorLumeth::ActDirection::Right);
    EXPECT_EQ(Watch(), "standd_sitr_str_ver01 sitchr_base_lop_ver01");
    EXPECT_EQ(actor->GetStep(), STEP::Idle_sit);
    actor->StandUp(CharacterActorLumeth::ActDirection::Right);
    EXPECT_EQ(Watch(), "standd_sitr_end_ver01 standd_base_lop_ver01");

    EXPECT_FALSE(actor->PlayAct("unknown", 0));
    auto sequence = std::make_shared<ActSequence>();
    // Loop 0 for two rounds, then loop 1 for one. The two rounds show up as a single wave_lop, and
    // after the last unit wave_lop comes again.
    sequence->units = {{0, 2}, {1, 1}};
    EXPECT_TRUE(actor->PlayAct("wave", sequence));
    EXPECT_EQ(Watch(65), "wave_str wave_lop wave_lop2 wave_lop");
    EXPECT_EQ(actor->GetCurrentAct(), "wave");
    EXPECT_TRUE(actor->IsNowTouchReactionEnable());
    EXPECT_FALSE(actor->PlayTouchReaction("unknown"));
    EXPECT_TRUE(actor->PlayTouchReaction("hey"));
    EXPECT_EQ(Watch(30), "hey_str hey_lop hey_end");
    // The clips are ignored here: these frames only lead from the reaction back into the act,
    // which must still play its own end clip when PlayIdlePose leaves it.
    Watch(20);
    EXPECT_EQ(actor->GetStep(), STEP::Act);
    actor->PlayIdlePose();
    EXPECT_EQ(Watch(), "wave_end standd_base_lop_ver01");
    EXPECT_TRUE(actor->IsNowIdlePose());
}

TEST_F(HomeActorTest, SaysEachLineOnce) {
    std::string said;
    actor->SetTrackEventReceiver([&](const TrackEvent& event) { said += event.soundName + " "; });
    EXPECT_TRUE(actor->PlayAct("wave", 0));
    Watch(90);
    EXPECT_EQ(said, "talk ") << "the loop comes round every 0.2 s";
    EXPECT_TRUE(actor->PlayTouchReaction("hey"));
    Watch(30);
    // Only the beginning is compared, because the act can speak again once the reaction is over.
    EXPECT_TRUE(said.starts_with("talk hey ")) << said;

    // Gives the first reaction time to run out, so that nothing of it gets into said after the
    // clear.
    Watch(30);
    said.clear();
    EXPECT_TRUE(actor->PlayTouchReaction("go on"));
    Watch(30);
    EXPECT_TRUE(said.starts_with("yes ")) << said;
    // rfind finds the last "yes". If that is at 0, it is also the first, so she said it exactly
    // once.
    EXPECT_EQ(said.rfind("yes"), 0) << "the act plays the clip of her answer: " << said;
}

TEST_F(HomeActorTest, OneWhoHasSleptLearnsOtherActs) {
    CharacterManager* manager = CharacterManager::Instance();
    // With the cache on, a released character is kept, and a request for the same one returns the
    // same object.
    manager->SetUseCache(true);
    idol->Release();
    Frames(2);
    Character* woken = manager->CreateCharacter(Describe("001mir", Mode::Lumeth));
    ASSERT_EQ(woken, idol.Get());
    actor->DetachActs();
    actor->AttachAct({"greet"});
    // The newly attached act needs its bundles, which load over several frames. The limit of 60
    // keeps a load that never ends from hanging the test.
    for (int frame = 0; frame < 60 && woken->IsReloadingAnimBundle(); ++frame) Frames(1);
    woken->SetVisible(true);
    Frames(2);
    EXPECT_FALSE(actor->PlayAct("wave", 0));
    EXPECT_TRUE(actor->PlayAct("greet", 0));
    EXPECT_EQ(Watch(30), "hey_str hey_lop");
}

TEST_F(HomeActorTest, WalksWithoutAJump) {
    auto* goal = SceneObject::Create("Goal")->Add<LumethActPointData>();
    goal->Host()->place.SetPosition({3, 0, 3});
    goal->Host()->place.SetEuler({0, -90, 0});
    auto* data = SceneObject::Create("Way")->Add<LumethPathData>();
    data->nodes = {{0, 0, 0}, {1, 0, 2}, {3, 0, 3}};
    // Has to match the key in the map given to Init below.
    data->endActPointName = "goal";
    auto* path = SceneObject::Create("Path")->Add<LumethPath>();
    path->Init(*data, {{"goal", goal}}, false);

    idol->SetAngle(180);
    Frames(2);
    EXPECT_TRUE(actor->StartMove(path));
    std::string steps;
    const auto position = [&] { return idol->GetPositionNode()->place.Position(); };
    Vector3 before = position();
    // None differs from the first step seen, so the Idle at the start is recorded too.
    STEP last = STEP::None;
    float longest = 0;
    // She is still idle in the first frames, so idling counts as arrival only from frame 6 on, and
    // 720 frames are the limit. The Idle steps between turning and walking must not count as the
    // idle pose, or the loop would end before she arrives.
    for (int frame = 0; frame < 60 * 12 && !(frame > 5 && actor->IsNowIdlePose()); ++frame) {
        Frames(1);
        longest = std::max(longest, Maths::Distance(position(), before));
        before = position();
        if (actor->GetStep() != last) steps += std::to_string(int(last = actor->GetStep()));
    }
    EXPECT_EQ(steps, "0201020");  // 0 is STEP::Idle, 1 Move, 2 Turn
    EXPECT_LT(longest, 0.04f) << "metres in a frame";
    EXPECT_LT(Maths::Distance(before, {3, 0, 3}), 0.02f);
    // The goal is turned to -90, so adding 90 has to give 0. Normalising removes whole turns: 270
    // + 90 = 360 is just as good.
    EXPECT_NEAR(Character::SNormDegree(idol->GetAngle() + 90), 0, 0.5f);
}

}  // namespace
}  // namespace Ovra
