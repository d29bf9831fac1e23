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

// The table is either an object or a text, a long one.
RoutineOf<Asset<Live::FaceScrObj>> ReadFaces(Asset<Bundle> bundle) {
    auto faces = bundle->Get<Live::FaceScrObj>(FaceAsset);
    const auto text = bundle->Get<TextAsset>(FaceAsset);
    if (faces || !text) co_return faces;
    const auto table = Workers::Run([text = std::string(text->Text())] { return FaceBlendParam::BlendParamLoad(text); });
    co_await table;
    try {
        std::vector<FaceBlendParam>& read = table.Get();
        faces = MakeAsset<Live::FaceScrObj>();
        faces->charaParams = std::move(read);
    } catch (const std::exception& error) {
        Log::Warning(std::string(FaceAsset) + ": " + error.what());
    }
    co_return faces;
}

}  // namespace

CharacterManager::CharacterManager() = default;
CharacterManager::~CharacterManager() = default;

void CharacterManager::OnWake() {
    commu = std::make_unique<CharacterManager_Commu>();
    lumeth = std::make_unique<CharacterManager_Lumeth>(*this);
    PrepareDrawing();
    GeneralUtility::onReturnTitle.Add(this, [this] { OnReturnTitle(); });
    PerformanceController::onCharaLOD.Add(this, [this](int level) { Quality_SetLODLevel(level); });
}

void CharacterManager::OnStart() { step.set_next(STEP::NotReady); }

// ---- set-up ----

void CharacterManager::OnStep() {
    if (step.do_transition() == STEP::InitialSetup && is_create_async_done) step.set_next(STEP::Normal);
    while (step.is_has_next()) switch (step.do_initialize()) {
            case STEP::InitialSetup:
                is_create_async_done = is_initial_setup_done = false;
                initial_setup_result = Result::ID::None;
                StartRoutine(Setup());
                break;
            case STEP::Normal:
                is_initial_setup_done = true;
                setup_time = FrameTime::RealTime();
                break;
            default: break;
        }
    step.do_execution(FrameTime::Delta());
}

void CharacterManager::OnLateStep() { CopyMotions(); }

// After a failure, as soon as all who have waited know of it.
void CharacterManager::StartInitialSetup() {
    constexpr double Pause = 1;  // seconds
    const bool hasFailed = is_initial_setup_done && initial_setup_result != Result::ID::Success && FrameTime::RealTime() > setup_time + Pause;
    if ((step.get_current() != STEP::NotReady && !hasFailed) || step.is_has_next()) return;
    is_initial_setup_done = false;
    step.set_next(STEP::InitialSetup);
}

bool CharacterManager::IsInitialSetupDone() {
    StartInitialSetup();
    return is_initial_setup_done;
}

Routine CharacterManager::Setup() {
    initial_setup_result = Result::ID::Error;
    const AtEnd done([this] { is_create_async_done = true; });  // others wait for it
    const auto end = [this](Result::ID result) { initial_setup_result = result; };
    co_await AssetBundleManager::InitDefaultSettings();
    if (!faceBlendObj) {
        const auto downloader = BundleBatch::Make({FaceBundle}, AssetBundleTag::Chara_Resident, true);
        co_await downloader->Run();
        if (const Asset<Bundle> bundle = BundleBatch::Get(*downloader, FaceBundle)) faceBlendObj = co_await ReadFaces(bundle);
        if (!faceBlendObj) co_return end(Result::ID::Error_FacialBundleNotFound);
    }
    if (!partAssem) {
        auto tables = std::make_unique<PartsAssembler>();
        co_await tables->Load();
        if (const Result::ID result = tables->GetInitialSetupResult(); result != Result::ID::Success) co_return end(result);
        partAssem = std::move(tables);
        live_models = std::make_unique<LiveIdolModels>(*this);
    }
    if (!commu->HasPoseSets()) co_await commu->LoadPoseSets();
    end(commu->HasPoseSets() ? Result::ID::Success : Result::ID::Error_CommuPoseSetNotFound);
}

// ---- characters ----

Character* CharacterManager::CreateCharacter(const CharacterDescriptor& desc) {
    if (is_use_cache) {
        for (const Ref<Character>& chr : chrs)
            if (chr->IsSleep() && !chr->IsDoomed() && chr->GetCharacterID() == desc.id) {
                chr->UnSleep();
                return chr;
            }
        if (chrs.size() >= CacheCapacity) return nullptr;
    }
    Character* chr = SceneObject::Create()->Add<Character>();
    chr->StartSpawn(desc);
    chr->uid_ = next_chr_uid++;
    chrs.push_back(chr);
    Number();
    return chr;
}

void CharacterManager::Number() {
    for (size_t i = 0; i < chrs.size(); ++i) chrs[i]->index_ = int(i);
}

Character* CharacterManager::GetCharacter(int index) const { return size_t(index) < chrs.size() ? chrs[index].Get() : nullptr; }

void CharacterManager::SetUseCache(bool is_use) {
    is_use_cache = is_use;
    if (!is_use) ClearCache();
}

void CharacterManager::ClearCache() {
    for (size_t i = chrs.size(); i-- > 0;)
        if (chrs[i]->IsSleep()) chrs[i]->ReleaseByForce();
}

void CharacterManager::OnSleep(Character& chr) {
    const auto found = std::ranges::find(chrs, Ref<Character>(&chr));
    if (found == chrs.end()) return;
    std::rotate(found, found + 1, chrs.end());
    Number();
}

void CharacterManager::OnDeleteCharacter(Character& chr) {
    SetNowCharacterCreating(false, chr.uid_);
    std::erase(chrs, Ref<Character>(&chr));
    Number();
    if (!chrs.empty()) return;
    Resources::FreeUnused();
    next_chr_uid = 0;
}

void CharacterManager::SetNowCharacterCreating(bool is_creating, int uid) {
    if (is_creating && now_creating_cuid == -1) now_creating_cuid = uid;
    if (!is_creating && now_creating_cuid == uid) now_creating_cuid = -1;
}

// ---- release ----

void CharacterManager::ReleaseResources() {
    ReleaseDrawing();
    UnloadAllAnimBundles();
    AssetBundleManager::UnloadAssetBundleTag(AssetBundleTag::Chara_Model);
}

void CharacterManager::OnReturnTitle() {
    StopAllRoutines();
    for (const Ref<Character>& chr : chrs) chr->StopAllRoutines();
    ReleaseResources();
    AssetBundleManager::UnloadAssetBundleTag(AssetBundleTag::Chara_Resident);
    ReleaseAnimatorControllerBundles();
    lumeth->ReleaseAnimBundleContents();
    live_models = nullptr;
    partAssem = nullptr;
    faceBlendObj = nullptr;
    commu->ReleasePoseSets();
    is_initial_setup_done = false;
    step.set_next(STEP::NotReady);
}

// ---- look-ups ----

CharacterSoul CharacterManager::GetSoul(const std::string& character_id) const {
    return partAssem ? partAssem->GetSoul(character_id) : CharacterSoul(character_id);
}

CharacterCommuMotionCategory CharacterManager::GetCommuMotionCategory(const std::string& character_id) const {
    return partAssem ? partAssem->GetCommuMotionCategory(character_id) : CharacterCommuMotionCategory::Cute;
}

CharacterCommuMotionCategory CharacterManager::GetLumethWalkMotionCategory(const std::string& character_id) const {
    return partAssem ? partAssem->GetLumethWalkMotionCategory(character_id) : CharacterCommuMotionCategory::Cute;
}

std::span<const FaceBlendParam> CharacterManager::GetFaceBlendParam() const {
    return faceBlendObj ? std::span<const FaceBlendParam>(faceBlendObj->charaParams) : std::span<const FaceBlendParam>();
}

std::string CharacterManager::GetHeadAssetName(CharacterDescriptor& desc) const { return partAssem ? partAssem->GetInfo(desc, false).head_asset_name : std::string(); }
std::string CharacterManager::GetBodyAssetName(CharacterDescriptor& desc) const { return partAssem ? partAssem->GetInfo(desc, false).body_asset_name : std::string(); }

namespace {
std::string BundleNameOf(const std::string& asset) { return asset.empty() ? asset : PartsAssembler::asset_name_to_bundle_name(asset) + std::string(Bundle::Extension); }
}  // namespace
std::string CharacterManager::GetHeadBundleName(CharacterDescriptor& desc) const { return BundleNameOf(GetHeadAssetName(desc)); }
std::string CharacterManager::GetBodyBundleName(CharacterDescriptor& desc) const { return BundleNameOf(GetBodyAssetName(desc)); }

const std::vector<std::string>& CharacterManager::GetCharaIDs() {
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
    return category == "tr" ? training : common;
}

std::string CharacterManager::CreateUniqueName() {
    for (int i = 0;; ++i)
        if (std::string name = "Character" + std::to_string(i); !Scenes::FindObject(name)) return name;
}

}  // namespace Ovra

DESCRIBE(Ovra::CharacterManager)
