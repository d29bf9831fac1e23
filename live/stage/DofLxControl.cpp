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

int RoundUp(int size) { return (size + RoundTo - 1) / RoundTo * RoundTo; }
int Half(int size) { return (size + 1) / 2; }

ResolutionMode exDepthResolutionMode = ResolutionMode::None;  // that the half-sized depth was made for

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
    instances.clear();
}

// ---- the shared textures ----

// With one sample a pixel, half the size is too coarse for faces. Scenes that ask for fewer frames have the time for more.
float DofLx::Scale() {
    const float scale = SettingUtility::GetCurrentRenderTargetScale();
    return scale < 1 && Screen::Samples() == 1 && SettingUtility::GetTargetFrameRate() <= 30 ? 2 / 3.0f : scale;
}

Asset<Target> DofLx::createRenderTexture(const char* name, int width, int height, TextureFilter filter, bool isDepth, int samples) {
    Asset<Target> target = Target::Make(name, {.width = width, .height = height, .depthBits = isDepth ? 24 : 0, .samples = samples,
                                               .format = isDepth ? TargetFormat::DepthAlone : TargetFormat::Color});
    target->SetFilter(filter);
    return target;
}

void DofLx::setupStatic() {
    if (screenRT) {
        unsetTargetBuffersStatic();
        releaseStatic();
    }
    const IntVector2 pixels = madeFor = Screen::Pixels();
    const float scale = madeScale = Scale();
    const int w = RoundUp(int(float(pixels.x) * scale)), h = RoundUp(int(float(pixels.y) * scale)), samples = Screen::Samples();
    widthOverHeight = float(w) / float(h);
    // The camera measures in the screen's units, whatever the pixels.
    const int wide = int(Screen::Width()), high = int(Screen::Height());
    screenRT = createRenderTexture("screenRT", wide, high, TextureFilter::Bilinear, false, samples);
    depthRT = createRenderTexture("depthRT", wide, high, TextureFilter::Point, true, samples);
    screenRT->SetDevicePixels(w, h);
    depthRT->SetDevicePixels(w, h);
    int levelWidth = w, levelHeight = h;
    for (int i = 0; i < nLevel; ++i) {
        const std::string name = "subRTs[" + std::to_string(i) + "]";
        subRTs[size_t(i)] = createRenderTexture(name.c_str(), levelWidth, levelHeight, i ? TextureFilter::Bilinear : TextureFilter::Point, false, 1);
        levelWidth = Half(levelWidth), levelHeight = Half(levelHeight);
    }
    SetScreenRT(subRTs[1].Get());
    hanyoHalfRt1 = createRenderTexture("hanyoHalfRt1", Half(w), Half(h), TextureFilter::Point, false, 1);
    outRT1b = createRenderTexture("outRT1b", w, h, TextureFilter::Bilinear, false, 1);
    for (DofLx* dof : instances) dof->set_textures();
}

void DofLx::releaseStatic() {
    for (Asset<Target>* target : {&screenRT, &depthRT, &hanyoHalfRt1, &outRT1b, &halfDepthRT}) *target = nullptr;
    for (Asset<Target>& level : subRTs) level = nullptr;
    exDepthResolutionMode = ResolutionMode::None;
}

void DofLx::unsetTargetBuffersStatic() {
    for (DofLx* dof : instances) dof->unsetTargetBuffers();
    if (!s_exDepthCamera) return;
    s_exDepthCamera->SetTarget(nullptr);
    s_exDepthCamera->SetEnabled(false);
}

void DofLx::UpdateEnableState() {
    setupStatic();
    for (DofLx* dof : instances) {
        dof->SetEnabled(dof->IsDofLxEnabled());
        if (dof->IsEnabled()) dof->setTargetBuffers();
        else dof->unsetTargetBuffers();
    }
    if (s_exDepthCamera) SetupExtraDepthCamera(s_exProgCamera, s_exMayaCamera, s_useMaya);
}

// ---- switches ----

DofLx* DofLx::getEnabledDofLx() {
    for (DofLx* dof : instances)
        if (dof->IsRunning() && dof->IsDofLxEnabled()) return dof;
    return nullptr;
}

void DofLx::OnValidateStatic() {
    if (DofLx* dof = getEnabledDofLx()) dof->on_validate();
}

bool DofLx::isBloomEnabled() {
    const DofLx* dof = getEnabledDofLx();
    const BloomStencilWithDof* bloom = dof && dof->enablePostEff ? dof->bloomScr.Get() : nullptr;
    return bloom && bloom->IsRunning() && bloom->enableAll && bloom->enableBloom;
}

void DofLx::SetEnablePostEff(bool enable) {
    for (DofLx* dof : instances) {
        dof->enablePostEff = enable && !SettingUtility::IsForceDisablePostEffect();
        if (enable) dof->SetEnabled(true);
    }
}

void DofLx::SetCameraEffect(const CameraEffectParam& param, Camera* cam0, bool force) {
    for (DofLx* dof : instances) {
        if (!dof->IsRunning() || (cam0 && dof->cam != cam0) || (!force && !(dof->cam && dof->cam->IsRunning()))) continue;
        dof->paramName = param.label;
        dof->enableDof = param.dof_on;
        if (param.dof_on) {
            std::copy_n(param.depth.begin(), std::min(param.depth.size(), dof->depths.size()), dof->depths.begin());
            dof->reqSetDepth = true;
            dof->softDof = param.softDof;
        }
        BloomStencilWithDof* bloom = dof->bloomScr;
        if (!bloom || !bloom->enableAll) continue;
        bloom->flareOn = param.flare_on;
        if (param.flare_on) bloom->flareAngle = param.flare_angle, bloom->flareWidth = param.flare_width, bloom->flareColor = param.flare_col;
        bloom->applyParams();
    }
    if (s_exDepthCamera) UpdateDepthBuffers(param.dof_on);
}

void DofLx::SetFlareMag(float mag) {
    for (DofLx* dof : instances)
        if (BloomStencilWithDof* bloom = dof->bloomScr) bloom->flareMag = mag, bloom->applyParams();
}

void DofLx::SetBloomThreshold(float thres) {
    for (DofLx* dof : instances)
        if (BloomStencilWithDof* bloom = dof->bloomScr) bloom->bloomThreshold = thres;
}

// ---- depth at half the size ----

Camera* DofLx::Followed() { return s_useMaya ? s_exMayaCamera : s_exProgCamera; }

void DofLx::FollowCamera(Camera& followed) {
    SceneObject* object = s_exDepthCamera->Host();
    if (object->Parent() != followed.Host()) {
        object->SetParent(followed.Host(), false);
        UtilPelkin::resetTransform(object);
    }
}

void DofLx::PointToDepth(Target* depth) {
    for (DofLx* dof : instances)
        if (dof->blendMatCopy) dof->blendMatCopy->SetTexture("_DepthTex", Asset<Texture>(depth));
}

void DofLx::SetupExtraDepthCamera(Camera* progCamera, Camera* mayaCamera, bool useMayaCamera) {
    const ResolutionMode mode = SettingUtility::Get3dResolutionMode();
    if (mode == ResolutionMode::Low || Screen::Samples() == 1) return;
    if (mode != exDepthResolutionMode) {
        exDepthResolutionMode = mode;
        const IntVector2 pixels = Screen::Pixels();
        halfDepthRT = createRenderTexture("halfDepthRT", Half(pixels.x), Half(pixels.y), TextureFilter::Point, true, 1);
    }
    PointToDepth(halfDepthRT);
    s_exProgCamera = progCamera;
    s_exMayaCamera = mayaCamera;
    s_useMaya = useMayaCamera;
    Camera* followed = Followed();
    if (!followed) return;
    const auto characters = CharacterManager::Instance();
    if (!s_exDepthCamera) {
        s_exDepthCamera = SceneObject::Create("ExtraDepthCamera", followed->Host())->Add<Camera>();
        s_exDepthCamera->allowsSamples = false;
        s_exDepthCamera->layers = Layers::Mask("Default");
        s_exDepthCamera->clear = CameraClear::DepthOnly;
        s_exDepthCamera->SetReplacement(Shader::Find("Common/DepthToR"), "RenderType");
        if (characters) characters->RegisterDepthCamera(s_exDepthCamera);
    }
    FollowCamera(*followed);
    s_exDepthCamera->order = followed->order - 1;
    s_exDepthCamera->SetTargets(nullptr, halfDepthRT);
    s_exDepthCamera->SetEnabled(false);
}

void DofLx::DestroyExtraDepthCamera() {
    if (!s_exDepthCamera) return;
    if (const auto characters = CharacterManager::Instance()) characters->DeRegisterDepthCamera(s_exDepthCamera);
    Destroy(s_exDepthCamera->Host());
    s_exDepthCamera = nullptr;
}

void DofLx::UpdateExtraDepth() {
    if (!s_exDepthCamera || !cam || Followed() != cam) return;
    FollowCamera(*cam);
    s_exDepthCamera->fieldOfView = cam->fieldOfView;
    s_exDepthCamera->nearDistance = cam->nearDistance;
    s_exDepthCamera->farDistance = cam->farDistance;
    UpdateDepthBuffers(enableDof);
}

void DofLx::UpdateDepthBuffers(bool dofEnabled) {
    const bool isUsed = dofEnabled && !SettingUtility::IsForceDisablePostEffect() && halfDepthRT;
    if (isUsed == s_exDepthCamera->IsEnabled()) return;
    PointToDepth(isUsed ? halfDepthRT : depthRT);
    if (isUsed) s_exDepthCamera->SetTargets(nullptr, halfDepthRT);
    s_exDepthCamera->SetEnabled(isUsed);
}

}  // namespace Ovra::Live
