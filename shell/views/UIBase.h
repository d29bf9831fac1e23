// Base of the parts of the frame around the screens, such as header and footer.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class UIBase : public SceneBehaviour {
    COMPONENT(UIBase, SceneBehaviour)
public:
    Ref<SceneObject> UIObject;  // the object that is switched on and off

    // iAnimationTime: in seconds; 0: at once. iReverseFlg: slides the other way, as when the player goes back.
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
