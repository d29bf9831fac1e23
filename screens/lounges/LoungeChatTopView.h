// The chat of a lounge. The newest messages are at the bottom, and are loaded automatically.
#pragma once
#include "screens/lounges/LoungeChat.h"
#include "shell/views/ViewBase.h"

class LoungeSideMenu;

namespace Vyxo {
class VyxoGUI;
}
namespace Vyxo::CustomGUI {
class VyxoButton;
class VyxoScroll;
}  // namespace Vyxo::CustomGUI

namespace Ovra::Lumeth {

class LoungeChatTopView : public ViewBase {
    COMPONENT(LoungeChatTopView, ViewBase)
public:
    static constexpr float RefreshSeconds = 5;

    Ref<SceneObject> irSideBlueprint, irHeader, irHeaderTimer;  // irHeaderTimer: the day of the first visible row, while the list moves
    Ref<SceneObject> irActions, irHiddenButton;                 // irActions moves up when the footer appears; irHiddenButton shows the footer
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<Vyxo::CustomGUI::VyxoButton> goButton;  // on the same object as the list: pressing the list hides the footer

    void onClickFooterOn();
    void ClickCommentEditButton();
    void ClickStampButton();
    void RefreshChatElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;
    void OnUpdate() override;

private:
    Routine _CheckLounge();
    bool GetError(int eCode);
    // The next older page; the first call returns the newest page.
    RoutineOf<std::shared_ptr<Connection::GetLoungeChatListReply>> _GetLoungeComment();
    RoutineOf<bool> _SendComment(Connection::SendLoungeChatArgs arg);
    Routine GetOlder();
    Routine GetNewest();

    void onClickFooterOff();
    void SetFooter(bool isShown);
    void ShowDay();
    void ScrollReload(bool toEnd);
    bool IsAtEnd() const;
    void ShowComment(const Vyxo::VyxoGUI& element, const ChatData& row) const;

    Ref<LoungeSideMenu> sideMenu_;
    Connection::GetSelfLoungeReply dataGetSelfLoungeReply_;
    LoungeChat chat_;
    std::vector<ChatData> chatViewDataList_;
    std::string masterUserId_;
    bool enableFooter_ = false, hasLeft_ = false;
    float lastPosition_ = 0;
    DateTime today_;  // the day whose messages the list shows under "Today"
};

}  // namespace Ovra::Lumeth
