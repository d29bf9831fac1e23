// The handlers for stories of the home, the lives and the archive.
#pragma once
#include "engine/core/SceneObject.h"
#include "story/flow/ICommuHandler.h"

class StateMachine;

namespace Ovra {
class LumethScenarioLoader;
}

// For stories that start from the home. Afterwards SceneTransitionManager loads the next scene.
class LumethCommuHandler : public SceneBehaviour, public Ovra::ICommuHandler {
    COMPONENT(LumethCommuHandler, SceneBehaviour)
public:
    Ref<Ovra::LumethScenarioLoader> lumethScenarioLoader;
    Ref<StateMachine> fsm;

    void initialize() override;
    Routine StartCommu() override;
    void end() override;

    void OnStart() override;

protected:
    virtual void GoOn();
};

namespace Ovra {

class LiveCommuHandler : public LumethCommuHandler {  // for the story after a live
    COMPONENT(LiveCommuHandler, LumethCommuHandler)
};

class ArchiveStoryCommuHandler : public LumethCommuHandler {  // returns to the archive, or goes on to the live or story that follows
    COMPONENT(ArchiveStoryCommuHandler, LumethCommuHandler)
protected:
    void GoOn() override;
};

}  // namespace Ovra
