// The scenes that are loaded, how they come and go, and searches through all of them.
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
    bool IsLoaded() const { return isLoaded_; }  // not from the moment its unload is asked for
    const std::string& Path() const { return path_; }

private:
    friend class World;
    explicit Scene(std::string path);
    std::string path_;
    std::vector<SceneObject*> roots_;
    bool isLoaded_ = false, isLive_ = false;
};

enum class LoadMode { Single, Additive };

// A load or an unload under way. Handles stay valid after its end.
class SceneOperation {
public:
    bool IsDone() const { return isDone; }
    bool HasFailed() const { return hasFailed; }
    float Progress() const { return progress; }  // stops at 0.9 while activation is held
    void HoldActivation(bool hold) { isHeld = hold; }

    bool isDone = false, hasFailed = false, isHeld = false;
    float progress = 0;
};
using SceneOperationHandle = std::shared_ptr<SceneOperation>;

namespace Scenes {

// Take effect at the start of the next frame, in the order asked for; background loads when they are ready.
SceneOperationHandle Load(std::string_view name, LoadMode mode = LoadMode::Single);
SceneOperationHandle LoadInBackground(std::string_view name, LoadMode mode = LoadMode::Single);
SceneOperationHandle Unload(std::string_view name);
SceneOperationHandle Unload(Scene& scene);

Scene* Find(std::string_view name);  // loaded, by name or path
bool IsLoaded(std::string_view name);
size_t Count();
std::vector<Scene*> All();
Scene* Active();  // where new objects land
void SetActive(Scene& scene);

// A single load has ended the old scenes, and the new one hasn't woken yet.
extern Event<> onCleared;
// Between a scene's last wake and its first start.
extern Event<std::string, LoadMode> onLoaded;
extern Event<std::string> onUnloaded;

// Where a scene's objects come from: fetched on the way, perhaps over several frames, then made in one call.
class Source {
public:
    virtual ~Source() = default;
    virtual bool IsReady() = 0;  // asked once a frame; a load at once waits inside Make
    virtual float Progress() { return IsReady() ? 1 : 0; }
    // Copies the roots into the scene, without waking them; false when the scene can't be had.
    virtual bool Make(Scene& scene) = 0;
};
// The source of a name, or none when it is unknown.
using Provider = std::function<std::unique_ptr<Source>(std::string_view name)>;
void AddProvider(Provider provider);

// ---- searches through all scenes: kept objects first, then scenes by load, then siblings ----

// Active ones: "/A/B" from the roots, "A/B" from any depth. Of several the first, or the first that passes the test.
SceneObject* FindObject(std::string_view path, const std::function<bool(SceneObject&)>& isMeant = nullptr);
std::vector<SceneObject*> FindByTag(std::string_view tag);  // active ones
std::vector<SceneObject*> TopObjects();  // kept ones first

// The running component that began to run first, and the one that did so next.
SceneBehaviour* FirstRunning();
SceneBehaviour* NextRunning(SceneBehaviour& component);
bool AreWaking();  // some active components may be about to run; at other times all of them do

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
