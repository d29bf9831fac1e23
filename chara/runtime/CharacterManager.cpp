/*
 * Runs the shared set-up that characters depend on and keeps the list of them. StartInitialSetup
 * requests a step, OnStep then starts the Setup routine, and when that routine has ended a later
 * OnStep enters Normal and raises isInitialSetupDone_. Normal is reached after a failure too, so
 * initialSetupResult_ alone tells whether the set-up worked. The list chrs_ changes when a
 * character is created, falls asleep or is deleted, and the characters are renumbered each time.
 * OnReturnTitle drops what the set-up loaded and goes back to NotReady, from where it can run
 * again.
 */
#include "chara/runtime/CharacterManager.h"

#include <algorithm>

#include "chara/actors/CharacterManager_Commu.h"
#include "chara/actors/CharacterManager_Lumeth.h"
#include "chara/model/PartsAssembler.h"
#include "chara/runtime/BundleBatch.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/FaceBlendParam.h"
#include "chara/runtime/LiveIdolModels.h"
#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/Workers.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Resources.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/PerformanceController.h"

namespace Ovra {

using AssetBundles::AssetBundleManager;
using AssetBundles::AssetBundleTag;
using CharaInternal::BundleBatch;
using CharaInternal::PartsAssembler;

namespace {

constexpr const char *FaceBundle = "facial_chara", *FaceAsset = "facial_chara_sobj";

// The table of the idols' expressions is stored as an object or as text. The text is long, so another thread reads it.
RoutineOf<Asset<Live::FaceScrObj>> ReadFaces(Asset<Bundle> bundle) {
    auto faces = bundle->Get<Live::FaceScrObj>(FaceAsset);
    const auto text = bundle->Get<TextAsset>(FaceAsset);
    if (faces || !text) co_return faces;
    // The text is copied into the task, so the worker does not depend on the asset's memory.
    const auto table = Workers::Run([text = std::string(text->Text())] { return FaceBlendParam::BlendParamLoad(text); });
    co_await table;
    try {
        // If reading fails here, faces is still null, and Setup turns that into
        // Error_FacialBundleNotFound.
        std::vector<FaceBlendParam>& read = table.Get();
        faces = MakeAsset<Live::FaceScrObj>();
        faces->charaParams = std::move(read);
    } catch (const std::exception& error) {
        Log::Warning(std::string(FaceAsset) + ": " + error.what());
    }
    co_return faces;
}

}  // namespace

// Both are defined here because the header only declares the types behind the unique_ptr members,
// and destroying those needs the complete types.
CharacterManager::CharacterManager() = default;
CharacterManager::~CharacterManager() = default;

void CharacterManager::OnWake() {
    commu_ = std::make_unique<CharacterManager_Commu>();
    lumeth_ = std::make_unique<CharacterManager_Lumeth>(*this);
    PrepareDrawing();
    GeneralUtility::onReturnTitle.Add(this, [this] { OnReturnTitle(); });
    PerformanceController::onCharaLOD.Add(this, [this](int level) { Quality_SetLODLevel(level); });
}

void CharacterManager::OnStart() { step_.set_next(STEP::NotReady); }

// ---- set-up ----

void CharacterManager::OnStep() {
    if (step_.do_transition() == STEP::InitialSetup && isCreateAsyncDone_) step_.set_next(STEP::Normal);
    // A loop, so that a step requested while another is being initialized is entered in the same
    // call.
    while (step_.is_has_next()) switch (step_.do_initialize()) {
            case STEP::InitialSetup:
                // Cleared before the routine starts: if it ran to its end at once, clearing
                // afterwards would wipe out its done flag and its result.
                isCreateAsyncDone_ = isInitialSetupDone_ = false;
                initialSetupResult_ = Result::ID::None;
                StartRoutine(Setup());
                break;
            case STEP::Normal:
                isInitialSetupDone_ = true;
                setupTime_ = FrameTime::RealTime();
                break;
            default: break;
        }
    step_.do_execution(FrameTime::Delta());
}

void CharacterManager::OnLateStep() { CopyMotions(); }

// A failed set-up can be repeated after a second, when all waiting callers have seen its result.
void CharacterManager::StartInitialSetup() {
    constexpr double Pause = 1;  // seconds
    // With a failure at time 20, callers go on reading the failed result up to time 21, and the
    // first call after that starts a new attempt.
    const bool hasFailed = isInitialSetupDone_ && initialSetupResult_ != Result::ID::Success && FrameTime::RealTime() > setupTime_ + Pause;
    // Before the step requested by OnStart is entered, the current step is still None, so the call
    // has no effect and must be repeated. A request that is still pending also blocks a second
    // one.
    if ((step_.get_current() != STEP::NotReady && !hasFailed) || step_.is_has_next()) return;
    // Cleared at once and not only in OnStep, so that IsInitialSetupDone returns false in the very
    // call that starts the new attempt.
    isInitialSetupDone_ = false;
    step_.set_next(STEP::InitialSetup);
}

bool CharacterManager::IsInitialSetupDone() {
    StartInitialSetup();
    return isInitialSetupDone_;
}

Routine CharacterManager::Setup() {
    // Preset, so that an exception in one of the loads below leaves a failure behind and not None.
    initialSetupResult_ = Result::ID::Error;
    const AtEnd done([this] { isCreateAsyncDone_ = true; });  // also after an exception: others wait for the set-up
    const auto end = [this](Result::ID result) { initialSetupResult_ = result; };
    co_await AssetBundleManager::InitDefaultSettings();
    // Each part is loaded only if it is missing, so a repeated set-up continues with what failed
    // and keeps the rest.
    if (!faceBlendObj_) {
        const auto downloader = BundleBatch::Make({FaceBundle}, AssetBundleTag::Chara_Resident, true);
        co_await downloader->Run();
        if (const Asset<Bundle> bundle = BundleBatch::Get(*downloader, FaceBundle)) faceBlendObj_ = co_await ReadFaces(bundle);
        if (!faceBlendObj_) co_return end(Result::ID::Error_FacialBundleNotFound);
    }
    if (!partAssem_) {
        // The tables stay local until they have loaded without error. A partAssem_ that is not
        // null is therefore complete, which the look-ups rely on.
        auto tables = std::make_unique<PartsAssembler>();
        co_await tables->Load();
        if (const Result::ID result = tables->GetInitialSetupResult(); result != Result::ID::Success) co_return end(result);
        partAssem_ = std::move(tables);
        liveModels_ = std::make_unique<LiveIdolModels>(*this);
    }
    if (!commu_->HasPoseSets()) co_await commu_->LoadPoseSets();
    end(commu_->HasPoseSets() ? Result::ID::Success : Result::ID::Error_CommuPoseSetNotFound);
}

// ---- characters ----

Character* CharacterManager::CreateCharacter(const CharacterDescriptor& desc) {
    if (isUseCache_) {
        for (const Ref<Character>& chr : chrs_)
            if (chr->IsSleep() && !chr->IsDoomed() && chr->GetCharacterID() == desc.id) {
                chr->UnSleep();
                return chr;
            }
        // Sleeping characters with other ids count as well: ten of them block an eleventh id until
        // some are released. Without the cache there is no limit.
        if (chrs_.size() >= CacheCapacity) return nullptr;
    }
    Character* chr = SceneObject::Create()->Add<Character>();
    chr->StartSpawn(desc);
    // A uid is not given out twice while characters are listed; OnDeleteCharacter restarts the
    // count once the list is empty.
    chr->uid_ = nextChrUid_++;
    chrs_.push_back(chr);
    Number();
    return chr;
}

// Keeps each index_ equal to the position in chrs_, so it has to follow every change of the list.
void CharacterManager::Number() {
    for (size_t i = 0; i < chrs_.size(); ++i) chrs_[i]->index_ = int(i);
}

// The cast turns a negative index into a huge one, so the one comparison covers both ends: -1
// gives null.
Character* CharacterManager::GetCharacter(int index) const { return size_t(index) < chrs_.size() ? chrs_[index].Get() : nullptr; }

void CharacterManager::SetUseCache(bool is_use) {
    isUseCache_ = is_use;
    if (!is_use) ClearCache();
}

void CharacterManager::ClearCache() {
    // Runs backwards because a release can take the character out of chrs_ through
    // OnDeleteCharacter; the entries still to be visited then keep their positions.
    for (size_t i = chrs_.size(); i-- > 0;)
        if (chrs_[i]->IsSleep()) chrs_[i]->ReleaseByForce();
}

void CharacterManager::OnSleep(Character& chr) {
    const auto found = std::ranges::find(chrs_, Ref<Character>(&chr));
    if (found == chrs_.end()) return;
    // Moves her to the end and keeps the order of the others: if B falls asleep in A B C D, the
    // list becomes A C D B.
    std::rotate(found, found + 1, chrs_.end());
    Number();
}

void CharacterManager::OnDeleteCharacter(Character& chr) {
    // Gives up her creation slot if she holds it. Otherwise a character deleted during her
    // creation would leave IsNowCharacterCreating true.
    SetNowCharacterCreating(false, chr.uid_);
    std::erase(chrs_, Ref<Character>(&chr));
    Number();
    if (!chrs_.empty()) return;
    Resources::FreeUnused();
    nextChrUid_ = 0;
}

// A slot for one creation at a time: it is taken only while free and given back only by its
// holder. While uid 3 holds it, a request by uid 5 is ignored, and so is a release by 5. The
// caller is not told, so it should ask IsNowCharacterCreating first.
void CharacterManager::SetNowCharacterCreating(bool is_creating, int uid) {
    if (is_creating && nowCreatingCuid_ == -1) nowCreatingCuid_ = uid;
    if (!is_creating && nowCreatingCuid_ == uid) nowCreatingCuid_ = -1;
}

// ---- release ----

void CharacterManager::ReleaseResources() {
    ReleaseDrawing();
    UnloadAllAnimBundles();
    // The bundles tagged Chara_Resident stay loaded, so the set-up remains valid after this call.
    AssetBundleManager::UnloadAssetBundleTag(AssetBundleTag::Chara_Model);
}

void CharacterManager::OnReturnTitle() {
    // Routines stop first, so that no set-up or creation goes on with bundles that are unloaded
    // below.
    StopAllRoutines();
    for (const Ref<Character>& chr : chrs_) chr->StopAllRoutines();
    ReleaseResources();
    AssetBundleManager::UnloadAssetBundleTag(AssetBundleTag::Chara_Resident);
    ReleaseAnimatorControllerBundles();
    lumeth_->ReleaseAnimBundleContents();
    liveModels_ = nullptr;
    partAssem_ = nullptr;
    faceBlendObj_ = nullptr;
    commu_->ReleasePoseSets();
    // The step changes only in the next OnStep, so the flag is cleared here for callers that ask
    // before then.
    isInitialSetupDone_ = false;
    step_.set_next(STEP::NotReady);
}

// ---- look-ups ----

CharacterSoul CharacterManager::GetSoul(const std::string& character_id) const {
    // Before the set-up, the soul is built from the id alone; the two categories below fall back
    // to Cute.
    return partAssem_ ? partAssem_->GetSoul(character_id) : CharacterSoul(character_id);
}

CharacterCommuMotionCategory CharacterManager::GetCommuMotionCategory(const std::string& character_id) const {
    return partAssem_ ? partAssem_->GetCommuMotionCategory(character_id) : CharacterCommuMotionCategory::Cute;
}

CharacterCommuMotionCategory CharacterManager::GetLumethWalkMotionCategory(const std::string& character_id) const {
    return partAssem_ ? partAssem_->GetLumethWalkMotionCategory(character_id) : CharacterCommuMotionCategory::Cute;
}

std::span<const FaceBlendParam> CharacterManager::GetFaceBlendParam() const {
    // The span points into faceBlendObj_, so it must not be kept beyond OnReturnTitle. Before the
    // set-up it is empty.
    return faceBlendObj_ ? std::span<const FaceBlendParam>(faceBlendObj_->charaParams) : std::span<const FaceBlendParam>();
}

std::string CharacterManager::GetHeadAssetName(CharacterDescriptor& desc) const {
    return partAssem_ ? partAssem_->GetInfo(desc, false).head_asset_name : std::string();
}
std::string CharacterManager::GetBodyAssetName(CharacterDescriptor& desc) const {
    return partAssem_ ? partAssem_->GetInfo(desc, false).body_asset_name : std::string();
}

namespace {
std::string BundleNameOf(const std::string& asset) {
    // An empty asset name stays empty, so callers can test the result; otherwise they would get a
    // bare extension.
    return asset.empty() ? asset : PartsAssembler::asset_name_to_bundle_name(asset) + std::string(Bundle::Extension);
}
}  // namespace
std::string CharacterManager::GetHeadBundleName(CharacterDescriptor& desc) const { return BundleNameOf(GetHeadAssetName(desc)); }
std::string CharacterManager::GetBodyBundleName(CharacterDescriptor& desc) const { return BundleNameOf(GetBodyAssetName(desc)); }

const std::vector<std::string>& CharacterManager::GetCharaIDs() {
    // Built on the first call and never deleted, so the reference stays valid even while other
    // static objects are destroyed at exit.
    static const auto& ids = *new std::vector<std::string>([] {
        std::vector<std::string> all;
        for (int id = 1; id < int(CharacterID::Num); ++id) all.push_back(CharacterIdToString(CharacterID(id)));
        return all;
    }());
    return ids;
}

const std::vector<std::string>& CharacterManager::GetCostumeCategories() {
    static const auto& categories = *new std::vector<std::string>{"pr", "tr", "ex", "ss", "sr"};
    return categories;
}

const std::vector<std::string>& CharacterManager::GetCostumeVariations(std::string_view category) {
    static const auto& common = *new std::vector<std::string>{"a", "b", "c"};
    static const auto& training = *new std::vector<std::string>{"a1", "a2", "a3", "b1", "b2", "b3", "c1", "c2", "c3", "d1", "d2", "d3"};
    // Any category other than "tr", even an unknown one, gets the three common variations.
    return category == "tr" ? training : common;
}

std::string CharacterManager::CreateUniqueName() {
    // With Character0 and Character1 in the scene, this returns "Character2". The name is not
    // reserved: a second call returns the same one until an object carries it.
    for (int i = 0;; ++i)
        if (std::string name = "Character" + std::to_string(i); !Scenes::FindObject(name)) return name;
}

}  // namespace Ovra

DESCRIBE(Ovra::CharacterManager)
