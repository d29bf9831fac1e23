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
    if (auto* actor = ADVCharaManager::GetCurrentActor(mSceneObjectName)) actor->SetExpression(facialId, true);
}

void EyeBlinkActor::onEnter() {
    auto* actor = ADVCharaManager::GetCurrentActor(mSceneObjectName);
    if (!actor) return;
    if (eyemode == "blink") actor->SetEyeMode(CharacterEyeMode::Blink);
    else if (eyemode == "open") actor->SetEyeMode(CharacterEyeMode::Open);
    else if (eyemode == "close") actor->SetEyeMode(CharacterEyeMode::Close);
    else throw std::invalid_argument("Unknown eye status");
}

void EyeDirectionActor::onEnter() {
    if (const auto* actor = ADVCharaManager::GetCurrentActor(mSceneObjectName)) step_ = (end_ - actor->GetEyeDirectionRate()) / float(to - from_cut);
}
void EyeDirectionActor::update() {
    auto* actor = ADVCharaManager::GetCurrentActor(mSceneObjectName);
    if (!actor) return;
    const Vector2 rate = actor->GetEyeDirectionRate() + step_;
    actor->SetEyeDirectionByRate(rate.x, rate.y);
}
void EyeDirectionActor::onExit() {
    if (auto* actor = ADVCharaManager::GetCurrentActor(mSceneObjectName)) actor->SetEyeDirectionByRate(end_.x, end_.y);
}

void EyeDirectionCtrl::onEnter() { Look(CommuUtility::GetCutTime(*this)); }
void EyeDirectionCtrl::Look(float seconds) {
    auto* actor = ADVCharaManager::GetCurrentActor(mSceneObjectName);
    if (!actor) return;
    SceneObject* camera = ADVManager::Instance()->mainCamera->Host();
    if (mode == "camera") actor->SetEyeTarget(camera, seconds);
    else if (mode == "oneshot") actor->SetEyeTargetOneShot(camera, seconds);
    else if (mode == "default") actor->StopEyeDirectionControl(seconds);
}

void CheekActor::onEnter() {
    auto* actor = ADVCharaManager::GetCurrentActor(mSceneObjectName);
    if (!actor) return;
    if (state == "ON" || state == "OFF") actor->SetCheekRedden(state == "ON");
    else if (state == "0" || state == "1" || state == "2") actor->SetCheekRedden(state[0] - '0');
}

}  // namespace Ovra
