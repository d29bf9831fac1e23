/*
 * Queues requests to load and unload scenes, carries them out in order, and searches the scenes
 * that World holds. A request adds an entry to the queue and gives back a shared operation,
 * through which the caller follows it. Change later takes entries from the front: a load fills a
 * new scene, closes the old ones in Single mode and opens the new one; an unload closes its scene.
 * The searches read World directly, and Active may also open a scene.
 */
#include "engine/core/Scenes.h"

#include <deque>

#include "engine/core/Log.h"
#include "engine/core/World.h"

DESCRIBE(Scene)

Scene::Scene(std::string path) : path_(std::move(path)) {
    const size_t slash = path_.rfind('/');
    SetName(slash == path_.npos ? path_ : path_.substr(slash + 1));
}

namespace Scenes {

Event<> onCleared;
Event<std::string, LoadMode> onLoaded;
Event<std::string> onUnloaded;

namespace {

// A queued change of scenes.
struct Request {
    SceneOperationHandle operation;
    std::string name;
    LoadMode mode = LoadMode::Single;
    bool isLoad = true, isInBackground = false;
    std::unique_ptr<Source> source;
    Ref<Scene> unloaded;
};
std::deque<Request> requests;
// The list is inside a function because static initialisers of other files add to it.
std::vector<Provider>& Providers() {
    static std::vector<Provider> providers;
    return providers;
}

SceneOperationHandle Ask(std::string_view name, LoadMode mode, bool inBackground) {
    Request request;
    request.operation = std::make_shared<SceneOperation>();
    request.name = name;
    request.mode = mode;
    request.isInBackground = inBackground;
    // The source is asked for now, not when the request's turn comes. The first provider that
    // gives one wins. If none does, the request is still queued and fails in Load.
    for (const Provider& provider : Providers())
        if (!request.source) request.source = provider(name);
    auto operation = request.operation;
    requests.push_back(std::move(request));
    return operation;
}

void End(SceneOperation& operation, bool failed) {
    operation.isDone = true;
    operation.hasFailed = failed;
    operation.progress = 1;
}

void Load(Request& request) {
    World& world = World::Get();
    Asset<Scene> scene = World::NewScene(request.name);
    // The new scene is filled before an old one is closed, so a failed load leaves the open scenes
    // as they were.
    if (!request.source || !request.source->Make(*scene)) {
        Log::Error("Scene \"" + request.name + "\" can't be loaded");
        // Make may have created some objects before it gave up. Roots gives a copy of the list, so
        // destroying them can't disturb this loop.
        for (SceneObject* root : scene->Roots()) DestroyNow(root);
        End(*request.operation, true);
        return;
    }
    if (request.mode == LoadMode::Single) {
        std::vector<Scene*> old;
        for (auto& other : world.scenes) old.push_back(other.Get());
        world.Close(old);
        // Set before the event and before Open, so that handlers and waking objects already get
        // the new scene from Active.
        world.activeScene = scene.Get();
        onCleared.Raise();
    }
    world.Open(*scene);
    // Ended before the event, so a handler of onLoaded finds the operation done.
    End(*request.operation, false);
    onLoaded.Raise(scene->Name(), request.mode);
}

void Unload(Request& request) {
    if (Scene* scene = request.unloaded.Get()) {
        // Copied because the scene may no longer exist after Close, while the event still needs
        // its name.
        const std::string name = scene->Name();
        World::Get().Close({scene});
        onUnloaded.Raise(name);
    }
    End(*request.operation, false);
}

}  // namespace

// Makes the requested changes. Those that are requested during this call, for example by OnWake, wait for the next frame.
void Change() {
    // The count is taken once: with two requests waiting and the first adding a third, two are
    // handled. The queue can also become empty early, when a request leads to a call of Forget.
    for (size_t count = requests.size(); count > 0 && !requests.empty(); --count) {
        Request& next = requests.front();
        if (next.isLoad && next.operation->isDone) {  // the caller has cancelled it
            requests.pop_front();
            continue;
        }
        if (next.isLoad && next.isInBackground && next.source) {
            const bool isReady = next.source->IsReady();
            // A source that is half done shows 0.45. The last tenth comes with End.
            next.operation->progress = isReady ? 0.9f : 0.9f * std::clamp(next.source->Progress(), 0.0f, 1.0f);
            // The entry stays in front, which is what makes the later requests wait.
            if (!isReady || next.operation->isHeld) return;
        }
        // Taken out of the queue before it runs, because handlers called by Load and Unload may
        // add requests or clear the queue.
        Request request = std::move(next);
        requests.pop_front();
        if (request.isLoad) Load(request);
        else Unload(request);
    }
}

void Forget() { requests.clear(); }

SceneOperationHandle Load(std::string_view name, LoadMode mode) { return Ask(name, mode, false); }
SceneOperationHandle LoadInBackground(std::string_view name, LoadMode mode) { return Ask(name, mode, true); }

SceneOperationHandle Unload(Scene& scene) {
    Request request;
    request.operation = std::make_shared<SceneOperation>();
    request.isLoad = false;
    request.unloaded = &scene;
    // Marked at once, so Find and All pass over the scene although it is closed only in Change.
    World::MarkUnloading(scene);
    auto operation = request.operation;
    requests.push_back(std::move(request));
    return operation;
}

SceneOperationHandle Unload(std::string_view name) {
    if (Scene* scene = Find(name)) return Unload(*scene);
    Log::Warning("Scene \"" + std::string(name) + "\" isn't loaded, so it can't be unloaded");
    auto operation = std::make_shared<SceneOperation>();
    End(*operation, true);
    return operation;
}

Scene* Find(std::string_view name) {
    for (auto& scene : World::Get().scenes)
        if (scene->IsLoaded() && (scene->Name() == name || scene->Path() == name)) return scene.Get();
    return nullptr;
}

bool IsLoaded(std::string_view name) { return Find(name); }

std::vector<Scene*> All() {
    std::vector<Scene*> all;
    for (auto& scene : World::Get().scenes)
        if (scene->IsLoaded()) all.push_back(scene.Get());
    return all;
}

size_t Count() { return All().size(); }

Scene* Active() {
    World& world = World::Get();
    if (!world.activeScene) {
        // The active scene has been unloaded, or there was none yet.
        auto all = All();
        if (all.empty()) {
            // With no loaded scene, one is made and opened on the spot, without the queue, so that
            // the caller still gets a scene.
            Asset<Scene> scene = World::NewScene("");
            world.Open(*scene);
            all.push_back(scene.Get());
        }
        world.activeScene = all.front();
    }
    return world.activeScene.Get();
}

void SetActive(Scene& scene) { World::Get().activeScene = &scene; }

void AddProvider(Provider provider) { Providers().push_back(std::move(provider)); }

std::vector<SceneObject*> TopObjects() {
    World& world = World::Get();
    std::vector<SceneObject*> all = world.kept;
    for (auto& scene : world.scenes) {
        auto roots = scene->Roots();
        all.insert(all.end(), roots.begin(), roots.end());
    }
    return all;
}

namespace {

// Follows the path one name per call, and tries the next child of the same name when one leads
// nowhere. For "B/C" it looks for "B" here, then for "C" under it. Only the object at the path's
// end is shown to isMeant.
SceneObject* FindActiveChild(SceneObject& object, std::string_view path, const std::function<bool(SceneObject&)>& isMeant) {
    if (path.empty()) return !isMeant || isMeant(object) ? &object : nullptr;
    const size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    for (SceneObject* child : object.Children()) {
        if (!child->IsActiveInTree() || child->Name() != name) continue;
        if (SceneObject* found = FindActiveChild(*child, slash == path.npos ? "" : path.substr(slash + 1), isMeant)) return found;
    }
    return nullptr;
}

}  // namespace

SceneObject* FindObject(std::string_view path, const std::function<bool(SceneObject&)>& isMeant) {
    const bool isFromRoot = path.starts_with('/');
    if (isFromRoot) path.remove_prefix(1);
    while (path.ends_with('/')) path.remove_suffix(1);
    if (path.empty()) return nullptr;
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash), rest = slash == path.npos ? "" : path.substr(slash + 1);
    SceneObject* found = nullptr;
    // Leaves its result in `found`. True ends the walk; an object with the first name but without
    // the rest of the path gives false, so the search goes on.
    const auto matches = [&](SceneObject& object) {
        return object.IsActiveInTree() && object.Name() == first && (found = FindActiveChild(object, rest, isMeant));
    };
    for (SceneObject* top : TopObjects()) {
        if (isFromRoot ? matches(*top) : top->IsActive() && top->Walk(Search::ActiveOnly, matches)) return found;
    }
    return nullptr;
}

std::vector<SceneObject*> FindByTag(std::string_view tag) {
    std::vector<SceneObject*> all;
    for (SceneObject* top : TopObjects())
        if (top->IsActive())
            top->Walk(Search::ActiveOnly, [&](SceneObject& object) {
                if (object.IsActiveInTree() && object.Tag() == tag) all.push_back(&object);
                return false;
            });
    return all;
}

SceneBehaviour* FirstRunning() { return World::Get().firstRunning; }
bool AreWaking() { return World::Get().waking; }
SceneBehaviour* NextRunning(SceneBehaviour& component) { return World::Get().Next(component); }

}  // namespace Scenes
