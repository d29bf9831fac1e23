// Begins and ends stories on the usual ways into them.
#pragma once
#include "engine/core/SceneObject.h"
#include "story/flow/ICommuHandler.h"

class StateMachine;

namespace Ovra {
class LumethScenarioLoader;
}

// Of the home: the way through the scenes goes on.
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

class LiveCommuHandler : public LumethCommuHandler {  // what follows a live
    COMPONENT(LiveCommuHandler, LumethCommuHandler)
};

class ArchiveStoryCommuHandler : public LumethCommuHandler {  // back to the archive, unless the way goes on
    COMPONENT(ArchiveStoryCommuHandler, LumethCommuHandler)
protected:
    void GoOn() override;
};

}  // namespace Ovra
