// Actions for the rows of a story that need none of their own.
#pragma once
#include "engine/motion/StateAction.h"
#include "engine/motion/Tween.h"

// The object that an action works on: from a variable, by its name anywhere below a named parent or the top, or the
// machine's own; and from there along a path, "..", "A/B".
struct StateTarget {
    RECORD(StateTarget)
    std::string variable;
    Bound<std::string> name, parent;
    std::string path;

    SceneObject* Find(StateMachine& machine) const;  // none, with a log line, when there is no such object
};

// Calls an operation that the target's components list by that name.
struct CallAction : StateAction {
    VARIANT_RECORD(CallAction, StateAction)
    StateTarget target;
    std::string component;  // none: whichever has it
    std::string operation;
    bool finishes = true;   // or leaves it to what the operation sends
    void OnEnter(StateEntry entry) override;
};

struct WaitFramesAction : StateAction {  // 60 to the scaled second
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

// Until a button is pressed: until an event of one of the target's components is raised.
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

// Of a picture, a text or a group.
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

struct PlaceAction : StateAction {  // in its parent
    VARIANT_RECORD(PlaceAction, StateAction)
    StateTarget target;
    Bound<Vector3> position;
    Bound<Quaternion> rotation;
    void OnEnter(StateEntry entry) override;
};

struct TriggerAction : StateAction {  // of the target's state controller
    VARIANT_RECORD(TriggerAction, StateAction)
    StateTarget target;
    Bound<std::string> trigger;
    void OnEnter(StateEntry entry) override;
};

struct SendAction : StateAction {  // to the target's machine
    VARIANT_RECORD(SendAction, StateAction)
    StateTarget target;
    Bound<std::string> event;
    void OnEnter(StateEntry entry) override;
};
