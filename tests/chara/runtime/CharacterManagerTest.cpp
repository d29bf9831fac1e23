/*
 * Checks the whole life of characters in CharacterManager, with bundles that come from a test
 * server. Characters are requested from the manager and built over many frames, one after another,
 * so the tests let frames run until a character is ready and then look at her creation result.
 * They cover reuse of released characters, failed loads, repeated set-up and shared animation
 * bundles. Model metrics and the character codes are checked at the end.
 */
#include "chara/runtime/EyeTracking.h"
#include "chara/runtime/ModelMetrics.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SkinnedShape.h"
#include "tests/chara/runtime/CharacterTest.h"
#include "tests/support/Failures.h"

namespace Ovra {
namespace {

using CharacterManagerTest = CharacterTest;

TEST_F(CharacterManagerTest, OneAtATime) {
    std::vector<Character*> all;
    // All three are requested before the first frame, so they have to queue up.
    for (const char* id : ids) all.push_back(manager->CreateCharacter(Describe(id)));
    EXPECT_EQ(Listed(), "001mir 002tov 003sel");
    // An index out of range gives null instead of an error.
    EXPECT_EQ(manager->GetCharacter(-1), nullptr);
    EXPECT_EQ(manager->GetCharacter(3), nullptr);
    std::string ready;
    // The limit on frames ends the test with a failure if a creation hangs.
    for (int frames = 0; ready.size() < 3 && frames < 3000; ++frames) {
        Frames(1);
        int building = 0;
        for (size_t i = 0; i < all.size(); ++i) {
            // A character counts as being built once her root node is no longer her host object,
            // and until she is ready.
            building += all[i]->GetRootNode() != all[i]->Host() && !all[i]->IsReady();
            // Each index is noted once, in the frame in which its character is first seen ready,
            // so the text gives the order of completion.
            if (all[i]->IsReady() && ready.find(char('0' + i)) == std::string::npos) ready += char('0' + i);
        }
        EXPECT_LE(building, 1);
    }
    EXPECT_EQ(ready, "012");
    for (Character* one : all) {
        EXPECT_EQ(one->GetCreationResult(), Result::Success);
        EXPECT_FALSE(one->IsVisible());
        EXPECT_TRUE(one->GetModel00Node() && one->GetEyeNode() && one->GetScalePointNode());
    }
    EXPECT_EQ(all[1]->Host()->Name(), "Character1");

    // If a character is released during her creation, the next one's creation starts.
    Character* ended = manager->CreateCharacter(Describe("001mir"));
    Character* next = manager->CreateCharacter(Describe("002tov"));
    // Eye tracking appears in the middle of the creation, which makes sure that the release below
    // interrupts it.
    for (int frames = 0; !ended->GetEyeTracking() && frames < 3000; ++frames) Frames(1);
    // A Ref becomes false once its object is destroyed. The eyes must go together with the
    // character.
    const Ref<SceneObject> eyes = ended->GetEyeTracking()->Host();
    ended->Release();
    Finish(next);
    EXPECT_FALSE(eyes);
    EXPECT_EQ(next->GetCreationResult(), Result::Success);
    // The three from the start and the last one; the interrupted character is gone.
    EXPECT_EQ(manager->GetCharacterCount(), 4);
}

TEST_F(CharacterManagerTest, SleepersAreWokenAsTheyWere) {
    manager->SetUseCache(true);
    Character* first = Make(Describe("001mir"));
    Character* second = Make(Describe("001mir"));
    Character* other = Make(Describe("002tov"));
    // She is visible when she is released, so that the check below proves that falling asleep
    // hides her.
    first->SetVisible(true);
    first->Release();
    second->Release();
    // The ~ marks sleepers, who are listed after those in use.
    EXPECT_EQ(Listed(), "002tov 001mir~ 001mir~");
    Frames(1);
    EXPECT_FALSE(first->IsVisible());

    // Another mode and costume number don't prevent the reuse of a sleeper with the same id. She
    // keeps her old costume, so a caller has to read the descriptor to learn what he got.
    auto wish = Describe("001mir", Mode::Dance);
    wish.costumeNumber = 5;
    EXPECT_EQ(manager->CreateCharacter(wish), first);
    EXPECT_EQ(first->GetDescriptor().costumeNumber, 2);
    EXPECT_EQ(Listed(), "002tov 001mir 001mir~");

    // A character who is released before she is ready is completed first and then kept for reuse.
    Character* hasty = manager->CreateCharacter(Describe("003sel"));
    // She counts as asleep at once although her creation is still going on.
    hasty->Release();
    EXPECT_TRUE(hasty->IsSleep());
    Finish(hasty);
    Frames(2);
    EXPECT_TRUE(hasty->IsSleep());
    EXPECT_EQ(hasty->GetCreationResult(), Result::Success);

    // There are ten characters at most, but those kept for reuse are always available.
    while (manager->GetCharacterCount() < 10) manager->CreateCharacter(Describe("002tov"));
    EXPECT_EQ(manager->CreateCharacter(Describe("002tov")), nullptr);
    EXPECT_EQ(manager->CreateCharacter(Describe("001mir")), second);

    second->Release();
    manager->SetUseCache(false);
    Frames(1);
    // Without the cache the two sleepers, second and hasty, are removed: 10 - 2 = 8. Those in use
    // stay.
    EXPECT_EQ(manager->GetCharacterCount(), 8);
    EXPECT_TRUE(Ref(first) && Ref(other));
}

TEST_F(CharacterManagerTest, WhatIsMissingIsTold) {
    // The cache is on, so that a failed character would be kept if failure weren't checked at her
    // release.
    manager->SetUseCache(true);
    const auto fails = [&](const CharacterDescriptor& desc, Result result) {
        Character* character = Make(desc);
        EXPECT_EQ(character->GetCreationResult(), result);
        character->Release();  // a failed character isn't kept
        Frames(1);
        EXPECT_EQ(manager->GetCharacterCount(), 0);
    };
    fails(Describe("004ayu"), Result::Error_HeadModelBundleNotFound);
    manager->CreateCharacter(Describe("004ayu"))->Release();  // a character who fails only after her release isn't kept, either
    // She can only be removed when her creation has failed, some frames after the release.
    for (int frames = 0; manager->GetCharacterCount() && frames < 3000; ++frames) Frames(1);
    EXPECT_EQ(manager->GetCharacterCount(), 0);
    auto other = Describe("001mir");
    // The head is found and the body of this variation isn't, which leads to a different result
    // than above.
    other.costumeVariation = "b";
    fails(other, Result::Error_BodyModelBundleNotFound);
    fails(Describe("001mir", Mode::Login), Result::Error_MotionBundleNotFound);
    server.Answer("chara_shadow.engine3d", 404);  // the shadow is optional
    EXPECT_EQ(Make(Describe("001mir"))->GetCreationResult(), Result::Success);
}

TEST_F(CharacterManagerTest, AnErrorKeepsNobodyElseWaiting) {
    const ExpectedFailure expected("the making of 001mir");
    // The bundle itself arrives but its content is cut off. This gives the general Error and not
    // one of the "not found" results.
    ServeHead("001mir", "{");
    auto damaged = Describe("001mir");
    damaged.createDrawer = true;
    Character* first = manager->CreateCharacter(damaged);
    // Requested while the damaged one is first in the queue, which must move on after her error.
    Character* next = manager->CreateCharacter(Describe("002tov"));
    Finish(first);
    Finish(next);
    EXPECT_EQ(first->GetCreationResult(), Result::Error);
    EXPECT_EQ(next->GetCreationResult(), Result::Success);
}

TEST_F(CharacterManagerTest, AFailedSetUpIsTriedAgain) {
    EXPECT_FALSE(manager->IsInitialSetupDone());  // doesn't start the set-up yet, since the manager hasn't had its first frame
    // The set-up of the manager needs this bundle. The character reports just a fault of the
    // manager, and the actual cause is found in the result of the set-up.
    server.Answer("chara_commu_pose_set.engine3d", 404);
    EXPECT_EQ(Make(Describe("001mir"))->GetCreationResult(), Result::Error_ManagerFault);
    EXPECT_EQ(manager->GetInitialSetupResult(), Result::Error_CommuPoseSetNotFound);
    // An empty script ends the 404 answers.
    server.Answer("chara_commu_pose_set.engine3d", ContentServer::Script());
    // A failed set-up is repeated after a second at the earliest.
    for (const double end = FrameTime::RealTime() + 1.5; FrameTime::RealTime() < end;) Frames(1);
    EXPECT_EQ(Make(Describe("001mir"))->GetCreationResult(), Result::Success);

    // The bundle exists this time but its table can't be read. The result is the same as if it
    // weren't there.
    server.Serve("chara_motion", {{"chara_motion.txt", "no table"}});
    StartUp();
    manager->OnReturnTitle();
    EXPECT_EQ(Make(Describe("002tov"))->GetCreationResult(), Result::Error_ManagerFault);
    EXPECT_EQ(manager->GetInitialSetupResult(), Result::Error_MotionAttributeBundleNotFound);
}

TEST_F(CharacterManagerTest, AnimationBundlesAreShared) {
    using Manager = AssetBundles::AssetBundleManager;
    for (const char* name : {"a", "b", "d", "d.reduc", "chr_anim_test_login"}) server.Serve(name, {{"x.txt", name}});
    StartUp();
    const auto isLoaded = [](const char* name) { return bool(Manager::GetLoadedAssetBundle(name)); };
    // The number identifies the user of the bundles. Empty names are skipped.
    Run(manager->StartLoadAnimBundles({"a.engine3d", "", "b.engine3d"}, 1, false));
    Run(manager->StartLoadAnimBundles({"a.engine3d", "c.engine3d"}, 2, false));
    EXPECT_TRUE(manager->GetAnimBundle("a.engine3d"));
    // A load that failed is done as well, so a caller must also ask for the bundle itself, which
    // is null here.
    EXPECT_TRUE(manager->IsAnimBundleLoadDone("c.engine3d"));
    EXPECT_FALSE(manager->GetAnimBundle("c.engine3d"));
    // User 2 still holds the bundle; it is unloaded with its last user.
    manager->RemoveReferenceFromAnimBundle("a.engine3d", 1);
    EXPECT_TRUE(isLoaded("a.engine3d"));
    manager->RemoveReferenceFromAnimBundle("a.engine3d", 2);
    EXPECT_FALSE(isLoaded("a.engine3d") || manager->IsAnimBundleLoadDone("a.engine3d"));

    // Nobody needs the bundle any more when it arrives, so it doesn't stay loaded.
    Routine load = manager->StartLoadAnimBundles({"a.engine3d"}, 3, false);
    // One step begins the load, and the only user leaves before the rest of it runs.
    load.Step();
    manager->RemoveReferenceFromAnimBundle("a.engine3d", 3);
    Run(std::move(load));
    EXPECT_FALSE(isLoaded("a.engine3d"));

    using Category = AnimBundleCategory;
    constexpr auto reduced = AnimBundleVarie::Reduction;
    // The variant's word goes before the extension, or to the end if there is none. The name is
    // empty if the category has no such variant or, as for "b", no bundle of that name exists.
    EXPECT_EQ(AnimBundles::GetAnimBundleVarieName(Category::Dance, "d.engine3d", reduced), "d.reduc.engine3d");
    EXPECT_EQ(AnimBundles::GetAnimBundleVarieName(Category::Login, "d", reduced), "d.reduc");
    EXPECT_EQ(AnimBundles::GetAnimBundleVarieName(Category::Lumeth, "d.engine3d", reduced), "");
    EXPECT_EQ(AnimBundles::GetAnimBundleVarieName(Category::Dance, "b.engine3d", reduced), "");
    Run(manager->StartLoadAnimBundles({"d.engine3d"}, 1, false));
    EXPECT_FALSE(manager->GetAnimBundle(Category::Dance, "d.engine3d"));  // this asks for the reduced variant, which isn't loaded

    // A caller who waits for a load that somebody else has begun must not wait for ever when all bundles are released.
    Routine endless = manager->StartLoadAnimBundles({AnimBundles::Login}, 99, false);
    // One step and no more: this load is begun and never finished, so the character below waits
    // for something that can't arrive.
    endless.Step();
    Character* waiting = manager->CreateCharacter(Describe("001mir", Mode::Login));
    Frames(100);
    EXPECT_FALSE(waiting->IsReady());
    // Releasing everything must also wake those who wait. She then finds no bundle and fails,
    // instead of hanging.
    manager->UnloadAllAnimBundles();
    Finish(waiting);
    EXPECT_EQ(waiting->GetCreationResult(), Result::Error_MotionBundleNotFound);
}

// There is nothing to compare here; the calls just have to get through. When the mirror comes, the
// only camera has been taken away again, and the next one arrives after it.
TEST_F(CharacterManagerTest, AMirrorCanComeBeforeTheCameraOfItsRoom) {
    Camera* const ofLive = SceneObject::Create("Live")->Add<Camera>();
    manager->RegisterCamera(ofLive);
    manager->DeRegisterCamera(ofLive);
    manager->RegisterMirror(SceneObject::Create("Mirror")->Add<Camera>());
    manager->RegisterCamera(SceneObject::Create("Room")->Add<Camera>());
}

TEST_F(CharacterManagerTest, FiguresInNumbers) {
    Character& idol = *Make(Describe("001mir"));
    SceneObject* bone = idol.GetModel00Node()->FindBelow("ATAMA");
    auto* shape = SceneObject::Create("mesh", idol.GetModel00Node())->Add<SkinnedShape>();
    shape->bones = {bone, bone->Parent()};
    shape->SetMesh(Mesh::Make("hair"));
    shape->mesh->EditPositions().resize(3);
    // Vertex 0 belongs half to bone 0 and half to bone 1, and vertex 1 wholly to bone 1.
    shape->mesh->EditWeights() = {{{0, 1}, {0.5f, 0.5f}}, {{1}, {1}}, {}};  // the last vertex has no bone
    shape->mesh->SetTriangles({0, 1, 2}, 0);
    shape->mesh->SetTriangles({0, 1, 2, 2, 1, 0}, 1);

    const ModelMetrics model = CreateModelMetrics(idol);
    EXPECT_EQ(model.chara_id + " " + model.head_asset_name + " " + model.body_asset_name,
              "001mir Chara/head/ch_ex002_001mir/ch_ex002_001mir Chara/body/cb_ex002/cb_ex002_a");
    ASSERT_EQ(model.meshes.size(), 1u);
    // Counts vertices by their number of bones: one vertex has one bone, one has two, and none has
    // three or four. The vertex without a bone isn't counted.
    EXPECT_EQ(model.meshes[0].infulence_vertices, (std::array{1, 1, 0, 0}));
    // Both parts of the mesh together: 3 + 6 indices.
    EXPECT_EQ(model.meshes[0].index_count, 9);
    EXPECT_EQ(CalcModelVertexCount(*idol.Host()), 3);
    // Given a plain object instead of a character, there is no id to report.
    EXPECT_EQ(CreateModelMetrics(*idol.Host()).chara_id, "");

    // The order is the reverse of shape->bones, so uses must be matched by object and not by
    // index. ATAMA is used by vertex 0 alone, which gives the count of 1 below.
    std::vector<CharacterSkeleton::BoneDetail> bones(2);
    bones[0].go1 = bone->Parent();
    bones[1].go1 = bone;
    const SkeletonMetrics skeleton = CreateSkeletonMetrics(idol, bones);
    EXPECT_EQ(skeleton.bones[0].refer_count, 0);  // the first bone's uses are never counted
    EXPECT_EQ(skeleton.bones[1].refer_count, 1);
    EXPECT_TRUE(skeleton.bones[1].has_motion);
    EXPECT_EQ(skeleton.has_weight_bone_count, 1);
}

TEST(CharacterIDTest, CodesAndNames) {
    EXPECT_EQ(CharacterManager::GetCharaIDs().size(), 57u);
    // Starts at 1, since None has no code that leads back to it.
    for (int id = 1; id < int(CharacterID::Num); ++id) EXPECT_EQ(StringToCharacterId(CharacterIdToString(CharacterID(id))), CharacterID(id));
    EXPECT_EQ(StringToCharacterId(""), CharacterID::None);
    EXPECT_EQ(StringToCharacterId("999zzz"), CharacterID::None);
    int second = 0;
    // Adds 1 for each id that has a second version.
    for (const std::string& id : CharacterManager::GetCharaIDs()) second += IsExistV2Character(id);
    EXPECT_EQ(second, 3);
    EXPECT_EQ(RemoveV2FromCharacterID("024elo_v2"), "024elo");
    // An id without the ending comes back unchanged.
    EXPECT_EQ(RemoveV2FromCharacterID("024elo"), "024elo");
    EXPECT_EQ(CharacterManager::GetCostumeVariations("tr").size(), 12u);
}

}  // namespace
}  // namespace Ovra
