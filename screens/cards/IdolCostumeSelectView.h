// Picks one of an idol's costumes, and hands it back to the screen that asked.
#pragma once
#include "screens/cards/CostumeListDisplay.h"
#include "screens/cards/PickerParams.h"
#include "shell/views/ViewBase.h"
#include "ui/controls/VyxoSwipe.h"

namespace Ovra::Lumeth {

class IdolCostumeSelectView : public ViewBase {
    COMPONENT(IdolCostumeSelectView, ViewBase)
public:
    using SendParam = CostumeSelectSendParam;
    using ReceiveParam = CostumeSelectReceiveParam;

    Ref<CostumeListDisplay> mDisplay;

    void OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection);
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnTerminate() override;

private:
    void _OnSelectCostume(const CostumeParam& costume);
    void Return(int costumeId);

    SendParam param_;
    bool footerJump_ = true;  // the player leaves for another screen than the caller's
};

}  // namespace Ovra::Lumeth
