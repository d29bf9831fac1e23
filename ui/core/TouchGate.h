// Blocks touches on the view, the header and the footer, but not on popups, for as long as any code asks for it.
#pragma once
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class TouchGate : public Vyxo::SceneBehaviourSingleton<TouchGate> {
    COMPONENT(TouchGate, SceneBehaviour)
public:
    Ref<SceneObject> UIDisplayGroupObject;  // the parent of view, header and footer

    // Calls are counted: each one with false needs one with true. Routines use a TouchLock instead, which makes both calls.
    void SetEnableCollisionUIDisplay(bool iEnable);
    bool IsEnableCollisionUIDisplay() const { return enableCollisionUIDisplayCount_ == 0; }
    void ResetEnableCollisionUIDisplay();
    int TouchLockCount() const { return enableCollisionUIDisplayCount_; }

private:
    int enableCollisionUIDisplayCount_ = 0;
};

}  // namespace Ovra
