/*
 * Holds two separate covers for the home: a panel with a picture, faded by FadeOut and FadeIn, and
 * a wipe effect that StartSceneChange plays on the OverView layer. The panel's takesTouches also
 * serves as the closed state that IsClosed reads. Init loads the wipe's blueprint, so it has to
 * finish before the first wipe.
 */
#include "home/scene/LumethBgMask.h"

#include "assets/FlipstageEffectUtility.h"
#include "engine/motion/Tween.h"
#include "engine/toolkit/Group.h"
#include "rooms/LumethLoadUtil.h"
#include "ui/core/SoftShow.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth::Home {

using namespace FlipstageEffectUtility;

void LumethBgMask::OnWake() {
    SceneObject* object = Host()->Find("Panel");
    panel_ = object->Get<Group>();
    image001_ = object->Find("Image_001");
    image002_ = object->Find("Image_002");
    loadingAnimAnchor_ = object->Find("LoadingAnimAnchor");
    textField_ = object->Find("Text");
    // Cloned under the anchor, so LoadingAnim shows and hides it together with the anchor.
    if (loadingAnimBlueprint) Clone(loadingAnimBlueprint.Get(), loadingAnimAnchor_);
}

void LumethBgMask::OnDestroyed() {
    // Still set only if a wipe hasn't finished; the routine clears it after destroying the effect.
    if (sceneChangeEffect_) DestroyEffect(sceneChangeEffect_);
}

Routine LumethBgMask::Init() {
    if (const auto mask = Instance()) co_await mask->StartRoutine(mask->LoadEffectBlueprints());
}

void LumethBgMask::FadeOut(float time, ImageType image_type, bool anim) {
    // ImageType::None matches neither line, so the panel then fades in without a picture.
    image001_->SetActive(image_type == ImageType::Normal);
    image002_->SetActive(image_type == ImageType::Entrance);
    LoadingAnim(anim);
    // Set at once, not when the fade ends, so touches are blocked and IsClosed is true while the
    // panel is still partly clear.
    panel_->takesTouches = true;
    Tween::Alpha(panel_, 1, time);
}

void LumethBgMask::FadeIn(float time) {
    LoadingAnim(false);
    panel_->takesTouches = false;
    Tween::Alpha(panel_, 0, time);
}

bool LumethBgMask::IsClosed() {
    const auto mask = Instance();
    return mask && mask->panel_ && mask->panel_->takesTouches;
}

void LumethBgMask::LoadingAnim(bool enable) {
    constexpr float fadeTime = 0.2f;
    for (const auto& part : {loadingAnimAnchor_, textField_}) ShowSoftly(part, enable, fadeTime);
}

Routine LumethBgMask::LoadEffectBlueprints() {
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, "sse_scene_change2.engine3d", LumethLoadUtil::Target::Default, true);
    co_await handle->LoadAssetAsync(GetResourceProjectPath() + "/" + SceneChangeEffect::GetBlueprintPathName(SceneChangeEffect::CHANGE_2));
    sceneChangeBlueprint_ = handle->Get<SceneObject>();
}

void LumethBgMask::StartSceneChange(StepCall callback) {
    if (const auto mask = Instance()) mask->StartRoutine(mask->StartSceneChangeRoutine(std::move(callback)));
}

Routine LumethBgMask::StartSceneChangeRoutine(StepCall callback) {
    SetLayerActive(OverView, true);
    co_await EndOfFrame();
    sceneChangeEffect_ = CreateEffect<SceneChangeEffect>(sceneChangeBlueprint_.Get(), OverView, false);
    if (!sceneChangeEffect_) {  // callers wait for HIDE even without an effect
        SetLayerActive(OverView, false);
        if (callback) callback(SceneChangeEffect::HIDE);
        co_return;
    }
    // The copy keeps this effect alive across the waits below, even if the member changes
    // meanwhile. For the same reason the member is cleared at the end only if it still holds this
    // effect.
    const auto effect = sceneChangeEffect_;
    effect->SetParameter({.bReverse = false});
    StartRoutine(effect->Run());
    SystemSounds::Play("wipe_common");
    // A wipe that fails or lacks a part stops early. Callers wait for HIDE, so it is reported in any case.
    auto step = SceneChangeEffect::NONE;
    while (!effect->IsEnd() && effect->IsPlaying) {
        co_await NextFrame();
        // The step is polled once a frame and reported only when it differs from the last one.
        if (step == effect->GetStep()) continue;
        step = effect->GetStep();
        if (callback) callback(step);
    }
    // Depends on the order of enSTEP. If the last step seen was HIDE or a later one, nothing more
    // is sent, so callers don't get HIDE twice.
    if (step < SceneChangeEffect::HIDE && callback) callback(SceneChangeEffect::HIDE);
    SetLayerActive(OverView, false);
    DestroyEffect(effect);
    if (sceneChangeEffect_ == effect) sceneChangeEffect_ = nullptr;
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethBgMask, FIELDS(loadingAnimBlueprint))
