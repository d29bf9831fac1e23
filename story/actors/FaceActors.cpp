/*
 * Applies rows about faces to the idol they name. Each actor looks her up again whenever it acts,
 * and does nothing if she isn't there. Most changes are made once in onEnter; EyeDirectionActor
 * alone also works in update, adding a fixed step until onExit sets the final direction.
 */
#include "story/actors/FaceActors.h"

#include <stdexcept>

#include "chara/actors/CharacterActorCommu.h"
#include "engine/draw/Camera.h"
#include "story/actors/ADVCharaManager.h"
#include "story/engine/CommuUtility.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

static const CutRow facial({"actor_facial", "add_facial"}, AddActor<FacialActor>);
static const CutRow eyeBlink({"actor_eye_blink"}, AddActor<EyeBlinkActor>);
static const CutRow eyeDirection({"actor_eye_direction"}, AddActor<EyeDirectionActor>);
static const CutRow eyeDirectionCtrl({"actor_eye_direction_ctrl"}, AddActor<EyeDirectionCtrl>);
static const CutRow cheek({"actor_cheek"}, AddActor<CheekActor>);

void FacialActor::onEnter() {
    if (auto* actor = ADVCharaManager::GetCurrentActor(sceneObjectName_)) actor->SetExpression(facialId_, true);
}

void EyeBlinkActor::onEnter() {
    auto* actor = ADVCharaManager::GetCurrentActor(sceneObjectName_);
    if (!actor) return;
    if (eyeMode_ == "blink") actor->SetEyeMode(CharacterEyeMode::Blink);
    else if (eyeMode_ == "open") actor->SetEyeMode(CharacterEyeMode::Open);
    else if (eyeMode_ == "close") actor->SetEyeMode(CharacterEyeMode::Close);
    else throw std::invalid_argument("Unknown eye status");
}

void EyeDirectionActor::onEnter() {
    // The way that is left is divided by the length in frames. From 0.2 to 0.8 in 30 frames, each
    // update adds 0.02.
    if (const auto* actor = ADVCharaManager::GetCurrentActor(sceneObjectName_)) step_ = (end_ - actor->GetEyeDirectionRate()) / float(to - from_cut);
}
void EyeDirectionActor::update() {
    auto* actor = ADVCharaManager::GetCurrentActor(sceneObjectName_);
    if (!actor) return;
    const Vector2 rate = actor->GetEyeDirectionRate() + step_;
    actor->SetEyeDirectionByRate(rate.x, rate.y);
}
void EyeDirectionActor::onExit() {
    // Sets the exact end, as the added steps leave rounding errors, and as a break or a skip comes
    // before all steps are made.
    if (auto* actor = ADVCharaManager::GetCurrentActor(sceneObjectName_)) actor->SetEyeDirectionByRate(end_.x, end_.y);
}

// Normally the eyes take the cut's time to turn. A break or a skip calls Look with 0 seconds
// instead.
void EyeDirectionCtrl::onEnter() { Look(CommuUtility::GetCutTime(*this)); }
void EyeDirectionCtrl::Look(float seconds) {
    auto* actor = ADVCharaManager::GetCurrentActor(sceneObjectName_);
    if (!actor) return;
    SceneObject* camera = ADVManager::Instance()->mainCamera->Host();
    if (mode_ == "camera") actor->SetEyeTarget(camera, seconds);
    else if (mode_ == "oneshot") actor->SetEyeTargetOneShot(camera, seconds);
    else if (mode_ == "default") actor->StopEyeDirectionControl(seconds);
}

void CheekActor::onEnter() {
    auto* actor = ADVCharaManager::GetCurrentActor(sceneObjectName_);
    if (!actor) return;
    // Keep this argument a bool and the one below an int: "ON" looks like level 2, while the int 1
    // from "1" is level 1. Other texts leave the cheeks as they are.
    if (state_ == "ON" || state_ == "OFF") actor->SetCheekRedden(state_ == "ON");
    else if (state_ == "0" || state_ == "1" || state_ == "2") actor->SetCheekRedden(state_[0] - '0');
}

}  // namespace Ovra
