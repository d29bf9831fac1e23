// Runs a graph of states. One of them is active until an event leads to the next.
//
//   "StateMachine": { "variables": {...}, "states": [
//       { "name": "Play", "actions": [{ "type": "PlayCutAction" }], "on": { "auto": "Next", "skip": "AskSkip" } }, ... ] }
#pragma once
#include <deque>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/StateAction.h"

// A state: its actions, and where events lead from it.
struct StateNode {
    RECORD(StateNode)
    std::string name;
    std::vector<std::shared_ptr<StateAction>> actions;
    OrderedMap<std::string, std::string> on;  // the next state for each event
};

class StateMachine : public SceneBehaviour {
    COMPONENT(StateMachine, SceneBehaviour)
public:
    static constexpr const char* Finished = "FINISHED";  // raised when all actions of a state have finished; never without actions
    static constexpr const char* Back = "<";             // in place of a state's name: back to the previous state
    static constexpr int FixedStepOrder = 1000;

    std::string start;  // the state to begin with; if empty or unknown, the first one
    std::vector<StateNode> states;
    StateVariables variables;

    // Queues an event. It is ignored if the active state has no `on` entry, or if an action's On... function sent it in an earlier state.
    void Send(const std::string& event);  // templates can bind this function to the events of components
    const std::string& State() const;     // the name of the active state; empty before the start

    // Variables by type and name: std::string, int, float, bool, Vector3, Quaternion, Ref<SceneObject>.
    // Setting one defines it; they can be set before the start.
    template <class T> bool Has(std::string_view name) { return variables.Of<T>().Contains(std::string(name)); }
    template <class T> std::optional<T> Get(std::string_view name) {
        const auto* found = variables.Of<T>().Find(std::string(name));
        return found ? std::optional<T>(*found) : std::nullopt;
    }
    template <class T> void Set(std::string_view name, T value) { variables.Of<T>()[std::string(name)] = std::move(value); }
    void Set(std::string_view name, const char* text) { Set(name, std::string(text)); }
    void Set(std::string_view name, SceneObject* object) { Set(name, Ref<SceneObject>(object)); }

    void OnWake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnStart() override;
    void OnFixedStep() override;

private:
    template <class> friend class Stepped;
    friend class StateEntry;
    struct Event {
        std::string name;
        uint64_t entry;  // if not 0, the event counts only while entry_ has this value: until the state is left
    };

    void MakeActions();
    void Move(double delta);  // the step of each frame
    void Step(void (*step)(StateAction&), bool onlyFixed);
    template <class Call> void Hook(StateAction& action, const char* name, Call call);
    void Raise(std::string_view event, uint64_t entry);
    void Finish(StateAction& action, uint64_t entry);
    void Work();
    bool Handle(const Event& event);
    void Enter(size_t state);

    int state_ = -1, before_ = -1;
    uint64_t entry_ = 0;
    int hooks_ = 0;              // how many On... functions of actions are running
    int moves_ = 0, frame_ = 0;  // moves_: how often the state has changed in the frame with the number frame_
    bool hasActions_ = false;
    std::deque<Event> raised_, sent_;  // raised_: events sent while an action's On... function runs; sent_: all others
};
