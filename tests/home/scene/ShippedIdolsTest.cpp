// The shipped content has what each idol needs: models and icons of her costumes, motions of her poses, and her act in the gasha.
#include "chara/actors/CommuPoseTable.h"
#include "chara/model/PartsAssembler.h"
#include "chara/runtime/CharacterDescriptor.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/ColorVariation.h"
#include "engine/toolkit/Picture.h"
#include "live/core/LiveParams.h"
#include "screens/gasha/GashaCharacter.h"
#include "standin/World.h"
#include "tests/scenes/ServerScene.h"

using namespace Ovra;

namespace {

// Loads the content and fills the cache from the server before each test. The world is read from
// the server's folder when the fixture is constructed, before SetUp, and gives the tests the idols
// and costumes to go through.
struct ShippedIdols : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        LoadContent();
        Finish(ConnectionUtility::MakeCache(Connection::Connection::MakeCacheFlag::All, true, true, 3));
        // Setting up the characters takes many frames. The limit of 6000 keeps a setup that never
        // ends from blocking the run.
        for (int i = 0; i < 6000 && !CharacterManager::Instance()->IsInitialSetupDone(); ++i) Frames(1);
    }
    const StandIn::World world = StandIn::World::Load(Files::Join(Files::BuiltInFolder(), "server"), StandIn::Calendar{DateTime::UtcNow()});
};

// Gets each model in two ways, from the PartsAssembler and through LiveParams as a live does, and
// expects the same body. Then it collects the names of all bundles for the costume and looks each
// of them up.
TEST_F(ShippedIdols, HaveModelsForEachCostumeThatTheServerGives) {
    const auto parts = CharacterManager::Instance()->GetPartsAssembler();
    Live::LiveParams live;
    // One asset serves all costumes: numIdol is 1, so each round overwrites place 0 and no more.
    const auto song = MakeAsset<Live::LiveSceneParameterData>();
    song->numIdol = 1;
    for (const StandIn::IdolMaster& idol : world.idol_list)
        for (const StandIn::CostumeMaster& costume : world.costume_list) {
            if (!costume.IsFor(idol.mst_idol_id)) continue;
            // Adds idol and costume to each failure message below, which otherwise wouldn't tell
            // the pair.
            SCOPED_TRACE(idol.resource_id + " in " + costume.resource_id);
            CharacterDescriptor desc;
            desc.id = idol.resource_id;
            desc.costumeName = costume.costume_name;
            desc.costumeNumber = costume.costume_number;
            // Must come before the number is split below: here the descriptor still has the
            // costume's full number.
            const auto info = parts->GetInfo(desc, false);
            song->idolIds[0] = idol.mst_idol_id;
            song->costumeName[0] = costume.costume_name;
            song->costumeNumber[0] = costume.costume_number;
            // Ends the whole test on failure, because live.idols[0] is read below.
            ASSERT_TRUE(live.Setup(song));
            // In a live, a costume in another colour consists of the usual model and additional bundles.
            desc.costumeNumber = ColorVariation::ColorVariCostumeNumberToNormalNumber(costume.costume_number);
            // Taken from the costume itself, as desc.costumeNumber was replaced by the normal
            // number one line earlier and no longer holds the colour.
            desc.costumeColor = ColorVariation::ColorVariCostumeNumberToColorNumber(costume.costume_number);
            const auto staged = parts->GetInfo(desc, true);
            EXPECT_EQ(live.idols[0]->bodyName, staged.body_asset_name);
            std::vector<std::string> names{info.head_bundle_name, info.body_bundle_name, parts->asset_name_to_bundle_name(live.idols[0]->headName)};
            // The icon belongs to the costume as this idol wears it, and there is a second bundle
            // with "_ll" at its end.
            const std::string icon = "costume_icon_" + costume.Of(idol.mst_idol_id).resource_id;
            names.insert(names.end(), {icon, icon + "_ll"});
            names.insert(names.end(), staged.head_additional_bundle_names.begin(), staged.head_additional_bundle_names.end());
            names.insert(names.end(), staged.body_additional_bundle_names.begin(), staged.body_additional_bundle_names.end());
            // Names are collected without the extension, so it is added for the lookup.
            for (const std::string& name : names) EXPECT_TRUE(AssetBundles::AssetBundleManager::HasAssetBundleName(name + ".engine3d")) << name;
            // Each idol has her own name for a costume; its key is the costume's first id plus the
            // idol's id.
            EXPECT_NE(TextManager::Instance()->GetText(Format("ld_costume_name_{0}", costume.first_id + idol.mst_idol_id)), "");
        }
}

TEST_F(ShippedIdols, HaveTheMotionsOfAllTheirPoses) {
    for (const StandIn::IdolMaster& idol : world.idol_list) {
        const auto poses = CharacterManager::Instance()->Commu().GetPoseSet(idol.resource_id);
        ASSERT_TRUE(poses) << idol.resource_id;
        // Cuts each name at its first dot before adding the extension: "a.b" becomes "a.engine3d",
        // and a name without a dot stays whole.
        for (const std::string& bundle : CommuPoseTable(idol.resource_id, *poses, std::nullopt).RequiredBundles())
            EXPECT_TRUE(AssetBundles::AssetBundleManager::HasAssetBundleName(bundle.substr(0, bundle.find('.')) + ".engine3d"))
                << idol.resource_id << ": " << bundle;
    }
}

TEST_F(ShippedIdols, ComeOnStageWithTheirSSRCards) {
    auto* stage = SceneObject::Create("stage")->Add<Lumeth::Gasha::GashaCharacter>();
    // The stage is built here without its screen, so the picture it draws into is put in by hand
    // before Initialize.
    stage->goRenderImage_ = SceneObject::Create("picture")->Add<Picture>();
    Finish(stage->Initialize(nullptr));
    int count = 0;
    for (const StandIn::IdolMaster& idol : world.idol_list) {
        // Idols without an SSR card have no such act and are passed over.
        if (!std::ranges::count(idol.cards, Connection::Rarity::SSR)) continue;
        Finish(stage->CreateCharacter(idol.mst_idol_id, "ss", 1, "SSR"));
        ASSERT_TRUE(stage->IsCreateSuccess()) << idol.name;
        EXPECT_EQ(stage->goRenderImage_->color.a, 0) << "she fades in when she plays";
        // One stage serves all idols, so each leaves before the next is created.
        stage->DeleteCharacter();
        ++count;
    }
    // Fails if the loop passed over everyone and so checked nothing.
    EXPECT_GT(count, 0);
}

}  // namespace
