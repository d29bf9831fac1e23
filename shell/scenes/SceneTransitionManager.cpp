/*
 * Keeps the id of the current step and moves on with each LoadScene. A start id, if set, becomes
 * the current step directly; otherwise the current step is left and its successor takes over.
 * Either way the SceneTransition view is opened next, and the step's target and EnterFunc can then
 * be read and run through the public methods.
 */
#include "shell/scenes/SceneTransitionManager.h"

#include "engine/core/Scenes.h"
#include "shell/boot/ViewConnecter.h"
#include "shell/scenes/SceneTransitionFuncs.h"
#include "shell/views/ViewManager.h"

namespace Ovra {

void SceneTransitionManager::OnWake() { funcTable_ = SceneTransition::MakeFuncs(); }

// ---- for everyone ----

void SceneTransitionManager::SetStartTransitionId(TID progress_id) {
    if (const auto manager = Instance()) manager->startTransitionId_ = progress_id;
}

void SceneTransitionManager::LoadScene() {
    if (const auto manager = Instance()) manager->StartRoutine(manager->LoadSceneImpl());
}

SceneTransitionManager::TID SceneTransitionManager::GetCurrentTransitionId() {
    const auto manager = Instance();
    return manager ? manager->currentTransitionId_ : TID::LumethHome;
}

void SceneTransitionManager::Reset() {
    if (const auto manager = Instance()) {
        manager->startTransitionId_ = TID::None;
        manager->currentTransitionId_ = TID::LumethHome;
    }
}

// ---- steps ----

SceneTransition::SceneTransitionFuncBase* SceneTransitionManager::Current() const {
    const auto found = funcTable_.find(currentTransitionId_);
    return found == funcTable_.end() ? nullptr : found->second.get();
}

SceneTransitionManager::TargetScene SceneTransitionManager::GetTargetScene() const {
    const auto* step = Current();
    return step ? step->GetTargetScene() : TargetScene::Home;
}

SceneTransitionManager::TID SceneTransitionManager::GetNextTransitionId() const {
    const auto* step = Current();
    return step ? step->GetNextTransitionId() : TID::LumethHome;
}

Routine SceneTransitionManager::ExecEnterFunc() {
    if (auto* step = Current()) co_await step->EnterFunc();
}

Routine SceneTransitionManager::ExecLeaveFunc() {
    if (auto* step = Current()) co_await step->LeaveFunc();
}

Routine SceneTransitionManager::LoadSceneImpl() {
    if (startTransitionId_ != TID::None) {
        // The start id is used up here, so it counts for one LoadScene. The old step's LeaveFunc
        // isn't run, and an abandoned sequence therefore reports nothing.
        currentTransitionId_ = std::exchange(startTransitionId_, TID::None);
    } else if (currentTransitionId_ != TID::None) {
        const TID next = GetNextTransitionId();
        co_await ExecLeaveFunc();
        // Changed only after LeaveFunc has finished, so GetCurrentTransitionId still names the old
        // step while that waits.
        currentTransitionId_ = next;
    }
    if (const auto views = ViewManager::Instance()) {
        views->JumpView(ViewType::SceneTransition);
    } else {
        // Set before the load begins, so that the main scene finds its first view when it comes
        // up.
        Lumeth::ViewConnecter::Instance()->InitView = ViewType::SceneTransition;
        Scenes::LoadInBackground("Lumeth");
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::SceneTransitionManager)
