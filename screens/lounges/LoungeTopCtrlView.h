// The entry to the lounges, never visible: opens the chat for members, and for others the screen to find lounges.
#pragma once
#include "shell/views/ViewBase.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {

class LoungeTopCtrlView : public ViewBase {
    COMPONENT(LoungeTopCtrlView, ViewBase)
protected:
    Routine OnInitialize() override;

private:
    Routine CheckLounge();
    void TellMaintenance();
    Routine OpenNextScreen();

    Ovra::ViewType defaultNextView_ = Ovra::ViewType::LoungeTop;
    Connection::GetSelfLoungeReply loungeArg_;  // handed on
    bool returnFlg_ = false;                    // on the way back
};

}  // namespace Ovra::Lumeth
