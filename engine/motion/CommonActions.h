// General actions of state machines.
#pragma once
#include "engine/motion/StateAction.h"
#include "engine/motion/Tween.h"

// The object that an action works on: one from a variable, one found by name (below `parent`, if that is given), or else the
// machine's own. `path` then leads from there to another object: "..", "A/B".
struct StateTarget {
    RECORD(StateTarget)
    std::string variable;
    Bound<std::string> name, parent;
    std::string path;

    SceneObject* Find(StateMachine& machine) const;  // if the object isn't found, logs a warning and returns null
};

// Calls a handler that a component of the target lists in its HANDLERS.
struct CallAction : StateAction {
    VARIANT_RECORD(CallAction, StateAction)
    StateTarget target;
    std::string component;  // class name; empty: the first component that has the operation
    std::string operation;
    bool finishes = true;  // false: the operation must send an event that ends the state
    void OnEnter(StateEntry entry) override;
};

struct WaitFramesAction : StateAction {  // counts fixed steps: 60 in a second of scaled time
    VARIANT_RECORD(WaitFramesAction, StateAction)
    Bound<float> frames = 1;
    void OnPrepare() override { AskForFixedSteps(); }
    void OnEnter(StateEntry entry) override;
    void OnFixedStep() override;

private:
    int passed_ = 0;
};

struct WaitSecondsAction : StateAction {
    VARIANT_RECORD(WaitSecondsAction, StateAction)
    Bound<float> seconds = 1;
    void OnEnter(StateEntry entry) override;

private:
    Routine Wait(StateEntry entry);
};

// Waits until one of the target's components raises an event, such as a button's click.
struct WaitButtonAction : StateAction {
    VARIANT_RECORD(WaitButtonAction, StateAction)
    StateTarget target;
    std::string event = "onClick";
    std::string sends = "FINISHED";
    void OnEnter(StateEntry entry) override;
    void OnExit() override;

private:
    Ref<Object> owner_;
    EventBase* event_ = nullptr;
};

// Fades a picture, a text or a group.
struct FadeAction : StateAction {
    VARIANT_RECORD(FadeAction, StateAction)
    StateTarget target;
    Bound<float> alpha = 1, seconds = 1;
    void OnEnter(StateEntry entry) override;
};

struct TextAction : StateAction {
    VARIANT_RECORD(TextAction, StateAction)
    StateTarget target;
    Bound<std::string> text;
    bool appends = false;
    void OnEnter(StateEntry entry) override;
};

struct ActivateAction : StateAction {
    VARIANT_RECORD(ActivateAction, StateAction)
    StateTarget target;
    Bound<bool> active = true;
    void OnEnter(StateEntry entry) override;
};

struct PlaceAction : StateAction {  // sets position and rotation, relative to the parent
    VARIANT_RECORD(PlaceAction, StateAction)
    StateTarget target;
    Bound<Vector3> position;
    Bound<Quaternion> rotation;
    void OnEnter(StateEntry entry) override;
};

struct TriggerAction : StateAction {  // sets a trigger of the target's StateController
    VARIANT_RECORD(TriggerAction, StateAction)
    StateTarget target;
    Bound<std::string> trigger;
    void OnEnter(StateEntry entry) override;
};

struct SendAction : StateAction {  // sends an event to the target's StateMachine
    VARIANT_RECORD(SendAction, StateAction)
    StateTarget target;
    Bound<std::string> event;
    void OnEnter(StateEntry entry) override;
};
