// Loads, unloads and finds scenes, and searches their objects and those moved by SceneObject::Keep.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/SceneObject.h"

class Scene final : public Object {
    OBJECT(Scene, void)
public:
    std::vector<SceneObject*> Roots() const { return roots_; }
    bool IsLoaded() const { return isLoaded_; }  // false as soon as its unload is requested
    const std::string& Path() const { return path_; }

private:
    friend class World;
    explicit Scene(std::string path);
    std::string path_;
    std::vector<SceneObject*> roots_;
    bool isLoaded_ = false, isLive_ = false;
};

enum class LoadMode { Single, Additive };

// A load or unload that was requested. Handles stay valid after its end.
class SceneOperation {
public:
    bool IsDone() const { return isDone; }
    bool HasFailed() const { return hasFailed; }
    float Progress() const { return progress; }  // 0..1; at most 0.9 until the scene is opened, which HoldActivation(true) delays
    void HoldActivation(bool hold) { isHeld = hold; }

    bool isDone = false, hasFailed = false, isHeld = false;
    float progress = 0;
};
using SceneOperationHandle = std::shared_ptr<SceneOperation>;

namespace Scenes {

// Requests take effect in order, at the start of the next frame. A background load that isn't ready, or is held, delays all later requests.
SceneOperationHandle Load(std::string_view name, LoadMode mode = LoadMode::Single);
SceneOperationHandle LoadInBackground(std::string_view name, LoadMode mode = LoadMode::Single);
SceneOperationHandle Unload(std::string_view name);
SceneOperationHandle Unload(Scene& scene);

Scene* Find(std::string_view name);  // a loaded scene, by name or path
bool IsLoaded(std::string_view name);
size_t Count();
std::vector<Scene*> All();
Scene* Active();  // the scene to which new objects without a parent are added
void SetActive(Scene& scene);

// Raised when a load with LoadMode::Single has closed the old scenes, before the objects of the new one wake.
extern Event<> onCleared;
// Raised after the active objects of a new scene have woken, before their OnStart.
extern Event<std::string, LoadMode> onLoaded;
extern Event<std::string> onUnloaded;

// Provides a scene's objects: fetches their data, perhaps over several frames, then creates them in one call.
class Source {
public:
    virtual ~Source() = default;
    virtual bool IsReady() = 0;  // called in each frame while a background load is first in the queue; in other loads, Make waits for the data
    virtual float Progress() { return IsReady() ? 1 : 0; }
    // Creates the objects in the scene, without waking them; false when the scene can't be loaded.
    virtual bool Make(Scene& scene) = 0;
};
// Gives the source for a scene's name; null when it doesn't know the name.
using Provider = std::function<std::unique_ptr<Source>(std::string_view name)>;
void AddProvider(Provider provider);

// ---- searches through all scenes ----

// Finds an active object: "/A/B" from the roots, "A/B" from any depth. Gives the first one that `isMeant` accepts.
SceneObject* FindObject(std::string_view path, const std::function<bool(SceneObject&)>& isMeant = nullptr);
std::vector<SceneObject*> FindByTag(std::string_view tag);  // active objects only
std::vector<SceneObject*> TopObjects();                     // first those moved by Keep, then those of the scenes, in the order of loading

// The running components, in the order in which they began to run: the first one, and the one after a given one.
SceneBehaviour* FirstRunning();
SceneBehaviour* NextRunning(SceneBehaviour& component);
bool AreWaking();  // true within OnWake and OnEnabled calls: some enabled components may not run yet

// The running component of a type; of several, the one that has run longest.
template <class T>
T* FindFirst() {
    for (SceneBehaviour* c = FirstRunning(); c; c = NextRunning(*c))
        if (T* found = Cast<T>(c)) return found;
    return nullptr;
}
template <class T>
std::vector<T*> FindAll() {
    std::vector<T*> all;
    for (SceneBehaviour* c = FirstRunning(); c; c = NextRunning(*c))
        if (T* found = Cast<T>(c)) all.push_back(found);
    return all;
}

}  // namespace Scenes
