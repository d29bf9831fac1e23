// A node of the scene: a name, a place, components and children.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Placement.h"
#include "engine/core/SceneBehaviour.h"

class Scene;

// The component as a class, base class or interface; none when it isn't one.
template <class T>
T* Cast(SceneBehaviour* component) {
    if constexpr (std::is_base_of_v<SceneBehaviour, T>)
        return component->Class().Is(T::Info()) ? static_cast<T*>(component) : nullptr;
    else return dynamic_cast<T*>(component);
}

enum class Search : uint8_t {
    All,
    // Counts the flags of the nodes below the root of the search, not the root's own or its parents':
    // figures are set up below groups that have just been switched off.
    ActiveOnly,
};

class SceneObject final : public Object {
public:
    using DescribedBase = void;
    static const ClassInfo& Info();
    const ClassInfo& Class() const override { return Info(); }

    // In the active scene, or under a parent. A new object is active.
    static SceneObject* Create(std::string name = {}, SceneObject* parent = nullptr);
    // A tree outside every scene: never woken, but readable, writable and copied like any other.
    static Asset<SceneObject> CreateTemplate(std::string name);

    Placement place;

    const std::string& Tag() const { return tag_; }
    void SetTag(std::string tag) { tag_ = std::move(tag); }
    int Layer() const { return layer_; }
    void SetLayer(int layer) { layer_ = layer; }

    bool IsActive() const { return isActive_; }               // its own flag
    bool IsActiveInTree() const { return isActiveInTree_; }   // its own and all above, in a scene
    void SetActive(bool active);

    // ---- tree ----

    Scene* InScene() const { return scene_; }  // none for kept objects and templates
    bool IsTemplate() const { return isTemplate_; }
    SceneObject* Parent() const { return parent_; }
    SceneObject* Top();
    SceneObject* Ancestor(int levels);  // 0 is itself; none above the top
    bool IsBelow(const SceneObject* other) const;  // or the same
    std::span<SceneObject* const> Children() const { return children_; }
    SceneObject* Child(size_t index) const { return index < children_.size() ? children_[index] : nullptr; }
    void SetParent(SceneObject* parent, bool keepsWorldPlace = true);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // taken out, put in, at most last
    void SetFirst() { SetSiblingIndex(0); }
    void SetLast() { SetSiblingIndex(INT32_MAX); }
    // Survives scene loads, at the top level, where it stands.
    void Keep();

    // ---- components ----

    std::span<SceneBehaviour* const> Components() const { return components_; }
    template <class T> T* Add() { return static_cast<T*>(Add(T::Info())); }
    SceneBehaviour* Add(const ClassInfo& info);

    // By class, base class or interface; none when there is none.
    template <class T> T* Get() const {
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
        T* found = Get<T>();
        return found ? found : Add<T>();
    }
    // Depth first, itself first.
    template <class T> T* GetBelow(Search search = Search::All) {
        T* found = nullptr;
        Walk(search, [&](SceneObject& object) { return (found = object.Get<T>()) != nullptr; });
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
    template <class T> T* GetAbove() {  // itself first
        for (SceneObject* object = this; object; object = object->parent_)
            if (T* found = object->Get<T>()) return found;
        return nullptr;
    }

    // ---- searches ----

    // "A/B" below this one, inactive ones too; the empty path is itself.
    SceneObject* Find(std::string_view path);
    // Any depth, by exact name, inactive ones too.
    SceneObject* FindBelow(std::string_view name);
    // Depth first, itself first; ends when the visitor answers true.
    template <class F> bool Walk(Search search, F&& visit) {
        if (visit(*this)) return true;
        for (size_t i = 0; i < children_.size(); ++i)  // the visitor may change the children
            if (search == Search::All || children_[i]->isActive_)
                if (children_[i]->Walk(search, visit)) return true;
        return false;
    }

    // Grows whenever anything anywhere is added, moved in its tree, switched on or off, or destroyed.
    static uint32_t TreeVersion();

    // Asked for; has happened before drawing or, if later, by the end of the frame.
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

// Asked for now, done before this frame is drawn or, if asked later, by its end. Until then the target can be found and
// read, but it is no longer started, laid out, drawn or hit. Destroying none, or twice, does nothing.
void Destroy(SceneObject* object);
void Destroy(SceneBehaviour* component);
// Inside the call, also from the target's own callback, whose rest still runs.
void DestroyNow(SceneObject* object);
void DestroyNow(SceneBehaviour* component);

// A deep copy with the present values of all described fields. References inside the copied tree lead into the copy,
// others to where they led. Listeners added by code and routines are left behind.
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
