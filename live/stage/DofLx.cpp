#include "live/stage/DofLx.h"

#include "chara/model/CustomShaderUtility.h"
#include "engine/draw/Copy.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Target.h"
#include "frame/data/SettingUtility.h"
#include "live/stage/BlitCamCtrl.h"

DESCRIBE(Ovra::Live::DofLx,
         FIELDS(enablePostEff, softDof, depths, moreCameras, blurOn, topBlurHeavy, topBlurSpread, blurSpread1, blurSpread2, topBlurIteration, blurIteration1,
                blurIteration2, blendMat3, topBlurBlendMat, demo, autoDepthCenter, autoDepthWidth, autoDepthNear, demoMarkerBlueprint, GLClear))

namespace Ovra::Live {

namespace {

const NameId id_SubTex("_SubTex"), id_DepthTex("_DepthTex"), SoftDof("_SoftDof"), SoftDofOn("_SOFTDOF_ON"), DispBand("_DispBand"), DispBandOn("_DISPBAND_ON"),
    id_Singer("_StageSinger");

// What the settings were when the cameras last followed them.
struct Settings {
    ResolutionMode resolutionMode = ResolutionMode::Middle;
    float renderTargetScale = 1;
    bool isForcePostEffectDisabled = false;
    bool operator==(const Settings&) const = default;
};
Settings known;

Settings Present() { return {SettingUtility::Get3dResolutionMode(), DofLx::Scale(), SettingUtility::IsForceDisablePostEffect()}; }
bool IsForcedOff() { return SettingUtility::IsForceDisablePostEffect(); }

// The picture has other measures or samples than the screen: it must be copied there in any case.
bool IsPictureApart() { return DofLx::Scale() != 1 || Screen::Samples() != 1; }

Asset<Material> CopyOf(const Asset<Material>& origin) {
    if (!origin) return nullptr;
    Asset<Material> copy = origin->Copy();
    CustomShaderUtility::attachLocalShader(*copy);
    copy->SetName(origin->Name() + "(copy)");
    return copy;
}

void Clear(Target* target) {
    const Color clear(0, 0, 0, 0);
    Painter(target).Clear(&clear, true);
}

}  // namespace

bool DofLx::IsDofLxEnabled() const { return (enablePostEff && (!IsForcedOff() || isFlareOnlyEnabled)) || IsPictureApart(); }

// ---- life ----

Routine DofLx::Begin() {
    const bool isFirst = instances.empty();
    instances.push_back(this);
    if (isFirst || !screenRT) setupStatic();
    autoDepthWidth0 = autoDepthWidth;
    cam = Host()->Get<Camera>();
    MakeMarker();
    co_await NextFrame();
    setups();
    bloomScr = Host()->Get<BloomStencilWithDof>();
    ready = true;
    ++nReady;
}

void DofLx::setups() {
    if (IsDofLxEnabled()) setTargetBuffers();
    blendMatCopy = CopyOf(blendMat3);
    topBlurBlendMatCopy = CopyOf(topBlurBlendMat);
    prevSoftDof = !softDof;
    reqSetDepth = true;
    if (demo && idolTras.empty()) FindIdols();
    set_textures();
}

void DofLx::set_textures() {
    if (blendMatCopy) {
        blendMatCopy->SetTexture(id_DepthTex, s_exDepthCamera && s_exDepthCamera->IsEnabled() ? halfDepthRT : depthRT);
        blendMatCopy->SetTexture("_SubTex1", subRTs[1]);
        blendMatCopy->SetTexture("_SubTex2", subRTs[2]);
    }
    if (topBlurBlendMatCopy) topBlurBlendMatCopy->SetTexture(id_SubTex, subRTs[1]);
}

void DofLx::setTargetBuffers() {
    TB_alive = true;
    if (cam) cam->SetTargets(screenRT, depthRT);
    for (const Ref<Camera>& more : moreCameras)
        if (more) more->SetTargets(screenRT, depthRT);
}

void DofLx::unsetTargetBuffers() {
    TB_alive = false;
    if (cam) cam->SetTarget(nullptr);
    for (const Ref<Camera>& more : moreCameras)
        if (more) more->SetTarget(nullptr);
}

void DofLx::OnEnabled() {
    if (marker) marker->SetActive(marker_active);
}
void DofLx::OnDisabled() {
    if (marker) marker->SetActive(false);
}

void DofLx::OnDestroyed() {
    BlitCamCtrl::screenRT = nullptr;
    if (marker) DestroyNow(marker);
    if (std::erase(instances, this) == 0) return;
    unsetTargetBuffers();
    if (!instances.empty()) return;
    unsetTargetBuffersStatic();
    releaseStatic();
    nReady = 0;
}

// ---- every frame ----

void DofLx::ApplyToggle(bool on, bool& last, NameId property, NameId keyword) {
    if (on == last) return;
    last = on;
    if (blendMatCopy) CustomShaderUtility::SetMaterialToggle(*blendMatCopy, property, keyword, on);
}

void DofLx::applyVars() {
    if (enablePostEff != prevEnablePostEff || Present() != known) {
        prevEnablePostEff = enablePostEff;
        known = Present();
        if (IsDofLxEnabled()) setTargetBuffers();
        else unsetTargetBuffers();
    }
    ApplyToggle(softDof, prevSoftDof, SoftDof, SoftDofOn);
    ApplyToggle(dispBand, prevDispBand, DispBand, DispBandOn);
}

void DofLx::on_validate() {
    if (!ready || !cam || !cam->IsEnabled()) return;
    reqSetDepth = true;
    prevSoftDof = !softDof;
}

void DofLx::OnLateStep() {
    if (!ready || !cam || !cam->IsEnabled()) return;
    if (Scale() != madeScale || Screen::Pixels() != madeFor) UpdateEnableState();
    applyVars();
    demoProc();
    setDepth();
    if (!IsDofLxEnabled()) {
        unsetTargetBuffers();
        SetEnabled(false);
    }
    UpdateExtraDepth();
}

// ---- after the camera ----

void DofLx::Show(Target* picture) { CopyPicture(picture, nullptr); }

void DofLx::DrawWithoutEffects() {
    if (isActiveResolveCamera || (!isFlareOnlyEnabled && !IsPictureApart())) return;
    Target* picture = screenRT;
    if (Scale() < 1 && Screen::Samples() == 1) {  // enlarged, its outlines would have steps
        static const Asset<Material> smooth = Material::Make(CustomShaderUtility::Find("Custom/Smooth"));
        CopyPicture(screenRT, picture = outRT1b, smooth);
    }
    if (isFlareOnlyEnabled && bloomScr) bloomScr->OnRenderImage_core(*picture, depthRT, nullptr, hanyoHalfRt1);
    else Show(picture);
}

// The picture with what is out of focus taken from its smaller copies.
Target* DofLx::MakeUnsharp() {
    if (!enableDof || !blendMatCopy) {
        CopyPicture(screenRT, subRTs[1]);  // others show it
        if (!blurOn) return screenRT;
        CopyPicture(screenRT, subRTs[0]);
        return subRTs[0];
    }
    if (GLClear)
        for (const Asset<Target>& level : subRTs) Clear(level);
    CopyPicture(screenRT, subRTs[1]);
    CopyPicture(subRTs[1], subRTs[2]);
    if (blurOn && bloomScr) {
        bloomScr->blur(*subRTs[1], blurIteration1, blurSpread1, widthOverHeight, nullptr);
        bloomScr->blur(*subRTs[2], blurIteration2, blurSpread2, widthOverHeight, nullptr);
    }
    CopyPicture(screenRT, subRTs[0], blendMatCopy);
    return subRTs[0];
}

void DofLx::AfterCamera(Camera& camera) {
    if (!ready || !TB_alive || !screenRT) return;
    // The big screen shows this picture in the next one, which may be taken from elsewhere: hips and raised hands of the one in the middle.
    const Vector3 hips = camera.WorldToView({0, 0.7f, 0.6f}), hands = camera.WorldToView({0, 2.2f, 0.6f});
    Shader::SetGlobal(id_Singer, Vector4{hips.x, hips.y, hands.x, hands.y});
    if (bloomScr) bloomScr->SetForceBloomDisable(IsForcedOff() || s_forceBloomDisabled);
    if (!prevEnablePostEff || IsForcedOff()) return DrawWithoutEffects();

    Target *picture = MakeUnsharp(), *spare = outRT1b;
    if (blurOn && topBlurIteration >= 1 && bloomScr) {
        if (topBlurHeavy) {
            bloomScr->blur(*picture, topBlurIteration, topBlurSpread, widthOverHeight, nullptr);
        } else if (topBlurBlendMatCopy) {
            CopyPicture(picture, subRTs[1]);
            bloomScr->blur(*subRTs[1], topBlurIteration, topBlurSpread, widthOverHeight, hanyoHalfRt1);
            CopyPicture(picture, spare, topBlurBlendMatCopy);
            std::swap(picture, spare);
        }
    }
    const bool glows = bloomScr && bloomScr->IsRunning() && bloomScr->enableAll, isLast = !isActiveResolveCamera && !dispDepth && !dispTochu;
    if (glows && isLast) return bloomScr->OnRenderImage_core(*picture, depthRT, nullptr, hanyoHalfRt1);  // a full copy less
    if (glows) bloomScr->OnRenderImage_core(*picture, depthRT, spare, hanyoHalfRt1), picture = spare;
    if (!isActiveResolveCamera) Show(dispDepth ? depthRT.Get() : dispTochu ? screenRT.Get() : picture);
}

}  // namespace Ovra::Live
