/*
 * Manages what DofLx instances share: the render textures, the switches for post effects, and one
 * extra camera that draws depth at half the size. A change of quality leads to UpdateEnableState,
 * which has setupStatic detach and release the old textures and make new ones, then attaches or
 * detaches each instance and refreshes the extra camera if there is one. SetCameraEffect stores
 * depths and raises reqSetDepth_; setDepth converts them later. SetupExtraDepthCamera leaves its
 * camera off, and UpdateDepthBuffers switches it together with the depth texture that the blend
 * materials read.
 */
#include "chara/runtime/CharacterManager.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Layers.h"
#include "engine/draw/Target.h"
#include "frame/data/PerformanceController.h"
#include "frame/data/SettingUtility.h"
#include "live/direction/CameraEffectParams.h"
#include "live/direction/UtilPelkin.h"
#include "live/stage/DofLx.h"

namespace Ovra::Live {

namespace {

constexpr int RoundTo = 4;  // pixels

// Goes up to the next multiple of RoundTo: 853 gives 856, and 856 stays.
int RoundUp(int size) { return (size + RoundTo - 1) / RoundTo * RoundTo; }
// Rounds up, so 107 gives 54 and a size of 1 never shrinks to 0.
int Half(int size) { return (size + 1) / 2; }

ResolutionMode exDepthResolutionMode = ResolutionMode::None;  // the mode for which the half-sized depth was made

// The constant serves its initialiser, which registers the listeners once at start-up. They
// capture no instance and call static methods, so instances may come and go.
const bool follows = [] {
    SettingUtility::on3dQualityChanged.Add([] { DofLx::UpdateEnableState(); });
    PerformanceController::onPostEffectEnable.Add([](bool on) { DofLx::SetEnablePostEff(on); });
    PerformanceController::onFlareOnlyEnable.Add([](bool on) { DofLx::SetFlareOnlyEnable(on); });
    PerformanceController::onForceBloomDisable.Add([](bool off) { DofLx::SetForceBloomDisable(off); });
    return true;
}();

}  // namespace

void DofLx::initStatic() {
    nReady = 0;
    instances_.clear();
}

// ---- the shared textures ----

// With one sample a pixel, half the resolution is too coarse for faces. At 30 frames a second or fewer, there is time to draw at two thirds.
float DofLx::Scale() {
    const float scale = SettingUtility::GetCurrentRenderTargetScale();
    // A scale of 0.5 with one sample at 30 frames becomes 2/3, while a scale of 1 or more stays as
    // it is.
    return scale < 1 && Screen::Samples() == 1 && SettingUtility::GetTargetFrameRate() <= 30 ? 2 / 3.0f : scale;
}

Asset<Target> DofLx::createRenderTexture(const char* name, int width, int height, TextureFilter filter, bool isDepth, int samples) {
    Asset<Target> target = Target::Make(name, {.width = width,
                                               .height = height,
                                               .depthBits = isDepth ? 24 : 0,
                                               .samples = samples,
                                               .format = isDepth ? TargetFormat::DepthAlone : TargetFormat::Color});
    target->SetFilter(filter);
    return target;
}

void DofLx::setupStatic() {
    // screenRT_ stands for the whole set. Cameras must let go of the old targets before these are
    // released.
    if (screenRT_) {
        unsetTargetBuffersStatic();
        releaseStatic();
    }
    const IntVector2 pixels = madeFor_ = Screen::Pixels();
    const float scale = madeScale_ = Scale();
    // 1280 pixels at two thirds give 853, rounded up to 856.
    const int w = RoundUp(int(float(pixels.x) * scale)), h = RoundUp(int(float(pixels.y) * scale)), samples = Screen::Samples();
    widthOverHeight_ = float(w) / float(h);
    // Cameras measure their targets in screen units, so the number of real pixels is set separately.
    const int wide = int(Screen::Width()), high = int(Screen::Height());
    screenRT_ = createRenderTexture("screenRT", wide, high, TextureFilter::Bilinear, false, samples);
    depthRT_ = createRenderTexture("depthRT", wide, high, TextureFilter::Point, true, samples);
    screenRT_->SetDevicePixels(w, h);
    depthRT_->SetDevicePixels(w, h);
    int levelWidth = w, levelHeight = h;
    // Each level halves the one before: a width of 856 leads on to 428, 214 and 107.
    for (int i = 0; i < nLevel; ++i) {
        const std::string name = "subRTs[" + std::to_string(i) + "]";
        subRTs_[size_t(i)] = createRenderTexture(name.c_str(), levelWidth, levelHeight, i ? TextureFilter::Bilinear : TextureFilter::Point, false, 1);
        levelWidth = Half(levelWidth), levelHeight = Half(levelHeight);
    }
    SetScreenRT(subRTs_[1].Get());
    hanyoHalfRt1_ = createRenderTexture("hanyoHalfRt1", Half(w), Half(h), TextureFilter::Point, false, 1);
    outRT1b_ = createRenderTexture("outRT1b", w, h, TextureFilter::Bilinear, false, 1);
    for (DofLx* dof : instances_) dof->set_textures();
}

void DofLx::releaseStatic() {
    for (Asset<Target>* target : {&screenRT_, &depthRT_, &hanyoHalfRt1_, &outRT1b_, &halfDepthRT_}) *target = nullptr;
    for (Asset<Target>& level : subRTs_) level = nullptr;
    // Without this, SetupExtraDepthCamera would find the mode unchanged and go on without a
    // half-sized texture.
    exDepthResolutionMode = ResolutionMode::None;
}

void DofLx::unsetTargetBuffersStatic() {
    for (DofLx* dof : instances_) dof->unsetTargetBuffers();
    if (!exDepthCamera_) return;
    exDepthCamera_->SetTarget(nullptr);
    exDepthCamera_->SetEnabled(false);
}

void DofLx::UpdateEnableState() {
    setupStatic();
    for (DofLx* dof : instances_) {
        dof->SetEnabled(dof->IsDofLxEnabled());
        if (dof->IsEnabled()) dof->setTargetBuffers();
        else dof->unsetTargetBuffers();
    }
    // releaseStatic dropped the half-sized depth, so the camera needs a new one. The cameras given
    // last time are used again.
    if (exDepthCamera_) SetupExtraDepthCamera(exProgCamera_, exMayaCamera_, useMaya_);
}

// ---- switches ----

DofLx* DofLx::getEnabledDofLx() {
    for (DofLx* dof : instances_)
        if (dof->IsRunning() && dof->IsDofLxEnabled()) return dof;
    return nullptr;
}

void DofLx::OnValidateStatic() {
    if (DofLx* dof = getEnabledDofLx()) dof->on_validate();
}

bool DofLx::isBloomEnabled() {
    const DofLx* dof = getEnabledDofLx();
    const BloomStencilWithDof* bloom = dof && dof->enablePostEff ? dof->bloomScr_.Get() : nullptr;
    return bloom && bloom->IsRunning() && bloom->enableAll && bloom->enableBloom;
}

void DofLx::SetEnablePostEff(bool enable) {
    for (DofLx* dof : instances_) {
        // The forced switch in the settings outranks the caller. Switching off clears the flag but
        // leaves the component enabled.
        dof->enablePostEff = enable && !SettingUtility::IsForceDisablePostEffect();
        if (enable) dof->SetEnabled(true);
    }
}

void DofLx::SetCameraEffect(const CameraEffectParam& param, Camera* cam0, bool force) {
    for (DofLx* dof : instances_) {
        // A null cam0 means all cameras. force lets in instances whose own camera is absent or not
        // running, but not those of another camera than cam0.
        if (!dof->IsRunning() || (cam0 && dof->cam_ != cam0) || (!force && !(dof->cam_ && dof->cam_->IsRunning()))) continue;
        dof->paramName_ = param.label;
        dof->enableDof_ = param.dof_on;
        if (param.dof_on) {
            // The shorter of the two lists sets the count, so surplus depths on either side stay
            // untouched.
            std::copy_n(param.depth.begin(), std::min(param.depth.size(), dof->depths.size()), dof->depths.begin());
            dof->reqSetDepth_ = true;
            dof->softDof = param.softDof;
        }
        BloomStencilWithDof* bloom = dof->bloomScr_;
        if (!bloom || !bloom->enableAll) continue;
        bloom->flareOn = param.flare_on;
        // With the flare off, the bloom keeps its last angle, width and colour.
        if (param.flare_on) bloom->flareAngle = param.flare_angle, bloom->flareWidth = param.flare_width, bloom->flareColor = param.flare_col;
        bloom->applyParams();
    }
    if (exDepthCamera_) UpdateDepthBuffers(param.dof_on);
}

void DofLx::SetFlareMag(float mag) {
    for (DofLx* dof : instances_)
        if (BloomStencilWithDof* bloom = dof->bloomScr_) bloom->flareMag = mag, bloom->applyParams();
}

void DofLx::SetBloomThreshold(float thres) {
    for (DofLx* dof : instances_)
        if (BloomStencilWithDof* bloom = dof->bloomScr_) bloom->bloomThreshold = thres;
}

// ---- depth at half the size ----

Camera* DofLx::Followed() { return useMaya_ ? exMayaCamera_ : exProgCamera_; }

void DofLx::FollowCamera(Camera& followed) {
    SceneObject* object = exDepthCamera_->Host();
    if (object->Parent() != followed.Host()) {
        object->SetParent(followed.Host(), false);
        UtilPelkin::resetTransform(object);
    }
}

void DofLx::PointToDepth(Target* depth) {
    for (DofLx* dof : instances_)
        if (dof->blendMatCopy_) dof->blendMatCopy_->SetTexture("_DepthTex", Asset<Texture>(depth));
}

void DofLx::SetupExtraDepthCamera(Camera* progCamera, Camera* mayaCamera, bool useMayaCamera) {
    const ResolutionMode mode = SettingUtility::Get3dResolutionMode();
    // Leaves everything as it was: in these cases no half-sized depth is made.
    if (mode == ResolutionMode::Low || Screen::Samples() == 1) return;
    if (mode != exDepthResolutionMode) {
        exDepthResolutionMode = mode;
        // Uses the real screen, without the scale of setupStatic: 1920 x 1080 gives 960 x 540.
        const IntVector2 pixels = Screen::Pixels();
        halfDepthRT_ = createRenderTexture("halfDepthRT", Half(pixels.x), Half(pixels.y), TextureFilter::Point, true, 1);
    }
    PointToDepth(halfDepthRT_);
    exProgCamera_ = progCamera;
    exMayaCamera_ = mayaCamera;
    useMaya_ = useMayaCamera;
    Camera* followed = Followed();
    if (!followed) return;
    const auto characters = CharacterManager::Instance();
    if (!exDepthCamera_) {
        exDepthCamera_ = SceneObject::Create("ExtraDepthCamera", followed->Host())->Add<Camera>();
        exDepthCamera_->allowsSamples = false;
        exDepthCamera_->layers = Layers::Mask("Default");
        exDepthCamera_->clear = CameraClear::DepthOnly;
        exDepthCamera_->SetReplacement(Shader::Find("Common/DepthToR"), "RenderType");
        if (characters) characters->RegisterDepthCamera(exDepthCamera_);
    }
    FollowCamera(*followed);
    // One earlier than the followed camera, so that the depth is drawn before that camera's
    // picture needs it.
    exDepthCamera_->order = followed->order - 1;
    exDepthCamera_->SetTargets(nullptr, halfDepthRT_);
    exDepthCamera_->SetEnabled(false);
}

void DofLx::DestroyExtraDepthCamera() {
    if (!exDepthCamera_) return;
    // Deregister while the camera still exists; the manager may already be gone.
    if (const auto characters = CharacterManager::Instance()) characters->DeRegisterDepthCamera(exDepthCamera_);
    Destroy(exDepthCamera_->Host());
    exDepthCamera_ = nullptr;
}

void DofLx::UpdateExtraDepth() {
    // Only an instance whose camera is followed passes on its lens and depth state.
    if (!exDepthCamera_ || !cam_ || Followed() != cam_) return;
    FollowCamera(*cam_);
    // Lens and distances must match, or the two depths would not describe the same view.
    exDepthCamera_->fieldOfView = cam_->fieldOfView;
    exDepthCamera_->nearDistance = cam_->nearDistance;
    exDepthCamera_->farDistance = cam_->farDistance;
    UpdateDepthBuffers(enableDof_);
}

void DofLx::UpdateDepthBuffers(bool dofEnabled) {
    // Callers must have made sure that exDepthCamera_ exists. Without a half-sized texture, as
    // after releaseStatic, the answer is no.
    const bool isUsed = dofEnabled && !SettingUtility::IsForceDisablePostEffect() && halfDepthRT_;
    // The camera's enabled state serves as memory of the last choice, so the lines below run only
    // on a change.
    if (isUsed == exDepthCamera_->IsEnabled()) return;
    PointToDepth(isUsed ? halfDepthRT_ : depthRT_);
    if (isUsed) exDepthCamera_->SetTargets(nullptr, halfDepthRT_);
    exDepthCamera_->SetEnabled(isUsed);
}

}  // namespace Ovra::Live
