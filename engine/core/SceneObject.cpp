/*
 * Keeps the tree of scene objects: creates, moves, finds, copies and destroys them. The objects
 * hold their own links and flags, while World attaches and detaches them and works out what is
 * active. Creating, moving and cloning therefore share one order: attach first, set the place
 * where needed, and call UpdateActivity last, when the object is where it belongs. Templates stay
 * outside World, so changes to them skip its activity updates. Searches return either a plain
 * pointer or a Ref that carries the text of an error.
 */
#include "engine/core/SceneObject.h"

#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/Strings.h"
#include "engine/core/World.h"

const ClassInfo& SceneObject::Info() {
    static const ClassInfo info = fields::Build("SceneObject", nullptr, sizeof(SceneObject), {});
    return info;
}
static const fields::Registration objectRegistered(&SceneObject::Info);

SceneObject::SceneObject(std::string name) : place(*this) { SetName(std::move(name)); }

SceneObject::~SceneObject() {
    // Only templates still have components and children here: World has removed those of other objects.
    for (SceneBehaviour* component : components_) {
        // Others may still hold a share of the component, so it must not keep a pointer to the
        // dead host.
        component->host_ = nullptr;
        component->Release();
    }
    for (SceneObject* child : children_) {
        child->parent_ = nullptr;
        child->Release();
    }
}

SceneObject* SceneObject::Create(std::string name, SceneObject* parent) {
    auto* object = new SceneObject(std::move(name));
    object->Retain();  // the share that the tree holds
    if (parent) {
        object->layer_ = parent->layer_;
        // A child of a rectangular placement gets one as well, before it is attached.
        if (parent->place.Rect()) object->place.MakeRect();
    }
    World::Get().Attach(*object, parent, parent ? nullptr : Scenes::Active());
    World::Get().UpdateActivity(*object);
    return object;
}

Asset<SceneObject> SceneObject::CreateTemplate(std::string name) {
    // Isn't attached to World; the returned asset keeps it alive.
    Asset<SceneObject> root(new SceneObject(std::move(name)));
    root->isTemplate_ = true;
    return root;
}

void SceneObject::SetActive(bool active) {
    if (isActive_ == active) return;
    // A template only stores the flag, which its copies can use later.
    isActive_ = active;
    if (!isTemplate_) World::Get().UpdateActivity(*this);
}

uint32_t SceneObject::TreeVersion() { return World::Get().treeVersion; }

SceneObject* SceneObject::Top() {
    SceneObject* top = this;
    while (top->parent_) top = top->parent_;
    return top;
}

SceneObject* SceneObject::Ancestor(int levels) {
    SceneObject* object = this;
    while (object && levels-- > 0) object = object->parent_;
    return object;
}

bool SceneObject::IsBelow(const SceneObject* other) const {
    for (const SceneObject* object = this; object; object = object->parent_)
        if (object == other) return true;
    return false;
}

void SceneObject::SetParent(SceneObject* parent, bool keepsWorldPlace) {
    if (parent == parent_) return;
    // Such a move would close a ring of parents, and the loops that climb to the top would never
    // end.
    if (parent && parent->IsBelow(this)) {
        Log::Warning("\"" + Name() + "\" can't be moved below itself");
        return;
    }
    // Read while the old parent is still in place, since world values depend on it.
    const Vector3 position = place.Position(), scale = place.Scale();
    const Quaternion rotation = place.Rotation();
    const Vector3 local = place.LocalPosition();
    World& world = World::Get();
    // Remembered before Detach, so that an object moved to the top level stays in its scene.
    Scene* scene = scene_;
    world.Detach(*this);
    world.Attach(*this, parent, scene);
    if (keepsWorldPlace) {
        place.SetPosition(position);
        place.SetRotation(rotation);
        const Vector3 outer = parent ? parent->place.Scale() : Vector3(1, 1, 1);
        const Vector3 own = place.LocalScale();
        // Divides the world scale by the parent's: 6 under a parent of 2 becomes 3. Where the
        // parent's scale is 0 there is nothing to divide by, and that axis keeps its local scale.
        place.SetLocalScale(
            {outer.x == 0 ? own.x : scale.x / outer.x, outer.y == 0 ? own.y : scale.y / outer.y, outer.z == 0 ? own.z : scale.z / outer.z});
    } else if (!place.Rect()) {
        place.SetLocalPosition(local);
    }
    world.UpdateActivity(*this);
}

int SceneObject::SiblingIndex() const {
    auto& siblings = World::Get().Siblings(*this);
    return int(std::ranges::find(siblings, this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = World::Get().Siblings(*this);
    const auto now = std::ranges::find(siblings, this);
    if (now - siblings.begin() == index) return;
    siblings.erase(now);
    // The limit is the size after the removal. Of four siblings three are left, so the huge index
    // from SetLast becomes 3, the end; a negative index becomes 0.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
    // The order is changed right in the list, not through Attach, so the version has to be raised
    // here.
    ++World::Get().treeVersion;
}

void SceneObject::Keep() {
    // A kept object that has been given a parent since then passes this test and is moved to the
    // top again.
    if (isTemplate_ || (isKept_ && !parent_)) return;
    // Moves it to the top with its world place unchanged; the second Attach below then takes it
    // out of its scene.
    SetParent(nullptr);
    World& world = World::Get();
    world.Detach(*this);
    isKept_ = true;
    world.Attach(*this, nullptr, nullptr);
}

SceneBehaviour* SceneObject::Add(const ClassInfo& info) {
    if (!info.create) throw std::logic_error(std::string(info.name) + " can't be added to an object");
    // The casts aren't checked: `info` must describe a class derived from SceneBehaviour.
    auto* component = static_cast<SceneBehaviour*>(static_cast<Object*>(info.create()));
    component->Retain();
    component->host_ = this;
    component->SetName(Name());
    components_.push_back(component);
    // Comes last, so that the component has its host and name and is in the list before it can
    // begin to run.
    if (!isTemplate_) World::Get().UpdateRunning(*component);
    return component;
}

Ref<SceneObject> SceneObject::Find(const SearchPath& path) {
    if (SceneObject* found = At(path.text)) return found;
    // The path and the error text are put together only when the search has failed.
    return Ref<SceneObject>::Missing(Lacks(Strings::Quoted(path.text), path.line));
}

std::string SceneObject::Lacks(std::string_view what, const std::source_location& line) const {
    std::string place = Name();
    // Climbs and puts each name in front: for C below B below A, this gives A/B/C.
    for (const SceneObject* above = parent_; above; above = above->parent_) place = above->Name() + "/" + place;
    return Strings::Quoted(place) + " has no " + std::string(what) + ", which " + line.file_name() + ":" + std::to_string(line.line()) + " uses";
}

// Takes one name off the path and searches the rest below each child of that name. If two children
// are called A and only the second has a B, "A/B" still finds it. Slashes at the end are ignored,
// so "A/" means "A".
SceneObject* SceneObject::At(std::string_view path) {
    while (!path.empty() && path.back() == '/') path.remove_suffix(1);
    if (path.empty()) return this;
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (SceneObject* child : children_) {
        if (child->Name() != first) continue;
        if (slash == path.npos) return child;
        if (SceneObject* found = child->At(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

// Goes down into each child before it looks at the next, so a match deep below the first child
// wins over the second child itself.
SceneObject* SceneObject::FindBelow(std::string_view name) {
    for (SceneObject* child : children_) {
        if (child->Name() == name) return child;
        if (SceneObject* found = child->FindBelow(name)) return found;
    }
    return nullptr;
}

bool SceneObject::IsDoomed() const {
    for (const SceneObject* object = this; object; object = object->parent_)
        if (object->isDoomed_ || !object->IsAlive()) return true;
    return false;
}

void Destroy(SceneObject* object) {
    if (object) World::Get().Doom(*object);
}
void Destroy(SceneBehaviour* component) {
    if (component) World::Get().Doom(*component);
}
// A template's root isn't destroyed here: it belongs to those who hold it as an asset.
void DestroyNow(SceneObject* object) {
    // Checked because the target may have been destroyed already. Children of a template can be
    // destroyed, but not its root.
    if (object && object->IsAlive() && (!object->IsTemplate() || object->Parent())) World::Get().EndObjects({object});
}
void DestroyNow(SceneBehaviour* component) {
    if (component && component->IsAlive()) World::Get().EndComponent(*component);
}

SceneObject* Clone(const SceneObject* original, SceneObject* parent, bool keepsWorldPlace) {
    if (!original) RaiseNone(typeid(SceneObject).name());
    SceneObject* copy = World::Copy(*original);
    World& world = World::Get();
    world.Attach(*copy, parent, parent ? nullptr : Scenes::Active());
    if (keepsWorldPlace && parent) {
        // Set after Attach, as world values need the new parent, and before UpdateActivity, so
        // that the copy has its final place when it becomes active.
        copy->place.SetPosition(original->place.Position());
        copy->place.SetRotation(original->place.Rotation());
    }
    world.UpdateActivity(*copy);
    return copy;
}

SceneObject* CloneInto(const SceneObject* original, Scene& scene) {
    SceneObject* copy = World::Copy(*original);
    // Goes to the top level of the given scene, whichever scene is active.
    World::Get().Attach(*copy, nullptr, &scene);
    World::Get().UpdateActivity(*copy);
    return copy;
}

void CopyFields(const SceneBehaviour& from, SceneBehaviour& to) { Classes::Copy(from.Class(), &from, to.Class(), &to); }
