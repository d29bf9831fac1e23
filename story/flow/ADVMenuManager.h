// The story's menu (skip, backlog, hide all, cinema mode). Also pauses and resumes the story.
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
    void SetActiveMenubar(bool active);
    void ShowCinemaMode();  // updates the button for cinema mode
    void OnClickTutorialSkipButton();

    void Pause();  // pauses voice, cut, idols and particles, and hides the menu
    void Resume();
    void StopVoice();

private:
    Routine SkipOnceOpen();
    void SetPaused(bool paused);
    Ref<StateMachine> fsm_;
    bool hadMenubar_ = false;  // the menu was visible before the pause
};

}  // namespace Ovra
