// The screen for players without a lounge: they create one, search for one, or see their application and invitations.
#pragma once
#include "shell/views/ViewBase.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra::Lumeth {

class LoungeTopView : public ViewBase {
    COMPONENT(LoungeTopView, ViewBase)
public:
    enum class Menu { None = -1, Create, Join, Apply, Invite, Num };

    Ref<SceneObject> irNaviT_;
    std::vector<Ref<Vyxo::CustomGUI::VyxoButton>> irButtonList_;  // indexed by Menu; the last one has a mark "New"

    void OnMenuBtn(int iMenuId);
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;

private:
    Routine GetSelfLounge();
    void SetButtons();

    Connection::GetSelfLoungeReply dataGetSelfLoungeReply_;
};

}  // namespace Ovra::Lumeth
