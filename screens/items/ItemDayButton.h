// The idol type whose jobs give more items today: a mark on the job screen, and a popup that explains it.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "frame/popups/ViewPopupContentBase.h"

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra {

class ItemDayContent : public ViewPopupContentBase {
    COMPONENT(ItemDayContent, ViewPopupContentBase)
public:
    static void ShowPopup();
};

namespace Lumeth {

class ItemDayButton : public SceneBehaviour {
    COMPONENT(ItemDayButton, SceneBehaviour)
public:
    Ref<Vyxo::CustomGUI::VyxoButton> button;  // its first image shows the type

    void OnStart() override;
    void OnClick();
};

}  // namespace Lumeth
}  // namespace Ovra
