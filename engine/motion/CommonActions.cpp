/*
 * Carries out what the actions of a state machine do when their state is entered. Those that work
 * on an object first resolve it through StateTarget::Find, then look for the component they need
 * on it. One-shot actions report their end at once through the StateEntry they were given; the
 * others pass it to a routine or a tween, count fixed steps, or leave the end of the state to an
 * event that reaches the machine. WaitButtonAction changes an object outside the machine, so it
 * has an exit step that takes its binding away again.
 */
#include "engine/motion/CommonActions.h"

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/motion/StateController.h"
#include "engine/motion/StateMachine.h"
#include "engine/toolkit/Group.h"
#include "engine/toolkit/Text.h"

// A variable wins over a name, and a name over the machine's own object. The path is walked last,
// from whichever object that gave.
SceneObject* StateTarget::Find(StateMachine& machine) const {
    SceneObject* found = machine.Host();
    const std::string wanted = name.Get(), below = parent.Get();
    if (!variable.empty()) {
        const auto object = machine.Get<Ref<SceneObject>>(variable);
        found = object ? object->Get() : nullptr;
    } else if (!wanted.empty()) {
        // If a parent is given but not found, the search ends with null. The name isn't looked up
        // in the rest of the scenes then, as that could hit a namesake elsewhere.
        found = below.empty() ? nullptr : Scenes::FindObject(below);
        if (found) found = found->FindBelow(wanted);
        else if (below.empty()) {
            found = Scenes::FindObject(wanted);
            const std::vector<SceneObject*> tops = Scenes::TopObjects();
            for (size_t i = 0; !found && i < tops.size(); ++i) found = tops[i]->FindBelow(wanted);  // finds inactive objects, too
        }
    }
    std::string_view rest = path;
    // Each round climbs one parent and cuts off the dots with their slash: "../../A" becomes
    // "../A", then "A". A final ".." has no slash, so just two characters go.
    while (found && rest.starts_with("..")) {
        found = found->Parent();
        rest.remove_prefix(rest.size() > 2 ? 3 : 2);
    }
    if (found) found = found->Find(rest);
    if (!found) Log::Warning("state machine \"" + machine.Name() + "\": \"" + machine.State() + "\" finds no \"" + variable + wanted + path + "\"");
    return found;
}

void CallAction::OnEnter(StateEntry entry) {
    SceneObject* object = target.Find(Machine());
    const ClassInfo* wanted = component.empty() ? nullptr : Classes::Find(component);
    for (SceneBehaviour* candidate : object ? object->Components() : std::span<SceneBehaviour* const>()) {
        // A class name that is given but unknown matches no component. Without the test of
        // `wanted` it would have nothing to compare with.
        if (!component.empty() && (!wanted || !candidate->Class().Is(*wanted))) continue;
        const Handler* handler = candidate->Class().FindHandler(operation);
        // The call below passes null for the arguments, so handlers with parameters are passed
        // over and the search goes on with the next component.
        if (!handler || !handler->parameters.empty()) continue;
        handler->call(*candidate, nullptr);
        if (finishes) entry.Finish();
        return;
    }
    Log::Error("state machine \"" + Machine().Name() + "\": there is no operation " + component + "." + operation);
}

void WaitFramesAction::OnEnter(StateEntry entry) {
    // The count outlives the state, so it must start again at each entry.
    passed_ = 0;
    if (frames <= 0) entry.Finish();
}
void WaitFramesAction::OnFixedStep() {
    // Fractions round up: with 2.5 frames, the third step is the first to reach the limit.
    if (float(++passed_) >= frames) Finish();
}

void WaitSecondsAction::OnEnter(StateEntry entry) { StartRoutine(Wait(entry)); }
// Takes the entry by value, so that the suspended routine has its own copy when the time is up.
Routine WaitSecondsAction::Wait(StateEntry entry) {
    co_await Seconds(seconds.Get());
    entry.Finish();
}

void WaitButtonAction::OnEnter(StateEntry) {
    SceneObject* object = target.Find(Machine());
    for (SceneBehaviour* component : object ? object->Components() : std::span<SceneBehaviour* const>()) {
        const Field* field = component->Class().FindField(event);
        if (!field || field->type->kind != Kind::Event) continue;
        owner_ = component;
        // Points into the component itself, so it is valid only as long as `owner_` is.
        event_ = static_cast<EventBase*>(field->In(static_cast<Object*>(component)));
        // Raising the event now calls the machine's Send with the text of `sends`. That event has
        // to lead out of the state, since the entry isn't used here.
        event_->Bind({&Machine(), StateMachine::Info().FindHandler("Send"), sends});
        return;
    }
}
void WaitButtonAction::OnExit() {
    // Null if nothing was bound, or if the component has been destroyed and `event_` with it.
    if (!owner_) return;
    auto bindings = event_->Bindings();
    // A binding is known by its target and its text, so listeners of other objects stay in the
    // list.
    std::erase_if(bindings, [&](const EventBase::Binding& binding) {
        const auto* sent = std::get_if<std::string>(&binding.constant);
        return binding.target == &Machine() && sent && *sent == sends;
    });
    event_->ReplaceBindings(std::move(bindings));
    owner_ = nullptr;
}

void FadeAction::OnEnter(StateEntry entry) {
    SceneObject* object = target.Find(Machine());
    // A group comes first: if the object has both, the group fades and not its own element.
    SceneBehaviour* faded = object ? object->Get<Group>() : nullptr;
    if (object && !faded) faded = object->Get<Element>();
    // With nothing to fade there would be no tween to end the action, so it ends here.
    if (!faded) return entry.Finish();
    Tween::Alpha(faded, alpha, seconds, EaseType::Linear).OnEnd([entry] { entry.Finish(); });
}

void TextAction::OnEnter(StateEntry entry) {
    SceneObject* object = target.Find(Machine());
    if (Text* shown = object ? object->Get<Text>() : nullptr) shown->text = appends ? shown->text + text.Get() : text.Get();
    entry.Finish();
}

void ActivateAction::OnEnter(StateEntry entry) {
    if (SceneObject* object = target.Find(Machine())) object->SetActive(active);
    entry.Finish();
}

void PlaceAction::OnEnter(StateEntry entry) {
    if (SceneObject* object = target.Find(Machine())) {
        object->place.SetLocalPosition(position);
        object->place.SetLocalRotation(rotation);
    }
    entry.Finish();
}

void TriggerAction::OnEnter(StateEntry entry) {
    SceneObject* object = target.Find(Machine());
    if (StateController* controller = object ? object->Get<StateController>() : nullptr) controller->SetTrigger(trigger.Get());
    entry.Finish();
}

void SendAction::OnEnter(StateEntry entry) {
    SceneObject* object = target.Find(Machine());
    if (StateMachine* machine = object ? object->Get<StateMachine>() : nullptr) machine->Send(event);
    entry.Finish();
}

// These lists hold the settings of each action. Its running state, such as `passed_` or `owner_`,
// is left out.
DESCRIBE(StateTarget, FIELDS(variable, name, parent, path))
DESCRIBE(CallAction, FIELDS(target, component, operation, finishes))
DESCRIBE(WaitFramesAction, FIELDS(frames))
DESCRIBE(WaitSecondsAction, FIELDS(seconds))
DESCRIBE(WaitButtonAction, FIELDS(target, event, sends))
DESCRIBE(FadeAction, FIELDS(target, alpha, seconds))
DESCRIBE(TextAction, FIELDS(target, text, appends))
DESCRIBE(ActivateAction, FIELDS(target, active))
DESCRIBE(PlaceAction, FIELDS(target, position, rotation))
DESCRIBE(TriggerAction, FIELDS(target, trigger))
DESCRIBE(SendAction, FIELDS(target, event))
