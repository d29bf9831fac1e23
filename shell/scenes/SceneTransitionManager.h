// Leads the player from the screens into stories and lives and back. It outlives all scenes.
//
//   SceneTransitionManager::SetStartTransitionId(TID::MainIntro);   the story's ticket is in the story settings
//   SceneTransitionManager::LoadScene();                            into the story; its end calls LoadScene again
#pragma once
#include <map>
#include <memory>

#include "shell/scenes/SceneTransitionTable.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

namespace SceneTransition {
// One step: where it leads, what follows it, and what is done before and after.
class SceneTransitionFuncBase {
public:
    using TID = SceneTransitionTable::TID;
    using TargetScene = SceneTransitionTable::TargetScene;
    virtual ~SceneTransitionFuncBase() = default;
    virtual TargetScene GetTargetScene() const = 0;
    virtual TID GetNextTransitionId() const = 0;  // asked before LeaveFunc
    virtual Routine EnterFunc() = 0;              // in the main scene
    virtual Routine LeaveFunc() = 0;              // in the story or the live
};
}  // namespace SceneTransition

class SceneTransitionManager : public Vyxo::SceneBehaviourSingleton<SceneTransitionManager> {
    COMPONENT(SceneTransitionManager, SceneBehaviour)
public:
    using TID = SceneTransitionTable::TID;
    using TargetScene = SceneTransitionTable::TargetScene;

    // Without a manager these do nothing.
    static void SetStartTransitionId(TID progress_id);  // for the next LoadScene
    static void LoadScene();                            // on to the next step
    static TID GetCurrentTransitionId();
    static void Reset();                                // to the home

    TargetScene GetTargetScene() const;
    TID GetNextTransitionId() const;
    Routine ExecEnterFunc();
    Routine ExecLeaveFunc();

    void OnWake() override;

private:
    Routine LoadSceneImpl();
    SceneTransition::SceneTransitionFuncBase* Current() const;

    TID startTransitionId_ = TID::None, currentTransitionId_ = TID::LumethHome;
    std::map<TID, std::unique_ptr<SceneTransition::SceneTransitionFuncBase>> funcTable_;
};

}  // namespace Ovra
