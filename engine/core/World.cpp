/*
 * Keeps the tree of scene objects and drives the life of their components, from waking through
 * starting and stepping to the end. UpdateRunning compares the state a component should have with
 * the one it has, and BeginRunning and StopRunning make the change. RunStarts moves newly running
 * components into the step lists that RunSteps walks. Doom only marks a target; EndDoomed ends it
 * later, and Bury releases what has ended. Callbacks can change the tree at nearly any point, so
 * the code holds Refs across them, checks these again afterwards and walks copies of lists.
 */
#include "engine/core/World.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"

namespace {
// Runs one callback; an exception ends only this callback.
template <class Call>
void Run(const char* phase, SceneBehaviour& component, Call call) {
    try {
        call();
    } catch (...) {
        LogFailure(phase, &component);
    }
}
}  // namespace

World& World::Get() {
    static auto* world = new World;  // never freed: destructors of static objects may still use it
    return *world;
}

// ---- tree ----

std::vector<SceneObject*>& World::Siblings(const SceneObject& object) {
    if (object.parent_) return object.parent_->children_;
    // A root without a scene is one of the kept objects.
    return object.scene_ ? object.scene_->roots_ : kept;
}

// The object must not be in a list of siblings any more, since it isn't taken out of an old one
// here. The scene counts only without a parent; below a parent, the parent's scene and flags apply
// to the whole subtree.
void World::Attach(SceneObject& object, SceneObject* parent, Scene* scene) {
    const bool isTemplate = parent && parent->isTemplate_;
    object.parent_ = parent;
    struct Set {
        static void All(SceneObject& object, Scene* scene, bool isKept, bool isTemplate) {
            object.scene_ = scene;
            object.isKept_ = isKept;
            object.isTemplate_ = isTemplate;
            for (SceneObject* child : object.children_) All(*child, scene, isKept, isTemplate);
        }
    };
    Set::All(object, parent ? parent->scene_ : scene, parent ? parent->isKept_ : !scene, isTemplate);
    // Siblings chooses the list by parent_ and scene_, so both must be set by now.
    Siblings(object).push_back(&object);
    ++treeVersion;
    object.place.MarkOutdated();
}

void World::Detach(SceneObject& object) {
    // Must come before the fields are cleared, as they determine the list. The objects below keep
    // their scene_ until the next Attach sets it.
    auto& siblings = Siblings(object);
    std::erase(siblings, &object);
    ++treeVersion;
    object.parent_ = nullptr;
    object.scene_ = nullptr;
}

// ---- activity ----

void World::SetFlags(SceneObject& object, bool active, std::vector<Ref<SceneBehaviour>>& changed) {
    // An object is active in the tree if it and all above it are switched on. Where the result
    // stays the same, the subtree below is already right and is skipped: switching on a parent
    // doesn't reach below a child that is itself switched off.
    active = active && object.isActive_;
    if (active == object.isActiveInTree_) return;
    object.isActiveInTree_ = active;
    ++treeVersion;
    for (SceneBehaviour* component : object.components_) changed.push_back(component);
    for (SceneObject* child : object.children_) SetFlags(*child, active, changed);
}

void World::UpdateActivity(SceneObject& object) {
    if (object.isTemplate_) return;
    // A root has nothing above it: a kept one counts as active, one in a scene follows the scene's
    // isLive_.
    const bool isAbove = object.parent_ ? object.parent_->isActiveInTree_ : !object.scene_ || object.scene_->isLive_;
    // The list's memory is reused, since animations often switch objects on and off. A nested call gets a list of its own.
    static std::vector<Ref<SceneBehaviour>> kept;
    std::vector<Ref<SceneBehaviour>> changed = std::move(kept);
    // Sets the flags of the whole subtree before the first callback, so that callbacks don't see a
    // tree that is half switched.
    SetFlags(object, isAbove, changed);
    for (Ref<SceneBehaviour>& component : changed)
        if (component) UpdateRunning(*component);
    // Comes after all OnDisabled calls, which may still start routines. The flag is read again
    // because a callback may have switched the object back on.
    if (!object.isActiveInTree_)
        for (Ref<SceneBehaviour>& component : changed)
            if (component && !component->CanRunRoutines()) Routines::StopAll(*component);
    changed.clear();
    kept = std::move(changed);
}

void World::UpdateRunning(SceneBehaviour& component) {
    const bool isActive = component.host_->isActiveInTree_;
    // isEnabled_ isn't asked here: a disabled component on an active object is woken too. The flag
    // is set before the call, so a nested UpdateRunning doesn't wake it twice.
    if (isActive && !component.hasWoken_ && !component.IsDoomed()) {
        component.hasWoken_ = true;
        ++waking;
        Run("wake", component, [&] { component.OnWake(); });
        --waking;
        if (!component.IsAlive()) return;
    }
    // Read anew, since OnWake may have disabled the component or switched off its object. If a
    // nested call has already made it run, the next line returns.
    const bool runs = component.isEnabled_ && component.host_->isActiveInTree_ && component.hasWoken_;
    if (runs == component.isRunning_) return;
    // A doomed component can still be stopped, but it no longer begins to run.
    if (runs && component.IsDoomed()) return;
    if (runs) BeginRunning(component);
    else StopRunning(component);
}

void World::BeginRunning(SceneBehaviour& component) {
    component.isRunning_ = true;
    ++treeVersion;
    component.before_ = lastRunning;
    component.after_ = nullptr;  // still set if it has run before
    (lastRunning ? lastRunning->after_ : firstRunning) = &component;
    lastRunning = &component;
    // A component that has started before goes straight back to the step lists; a new one waits
    // for RunStarts. waitsForStart_ keeps it from being queued twice if it is disabled and enabled
    // again before that.
    if (component.hasStarted_) Enlist(component);
    else if (!std::exchange(component.waitsForStart_, true)) starts_.push_back(&component);
    ++waking;
    Run("enabled", component, [&] { component.OnEnabled(); });
    --waking;
}

void World::StopRunning(SceneBehaviour& component) {
    // Flag, running list and step lists are all updated before OnDisabled, so the callback may
    // enable the component again.
    component.isRunning_ = false;
    ++treeVersion;
    (component.before_ ? component.before_->after_ : firstRunning) = component.after_;
    (component.after_ ? component.after_->before_ : lastRunning) = component.before_;
    component.before_ = nullptr;  // after_ isn't cleared: a loop that has just reached this component needs it
    Delist(component);
    Run("disabled", component, [&] { component.OnDisabled(); });
}

// ---- steps ----

bool World::Steps(const ClassInfo& info, Step step) { return step == Fixed ? info.fixedSteps : step == Late ? info.lateSteps : info.steps; }
int World::OrderOf(const ClassInfo& info, Step step) {
    return step == Fixed ? info.fixedStepOrder : step == Late ? info.lateStepOrder : info.stepOrder;
}

void World::Enlist(SceneBehaviour& component) {
    const ClassInfo& info = component.Class();
    for (Step step : {Fixed, PerFrame, Late}) {
        if (!Steps(info, step) || component.places_[step] != -1) continue;
        // places_ tells where the entry is: -1 means nowhere, 0 and above is an index in entries,
        // -2 and below one in added. The third entry added gets -2 - 2 = -4, and Delist turns this
        // back into -2 - (-4) = 2.
        component.places_[step] = -2 - int32_t(steps_[step].added.size());
        steps_[step].added.push_back({&component, OrderOf(info, step), ++steps_[step].last});
    }
}

void World::Delist(SceneBehaviour& component) {
    for (Step step : {Fixed, PerFrame, Late}) {
        const int32_t place = std::exchange(component.places_[step], -1);
        if (place >= 0) {
            // Emptied rather than erased, because RunSteps may be walking this list by index;
            // Merge closes the hole later.
            steps_[step].entries[place].component = nullptr;
            steps_[step].hasHoles = true;
        } else if (place <= -2) {
            // Needs no hasHoles, as Merge does its work whenever added has entries.
            steps_[step].added[-2 - place].component = nullptr;
        }
    }
}

// Adds new entries, and removes those of components that no longer run. Entries with equal order keep the order of activation.
void World::Merge(StepList& list, Step step) {
    if (list.added.empty() && !list.hasHoles) return;
    auto& entries = list.entries;
    bool isSorted = true;
    for (const auto& entry : list.added) {
        // Appending keeps the list sorted if no order is smaller than the one before it: after
        // orders 0, 0, 5 another 5 fits, but a 0 requires sorting.
        isSorted = isSorted && (entries.empty() || entries.back().order <= entry.order);
        entries.push_back(entry);
    }
    // Must come before the places are written, since that loop uses the component of each entry.
    std::erase_if(entries, [](const auto& entry) { return !entry.component; });
    // This sort isn't stable, so since, which grows with each Enlist, decides between equal
    // orders.
    if (!isSorted) std::ranges::sort(entries, [](auto& a, auto& b) { return a.order != b.order ? a.order < b.order : a.since < b.since; });
    for (size_t i = 0; i < entries.size(); ++i) entries[i].component->places_[step] = int32_t(i);
    list.added.clear();
    list.hasHoles = false;
}

void World::RunSteps(Step step) {
    StepList& list = steps_[step];
    // The only merge of this run: a component enlisted during the walk waits in added, so entries
    // neither grows nor moves under the loop, and its first step comes with the next run.
    Merge(list, step);
    const auto walk = [&](auto call, const char* phase) {
        // One try block around the whole loop; after a failure the loop continues with the next entry.
        for (size_t i = 0; i < list.entries.size();) {
            SceneBehaviour* component = nullptr;
            try {
                for (; i < list.entries.size(); ++i)
                    if ((component = list.entries[i].component)) call(*component);
            } catch (...) {
                LogFailure(phase, component);
                ++i;
            }
        }
    };
    if (step == Fixed) walk([](SceneBehaviour& c) { c.OnFixedStep(); }, "fixed step");
    else if (step == PerFrame) walk([](SceneBehaviour& c) { c.OnStep(); }, "step");
    else walk([](SceneBehaviour& c) { c.OnLateStep(); }, "late step");
}

void World::RunStarts() {
    for (size_t i = 0; i < starts_.size(); ++i) {  // those added meanwhile start here, too
        // A copy, because OnStart may add to starts_ and so move its elements.
        Ref<SceneBehaviour> component = starts_[i];
        if (!component) continue;
        // Cleared even if the component is skipped below. One that was disabled while it waited
        // can then be queued again when it next begins to run.
        component->waitsForStart_ = false;
        if (!component->isRunning_ || component->hasStarted_ || component->IsDoomed()) continue;
        component->hasStarted_ = true;
        Run("start", *component, [&] { component->OnStart(); });
        // The steps begin only after OnStart, and not if it has disabled or ended the component.
        if (component && component->isRunning_) Enlist(*component);
    }
    starts_.clear();
}

void World::Tell(void (*call)(SceneBehaviour&)) {
    std::vector<Ref<SceneBehaviour>> all;
    // Collected first, as the calls may change the running list. A component that an earlier call
    // has stopped still gets its call while it exists; one that begins to run meanwhile doesn't.
    for (SceneBehaviour* c = firstRunning; c; c = c->after_) all.push_back(c);
    for (Ref<SceneBehaviour>& component : all)
        if (component) Run("notice", *component, [&] { call(*component); });
}

// ---- ends ----

void World::Doom(SceneObject& object) {
    // A second request has no effect, and neither has one for the root of a template.
    if (!object.IsAlive() || object.isDoomed_ || (object.isTemplate_ && !object.parent_)) return;
    object.isDoomed_ = true;
    ++treeVersion;
    doomed_.push_back(&object);
}

void World::Doom(SceneBehaviour& component) {
    if (!component.IsAlive() || component.isDoomed_) return;
    component.isDoomed_ = true;
    ++treeVersion;
    doomed_.push_back(&component);
}

void World::EndDoomed() {
    for (size_t i = 0; i < doomed_.size(); ++i) {  // callbacks may add more targets meanwhile
        // Gives null if the target has ended since it was doomed, for example together with its
        // parent; both branches then skip it.
        Object* target = doomed_[i].Get();
        if (auto* object = dynamic_cast<SceneObject*>(target)) EndObjects({object});
        else if (target) EndComponent(static_cast<SceneBehaviour&>(*target));
    }
    doomed_.clear();
}

void World::CollectComponents(SceneObject& object, std::vector<Ref<SceneBehaviour>>& all) {
    for (SceneBehaviour* component : object.components_) all.push_back(component);
    for (SceneObject* child : object.children_) CollectComponents(*child, all);
}

// Works in rounds over all objects: every component is disabled, then routines stop, then
// OnDestroyed is called, and only then are objects taken apart. During the callbacks, components
// can therefore still reach the others that end with them.
void World::EndObjects(const std::vector<SceneObject*>& objects) {
    std::vector<Ref<SceneObject>> targets;
    std::vector<Ref<SceneBehaviour>> components, unused;
    ++treeVersion;
    for (SceneObject* object : objects) {
        object->isDoomed_ = true;
        targets.push_back(object);
        CollectComponents(*object, components);
        // The list of changes isn't needed, as the next loop stops each collected component that
        // runs.
        SetFlags(*object, false, unused);
    }
    for (Ref<SceneBehaviour>& component : components)
        if (component && component->isRunning_) StopRunning(*component);
    for (Ref<SceneBehaviour>& component : components)
        if (component) Routines::StopAll(*component);
    // Only a component that has had OnWake gets OnDestroyed. Clearing the flag first keeps a
    // nested end from calling it again.
    for (Ref<SceneBehaviour>& component : components)
        if (component && std::exchange(component->hasWoken_, false)) Run("destroyed", *component, [&] { component->OnDestroyed(); });
    for (Ref<SceneObject>& object : targets) {
        // Already gone if it was below another target or if a callback has ended it.
        if (!object) continue;
        // Must come before parent_ is cleared, because Siblings reads it.
        std::erase(Siblings(*object), object.Get());
        object->parent_ = nullptr;
        Finish(*object);
    }
}

void World::EndComponent(SceneBehaviour& component) {
    // Each callback below may itself end the component, so this Ref is checked after each of them.
    Ref<SceneBehaviour> target(&component);
    component.isDoomed_ = true;
    if (component.isRunning_) StopRunning(component);
    if (target) Routines::StopAll(component);
    if (target && std::exchange(component.hasWoken_, false)) Run("destroyed", component, [&] { component.OnDestroyed(); });
    if (!target) return;
    Routines::StopAll(component);  // OnDestroyed may have started some, as the object is still active
    if (component.host_) std::erase(component.host_->components_, &component);
    Finish(component);
}

void World::Finish(SceneBehaviour& component) {
    component.host_ = nullptr;
    component.End();
    // The reference is kept until Bury, so the memory stays valid for callers further up the
    // stack.
    dead_.push_back(&component);
}

void World::Finish(SceneObject& object) {
    for (SceneBehaviour* component : object.components_) Finish(*component);
    object.components_.clear();
    for (SceneObject* child : object.children_) {
        // Cleared without erasing the child from children_, which is being walked; the list is
        // emptied afterwards.
        child->parent_ = nullptr;
        Finish(*child);
    }
    object.children_.clear();
    object.scene_ = nullptr;
    object.End();
    dead_.push_back(&object);
}

void World::Bury() {
    while (!dead_.empty()) {
        // Releasing an object may cause others to end. They go into the emptied dead_, and the
        // outer loop repeats until none are left.
        std::vector<Object*> dead = std::move(dead_);
        dead_.clear();
        for (Object* object : dead) object->Release();
    }
}

void World::Clear() {
    std::vector<Scene*> open;
    for (auto& scene : scenes) open.push_back(scene.Get());
    Close(open);
    // A copy, since EndObjects erases the roots from kept while it walks its argument.
    EndObjects(std::vector<SceneObject*>(kept));
    EndDoomed();
    starts_.clear();
    Bury();
}

// ---- scenes ----

void World::Open(Scene& scene) {
    scene.isLoaded_ = scene.isLive_ = true;
    scenes.emplace_back(&scene);
    sceneChanged_ = true;
    // OnWake may add, move or end roots, so neither the scene's own list nor plain pointers would
    // do.
    std::vector<Ref<SceneObject>> roots;
    for (SceneObject* root : scene.roots_) roots.push_back(root);
    // All objects of the scene can be found before the first OnWake.
    std::vector<Ref<SceneBehaviour>> changed;
    for (Ref<SceneObject>& root : roots) SetFlags(*root, true, changed);
    for (Ref<SceneBehaviour>& component : changed)
        if (component) UpdateRunning(*component);
}

void World::Close(const std::vector<Scene*>& closing) {
    std::vector<SceneObject*> roots;
    for (Scene* scene : closing) roots.insert(roots.end(), scene->roots_.begin(), scene->roots_.end());
    // One call for all closing scenes, so that the callbacks of one still find the objects of the
    // others.
    EndObjects(roots);
    for (Scene* scene : closing) {
        EndObjects(std::vector<SceneObject*>(scene->roots_));  // objects that the destruction callbacks have created
        scene->isLoaded_ = false;
        // Erasing from scenes may drop the last other reference, and End still needs the scene.
        Asset<Scene> share(scene);
        std::erase_if(scenes, [&](const Asset<Scene>& other) { return other.Held() == scene; });
        scene->End();
    }
    if (!closing.empty()) sceneChanged_ = true;
}

// ---- copies ----

// Changes a copied value: references to objects of the original tree then point to the copies of these objects.
void World::Repoint(const TypeInfo& type, void* value) {
    switch (type.kind) {
        case Kind::Handle: {
            // copy_ is set only while Copy runs, and only on originals within the tree. References
            // to anything outside stay as they are.
            Object* target = type.target(value);
            if (target && target->copy_) type.follow(value, target, target->copy_);
            return;
        }
        case Kind::Event: {
            auto& event = *static_cast<EventBase*>(value);
            auto bindings = event.Bindings();
            if (bindings.empty()) return;
            for (EventBase::Binding& binding : bindings) {
                if (Object* target = binding.target.Get(); target && target->copy_) binding.target = target->copy_;
                if (auto* constant = std::get_if<Ref<Object>>(&binding.constant))
                    if (Object* target = constant->Get(); target && target->copy_) *constant = target->copy_;
            }
            event.ReplaceBindings(std::move(bindings));
            return;
        }
        case Kind::List:
        case Kind::Array:
        case Kind::Optional:
        case Kind::Map:
            // Skips a whole container whose elements can't hold references. This relies on the
            // order of Kind: those that may need a change come from Handle on, except Opaque.
            if (type.element->kind < Kind::Handle || type.element->kind == Kind::Opaque) return;
            for (size_t i = 0, count = type.Count(value); i < count; ++i) Repoint(*type.element, type.At(value, i));
            return;
        case Kind::Record: type.record().AllFields([&](const Field& field) { Repoint(*field.type, field.In(value)); }); return;
        case Kind::Shared: {
            const ClassInfo* info = nullptr;
            if (void* own = type.Own(value, &info)) info->AllFields([&](const Field& field) { Repoint(*field.type, field.In(own)); });
            return;
        }
        default: return;
    }
}

void World::CopyTree(SceneObject& original, SceneObject& copy, std::vector<std::pair<Object*, Object*>>& pairs) {
    pairs.emplace_back(&original, &copy);
    // The mark by which Repoint finds the copy; Copy clears it at the end.
    original.Object::copy_ = &copy;
    copy.tag_ = original.tag_;
    copy.layer_ = original.layer_;
    copy.isActive_ = original.isActive_;
    copy.place.CopyFrom(original.place);
    copy.components_.reserve(original.components_.size());
    for (SceneBehaviour* component : original.components_) {
        // Left out together with its entry in pairs, so a copied reference to a doomed component
        // still points to the original.
        if (component->isDoomed_) continue;
        auto* twin = static_cast<SceneBehaviour*>(static_cast<Object*>(component->Class().create()));
        // The reference that the tree holds, given back by Bury once the twin has ended.
        twin->Retain();
        twin->host_ = &copy;
        twin->isEnabled_ = component->isEnabled_;
        twin->SetName(copy.Name());
        copy.components_.push_back(twin);
        pairs.emplace_back(component, twin);
        component->Object::copy_ = twin;
    }
    copy.children_.reserve(original.children_.size());
    for (SceneObject* child : original.children_) {
        if (child->isDoomed_) continue;
        auto* twin = new SceneObject(child->Name());
        twin->Retain();
        twin->parent_ = &copy;
        copy.children_.push_back(twin);
        CopyTree(*child, *twin, pairs);
    }
}

SceneObject* World::Copy(const SceneObject& original) {
    auto* copy = new SceneObject(original.Name());
    copy->Retain();
    std::vector<std::pair<Object*, Object*>> pairs;
    // Builds the whole tree before any field is copied, since a field may refer to an object that
    // comes later in the tree. The result has no parent or scene and has had no callbacks.
    CopyTree(const_cast<SceneObject&>(original), *copy, pairs);
    for (auto [from, to] : pairs) {
        const ClassInfo& info = from->Class();
        info.AllFields([&](const Field& field) {
            void* value = field.In(to);
            // A field that can't be copied keeps the value that the twin was created with.
            if (field.type->canCopy) field.type->Copy(value, field.In(from));
            if (field.type->kind >= Kind::Handle && field.type->kind != Kind::Opaque) Repoint(*field.type, value);
        });
    }
    // A mark left behind would make the next Copy redirect references to this copy.
    for (auto [from, to] : pairs) from->copy_ = nullptr;
    return copy;
}
