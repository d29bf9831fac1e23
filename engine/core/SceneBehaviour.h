// A component: what gives a scene object its behaviour.
#pragma once
#include "engine/core/Fields.h"
#include "engine/core/Object.h"
#include "engine/core/Routine.h"

class Placement;
class SceneObject;

class SceneBehaviour : public Object {
public:
    using DescribedBase = void;
    static const ClassInfo& Info();

    SceneObject* Host() const;  // the object that has this component
    Placement& Place() const;   // the host's place

    bool IsEnabled() const { return isEnabled_; }
    void SetEnabled(bool enabled);
    bool IsRunning() const { return isRunning_; }  // it is enabled, and its object is active
    bool HasStarted() const { return hasStarted_; }
    bool IsDoomed() const;  // it, its object or an object above has been destroyed, or will soon be

    RoutineHandle StartRoutine(Routine routine) { return Routines::Start(std::move(routine), *this); }
    void StopAllRoutines() { Routines::StopAll(*this); }
    bool CanRunRoutines() const;

    // ---- what a class may override. The engine calls these; other code may only call the steps ----

    virtual void OnWake() {}  // once, when its object is first active; values from a template are set by then
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}
    virtual void OnStart() {}      // once, before its first step; whoever added it has set its fields by then
    virtual void OnStep() {}       // every frame while it runs
    virtual void OnLateStep() {}   // after animation
    virtual void OnFixedStep() {}  // 60 times in a second of scaled time (FrameTime.h)
    virtual void OnDestroyed() {}  // once, if it has woken; the whole tree can still be read

    virtual void OnFocus(bool hasFocus) {}
    virtual void OnPause(bool isPaused) {}
    virtual void OnQuit() {}

protected:
    SceneBehaviour() = default;
    ~SceneBehaviour() override;

private:
    friend class SceneObject;
    friend class World;

    SceneObject* host_ = nullptr;
    bool isEnabled_ = true, isRunning_ = false, hasWoken_ = false, hasStarted_ = false, isDoomed_ = false;
    bool waitsForStart_ = false;
    int32_t places_[3] = {-1, -1, -1};                     // its index in each of World's step lists; -1: none; -2 - i: index i in `added`
    SceneBehaviour *before_ = nullptr, *after_ = nullptr;  // its neighbours in World's list of running components
};
