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

    SceneObject* Host() const;  // the object that it sits on
    Placement& Place() const;   // that object's

    bool IsEnabled() const { return isEnabled_; }
    void SetEnabled(bool enabled);
    bool IsRunning() const { return isRunning_; }  // enabled on an active object
    bool HasStarted() const { return hasStarted_; }
    bool IsDoomed() const;  // its destruction has been asked for, alone or with an object above

    RoutineHandle StartRoutine(Routine routine) { return Routines::Start(std::move(routine), *this); }
    void StopAllRoutines() { Routines::StopAll(*this); }
    bool CanRunRoutines() const;

    // ---- what a class may override; never called by others, but steps may be called by hand ----

    virtual void OnWake() {}       // once, inside the call that brings it to life, stored fields in place
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}
    virtual void OnStart() {}      // once, before its first step; callers have set its fields by then
    virtual void OnStep() {}       // every frame
    virtual void OnLateStep() {}   // after animation
    virtual void OnFixedStep() {}  // 60 times a scaled second
    virtual void OnDestroyed() {}  // once, the whole tree still readable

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
    int32_t places_[3] = {-1, -1, -1};  // in the lists of steps
    SceneBehaviour *before_ = nullptr, *after_ = nullptr;  // in the list of all that run, oldest first
};
