// Decides how expensive the 3D scenes may be: each kind of scene has its fixed profiles, chosen by the player's quality
// level or, in a live, by its visual mode.
#pragma once
#include <array>

#include "engine/core/Event.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Screen.h"
#include "frame/data/LiveVisuals.h"
#include "frame/data/QualityLevels.h"
#include "frame/data/SettingUtility.h"

namespace Ovra {

class PerformanceController : public SceneBehaviour {
    COMPONENT(PerformanceController, SceneBehaviour)
public:
    // Created on first use, and kept until the program ends. Null while there is no object "DontDestroyObjects".
    static Ref<PerformanceController> Instance();

    void OnBeginScene();  // applies the profile for SequenceManager's mode, if that mode has one; a live chooses its profile later
    void SetLumethQualityLevel(LumethQualityLevel level);
    LumethQualityLevel GetLumethQualityLevel() const { return lumethQualityLevel_; }

    // ---- profiles ----

    void SetupLiveSpecialLevel();
    void SetupLiveStandardLevel();
    void SetupLiveLightweightLevel();
    void SetupLiveUltraLightweightLevel();
    void SetupLive2DLightweightLevel();
    void SetupLiveMVSpecialLevel();
    void SetupLiveMVStandardLevel();

    void SetupLumethHomeLevel();  // calls one of the next two functions; the player's quality level decides which
    void SetupLumethSpecialLevel();
    void SetupLumethNormalLevel();
    void SetupLumethEntranceLevel();  // also calls one of the next two functions
    void SetupLumethEntranceSpecialLevel();
    void SetupLumethEntranceNormalLevel() { SetupLumethNormalLevel(); }
    void SetupCommuLightweightLevel();
    void SetupCommuSpecialPlusLevel();
    void SetupGashaNormalLevel() { SetupCommuLightweightLevel(); }
    void SetupGashaSpecialPlusLevel() { SetupCommuSpecialPlusLevel(); }

    // ---- what profiles consist of ----

    static constexpr int DefaultMsaa = -1;  // 4 samples at low resolution, else 1
    void SetResolutionMode(ResolutionMode mode, int msaa = DefaultMsaa);
    void SetForcePostEffectDisable(bool disable) { SettingUtility::SetForceDisablePostEffect(disable); }
    void SetPostEffectEnable(bool enable) { onPostEffectEnable(enable); }
    void SetFlareOnlyEnable(bool enable) { onFlareOnlyEnable(enable); }
    void SetParticleEffectEnable(bool enable) { onParticleEffectEnable(enable); }
    // Glow sticks and silhouettes of the audience. 0: none, 1: the near ones, 2: all.
    void SetCyalumeDispLevel(int level);
    void SetSilhouetteDispLevel(int level);
    void SetTsControlActive(bool active);  // shows or hides the stage's lamps, set pieces and effects
    void Clear();                          // forgets the objects of the previous live, and allows bloom again

    // Other folders listen to these and switch their own effects.
    static inline Event<bool> onPostEffectEnable, onFlareOnlyEnable, onForceBloomDisable, onParticleEffectEnable;

    // Whether the insides of a live's notes are drawn opaque instead of blended. That saves work on a graphics card, but costs a
    // software renderer more, because of the additional vertices.
    bool AreNotesOpaque() const { return uiNotesOpaque_ && !Graphics::IsSoftware(); }

    void SetVm3d(LiveVisuals* vm) { vm3d_ = vm; }  // called by a live's 3D scene at its start, and with null at its end

    // ---- orientation ----

    ScreenOrientation GetLastLandscapeOrientation() const { return lastLandscapeOrientation_; }
    void SetDelayedLandscapeOrientationToAuto(int frames) { delayFrame_ = frames; }

    // ---- for trials; no profile uses these ----

    void SetLiveQuality(LiveQuality quality);
    static int GetDefaultLiveTargetFrameRateForLight() { return _liveTargetFrameRateForLight; }
    bool IsForcePostEffectDisabled() const { return SettingUtility::IsForceDisablePostEffect(); }
    bool IsUseCharacterDrawer() const { return vm3d_ && vm3d_->UsesCharacterDrawers(); }
    void SetCharaLOD(int lod);
    void SetCharaOptimizeEnable(bool enable);
    void SetMotionClone(bool enable);
    static inline Event<int> onCharaLOD;  // raised by SetCharaLOD when no 3D live runs

    void OnWake() override;
    void OnStep() override;

private:
    static constexpr int _liveTargetFrameRateForLight = 60, _lumethTargetFrameRate = 30, _commuTargetFrameRate = 60;

    struct Profile;
    void Apply(const Profile& profile);
    void SetSpecialResolution();

    // The near and the far object of the glow sticks or of the silhouettes. Show finds them by name.
    using Pair = std::array<Ref<SceneObject>, 2>;
    static void Show(Pair& objects, const std::array<std::string_view, 2>& names, int level);

    LumethQualityLevel lumethQualityLevel_ = LumethQualityLevel::Normal;
    LiveVisuals* vm3d_ = nullptr;
    Pair cyalumeObj_, silhouetteObj_;
    Ref<SceneObject> tsControlObj_;
    ScreenOrientation lastLandscapeOrientation_ = ScreenOrientation::LandscapeLeft;
    int delayFrame_ = 0;
    bool uiNotesOpaque_ = true;
};

}  // namespace Ovra
