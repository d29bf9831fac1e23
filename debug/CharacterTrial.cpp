/*
 * Builds a viewer with buttons for idols, costumes and motions, and a stage with its own camera. A
 * choice of idol or costume goes through Show, which stops the running Make, clears the old figure
 * and starts anew; a choice of motion only runs Move on the present figure. Make loads the models,
 * joins them into joint_, plays the motion and lastly creates face_. OnUpdate turns the face to
 * the pointer once both exist, and OnTerminate removes the figure and the stage before the bundles
 * go.
 */
#include "debug/CharacterTrial.h"

#include "assets/AssetBundleDownloader.h"
#include "catalog/IdolUtility.h"
#include "catalog/SongUtility.h"
#include "chara/model/DanceIdolInfo.h"
#include "chara/model/JointBodyHead.h"
#include "chara/model/PartsAssembler.h"
#include "chara/model/SwayFileIO.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/EyeTracking.h"
#include "chara/runtime/FaceCtrl.h"
#include "debug/LiveTrial.h"
#include "debug/TrialRow.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Log.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateController.h"
#include "engine/toolkit/Touches.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {
namespace {

using AssetBundles::AssetBundleManager;
using AssetBundles::AssetBundleTag;
constexpr const char* ShadowBundle = "chara_shadow";
constexpr const char* Manners[] = {"cut", "col", "pas"};  // in the order of CharacterCommuMotionCategory
// With the manner "cut", "Waves" gives the bundle chr_anim_com_cut_b_04, to which Move adds the
// extension, and in it the clip com_cut_04b_lop.
constexpr struct {
    const char *name, *bundle, *clip;  // {0} is one of the Manners
} Motions[] = {
    {"Stands", "chr_anim_com_{0}_z", "com_{0}_01z_lop"},
    {"Waves", "chr_anim_com_{0}_b_04", "com_{0}_04b_lop"},
    {"Is happy", "chr_anim_com_{0}_a_08", "com_{0}_08a_lop"},
    {"Thinks", "chr_anim_com_{0}_a_05", "com_{0}_05a_lop"},
};
constexpr struct {
    const char* name;
    int number;
} Costumes[] = {{"pr", 1}, {"tr", 1}, {"ex", 1}, {"ex", 2}, {"ex", 3}, {"sr", 1}, {"sr", 101}, {"sr", 201}, {"ss", 1}};

}  // namespace

Routine CharacterTrial::OnInitialize() {
    if (SongUtility::GetStatusList().empty()) co_await LiveTrial::Login();
    co_await Until([] { return CharacterManager::Instance()->IsInitialSetupDone(); });
    for (int i = 1; i < int(CharacterID::Num); ++i) {
        const std::string code = CharacterIdToString(CharacterID(i)), name = IdolUtility::GetFullName(code);
        AddTrialRow(row, idols, name.empty() || RemoveV2FromCharacterID(code) != code ? code : name, [this, code] { id_ = code, Show(); });
    }
    // Each button takes 60 units of height, so 20 of them need 1200.
    idols->place.Rect()->SetSizeDelta({0, float(idols->Children().size()) * 60});
    for (const auto& costume : Costumes)
        AddTrialRow(row, costumes, costume.name + std::to_string(costume.number),
                    [this, &costume] { costumeName_ = costume.name, costumeNumber_ = costume.number, Show(); });
    for (size_t i = 0; i < std::size(Motions); ++i)
        AddTrialRow(row, motions, Motions[i].name, [this, i] {
            // If the figure isn't there yet, this Move returns without effect, and Make's own call
            // later plays the motion chosen here.
            motion_ = i;
            StartRoutine(Move());
        });
    MakeStage();
    Show();
}

void CharacterTrial::MakeStage() {
    stage_ = SceneObject::Create("Stage");
    pointer_ = SceneObject::Create("Pointer", stage_);
    SceneObject* eye = SceneObject::Create("Camera", stage_);
    eye->place.SetPosition({0, 1.05f, 4.2f});
    // Turned by 180 degrees, the camera looks from z = 4.2 back along the z axis towards the
    // origin.
    eye->place.SetEuler({2, 180, 0});
    camera_ = eye->Add<Camera>();
    camera_->order = -10;
    camera_->fieldOfView = 26;
    camera_->background = {0.84f, 0.9f, 0.96f, 1};
}

void CharacterTrial::Show() {
    // Stopped before Clear, since a routine still running could put a new figure into joint_ after
    // the old one is gone.
    making_.Stop();
    Clear();
    making_ = StartRoutine(Make(id_, costumeName_, costumeNumber_));
}

// Takes its texts by value because they must outlive each co_await, while a new choice may change
// id_ and costumeName_.
Routine CharacterTrial::Make(std::string idol, std::string costume, int number) {
    CharacterDescriptor desc;
    desc.id = idol;
    desc.costumeName = costume;
    desc.costumeNumber = number;
    const CharaInternal::PartsAssembler* parts = CharacterManager::Instance()->GetPartsAssembler();
    if (!parts) co_return;  // CharacterManager's set-up has failed
    const CharaInternal::PartsAssembleInfo names = parts->GetInfo(desc, false);
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.AddFile({names.head_bundle_name, names.body_bundle_name, ShadowBundle}, true, AssetBundles::CachePriority::Low,
                       AssetBundleTag::Chara_Model);
    co_await downloader.Run();
    const auto bundle = [&](const std::string& name) {
        const auto* loaded = downloader.Result[name];
        return loaded ? loaded->Asset : Asset<Bundle>();
    };
    const Asset<Bundle> head = bundle(names.head_bundle_name), body = bundle(names.body_bundle_name);
    if (!head || !body) {
        Log::Warning("no models " + names.head_bundle_name + " and " + names.body_bundle_name);
        co_return;
    }

    auto info = std::make_shared<Live::DanceIdolInfo>();
    info->idolID = info->facialID = idol;
    info->headName = names.head_asset_name;
    info->bodyName = names.body_asset_name;
    info->EyeTracking = true;
    // Kept in the member before loading goes on, so that Clear can remove a figure that was only
    // partly built.
    joint_ = std::make_shared<BoneLib::JointBodyHead>();
    co_await joint_->InitializeAsync("TrialIdol", head, body, bundle(ShadowBundle), info, DropShadow::Shadow::CIRCLE, false);
    if (!joint_->IsComplete()) {
        Log::Warning("the models of " + idol + " don't fit");
        co_return;
    }
    co_await BoneLib::SwayFileIO::ImportAsync(joint_, head, body, names.head_asset_name, names.body_asset_name, idol);

    co_await Move();
    joint_->face->eyesBlink = true;
    co_await NextFrame();  // TurnFace adds nodes, so the motion must find its bones first
    face_.emplace(joint_->body);
    face_->Create();
    // The first weights add up to 1 (0.6 + 0.25 + 0.1 + 0.05), the second ones to 0.85.
    face_->SetWeights({.atama = {0.6f, 0.6f}, .kubi = {0.25f, 0.25f}, .mune2 = {0.1f, 0}, .mune1 = {0.05f, 0}});
    face_->SetLookTarget(pointer_);
    face_->SetActive(true);
}

Routine CharacterTrial::Move() {
    const std::string manner = Manners[int(CharacterManager::Instance()->GetCommuMotionCategory(id_))];
    const std::string bundle = Format(Motions[motion_].bundle, manner) + std::string(Bundle::Extension);
    const AssetBundles::AssetBundleLoad load = AssetBundleManager::LoadAssetBundleAsync(bundle, AssetBundleTag::Chara_Model);
    co_await load;
    const Asset<Clip> clip = load->GetAssetBundle() ? load->GetAssetBundle()->Get<Clip>(Format(Motions[motion_].clip, manner)) : nullptr;
    // The load may take several frames, in which Clear may have removed the figure, so joint_ is
    // checked only now.
    if (!clip || !joint_ || !joint_->body) co_return;
    // The nodes of face_ come out while the new motion finds its bones, and Evaluate applies it at
    // once, before Attach puts them back. When Make calls this for a new figure, there is no face_
    // yet.
    if (face_) face_->Detach();
    auto* player = joint_->body->GetOrAdd<StateController>();
    player->SetController(Controller::Make("Trial", {.states = {{"moves", clip}}}));
    player->Evaluate();
    if (face_) face_->Attach();
}

void CharacterTrial::OnUpdate() {
    // The idol looks at the mouse pointer, which is projected onto a plane between her and the camera.
    const Ray ray = camera_->RayThrough(Touches::Hover().value_or(Touches::Position()));
    const float depth = 1.5f;
    // Follows the ray to the plane z = depth: from z = 4.2 with a direction of -0.9, the factor is
    // (1.5 - 4.2) / -0.9 = 3.
    pointer_->place.SetPosition(ray.origin + ray.direction * ((depth - ray.origin.z) / ray.direction.z));
    if (!joint_ || !face_) return;
    joint_->face->Action();
    face_->Execute(FrameTime::Delta());
}

void CharacterTrial::Clear() {
    // The face goes first because it works on joint_->body, which is destroyed below.
    face_.reset();
    if (!joint_) return;
    if (joint_->EyeTarget) Destroy(joint_->EyeTarget->Host());
    for (const Ref<SceneObject>& part : {joint_->head, joint_->body}) Destroy(part);
    joint_ = nullptr;
}

Routine CharacterTrial::OnTerminate() {
    making_.Stop();
    // The figure must go before the bundles that its models came from are unloaded.
    Clear();
    Destroy(stage_);
    AssetBundleManager::UnloadAssetBundleTag(AssetBundleTag::Chara_Model);
    co_return;
}

}  // namespace Ovra

DESCRIBE(Ovra::CharacterTrial, FIELDS(row, idols, costumes, motions))
