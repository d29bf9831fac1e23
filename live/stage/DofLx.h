// Adds depth of field to its camera's picture. The camera draws into textures that all such cameras share. Parts that are out of
// focus are blurred, BloomStencilWithDof (on the same object) adds glow and flare, and the result is copied to the screen. Without
// effects, the camera draws directly to the screen, unless the scene has another resolution or several samples a pixel.
//
// DofLx.cpp has what each camera does, DofLxControl.cpp what all cameras share, DofLxFocus.cpp which distances are sharp.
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
    static constexpr int LateStepOrder = 500;  // after the cameras have been placed
    static constexpr int nLevel = 3, nDepth = nLevel * 2 - 2;

    // ---- one camera ----

    bool enablePostEff = true;
    bool softDof = false;
    std::array<float, nDepth> depths{3, 4, 6, 10};  // in metres: sharp between the middle two, most blurred nearer than the first and beyond the last
    std::vector<Ref<Camera>> moreCameras;           // other cameras that draw into the same picture
    bool GLClear = true;

    bool blurOn = false, topBlurHeavy = false;  // blurOn: adds blur, even to what is in focus; topBlurHeavy: doesn't mix the sharp picture in
    float topBlurSpread = 0.1f, blurSpread1 = 0.3f, blurSpread2 = 0.3f;
    int topBlurIteration = 1, blurIteration1 = 1, blurIteration2 = 1;
    Asset<Material> blendMat3, topBlurBlendMat;

    bool demo = false;  // for developers: the focus follows an idol
    float autoDepthCenter = 5, autoDepthWidth = 2, autoDepthNear = 1;
    Asset<SceneObject> demoMarkerBlueprint;

    bool dispTochu = false, dispDepth = false, dispBand = false;  // for developers: show the raw picture, its depth, or the focus

    void SetDofEnable(bool enabled) { enableDof_ = enabled; }
    bool IsDofEnabled() const { return enableDof_; }
    bool IsDofLxEnabled() const;  // whether the camera must draw into the shared textures
    Material* Composite() const { return blendMatCopy_; }
    int Selected() const { return selected_; }
    void on_validate();  // call it after changing `depths`

    // ---- all cameras ----

    static void initStatic();
    static inline int nReady = 0;  // how many of these components have started
    static DofLx* getEnabledDofLx();
    static void OnValidateStatic();
    static bool isBloomEnabled();
    static void SetEnablePostEff(bool enable);
    static void SetForceBloomDisable(bool disabled) { forceBloomDisabled_ = disabled; }
    static void SetFlareOnlyEnable(bool enabled) { isFlareOnlyEnabled_ = enabled; }
    static bool IsFlareOnlyEnabled() { return isFlareOnlyEnabled_; }
    static void UpdateEnableState();  // call it when the resolution or the number of samples has changed
    // Sets the effects of cam0, or of all cameras if it is null. Skips cameras whose DofLx is off and, without `force`, cameras that are off.
    static void SetCameraEffect(const CameraEffectParam& param, Camera* cam0, bool force);
    static void SetFlareMag(float mag);
    static void SetBloomThreshold(float thres);
    static float WidthOverHeight() { return widthOverHeight_; }
    static float Scale();  // resolution of the shared picture, relative to the screen

    // With several samples a pixel, except in ResolutionMode::Low, an extra camera draws the depth at half size. It follows the camera in use.
    static void SetupExtraDepthCamera(Camera* progCamera, Camera* mayaCamera, bool useMayaCamera);
    static void SetUseMayaCameraForExtraDepthCamera(bool use) { useMaya_ = use; }
    static void DestroyExtraDepthCamera();
    static Camera* ExtraDepthCamera() { return exDepthCamera_; }

    // The shared textures. SubRT(1) has the picture at half size; screens on the stage may show it.
    static Target* ScreenRT() { return screenRT_; }
    static Target* SubRT(int level) { return subRTs_[size_t(level)]; }
    static inline Event<Target*> SetScreenRT;          // raised with SubRT(1) whenever it is created
    static inline bool isActiveResolveCamera = false;  // true: a ResolveOnly camera shows the picture, so DofLx doesn't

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
    static inline IntVector2 madeFor_;  // the screen's size in pixels when the textures were made
    static inline Asset<Target> screenRT_, depthRT_, hanyoHalfRt1_, outRT1b_, halfDepthRT_;
    static inline std::array<Asset<Target>, nLevel> subRTs_;
    static inline Ref<Camera> exDepthCamera_, exProgCamera_, exMayaCamera_;
};

}  // namespace Ovra::Live
