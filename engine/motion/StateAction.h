// What a state of a StateMachine does. The graph names the class and fills its fields; the object is made once and keeps
// its fields between entries.
//
//   // in the header                                            // in the source file
//   struct WaitSecondsAction : StateAction {                    DESCRIBE(WaitSecondsAction, FIELDS(seconds))
//       VARIANT_RECORD(WaitSecondsAction, StateAction)
//       Bound<float> seconds = 1;
//       void OnEnter(StateEntry entry) override { StartRoutine(Wait(entry)); }
//       Routine Wait(StateEntry entry) {
//           co_await Seconds(seconds);
//           entry.Finish();
//       }
//   };
//
// Fields are texts, numbers and the like; scene objects come from variables, or are looked for when needed.
#pragma once
#include <memory>
#include <string>

#include "engine/core/SceneObject.h"
#include "engine/motion/StateVariables.h"

class StateAction;
class StateMachine;

// Stands for one entry into an action's state. Routines and callbacks keep it: once that state has been left,
// its Finish does nothing, even if the state has been entered again.
class StateEntry {
public:
    StateEntry() = default;
    void Finish() const;
    bool IsOver() const;  // the state has been left

private:
    friend class StateMachine;
    StateEntry(StateMachine& machine, StateAction& action, uint64_t number);
    Ref<StateMachine> machine_;
    std::weak_ptr<StateAction> action_;
    uint64_t number_ = 0;
};

class StateAction : public std::enable_shared_from_this<StateAction> {
public:
    VARIANT_RECORD(StateAction, void)

    StateAction() = default;
    StateAction(const StateAction&) = delete;
    virtual ~StateAction() = default;

    // ---- what an action may override ----
    virtual void OnReset() {}    // once, when the action has been made and its fields are set
    virtual void OnPrepare() {}  // once, when all its machine's actions have been made; may ask for fixed steps
    virtual void OnEnter(StateEntry entry) {}
    virtual void OnStep() {}
    virtual void OnFixedStep() {}  // only after AskForFixedSteps
    virtual void OnExit() {}       // when an event ends its state, not when the machine is switched off or destroyed

protected:
    StateMachine& Machine() const;
    SceneObject* Owner() const;  // the machine's object
    void Finish() const { entry_.Finish(); }
    const StateEntry& Entry() const { return entry_; }
    void Send(const std::string& event) const;          // to its own machine
    RoutineHandle StartRoutine(Routine routine) const;  // runs on the machine, even after the state has been left
    void AskForFixedSteps() { takesFixedSteps_ = true; }

private:
    friend class StateMachine;
    friend class StateEntry;
    Ref<StateMachine> machine_;
    StateEntry entry_;
    bool takesFixedSteps_ = false, isFinished_ = false;
};
