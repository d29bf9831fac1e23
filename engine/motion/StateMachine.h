// Runs a graph of states: one at a time, left by events.
#pragma once
#include <deque>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Maths.h"
#include "engine/core/OrderedMap.h"
#include "engine/motion/StateAction.h"

// A state: what it does when entered, and where events lead from it.
struct StateNode {
    RECORD(StateNode)
    std::string name;
    std::vector<std::shared_ptr<StateAction>> actions;
    OrderedMap<std::string, std::string> on;  // event to state
};

class StateMachine : public SceneBehaviour {
    COMPONENT(StateMachine, SceneBehaviour)
public:
    StateMachine();
    ~StateMachine() override;

    static constexpr std::string_view Finished = "FINISHED";  // raised when all actions of a state have finished

    std::string start;  // the first state when empty
    std::vector<StateNode> states;

    // Queued, never handled inside the call. One that the state of its turn doesn't know is ignored.
    void Send(std::string_view event);

    const std::string& State() const;  // empty before the start

    // Variables by type and name: std::string, int, float, bool, Vector3, Quaternion, Ref<Object>.
    // Setting one defines it; they can be set before the start.
    template <class T> bool Has(std::string_view name) const { return Find<T>(name) != nullptr; }
    template <class T> std::optional<T> Get(std::string_view name) const {
        const T* found = Find<T>(name);
        return found ? std::optional<T>(*found) : std::nullopt;
    }
    template <class T> void Set(std::string_view name, T value);
    void Set(std::string_view name, const char* text) { Set(name, std::string(text)); }

    void OnWake() override;
    void OnStart() override;
    void OnFixedStep() override;

private:
    template <class T> const T* Find(std::string_view name) const;
};
