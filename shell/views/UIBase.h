// Base of the parts of the screen frame.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class UIBase : public SceneBehaviour {
    COMPONENT(UIBase, SceneBehaviour)
public:
    Ref<SceneObject> UIObject;  // what is switched on and off

    // Seconds, 0 for at once. Reversed: as when the player goes back.
    virtual void Show(float iAnimationTime, bool iReverseFlg) {}
    virtual void Hidden(float iAnimationTime, bool iReverseFlg) {}
    virtual void Reset() {}
    virtual Routine WaitAnimation() { co_return; }

    bool IsShow() const { return UIObject->IsActive(); }
    bool IsAnimation() const;

protected:
    UIBase() = default;
};

}  // namespace Ovra
