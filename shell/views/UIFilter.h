// The opaque cover behind which views change.
#pragma once
#include "shell/views/UIBase.h"

namespace Ovra {

class UIFilter : public UIBase {
    COMPONENT(UIFilter, UIBase)
public:
    Ref<SceneObject> DarkObject;  // a black area over the filter's picture, used between two dark scenes

    void Show(float iAnimationTime, bool iReverseFlg = false) override;
    void Hidden(float iAnimationTime, bool iReverseFlg = false) override;
    void Reset() override;
    Routine WaitAnimation() override;
};

}  // namespace Ovra
