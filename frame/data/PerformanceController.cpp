/*
 * Turns the current mode into calls that set frame rate, resolution, effects and visible stage
 * objects. OnBeginScene asks SequenceManager for the mode and picks a Setup function; that
 * function describes its choice as a Profile, and Apply carries it out through SettingUtility,
 * static events and objects found by name. Live profiles are started by other code, after SetVm3d
 * if the dance lag is to take effect. Found objects are cached in members until Clear, which Apply
 * runs at the start of a live profile. OnStep separately finishes the delayed release of the
 * screen rotation that SettingUtility begins.
 */
#include "frame/data/PerformanceController.h"

#include <optional>

#include "assets/InstanceCacheManager.h"
#include "engine/core/Scenes.h"
#include "frame/data/SequenceManager.h"

namespace Ovra {
namespace {

// Without a SequenceManager the mode counts as Unknown, for which OnBeginScene applies nothing.
SequenceManager::Mode CurrentMode() {
    const auto sequence = SequenceManager::Instance();
    return sequence ? sequence->GetCurrentMode() : SequenceManager::Mode::Unknown;
}

Ref<PerformanceController> instance;

}  // namespace

Ref<PerformanceController> PerformanceController::Instance() {
    // Add has to run OnWake before it returns, since that is where the returned reference gets its
    // value.
    if (!instance)
        if (SceneObject* host = Scenes::FindObject("DontDestroyObjects")) host->Add<PerformanceController>();
    return instance;
}

void PerformanceController::OnWake() {
    // A second controller removes its whole host object, not just itself, and leaves the first one
    // in charge.
    if (instance) return Destroy(Host());
    instance = this;
    Host()->Keep();
}

void PerformanceController::OnStep() {
    const ScreenOrientation now = Screen::Orientation();
    if (now == ScreenOrientation::LandscapeLeft || now == ScreenOrientation::LandscapeRight) lastLandscapeOrientation_ = now;
    // With delayFrame_ at 10, the tenth step brings it to 0 and frees the rotation. This call
    // passes no landscape side, so it can't start a new countdown.
    if (delayFrame_ > 0 && --delayFrame_ == 0) SettingUtility::SetScreenRotation(ScreenRotationMode::Auto);
}

void PerformanceController::OnBeginScene() {
    using enum SequenceManager::Mode;
    const bool isNormal = lumethQualityLevel_ == LumethQualityLevel::Normal;
    switch (CurrentMode()) {
        case Greeting: SetupLumethEntranceLevel(); break;
        case Home:
            InstanceCacheManager::ClearAll();
            SetupLumethHomeLevel();
            break;
        case Commu:
        case Job:
            InstanceCacheManager::ClearAll();
            isNormal ? SetupCommuLightweightLevel() : SetupCommuSpecialPlusLevel();
            break;
        case Gasha:
            InstanceCacheManager::ClearAll();
            isNormal ? SetupGashaNormalLevel() : SetupGashaSpecialPlusLevel();
            break;
        case Live:  // VisualManager2d or VisualManager3d chooses the profile later
            SettingUtility::SetTargetFrameRate(60);
            break;
        // Modes such as Title, View and LiveResult keep whatever the previous profile set.
        default: break;
    }
}

// Takes effect at once in Greeting and Home. In other modes the level is only stored, and is read
// when a profile next needs it.
void PerformanceController::SetLumethQualityLevel(LumethQualityLevel level) {
    lumethQualityLevel_ = level;
    if (CurrentMode() == SequenceManager::Mode::Greeting) SetupLumethEntranceLevel();
    if (CurrentMode() == SequenceManager::Mode::Home) SetupLumethHomeLevel();
}

// ---- profiles ----

// Settings without a value stay unchanged.
struct PerformanceController::Profile {
    bool isLive = false;  // true: Apply first calls Clear
    int frameRate = 60;
    std::optional<ResolutionMode> resolution;
    int msaa = DefaultMsaa;
    bool withoutPostEffects = true;  // true: post effects stay off, even if postEffects is true
    std::optional<bool> postEffects;
    // Not optional, like frameRate and withoutPostEffects: a profile that leaves these out sets
    // them to the defaults given here.
    bool flareOnly = false;
    std::optional<bool> particles;
    std::optional<int> audience;
    std::optional<bool> movingStage;
    std::optional<DanceLagMode> danceLag;
    bool opaqueNotes = true;  // applied only if isLive
};

void PerformanceController::Apply(const Profile& profile) {
    if (profile.isLive) {
        // Must precede the audience and stage steps, so that they search for the new live's
        // objects instead of using cached ones.
        Clear();
        uiNotesOpaque_ = profile.opaqueNotes;
    }
    SettingUtility::SetTargetFrameRate(profile.frameRate);
    if (profile.resolution) SetResolutionMode(*profile.resolution, profile.msaa);
    SetForcePostEffectDisable(profile.withoutPostEffects);
    if (profile.postEffects) SetPostEffectEnable(*profile.postEffects);
    SetFlareOnlyEnable(profile.flareOnly);
    if (profile.particles) SetParticleEffectEnable(*profile.particles);
    if (profile.audience) {
        SetCyalumeDispLevel(*profile.audience);
        SetSilhouetteDispLevel(*profile.audience);
    }
    if (profile.movingStage) SetTsControlActive(*profile.movingStage);
    // Without a 3D live the value is dropped, not kept for later.
    if (profile.danceLag && vm3d_) vm3d_->SetDanceLagMode(*profile.danceLag);
}

// The one profile that has notes blended. Post effects stay forced off, as withoutPostEffects
// keeps its default.
void PerformanceController::SetupLiveSpecialLevel() {
    Apply({.isLive = true,
           .resolution = ResolutionMode::Middle,
           .msaa = 4,
           .flareOnly = true,
           .particles = true,
           .audience = 2,
           .movingStage = true,
           .danceLag = DanceLagMode::Seek,
           .opaqueNotes = false});
}

void PerformanceController::SetupLiveStandardLevel() {
    Apply({.isLive = true,
           .resolution = ResolutionMode::Middle,
           .postEffects = false,
           .particles = true,
           .audience = 2,
           .movingStage = true,
           .danceLag = DanceLagMode::Seek});
}

void PerformanceController::SetupLiveLightweightLevel() {
    Apply({.isLive = true,
           .frameRate = _liveTargetFrameRateForLight,
           .resolution = ResolutionMode::Low,
           .postEffects = false,
           .particles = true,
           .audience = 2,
           .movingStage = true,
           .danceLag = DanceLagMode::None});
}

// Goes below the lightweight level by hiding the far audience (level 1) and the moving stage.
void PerformanceController::SetupLiveUltraLightweightLevel() {
    Apply({.isLive = true,
           .frameRate = _liveTargetFrameRateForLight,
           .resolution = ResolutionMode::Low,
           .postEffects = false,
           .particles = true,
           .audience = 1,
           .movingStage = false,
           .danceLag = DanceLagMode::None});
}

// Leaves resolution, particles, audience and stage as they are, but still runs Clear and forces
// post effects off.
void PerformanceController::SetupLive2DLightweightLevel() { Apply({.isLive = true}); }

// The only live profile that lifts the forced switch-off of post effects.
void PerformanceController::SetupLiveMVSpecialLevel() {
    Apply({.isLive = true,
           .resolution = ResolutionMode::Middle,
           .msaa = 4,
           .withoutPostEffects = false,
           .postEffects = true,
           .flareOnly = true,
           .particles = true,
           .audience = 2,
           .movingStage = true,
           .danceLag = DanceLagMode::Seek});
}

void PerformanceController::SetupLiveMVStandardLevel() {
    Apply({.isLive = true,
           .resolution = ResolutionMode::Middle,
           .postEffects = false,
           .flareOnly = true,
           .particles = true,
           .audience = 2,
           .movingStage = true,
           .danceLag = DanceLagMode::Seek});
}

void PerformanceController::SetupLumethHomeLevel() {
    lumethQualityLevel_ == LumethQualityLevel::Normal ? SetupLumethNormalLevel() : SetupLumethSpecialLevel();
}

void PerformanceController::SetupLumethSpecialLevel() {
    // Apply gets no resolution below, so the one chosen here stays.
    SetSpecialResolution();
    Apply({.withoutPostEffects = false, .flareOnly = true, .particles = false, .audience = 0, .movingStage = false});
}

void PerformanceController::SetupLumethNormalLevel() {
    Apply({.frameRate = _lumethTargetFrameRate,
           .resolution = ResolutionMode::Low,
           .msaa = 4,
           .flareOnly = true,
           .particles = false,
           .audience = 0,
           .movingStage = false});
}

void PerformanceController::SetupLumethEntranceLevel() {
    lumethQualityLevel_ == LumethQualityLevel::Normal ? SetupLumethEntranceNormalLevel() : SetupLumethEntranceSpecialLevel();
}

void PerformanceController::SetupLumethEntranceSpecialLevel() {
    SetSpecialResolution();
    Apply({.postEffects = true, .flareOnly = true, .particles = false, .audience = 0, .movingStage = false});
}

void PerformanceController::SetupCommuLightweightLevel() {
    Apply({.frameRate = _commuTargetFrameRate, .resolution = ResolutionMode::Middle, .particles = false, .audience = 0, .movingStage = false});
}

void PerformanceController::SetupCommuSpecialPlusLevel() {
    SetSpecialResolution();
    Apply({.particles = false, .audience = 0, .movingStage = false});
}

// ---- what profiles consist of ----

void PerformanceController::SetSpecialResolution() {
    // UltraHigh takes more pixels with 1 sample, the other levels fewer pixels with 4.
    if (lumethQualityLevel_ == LumethQualityLevel::UltraHigh) SetResolutionMode(ResolutionMode::High);
    else SetResolutionMode(ResolutionMode::Middle, 4);
}

void PerformanceController::SetResolutionMode(ResolutionMode mode, int msaa) {
    if (msaa == DefaultMsaa) msaa = mode == ResolutionMode::Low ? 4 : 1;
    SettingUtility::Set3dResolutionAndMSAA(mode, msaa);
    if (CurrentMode() != SequenceManager::Mode::Commu) return;
    // Read after Set3dResolutionAndMSAA, since it depends on the mode stored there: 0.5 for Low, 1
    // for Middle, 1.5 for High. This also runs when the resolution stayed the same, so a newly
    // loaded background gets its scale.
    const float scale = SettingUtility::GetCurrentRenderTargetScale();
    if (SceneObject* background = Scenes::FindObject("BGCanvas/BG")) background->place.SetLocalScale({scale, scale, scale});
}

void PerformanceController::Show(Pair& objects, const std::array<std::string_view, 2>& names, int level) {
    // Level 1 gives 0 < 1 for the near object and 1 < 1 for the far one, so just the near one
    // shows. Objects that aren't found are skipped and searched for again at the next call.
    for (int i = 0; i < 2; ++i) {
        if (!objects[i]) objects[i] = Scenes::FindObject(names[i]);
        if (objects[i]) objects[i]->SetActive(i < level);
    }
}

void PerformanceController::SetCyalumeDispLevel(int level) { Show(cyalumeObj_, {"cyasubNearCya", "cyasubFarCya"}, level); }
void PerformanceController::SetSilhouetteDispLevel(int level) { Show(silhouetteObj_, {"cyasubNearSil", "cyasubFarSil"}, level); }

void PerformanceController::SetTsControlActive(bool active) {
    if (!tsControlObj_) tsControlObj_ = Scenes::FindObject("/Ts_Controll");
    if (tsControlObj_) tsControlObj_->SetActive(active);
}

void PerformanceController::Clear() {
    cyalumeObj_ = silhouetteObj_ = {};
    tsControlObj_ = nullptr;
    SettingUtility::SetVSyncCount(0);
    onForceBloomDisable(false);
}

// ---- for trials ----

void PerformanceController::SetLiveQuality(LiveQuality quality) {
    // Relies on the order of the enum: None, Light and Normal come out alike.
    if (quality <= LiveQuality::Normal) SetResolutionMode(ResolutionMode::Low, 4);
    else SetResolutionMode(ResolutionMode::Middle, quality == LiveQuality::High ? 1 : 4);
}

void PerformanceController::SetCharaLOD(int lod) {
    // The event passes any value on, whereas a running 3D live ignores all but 0 and 1.
    if (!vm3d_) onCharaLOD(lod);
    else if (lod == 0 || lod == 1) vm3d_->SetDetail(lod);
}

void PerformanceController::SetCharaOptimizeEnable(bool enable) {
    if (vm3d_) vm3d_->SetMeshesMerged(enable);
}

void PerformanceController::SetMotionClone(bool enable) {
    if (vm3d_) vm3d_->SetMotionsCloned(enable);
}

}  // namespace Ovra

DESCRIBE(Ovra::PerformanceController)
