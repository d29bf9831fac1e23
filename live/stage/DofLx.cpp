/*
 * Sends cameras' pictures through shared textures and finishes them on the way to the screen.
 * Begin registers the component, makes the textures if needed, and completes its setup one frame
 * later. From then on, OnLateStep settles before drawing whether the camera draws into the
 * textures or directly to the screen, and AfterCamera takes the finished picture through depth of
 * field, top blur and bloom. tbAlive_ links the two: without it, AfterCamera has no picture to
 * work on. The textures live until the last registered component is destroyed.
 */
#include "live/stage/DofLx.h"

#include "chara/model/CustomShaderUtility.h"
#include "engine/draw/Copy.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Target.h"
#include "frame/data/SettingUtility.h"
#include "live/stage/BlitCamCtrl.h"

DESCRIBE(Ovra::Live::DofLx, FIELDS(enablePostEff, softDof, depths, moreCameras, blurOn, topBlurHeavy, topBlurSpread, blurSpread1, blurSpread2,
                                   topBlurIteration, blurIteration1, blurIteration2, blendMat3, topBlurBlendMat, demo, autoDepthCenter,
                                   autoDepthWidth, autoDepthNear, demoMarkerBlueprint, GLClear))

namespace Ovra::Live {

namespace {

const NameId id_SubTex("_SubTex"), id_DepthTex("_DepthTex"), SoftDof("_SoftDof"), SoftDofOn("_SOFTDOF_ON"), DispBand("_DispBand"),
    DispBandOn("_DISPBAND_ON"), id_Singer("_StageSinger");

// The settings that decide where cameras draw, taken together so that a single comparison in
// applyVars notices a change in one of them.
struct Settings {
    ResolutionMode resolutionMode = ResolutionMode::Middle;
    float renderTargetScale = 1;
    bool isForcePostEffectDisabled = false;
    bool operator==(const Settings&) const = default;
};
Settings known;  // the settings at the latest call of applyVars

Settings Present() { return {SettingUtility::Get3dResolutionMode(), DofLx::Scale(), SettingUtility::IsForceDisablePostEffect()}; }
bool IsForcedOff() { return SettingUtility::IsForceDisablePostEffect(); }

// True if the scene is drawn at another resolution or with several samples a pixel. Its picture must then be copied to the screen.
bool IsPictureApart() { return DofLx::Scale() != 1 || Screen::Samples() != 1; }

// The component sets textures and keywords on its materials, so it works on copies and leaves the
// shared assets alone. No origin gives no copy, and users of the copies check for that.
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

// With effects forced off, flare alone is still reason enough to use the textures, because
// bloomScr_ reads the picture and its depth from them.
bool DofLx::IsDofLxEnabled() const { return (enablePostEff && (!IsForcedOff() || isFlareOnlyEnabled_)) || IsPictureApart(); }

// ---- start and end ----

Routine DofLx::Begin() {
    // Must be read before this component adds itself to the list.
    const bool isFirst = instances_.empty();
    instances_.push_back(this);
    if (isFirst || !screenRT_) setupStatic();
    autoDepthWidth0_ = autoDepthWidth;
    cam_ = Host()->Get<Camera>();
    MakeMarker();
    // ready_ stays false during the wait, so OnLateStep and AfterCamera leave the camera alone
    // until setups has run.
    co_await NextFrame();
    setups();
    bloomScr_ = Host()->Get<BloomStencilWithDof>();
    ready_ = true;
    ++nReady;
}

void DofLx::setups() {
    if (IsDofLxEnabled()) setTargetBuffers();
    blendMatCopy_ = CopyOf(blendMat3);
    topBlurBlendMatCopy_ = CopyOf(topBlurBlendMat);
    // Storing the opposite makes the next applyVars see a change and write the keyword to the new
    // copy of the material.
    prevSoftDof_ = !softDof;
    reqSetDepth_ = true;
    if (demo && idolTras_.empty()) FindIdols();
    set_textures();
}

void DofLx::set_textures() {
    if (blendMatCopy_) {
        // The materials hold on to the textures given here, so this must run again when the shared
        // textures are replaced. subRTs_[0] is missing from the inputs because MakeUnsharp draws
        // the blend into it.
        blendMatCopy_->SetTexture(id_DepthTex, exDepthCamera_ && exDepthCamera_->IsEnabled() ? halfDepthRT_ : depthRT_);
        blendMatCopy_->SetTexture("_SubTex1", subRTs_[1]);
        blendMatCopy_->SetTexture("_SubTex2", subRTs_[2]);
    }
    if (topBlurBlendMatCopy_) topBlurBlendMatCopy_->SetTexture(id_SubTex, subRTs_[1]);
}

void DofLx::setTargetBuffers() {
    tbAlive_ = true;
    if (cam_) cam_->SetTargets(screenRT_, depthRT_);
    for (const Ref<Camera>& more : moreCameras)
        if (more) more->SetTargets(screenRT_, depthRT_);
}

void DofLx::unsetTargetBuffers() {
    tbAlive_ = false;
    // Without a target, the camera draws directly to the screen.
    if (cam_) cam_->SetTarget(nullptr);
    for (const Ref<Camera>& more : moreCameras)
        if (more) more->SetTarget(nullptr);
}

void DofLx::OnEnabled() {
    if (marker_) marker_->SetActive(markerActive_);
}
void DofLx::OnDisabled() {
    if (marker_) marker_->SetActive(false);
}

void DofLx::OnDestroyed() {
    BlitCamCtrl::screenRT = nullptr;
    if (marker_) DestroyNow(marker_);
    // If Begin hasn't registered this component, there are no targets to take back.
    if (std::erase(instances_, this) == 0) return;
    unsetTargetBuffers();
    // Other cameras still draw into the textures; only the last component may release them, after
    // its own cameras have let go.
    if (!instances_.empty()) return;
    unsetTargetBuffersStatic();
    releaseStatic();
    nReady = 0;
}

// ---- every frame ----

void DofLx::ApplyToggle(bool on, bool& last, NameId property, NameId keyword) {
    // Touches the material only on a change. `last` is updated even if there is no material.
    if (on == last) return;
    last = on;
    if (blendMatCopy_) CustomShaderUtility::SetMaterialToggle(*blendMatCopy_, property, keyword, on);
}

void DofLx::applyVars() {
    if (enablePostEff != prevEnablePostEff_ || Present() != known) {
        // AfterCamera tests this stored value and not enablePostEff, so a switch made in mid-frame
        // waits until the targets are changed along with it.
        prevEnablePostEff_ = enablePostEff;
        known = Present();
        if (IsDofLxEnabled()) setTargetBuffers();
        else unsetTargetBuffers();
    }
    ApplyToggle(softDof, prevSoftDof_, SoftDof, SoftDofOn);
    ApplyToggle(dispBand, prevDispBand_, DispBand, DispBandOn);
}

void DofLx::on_validate() {
    if (!ready_ || !cam_ || !cam_->IsEnabled()) return;
    reqSetDepth_ = true;
    prevSoftDof_ = !softDof;
}

void DofLx::OnLateStep() {
    if (!ready_ || !cam_ || !cam_->IsEnabled()) return;
    // Textures made for another scale or screen size have to be dealt with first, before applyVars
    // hands them to the cameras.
    if (Scale() != madeScale_ || Screen::Pixels() != madeFor_) UpdateEnableState();
    applyVars();
    demoProc();
    setDepth();
    // The camera goes back to the screen before the component switches itself off, as AfterCamera
    // will no longer copy its picture there.
    if (!IsDofLxEnabled()) {
        unsetTargetBuffers();
        SetEnabled(false);
    }
    UpdateExtraDepth();
}

// ---- after the camera ----

void DofLx::Show(Target* picture) { CopyPicture(picture, nullptr); }

void DofLx::DrawWithoutEffects() {
    if (isActiveResolveCamera || (!isFlareOnlyEnabled_ && !IsPictureApart())) return;
    Target* picture = screenRT_;
    // The smoothed picture goes to outRT1b_, as a texture can't be read and written in the same
    // pass. Bloom or the plain copy below then starts from there.
    if (Scale() < 1 && Screen::Samples() == 1) {  // if the picture were enlarged as it is, outlines would be jagged
        static const Asset<Material> smooth = Material::Make(CustomShaderUtility::Find("Custom/Smooth"));
        CopyPicture(screenRT_, picture = outRT1b_, smooth);
    }
    if (isFlareOnlyEnabled_ && bloomScr_) bloomScr_->OnRenderImage_core(*picture, depthRT_, nullptr, hanyoHalfRt1_);
    else Show(picture);
}

// Replaces the parts that are out of focus by blurred copies of the picture.
Target* DofLx::MakeUnsharp() {
    if (!enableDof_ || !blendMatCopy_) {
        CopyPicture(screenRT_, subRTs_[1]);  // the LED screen may show it
        if (!blurOn) return screenRT_;
        // A later heavy blur works in place, so it gets a copy; screenRT_ must keep the raw
        // picture, which dispTochu shows.
        CopyPicture(screenRT_, subRTs_[0]);
        return subRTs_[0];
    }
    if (GLClear)
        for (const Asset<Target>& level : subRTs_) Clear(level);
    CopyPicture(screenRT_, subRTs_[1]);
    // Taken from level 1 before that is blurred, so the two levels get their blur independently.
    // With blurOn off, the softness comes from the reduced size alone.
    CopyPicture(subRTs_[1], subRTs_[2]);
    if (blurOn && bloomScr_) {
        bloomScr_->blur(*subRTs_[1], blurIteration1, blurSpread1, widthOverHeight_, nullptr);
        bloomScr_->blur(*subRTs_[2], blurIteration2, blurSpread2, widthOverHeight_, nullptr);
    }
    // The material reads levels 1 and 2 and the depth, as set_textures has arranged, and picks
    // between sharp and blurred. The result goes to level 0, which is not among its inputs.
    CopyPicture(screenRT_, subRTs_[0], blendMatCopy_);
    return subRTs_[0];
}

void DofLx::AfterCamera(Camera& camera) {
    if (!ready_ || !tbAlive_ || !screenRT_) return;
    // In the next frame, the LED screen may show a part of this picture: the dancer in the middle of the stage, from her hips to her raised
    // hands. The place of this part is stored now, as the next camera may look from elsewhere.
    const Vector3 hips = camera.WorldToView({0, 0.7f, 0.6f}), hands = camera.WorldToView({0, 2.2f, 0.6f});
    // x and y hold the hips, z and w the raised hands, as positions in this camera's view.
    Shader::SetGlobal(id_Singer, Vector4{hips.x, hips.y, hands.x, hands.y});
    if (bloomScr_) bloomScr_->SetForceBloomDisable(IsForcedOff() || forceBloomDisabled_);
    if (!prevEnablePostEff_ || IsForcedOff()) return DrawWithoutEffects();

    // The two swap roles after a step that can't work in place: it reads `picture` and writes
    // `spare`. As blurOn makes MakeUnsharp return subRTs_[0], the blur below doesn't touch
    // screenRT_.
    Target *picture = MakeUnsharp(), *spare = outRT1b_;
    if (blurOn && topBlurIteration >= 1 && bloomScr_) {
        if (topBlurHeavy) {
            bloomScr_->blur(*picture, topBlurIteration, topBlurSpread, widthOverHeight_, nullptr);
        } else if (topBlurBlendMatCopy_) {
            // Level 1 has done its part in the depth of field and can be used again. It gets a
            // blurred copy, which topBlurBlendMatCopy_ reads as _SubTex and mixes with the sharper
            // picture.
            CopyPicture(picture, subRTs_[1]);
            bloomScr_->blur(*subRTs_[1], topBlurIteration, topBlurSpread, widthOverHeight_, hanyoHalfRt1_);
            CopyPicture(picture, spare, topBlurBlendMatCopy_);
            std::swap(picture, spare);
        }
    }
    // Bloom may write straight to the screen only if nothing comes after it: no resolve camera
    // that shows the picture, and no developer's view that would replace it.
    const bool glows = bloomScr_ && bloomScr_->IsRunning() && bloomScr_->enableAll, isLast = !isActiveResolveCamera && !dispDepth && !dispTochu;
    if (glows && isLast) return bloomScr_->OnRenderImage_core(*picture, depthRT_, nullptr, hanyoHalfRt1_);  // avoids a copy of the full picture
    if (glows) bloomScr_->OnRenderImage_core(*picture, depthRT_, spare, hanyoHalfRt1_), picture = spare;
    // If both developers' views are on, depth wins over the raw picture.
    if (!isActiveResolveCamera) Show(dispDepth ? depthRT_.Get() : dispTochu ? screenRT_.Get() : picture);
}

}  // namespace Ovra::Live
