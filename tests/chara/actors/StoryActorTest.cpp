/*
 * Follows a character through poses, entrances and exits in Commu mode, and through an act in
 * Gasha mode. SetUp serves a controller and the clips of a few poses, and Wish describes a
 * character who may use just those poses. Each test creates her, gives orders to her actor and
 * compares the clips seen over a number of frames. A pose change takes several frames, and further
 * orders are refused until it is done, so the tests wait between orders.
 */
#include "chara/actors/CharacterActorCommu.h"
#include "chara/actors/CharacterActorGasha.h"
#include "chara/acts/Script.h"
#include "tests/chara/runtime/CharacterTest.h"

namespace Ovra {
namespace {

struct StoryActorTest : CharacterTest {
    using Way = CharacterActorCommu::InOutDirection;

    void SetUp() override {
        CharacterTest::SetUp();
        server.Serve(
            "chr_anim_ctrl_com",
            {{"AnimCtrl_Commu.controller",
              Controller(
                  "dmy_com_", "p01 p01_yes p05.start p05.loop p05.end p05.yes a10.action p11.switch p11.loop p11.end in.right out.left",
                  "p01_yes>p01 p05.start>p05.loop p05.end>p01 p05.yes>p05.loop a10.action>p01 p11.switch>p11.loop p11.end>p01 in.right>p01")}});
        ServeClips("chr_anim_com_cut_z", "com_cut_", "01z_lop 01z_yes 20i_act 20o_act");
        ServeClips("chr_anim_com_cut_b_05", "com_cut_", "05b_str 05b_lop 05b_end 05b_yes");
        // The clips of p11 lie in the bundle of a10, so p11 needs no entry of its own in the pose
        // set.
        ServeClips("chr_anim_com_cut_a_10", "com_cut_", "10a_act 10a_swt 11a_lop 11a_end");
        StartUp();
    }
    CharacterDescriptor Wish(Mode mode = Mode::Commu) {
        auto desc = Describe("001mir", mode);
        // Poses outside this list are refused, as p06 is below. The pose set picks the variation:
        // p05 with "b" plays the 05b clips.
        desc.commu.use_poses = {"p05", "a10", "a10_p11"};
        desc.commu.pose_set = std::make_shared<CommuPoseSet>(MakePoseSet(CharacterCommuMotionCategory::Cute, {{"p05", "b"}, {"a10", "a"}}));
        return desc;
    }
    // The 8 cuts "com_cut_" off the clip names.
    static std::string Watch(const Character& character, int frames = 60) { return CharacterTest::Watch(character, frames, 8); }
};

TEST_F(StoryActorTest, PosesFollowEachOther) {
    Character& idol = *Make(Wish());
    ASSERT_EQ(idol.GetCreationResult(), Result::Success);
    idol.SetVisible(true);
    auto& actor = *idol.GetActor<CharacterActorCommu>();
    EXPECT_EQ(Watch(idol), "01z_lop");

    // The second call is made only if the first returns false, so this holds only when both poses
    // are refused.
    EXPECT_FALSE(actor.SetPose("p06") || actor.SetPose("nothing"));
    EXPECT_TRUE(actor.SetPose("p05"));
    // Refused in the very frame of the order, before the change to p05 shows.
    EXPECT_FALSE(actor.SetPose("a10"));
    Frames(1);
    EXPECT_TRUE(actor.IsNowPoseChanging());
    EXPECT_FALSE(actor.SetPose("a10") || actor.PlayYes());
    EXPECT_EQ(Watch(idol), "05b_str 05b_lop");
    EXPECT_EQ(actor.GetCurrentPose(), "p05");

    EXPECT_TRUE(actor.PlayYes());
    EXPECT_EQ(Watch(idol), "05b_yes 05b_lop");
    EXPECT_TRUE(actor.SetPose("a10"));
    // p05 is left by its end clip and the base loop; a10 is a single action that returns to the
    // base loop by itself.
    EXPECT_EQ(Watch(idol), "05b_end 01z_lop 10a_act 01z_lop");
    EXPECT_TRUE(actor.SetPose("a10_p11"));
    EXPECT_EQ(Watch(idol), "10a_swt 11a_lop");
    // a10_p11 names the way into a pose, and the pose she ends up in is p11.
    EXPECT_EQ(actor.GetCurrentPose(), "p11");

    EXPECT_TRUE(actor.SetPose("p05"));
    Frames(3);
    // Three frames into the change, Skip goes straight to the loop of p05 and leaves out what
    // remains.
    actor.Skip();
    EXPECT_EQ(Watch(idol, 3), "05b_lop");
    EXPECT_FALSE(actor.IsNowPoseChanging());
}

TEST_F(StoryActorTest, ComesAndGoes) {
    Character& idol = *Make(Wish());
    ASSERT_EQ(idol.GetCreationResult(), Result::Success);
    auto& actor = *idol.GetActor<CharacterActorCommu>();
    actor.PlayComeIn(Way::Right);
    EXPECT_EQ(Watch(idol), "20i_act 01z_lop");
    actor.PlayGoOut(Way::Left);
    EXPECT_EQ(Watch(idol), "20o_act");
    EXPECT_EQ(actor.GetCurrentPose(), "wait");
    EXPECT_TRUE(actor.SetPose("p05"));
    // From "wait" she first comes back to the base loop and takes up the pose from there.
    EXPECT_EQ(Watch(idol), "01z_lop 05b_str 05b_lop");
    for (int i = 0; i < 2; ++i) {  // the second time, she has already left
        actor.PlayGoOut(Way::Left, 0, true);
        Watch(idol, 3);
        EXPECT_EQ(actor.GetCurrentPose(), "wait");
    }
    // This would be refused if going out twice had left a change unfinished.
    EXPECT_TRUE(actor.SetPose("p05"));
}

TEST_F(StoryActorTest, GashaActsEndInTheirLoop) {
    using namespace CharaLumethActScript;
    const auto track = [](std::string clip) { return std::make_shared<Track>(Track{clip, clip, {}}); };
    const auto script = std::make_shared<Script>();
    const auto act = std::make_shared<Act>();
    act->name = "shine";
    // "@c" refers to a Commu pose, with the variation after a slash: "@cp05/b" plays the 05b
    // clips. Without a slash, a10 plays the variation "a" that the pose set gives it.
    act->start = track("@ca10");
    act->loops = {{TrackUsage::BaseLoop, track("@cp05/b")}};
    script->Add(act);
    auto wish = Wish(Mode::Gasha);
    wish.gasha->script = script;
    wish.gasha->act = "shine";
    Character& idol = *Make(wish);
    ASSERT_EQ(idol.GetCreationResult(), Result::Success);
    idol.SetVisible(true);
    auto& actor = *idol.GetActor<CharacterActorGasha>();
    actor.PlayAct();
    EXPECT_EQ(Watch(idol, 10), "10a_act");
    EXPECT_FALSE(actor.IsNowStationaryLoop());
    // 10a_act is listed again because this Watch begins while it is still playing.
    EXPECT_EQ(Watch(idol), "10a_act 01z_lop 05b_str 05b_lop");
    EXPECT_TRUE(actor.IsNowStationaryLoop());

    actor.SkipToStationaryLoop();  // changes nothing: she is in the loop already
    Frames(1);
    actor.PlayAct();
    // Starting the act anew leaves the loop without the end clip of p05.
    EXPECT_EQ(Watch(idol, 2), "01z_lop 10a_act");
    actor.SkipToStationaryLoop();
    EXPECT_EQ(Watch(idol, 3), "01z_lop 05b_lop");
    EXPECT_TRUE(actor.IsNowStationaryLoop());
}

}  // namespace
}  // namespace Ovra
