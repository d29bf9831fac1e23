// Adds depth of field to its camera's picture: the scene is drawn into textures that all such cameras share, made unsharp where
// it is out of focus, given to the glow and the flare (BloomStencilWithDof, on the same object), and copied to the screen. Scenes
// drawn smaller or with several samples a pixel reach the screen through it, too. When no effect is on, the camera draws directly
// to the screen.
//
// Three files share the work: DofLx.cpp has what each camera does, DofLxControl.cpp the switches of all, DofLxFocus.cpp finds the
// distances that are sharp.
#pragma once
#include <array>
#include <vector>

#include "engine/core/Event.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "live/stage/BloomStencilWithDof.h"

namespace Ovra::Live {

struct CameraEffectParam;

class DofLx : public SceneBehaviour, public CameraHooks {
    COMPONENT(DofLx, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 500;  // when the cameras stand
    static constexpr int nLevel = 3, nDepth = nLevel * 2 - 2;

    // ---- of one camera ----

    bool enablePostEff = true;
    bool softDof = false;
    std::array<float, nDepth> depths{3, 4, 6, 10};  // metres: unsharp before the first and behind the last, sharp between the others
    std::vector<Ref<Camera>> moreCameras;  // that draw into the same picture
    bool GLClear = true;

    bool blurOn = false, topBlurHeavy = false;  // all of the picture
    float topBlurSpread = 0.1f, blurSpread1 = 0.3f, blurSpread2 = 0.3f;
    int topBlurIteration = 1, blurIteration1 = 1, blurIteration2 = 1;
    Asset<Material> blendMat3, topBlurBlendMat;

    bool demo = false;  // for developers: the focus follows an idol
    float autoDepthCenter = 5, autoDepthWidth = 2, autoDepthNear = 1;
    Asset<SceneObject> demoMarkerBlueprint;

    bool dispTochu = false, dispDepth = false, dispBand = false;  // for developers: show the raw picture, its depth, or the focus

    void SetDofEnable(bool enabled) { enableDof_ = enabled; }
    bool IsDofEnabled() const { return enableDof_; }
    bool IsDofLxEnabled() const;  // it has something to do
    Material* Composite() const { return blendMatCopy_; }
    int Selected() const { return selected_; }
    void on_validate();  // after a value was changed by hand

    // ---- of all ----

    static void initStatic();
    static inline int nReady = 0;  // how many have started
    static DofLx* getEnabledDofLx();
    static void OnValidateStatic();
    static bool isBloomEnabled();
    static void SetEnablePostEff(bool enable);
    static void SetForceBloomDisable(bool disabled) { forceBloomDisabled_ = disabled; }
    static void SetFlareOnlyEnable(bool enabled) { isFlareOnlyEnabled_ = enabled; }
    static bool IsFlareOnlyEnabled() { return isFlareOnlyEnabled_; }
    static void UpdateEnableState();  // after the resolution or the samples have changed
    // cam0 null: all cameras. Without force: only cameras that show something.
    static void SetCameraEffect(const CameraEffectParam& param, Camera* cam0, bool force);
    static void SetFlareMag(float mag);
    static void SetBloomThreshold(float thres);
    static float WidthOverHeight() { return widthOverHeight_; }
    static float Scale();  // of the picture that all draw into, against the screen

    // With several samples a pixel, depth comes from a camera of its own, half as large, that follows the one in use.
    static void SetupExtraDepthCamera(Camera* progCamera, Camera* mayaCamera, bool useMayaCamera);
    static void SetUseMayaCameraForExtraDepthCamera(bool use) { useMaya_ = use; }
    static void DestroyExtraDepthCamera();
    static Camera* ExtraDepthCamera() { return exDepthCamera_; }

    // What all draw into. The half-sized level is a picture of the stage that others may show.
    static Target* ScreenRT() { return screenRT_; }
    static Target* SubRT(int level) { return subRTs_[size_t(level)]; }
    static inline Event<Target*> SetScreenRT;  // there is a new one
    static inline bool isActiveResolveCamera = false;  // a ResolveOnly camera shows the picture instead

    void OnStart() override { StartRoutine(Begin()); }
    void OnLateStep() override;
    void AfterCamera(Camera& camera) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    Routine Begin();
    void setups();
    void set_textures();
    void setTargetBuffers();
    void unsetTargetBuffers();
    void applyVars();
    void ApplyToggle(bool on, bool& last, NameId property, NameId keyword);
    void Show(Target* picture);
    void DrawWithoutEffects();
    Target* MakeUnsharp();

    void setDepth();
    void demoProc();
    void FindIdols();
    void MakeMarker();
    void marker_SetActive(bool active);

    void UpdateExtraDepth();
    static void UpdateDepthBuffers(bool dofEnabled);
    static void PointToDepth(Target* depth);
    static Camera* Followed();
    static void FollowCamera(Camera& followed);

    static void setupStatic();
    static void releaseStatic();
    static void unsetTargetBuffersStatic();
    static Asset<Target> createRenderTexture(const char* name, int width, int height, TextureFilter filter, bool isDepth, int samples);

    Ref<Camera> cam_;
    Ref<BloomStencilWithDof> bloomScr_;
    std::string paramName_;
    bool ready_ = false, tbAlive_ = false, prevEnablePostEff_ = true;
    bool enableDof_ = true, prevSoftDof_ = false, prevDispBand_ = false;
    Asset<Material> blendMatCopy_, topBlurBlendMatCopy_;

    bool reqSetDepth_ = false, markerActive_ = false;
    float autoDepthWidth0_ = 2;
    std::vector<Ref<SceneObject>> idolTras_;
    int selected_ = -1;
    Ref<SceneObject> marker_;

    static inline std::vector<DofLx*> instances_;
    static inline bool isFlareOnlyEnabled_ = true, forceBloomDisabled_ = false, useMaya_ = false;
    static inline float widthOverHeight_ = 0, madeScale_ = 0;
    static inline IntVector2 madeFor_;  // the screen's pixels
    static inline Asset<Target> screenRT_, depthRT_, hanyoHalfRt1_, outRT1b_, halfDepthRT_;
    static inline std::array<Asset<Target>, nLevel> subRTs_;
    static inline Ref<Camera> exDepthCamera_, exProgCamera_, exMayaCamera_;
};

}  // namespace Ovra::Live
