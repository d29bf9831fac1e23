// The lounges that have invited the player.
#pragma once
#include "shell/views/ViewBase.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra::Lumeth {

class LoungeInviteListView : public ViewBase {
    COMPONENT(LoungeInviteListView, ViewBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<SceneObject> irGoNothing;

    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iSelf);
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;

private:
    using LoungeStatus = Connection::LoungeStatus;

    Routine LoungeReload();
    void OnClickLoungeDetail(const LoungeStatus& lounge);
    Routine Join(LoungeStatus lounge);
    Routine Decline(LoungeStatus lounge);

    std::vector<LoungeStatus> lounges_;
    std::vector<std::string> known_;  // ids of the lounges listed at the player's previous visit; all others are marked as new
};

}  // namespace Ovra::Lumeth
