// Builds cuts, commands and labels from a loaded scenario, and executes the commands. Each command sends an event to the story's state
// machine, which is on the same object. Some commands also do something themselves before they send it.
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
    std::map<std::string, int, std::less<>> labels;  // the sequence id of each label; labels begin with "*"
    Ref<StateMachine> fsm;
    Ref<ICommuHandler> tch;  // the handler that starts and ends the story

    Routine initialize();
    void ComposeScriptData();  // raises an error for a broken scenario
    void executeCommand();
    int Find(const std::string& label) const;  // the label's sequence id; raises an error for an unknown label
    void JumpTo(const std::string& label) const { CommuCommandSequence::Instance()->SetCurrentSequenceID(Find(label)); }
    void resume();  // ends the story; its handler opens what follows

private:
    CommuCommandSequence::Commands commands_;

    void MakeCuts();
    void MakeCommands();
    void LinkCuts();
    void CompleteOpenCut();
    void ScaleFrames();
};

}  // namespace Ovra
