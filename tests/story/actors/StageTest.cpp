#include "chara/actors/CharacterActorCommu.h"
#include "session/CommuSettings.h"
#include "story/actors/ADVCharaManager.h"
#include "story/actors/CommuHoutMumbleList.h"
#include "story/actors/CommuParams.h"
#include "story/actors/PoseActor.h"
#include "story/engine/Cut.h"
#include "tests/chara/runtime/CharacterTest.h"

namespace Ovra {
namespace {

struct StageTest : CharacterTest {
    void SetUp() override {
        CharacterTest::SetUp();
        server.Serve("chr_anim_ctrl_com",
                     {{"AnimCtrl_Commu.controller", Controller("dmy_com_", "p01 p05.start p05.loop p05.end p06.start p06.loop p06.end",
                                                               "p05.start>p05.loop p05.end>p01 p06.start>p06.loop p06.end>p01")}});
        ServeClips("chr_anim_com_cut_z", "com_cut_", "01z_lop");
        for (const char* pose : {"05", "06"})
            ServeClips(std::string("chr_anim_com_cut_b_") + pose, "com_cut_" + std::string(pose) + "b_", "str lop end");
    }
    void TearDown() override {
        ADVCharaManager::Clear();
        CutManager::Clear();
        CharacterTest::TearDown();
    }
    template <class Table> Ref<Table> Read(const std::string& json) {
        const Ref<Table> table = Table::Instance() ? Table::Instance() : Ref<Table>(SceneObject::Create("Table")->Add<Table>());
        server.Serve("commu_params", {{std::string(Table::File), json}});
        StartUp();
        Run(table->Load());
        return table;
    }
};

TEST_F(StageTest, ASkipBringsEverybodyToTheirLastPose) {
    StartUp();
    CharacterDescriptor wish = Describe("001mir", Mode::Commu);
    wish.commu.use_poses = {"p05", "p06"};
    wish.commu.pose_set = std::make_shared<CommuPoseSet>(MakePoseSet(CharacterCommuMotionCategory::Cute, {{"p05", "b"}, {"p06", "b"}}));
    Character* idol = Make(wish);
    idol->SetVisible(true);
    ADVCharaManager::AddCharacter({"001mir", 1, true, idol});

    Cut& cut = CutManager::Add("1");
    cut.playFrameCount = 100;
    CutManager::currentCutId = "1";
    for (const auto& [pose, from] : {std::pair("p06", "90"), std::pair("p05", "30")}) {
        Sequences row;
        row.arg1 = "1", row.arg2 = from, row.arg3 = std::to_string(std::stoi(from) + 1), row.arg4 = "001mir", row.arg5 = pose, row.arg6 = "0";
        AddTo(cut, std::make_unique<PoseActor>(row, PoseActor::PoseActionType::SetPose));
    }
    for (int frame = 0; frame < 33; ++frame) cut.update(frame);
    Frames(1);
    EXPECT_TRUE(idol->GetActor<CharacterActorCommu>()->IsNowPoseChanging());
    ADVPoseSkipLogic::SkipAll();
    ADVPoseSkipLogic::Execute();
    Frames(3);
    EXPECT_EQ(idol->GetActor<CharacterActorCommu>()->GetCurrentPose(), "p06");
    EXPECT_EQ(Watch(*idol, 3, 8), "06b_lop");
}

// If rows begin in the same frame, their types decide which one a skip executes first: an idol appears before her costume changes.
TEST_F(StageTest, ASkippedChangeOfDressShowsTheNewOne) {
    StartUp();
    Character *everyday = Make(Describe("001mir", Mode::Commu)), *gown = Make(Describe("001mir", Mode::Commu));
    everyday->SetVisible(true);
    gown->SetVisible(false);
    ADVCharaManager::AddCharacter({"001mir", 1, true, everyday});
    ADVCharaManager::AddCharacter({"001mir", 2, false, gown});

    Cut& cut = CutManager::Add("1");
    for (const auto& [command, what] : {std::pair("actor_change_costume", "2"), std::pair("actor_visible_character", "on")}) {
        Sequences row;
        row.command = command, row.arg1 = "1", row.arg2 = "60", row.arg3 = "61", row.arg4 = "001mir", row.arg5 = what;
        CutRow::Find(command)(row, cut);
    }
    cut.mADVActorList.WordSkipExecute();
    EXPECT_TRUE(gown->IsVisible());
    EXPECT_FALSE(everyday->IsVisible());
}

TEST_F(StageTest, AThingGoesAlthoughSheHasChangedHerCostume) {
    StartUp();
    Character *everyday = Make(Describe("001mir", Mode::Commu)), *gown = Make(Describe("001mir", Mode::Commu));
    ADVCharaManager::AddCharacter({"001mir", 1, false, everyday});
    ADVCharaManager::AddCharacter({"001mir", 2, true, gown});
    auto* hands = everyday->GetActor<CharacterActorCommu>();
    ASSERT_TRUE(hands->AttachItem(SceneObject::Create("cup"), CharacterActorBase::CharaRoot, {}, {}, {}));

    Cut& cut = CutManager::Add("1");
    Sequences row;
    row.command = "actor_visible_item", row.arg1 = "1", row.arg2 = "60", row.arg3 = "61", row.arg4 = "001mir", row.arg5 = "cup", row.arg6 = "off";
    CutRow::Find(row.command)(row, cut);
    cut.mADVActorList.WordSkipExecute();
    EXPECT_FALSE(hands->GetItem("cup"));
}

TEST_F(StageTest, TablesSetPlacesAndBrokenOnesAreRefused) {
    const Vector3 solo = CommuSettings::VEC3_CAMERA_PRESET_POSITION_SOLO;
    const auto places = Read<CommuPresetTransformList>(
        R"({"Title": "x", "List": [{"id": "duo_camera", "position_z": 3, "lookat_y": 1}, {"id": "duo_2", "rotation_y": 9}]})");
    places->Bind();
    EXPECT_EQ(CommuSettings::VEC3_CAMERA_PRESET_POSITION_DUO, Vector3(0, 0, 3));
    EXPECT_EQ(CommuSettings::VEC3_CAMERA_PRESET_LOOKATPOS_DUO, Vector3(0, 1, 0));
    EXPECT_EQ(CommuSettings::VEC3_CHARACTER_ROTATION_DUO_2, Vector3(0, 9, 0));
    EXPECT_EQ(CommuSettings::VEC3_CAMERA_PRESET_POSITION_SOLO, solo);

    for (const char* broken : {"", "[]", R"({"List": 3})", R"({"List": [{"id": "duo_camera")"}) {
        Read<CommuPresetTransformList>(broken);
        EXPECT_FALSE(places->Error.empty()) << broken;
        EXPECT_EQ(places->List.size(), 2u) << broken;
    }

    const auto mouths = Read<CommuMouthList>(R"({"List": [{"idle6id": "001mir", "bMouth": true}, {"idle6id": "002tov"}]})");
    EXPECT_TRUE(mouths->OpensMouth("001mir"));
    EXPECT_FALSE(mouths->OpensMouth("002tov"));
    EXPECT_TRUE(mouths->OpensMouth("003sel"));
}

}  // namespace
}  // namespace Ovra
