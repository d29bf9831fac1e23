// The way into the lounges, never seen itself: a member goes on to her chat, anybody else to the screen where lounges are found.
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
    Routine LeadOn();

    Ovra::ViewType defaultNextView_ = Ovra::ViewType::LoungeTop;
    Connection::GetSelfLoungeReply loungeArg_;  // handed on
    bool returnFlg_ = false;                    // on the way back
};

}  // namespace Ovra::Lumeth
