// Leads the player from the screens into stories and lives and back. It outlives all scenes.
//
//   SceneTransitionManager::SetStartTransitionId(TID::MainIntro);   the story's ticket must be in CommuSettings
//   SceneTransitionManager::LoadScene();                            opens the story, which calls LoadScene again when it ends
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
    virtual TID GetNextTransitionId() const = 0;  // called before LeaveFunc
    virtual Routine EnterFunc() = 0;              // runs in the main scene, before the step's story or live is loaded
    virtual Routine LeaveFunc() = 0;              // runs in the story or live, at its end
};
}  // namespace SceneTransition

class SceneTransitionManager : public Vyxo::SceneBehaviourSingleton<SceneTransitionManager> {
    COMPONENT(SceneTransitionManager, SceneBehaviour)
public:
    using TID = SceneTransitionTable::TID;
    using TargetScene = SceneTransitionTable::TargetScene;

    // While no SceneTransitionManager exists, these functions do nothing, and GetCurrentTransitionId returns LumethHome.
    static void SetStartTransitionId(TID progress_id);  // the next LoadScene begins with this step
    static void LoadScene();                            // opens the next step
    static TID GetCurrentTransitionId();
    static void Reset();  // the current step is LumethHome again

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
