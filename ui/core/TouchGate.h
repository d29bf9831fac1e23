// Keeps the player's touches from the screens for as long as somebody asks for it.
#pragma once
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class TouchGate : public Vyxo::SceneBehaviourSingleton<TouchGate> {
    COMPONENT(TouchGate, SceneBehaviour)
public:
    Ref<SceneObject> UIDisplayGroupObject;  // holds all that takes them

    // Counted: each false needs its true. Routines hold a TouchLock instead, which can't be forgotten.
    void SetEnableCollisionUIDisplay(bool iEnable);
    bool IsEnableCollisionUIDisplay() const { return enableCollisionUIDisplayCount_ == 0; }
    void ResetEnableCollisionUIDisplay();
    int TouchLockCount() const { return enableCollisionUIDisplayCount_; }

private:
    int enableCollisionUIDisplayCount_ = 0;
};

}  // namespace Ovra
