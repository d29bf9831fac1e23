// Help, contact, terms and the player's birthday. The navigator greets the player.
#pragma once
#include "shell/views/ViewBase.h"

namespace Ovra::Lumeth {

class SupportView : public ViewBase {
    COMPONENT(SupportView, ViewBase)
public:
    enum class Menu { None = -1, FAQ, Inquiry, ToS, Birthday, Num };

    Ref<SceneObject> irNaviT_;  // where the navigator stands

    void OnMenuBtn(int iMenuId);

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    void ShowBirthday();
};

}  // namespace Ovra::Lumeth
