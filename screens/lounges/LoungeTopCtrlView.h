// The entry to the lounges, never visible: opens the chat for members of a lounge, else LoungeTopView. During maintenance, opens neither.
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
    Connection::GetSelfLoungeReply loungeArg_;  // passed to the next screen
    bool returnFlg_ = false;                    // the player comes back from a lounge screen
};

}  // namespace Ovra::Lumeth
