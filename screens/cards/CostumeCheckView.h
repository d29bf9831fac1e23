// Shows one idol as a 3D figure.
#pragma once
#include "shell/views/ViewBase.h"

class Picture;

namespace Ovra {

class UICharacter;

namespace Lumeth {

class CostumeCheckView : public ViewBase {
    COMPONENT(CostumeCheckView, ViewBase)
public:
    Ref<Picture> goIdolImage_;  // shows the idol; if null, she isn't visible

    void OnClickPrev() { JumpView(ViewType::SceneTransition); }

protected:
    Routine OnInitialize() override;
    Routine OnTerminate() override;

private:
    Ref<UICharacter> uiCharacter_;
};

}  // namespace Lumeth
}  // namespace Ovra
