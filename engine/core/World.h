// The lists of all scenes, scene objects and components: which exist, start, step and end. For engine/core and its benchmarks.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"

class World {
public:
    static World& Get();

    enum Step { Fixed, PerFrame, Late };

    // ---- life ----
    void Attach(SceneObject& object, SceneObject* parent, Scene* scene);  // with all below it
    void Detach(SceneObject& object);
    void UpdateActivity(SceneObject& object);  // wakes, enables or disables what has changed in its tree
    void UpdateRunning(SceneBehaviour& component);
    void Doom(SceneObject& object);
    void Doom(SceneBehaviour& component);
    void EndObjects(const std::vector<SceneObject*>& objects);  // at once; calls all callbacks before the first object ends
    void EndComponent(SceneBehaviour& component);

    // ---- phases ----
    void RunStarts();
    void RunSteps(Step step);
    void EndDoomed();
    void Bury();                               // releases all objects that have ended; must not be called within a callback
    void Tell(void (*call)(SceneBehaviour&));  // makes the call for each running component
    SceneBehaviour* Next(SceneBehaviour& component) { return component.after_; }
    bool TakeSceneChanged() { return std::exchange(sceneChanged_, false); }
    void Clear();

    // ---- scenes ----
    static Asset<Scene> NewScene(std::string path) { return Asset<Scene>(new Scene(std::move(path))); }
    void Open(Scene& scene);  // wakes its active objects
    void Close(const std::vector<Scene*>& scenes);
    std::vector<SceneObject*>& Siblings(const SceneObject& object);
    static void MarkUnloading(Scene& scene) { scene.isLoaded_ = false; }

    static SceneObject* Copy(const SceneObject& original);

    std::vector<SceneObject*> kept;
    std::vector<Asset<Scene>> scenes;
    Ref<Scene> activeScene;
    SceneBehaviour *firstRunning = nullptr, *lastRunning = nullptr;
    uint32_t treeVersion = 1;
    int waking = 0;  // how many OnWake and OnEnabled calls are under way

private:
    struct StepList {
        struct Entry {
            SceneBehaviour* component;  // null once it no longer runs
            int order;
            uint64_t since;
        };
        std::vector<Entry> entries, added;
        uint64_t last = 0;
        bool hasHoles = false;
    };

    void SetFlags(SceneObject& object, bool active, std::vector<Ref<SceneBehaviour>>& changed);
    void BeginRunning(SceneBehaviour& component);
    void StopRunning(SceneBehaviour& component);
    void Enlist(SceneBehaviour& component);
    void Delist(SceneBehaviour& component);
    static void Merge(StepList& list, Step step);
    static bool Steps(const ClassInfo& info, Step step);
    static int OrderOf(const ClassInfo& info, Step step);
    static void CollectComponents(SceneObject& object, std::vector<Ref<SceneBehaviour>>& all);
    void Finish(SceneObject& object);
    void Finish(SceneBehaviour& component);
    static void CopyTree(SceneObject& original, SceneObject& copy, std::vector<std::pair<Object*, Object*>>& pairs);
    static void Repoint(const TypeInfo& type, void* value);

    StepList steps_[3];
    std::vector<Ref<SceneBehaviour>> starts_;
    std::vector<Ref<Object>> doomed_;
    std::vector<Object*> dead_;
    bool sceneChanged_ = false;
};
