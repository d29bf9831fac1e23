// Makes cuts, rows and labels of a scenario that has been loaded, and plays its rows: each acts at once, or sends an
// event by its name to the story's state machine, which stands on the same object.
#pragma once
#include <map>

#include "engine/core/SceneObject.h"
#include "story/engine/CommuCommandSequence.h"
#include "story/engine/ScenarioData.h"

class StateMachine;

namespace Ovra {

class ICommuHandler;

class LumethScenarioLoader : public SceneBehaviour {
    COMPONENT(LumethScenarioLoader, SceneBehaviour)
public:
    static constexpr int MaxCommands = 300;

    std::shared_ptr<ScenarioData> loaded;
    bool isLoaded = false;
    std::map<std::string, int, std::less<>> labels;  // "*name" to its sequence id
    Ref<StateMachine> fsm;
    Ref<ICommuHandler> tch;  // who began the story and ends it

    Routine initialize();
    void ComposeScriptData();  // raises an error for a broken scenario
    void executeCommand();     // the row where the walk stands
    int Find(const std::string& label) const;  // its sequence id; raises an error for an unknown one
    void JumpTo(const std::string& label) const { CommuCommandSequence::Instance()->SetCurrentSequenceID(Find(label)); }
    void resume();             // the story is over

private:
    CommuCommandSequence::Commands commands_;

    void MakeCuts();
    void MakeCommands();
    void LinkCuts();
    void CompleteOpenCut();
    void ScaleFrames();
};

}  // namespace Ovra
