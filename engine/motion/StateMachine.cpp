/*
 * Runs a graph of states, each with actions that get calls when it is entered, stepped and left.
 * Events from Send and Finish wait in two queues; Work takes them one at a time, Handle looks up
 * the next state and Enter changes to it. Each entry into a state has a number, by which a late
 * Finish or an event meant for a state already left is recognized. OnWake makes the machine's own
 * actions, which must exist before OnStart enters the first state.
 */
#include "engine/motion/StateMachine.h"

#include "engine/core/Log.h"
#include "engine/motion/Stepped.h"

static const bool isMachineStepped = Stepped<StateMachine>::Register(FrameLoop::Phase::StateMachines, 0);

// ---- entries, actions, parameters ----

StateEntry::StateEntry(StateMachine& machine, StateAction& action, uint64_t number)
    : machine_(&machine), action_(action.weak_from_this()), number_(number) {}

void StateEntry::Finish() const {
    // Does nothing if the action or the machine is gone. The lock keeps the action alive during
    // the call.
    const std::shared_ptr<StateAction> action = action_.lock();
    if (action && machine_) machine_->Finish(*action, number_);
}
// An entry made without a machine counts as over.
bool StateEntry::IsOver() const { return !machine_ || machine_->entry_ != number_; }

StateMachine& StateAction::Machine() const { return *machine_; }
SceneObject* StateAction::Owner() const { return machine_->Host(); }
void StateAction::Send(const std::string& event) const { machine_->Send(event); }
RoutineHandle StateAction::StartRoutine(Routine routine) const { return machine_->StartRoutine(std::move(routine)); }

// Null until MakeActions has tied the parameter to its machine.
StateVariables* BoundBase::Variables() const { return machine_ ? &machine_->variables : nullptr; }

// ---- the machine ----

// Calls `tie` with each parameter in a record (an action), and in the records within it.
static void Tie(const ClassInfo& info, void* record, const std::function<void(BoundBase&)>& tie) {
    info.AllFields([&](const Field& field) {
        if (field.type->kind != Kind::Record) return;
        const ClassInfo& inner = field.type->record();
        if (inner.Is(BoundBase::Info())) tie(*static_cast<BoundBase*>(field.In(record)));
        else Tie(inner, field.In(record), tie);
    });
}

// Each machine makes its own actions, since the stored ones are shared with the template and its other copies.
void StateMachine::MakeActions() {
    if (std::exchange(hasActions_, true)) return;
    for (StateNode& state : states) {
        // With the empty ones removed, no later loop has to check for null.
        std::erase(state.actions, nullptr);
        for (std::shared_ptr<StateAction>& action : state.actions) {
            const ClassInfo& info = action->Class();
            const auto own = std::static_pointer_cast<StateAction>(info.CreateShared());
            Classes::Copy(info, action.get(), info, own.get());
            // Parameters and machine are set before OnReset, which may already use them.
            Tie(info, own.get(), [&](BoundBase& bound) { bound.machine_ = this; });
            own->machine_ = this;
            action = own;
            Hook(*action, "reset", [&] { action->OnReset(); });
        }
    }
    // A second pass, so that OnPrepare finds the actions of every state made and reset.
    for (StateNode& state : states)
        for (const auto& action : state.actions) Hook(*action, "prepare", [&] { action->OnPrepare(); });
}

// Calls an On... function of an action. An exception ends only this call.
template <class Call>
void StateMachine::Hook(StateAction& action, const char* name, Call call) {
    // Keeps the action alive until its call is over, whatever that call destroys.
    const std::shared_ptr<StateAction> share = action.shared_from_this();
    ++hooks_;
    try {
        call();
    } catch (...) {
        LogFailure((std::string(action.Class().ShortName()) + " " + name).c_str(), this);
    }
    --hooks_;
}

const std::string& StateMachine::State() const {
    static const std::string none;
    return state_ < 0 ? none : states[state_].name;
}

void StateMachine::Send(const std::string& event) { Raise(event, 0); }

void StateMachine::Raise(std::string_view event, uint64_t entry) {
    // An event sent from within a hook holds for the current entry only. If a hook of entry 5
    // sends "a" and "b" and "a" leads to entry 6, "b" is dropped. Those sent from OnExit still
    // carry the old number and are dropped as well. From outside, Send's 0 fits any entry.
    if (hooks_) raised_.push_back({std::string(event), entry_});
    else sent_.push_back({std::string(event), entry});
}

void StateMachine::Finish(StateAction& action, uint64_t entry) {
    // Ignores a call from an earlier entry and a second one from the same action. The last action
    // to finish raises the event, so it comes once for each entry.
    if (entry != entry_ || state_ < 0 || std::exchange(action.isFinished_, true)) return;
    for (const auto& other : states[state_].actions)
        if (!other->isFinished_) return;
    Raise(Finished, entry);
}

void StateMachine::Enter(size_t state) {
    // Goes through a copy, which holds on to the actions while their hooks run.
    if (state_ >= 0)
        for (const auto& action : std::vector(states[state_].actions)) Hook(*action, "exit", [&] { action->OnExit(); });
    // Going back counts as a change too, so going back twice returns to the same state.
    before_ = std::exchange(state_, int(state));
    ++entry_;
    const std::vector<std::shared_ptr<StateAction>> actions = states[state].actions;
    // All actions are marked unfinished before the first OnEnter: one that finishes right there
    // must not find another still marked from an earlier entry.
    for (const auto& action : actions) {
        action->isFinished_ = false;
        action->entry_ = StateEntry(*this, *action, entry_);
    }
    for (const auto& action : actions) Hook(*action, "enter", [&] { action->OnEnter(action->entry_); });
}

// Returns whether the machine has entered a state.
bool StateMachine::Handle(const Event& event) {
    if (event.entry && event.entry != entry_) return false;
    const std::string* next = states[state_].on.Find(event.name);
    // An event that the current state doesn't know is lost, not kept for a later state.
    if (!next) return false;
    // With no earlier state, the word is looked up below like any state's name.
    if (*next == Back && before_ >= 0) {
        Enter(before_);
        return true;
    }
    for (size_t i = 0; i < states.size(); ++i) {
        if (states[i].name != *next) continue;
        Enter(i);
        return true;
    }
    Log::Once(Log::Level::Error, "state machine \"" + Name() + "\" has no state \"" + *next + "\"");
    return false;
}

// Events sent while an action's On... function ran come first. The others are handled when none of those is left.
void StateMachine::Work() {
    constexpr int Most = 10'000;  // changes of state in one frame
    // The count goes on through all calls within a frame. At the limit, the remaining events wait
    // for the next frame.
    if (std::exchange(frame_, FrameTime::Count()) != FrameTime::Count()) moves_ = 0;
    while (IsRunning() && state_ >= 0 && moves_ < Most) {
        // Chosen anew each time, since the event just handled may have raised others.
        std::deque<Event>& queue = raised_.empty() ? sent_ : raised_;
        if (queue.empty()) return;
        // Taken out before it is handled, because the hooks it leads to may add to this queue.
        const Event event = std::move(queue.front());
        queue.pop_front();
        if (Handle(event) && ++moves_ == Most)
            Log::Error("state machine \"" + Name() + "\" changes its state endlessly; it is now in \"" + State() + "\"");
    }
}

void StateMachine::OnWake() { MakeActions(); }
void StateMachine::OnEnabled() { Stepped<StateMachine>::Add(*this); }
void StateMachine::OnDisabled() { Stepped<StateMachine>::Remove(*this); }

void StateMachine::OnStart() {
    if (states.empty()) return;
    // The first state is entered if none has the name in `start`.
    size_t first = 0;
    for (size_t i = 0; i < states.size(); ++i)
        if (states[i].name == start) first = i;
    Enter(first);
    // Events from the first OnEnter are handled at once, so the machine may be in another state
    // before its first step.
    Work();
}

void StateMachine::Step(void (*step)(StateAction&), bool onlyFixed) {
    if (state_ < 0) return;
    const uint64_t entry = entry_;
    // Events that a step sends wait for Work, so the state doesn't change here.
    for (size_t i = 0; i < states[state_].actions.size() && entry == entry_; ++i) {
        StateAction& action = *states[state_].actions[i];
        // A finished action gets no more steps until its state is entered again.
        if (!action.isFinished_ && (!onlyFixed || action.takesFixedSteps_)) Hook(action, "step", [&] { step(action); });
    }
    Work();
}
void StateMachine::Move(double) {
    Step([](StateAction& action) { action.OnStep(); }, false);
}
void StateMachine::OnFixedStep() {
    Step([](StateAction& action) { action.OnFixedStep(); }, true);
}

DESCRIBE(BoundBase, FIELDS(variable))
DESCRIBE(StateVariables, FIELD_AS(texts, "text"), FIELD_AS(ints, "int"), FIELD_AS(floats, "float"), FIELD_AS(flags, "bool"),
         FIELD_AS(vectors, "vector"), FIELD_AS(rotations, "rotation"), FIELD_AS(objects, "object"))
DESCRIBE(StateAction)
DESCRIBE(StateNode, FIELDS(name, actions, on))
DESCRIBE(StateMachine, FIELDS(start, states, variables), HANDLERS(Send))
