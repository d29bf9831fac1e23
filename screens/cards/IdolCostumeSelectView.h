// Lets the player choose one of an idol's costumes. Returns it to the screen that opened this one.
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
    bool footerJump_ = true;  // false once this screen returns to the one that opened it
};

}  // namespace Ovra::Lumeth
