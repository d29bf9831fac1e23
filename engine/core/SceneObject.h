// A node of the scene: a name, a place, components and children.
#pragma once
#include <source_location>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Placement.h"
#include "engine/core/SceneBehaviour.h"

class Scene;

// Casts a component to its class, a base class or an interface; null if it isn't of that type.
template <class T>
T* Cast(SceneBehaviour* component) {
    if constexpr (std::is_base_of_v<SceneBehaviour, T>) return component->Class().Is(T::Info()) ? static_cast<T*>(component) : nullptr;
    else return dynamic_cast<T*>(component);
}

enum class Search : uint8_t {
    All,
    // Skips inactive nodes below the root of the search, with all below them. Whether the root itself is active doesn't matter.
    ActiveOnly,
};

// What a search looks for, and the line that uses the result.
struct SearchPath {
    template <class Text>
        requires std::is_convertible_v<const Text&, std::string_view>
    SearchPath(const Text& text, std::source_location line = std::source_location::current()) : text(text), line(line) {}
    std::string_view text;
    std::source_location line;
};

class SceneObject final : public Object {
public:
    using DescribedBase = void;
    static const ClassInfo& Info();
    const ClassInfo& Class() const override { return Info(); }

    // Creates an active object, under the parent or else at the top of the active scene.
    static SceneObject* Create(std::string name = {}, SceneObject* parent = nullptr);
    // A tree outside all scenes. Its components never wake, but it can be read, changed and copied like any other.
    static Asset<SceneObject> CreateTemplate(std::string name);

    Placement place;

    const std::string& Tag() const { return tag_; }
    void SetTag(std::string tag) { tag_ = std::move(tag); }
    int Layer() const { return layer_; }
    void SetLayer(int layer) { layer_ = layer; }

    bool IsActive() const { return isActive_; }              // its own flag
    bool IsActiveInTree() const { return isActiveInTree_; }  // its own flag and those of all above; false for templates
    void SetActive(bool active);

    // ---- tree ----

    Scene* InScene() const { return scene_; }  // null for templates and for objects moved by Keep
    bool IsTemplate() const { return isTemplate_; }
    SceneObject* Parent() const { return parent_; }
    SceneObject* Top();
    SceneObject* Ancestor(int levels);             // 0 gives this object, 1 its parent; null above the top
    bool IsBelow(const SceneObject* other) const;  // also true for the object itself
    std::span<SceneObject* const> Children() const { return children_; }
    SceneObject* Child(size_t index) const { return index < children_.size() ? children_[index] : nullptr; }
    void SetParent(SceneObject* parent, bool keepsWorldPlace = true);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // moves it to this index among its siblings, or to the end if the index is too large
    void SetFirst() { SetSiblingIndex(0); }
    void SetLast() { SetSiblingIndex(INT32_MAX); }
    // Moves it to the top level, without changing its place in the world. There it outlives changes of scene.
    void Keep();

    // ---- components ----

    std::span<SceneBehaviour* const> Components() const { return components_; }
    template <class T> T* Add() { return static_cast<T*>(Add(T::Info())); }
    SceneBehaviour* Add(const ClassInfo& info);

    // The first component of that class, base class or interface. If there is none, the handle is empty, and using it raises an error
    // that names this object and the line that wanted it.
    template <class T> Ref<T> Get(std::source_location line = std::source_location::current()) const {
        if (T* found = Part<T>()) return found;
        return Ref<T>::Missing(Lacks(ReadableType(typeid(T).name()), line));
    }
    // The same as a pointer, null if there is none. It allocates no memory: use it for questions in every frame or to many objects.
    template <class T> T* Part() const {
        for (SceneBehaviour* component : components_)
            if (T* found = Cast<T>(component)) return found;
        return nullptr;
    }
    template <class T> std::vector<T*> GetAll() const {
        std::vector<T*> all;
        for (SceneBehaviour* component : components_)
            if (T* found = Cast<T>(component)) all.push_back(found);
        return all;
    }
    template <class T> T* GetOrAdd() {
        T* found = Part<T>();
        return found ? found : Add<T>();
    }
    // Searches this object, then those below it, depth first.
    template <class T> T* GetBelow(Search search = Search::All) {
        T* found = nullptr;
        Walk(search, [&](SceneObject& object) { return (found = object.Part<T>()) != nullptr; });
        return found;
    }
    template <class T> std::vector<T*> GetAllBelow(Search search = Search::All) {
        std::vector<T*> all;
        Walk(search, [&](SceneObject& object) {
            for (SceneBehaviour* component : object.components_)
                if (T* found = Cast<T>(component)) all.push_back(found);
            return false;
        });
        return all;
    }
    template <class T> T* GetAbove() {  // searches this object, then its parent and so on
        for (SceneObject* object = this; object; object = object->parent_)
            if (T* found = object->Part<T>()) return found;
        return nullptr;
    }

    // ---- searches ----

    // The object at a path of names below this one, such as "A/B", even if it is inactive. The empty path gives this object.
    // If there is none, the handle is empty as that of Get.
    Ref<SceneObject> Find(const SearchPath& path);
    SceneObject* At(std::string_view path);  // the same as a pointer, null if there is none
    // The first object below this one, at any depth, that has exactly this name, even if it is inactive.
    SceneObject* FindBelow(std::string_view name);
    // Visits this object, then those below it, depth first, until `visit` returns true.
    template <class F> bool Walk(Search search, F&& visit) {
        if (visit(*this)) return true;
        for (size_t i = 0; i < children_.size(); ++i)  // the visitor may change the children
            if (search == Search::All || children_[i]->isActive_)
                if (children_[i]->Walk(search, visit)) return true;
        return false;
    }

    // Describes what this object lacks for errors: "A/B" has no WHAT, which FILE:LINE uses.
    std::string Lacks(std::string_view what, const std::source_location& line) const;

    // Grows when any object is created, moved in its tree or destroyed, or when any object or component becomes active or inactive.
    static uint32_t TreeVersion();

    // It or an object above has been destroyed, or will soon be; see Destroy.
    bool IsDoomed() const;

private:
    friend class World;
    friend class SceneBehaviour;
    friend class Placement;

    explicit SceneObject(std::string name);
    ~SceneObject() override;

    std::string tag_;
    Scene* scene_ = nullptr;
    SceneObject* parent_ = nullptr;
    std::vector<SceneObject*> children_;
    std::vector<SceneBehaviour*> components_;
    int layer_ = 0;
    bool isActive_ = true, isActiveInTree_ = false, isDoomed_ = false, isTemplate_ = false, isKept_ = false;
};

// Destroys the target in the next phase Destruction or LastDestruction (FrameLoop.h). Until then it can be found and read, but is
// no longer started, laid out, drawn or hit by touches. Destroying null, or twice, does nothing.
void Destroy(SceneObject* object);
void Destroy(SceneBehaviour* component);
// Destroys the target at once. A callback of the target may call this, too, and still runs to its end.
void DestroyNow(SceneObject* object);
void DestroyNow(SceneBehaviour* component);

// A deep copy with the present values of its described fields. A reference to an object or component of the original tree becomes
// a reference to its copy; others stay as they are. Routines and listeners added by code aren't copied.
SceneObject* Clone(const SceneObject* original, SceneObject* parent = nullptr, bool keepsWorldPlace = false);
SceneObject* CloneInto(const SceneObject* original, Scene& scene);
template <class T>
T* Clone(const T* component, SceneObject* parent = nullptr) {
    SceneObject* copy = Clone(component->Host(), parent);
    size_t index = 0;
    for (SceneBehaviour* other : component->Host()->Components()) {
        if (other == component) return static_cast<T*>(copy->Components()[index]);
        ++index;
    }
    return nullptr;
}
void CopyFields(const SceneBehaviour& from, SceneBehaviour& to);
