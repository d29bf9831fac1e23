// The story's menu: skip, look back, hide all, cinema mode. And the pause that its screens make.
#pragma once
#include "story/engine/ADVSingletonSceneBehaviour.h"

class StateMachine;

namespace Ovra {

class ADVMenuManager : public ADVSingletonSceneBehaviour<ADVMenuManager> {
    COMPONENT(ADVMenuManager, SceneBehaviour)
public:
    Ref<SceneObject> menu;

    void SetUp(StateMachine* fsm);  // each button sends an event: "skip", "backlog", "hide", "cinema"
    void SetInteractable(bool enable);
    void SetActiveMenubar(bool active) { menu->SetActive(active); }
    void ShowCinemaMode();  // on its button
    void OnClickTutorialSkipButton();

    void Pause();   // voice, cut, figures and what is in the air; the menu goes
    void Resume();
    void StopVoice();

private:
    Routine SkipOnceOpen();
    void SetPaused(bool paused);
    Ref<StateMachine> fsm_;
    bool hadMenubar_ = false;  // before the pause
};

}  // namespace Ovra
