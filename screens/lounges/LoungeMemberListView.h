// The members of the player's lounge and the applicants. The lounge's master manages both here.
#pragma once
#include "assets/SpritePack.h"
#include "engine/core/DateTime.h"
#include "screens/lounges/LoungeCommonContent.h"
#include "screens/lounges/LoungeSideMenu.h"
#include "shell/views/ViewBase.h"

namespace Vyxo {
class VyxoGUI;
}
namespace Vyxo::CustomGUI {
class VyxoButton;
class VyxoScroll;
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra::Lumeth {

class LoungeMemberListView : public ViewBase {
    COMPONENT(LoungeMemberListView, ViewBase)
public:
    enum class OrderType { None = -1, DESC, ASC, Num };

    Ref<SceneObject> goName, goNothing, goCounter, irSideBlueprint, irNewTab;
    Ref<Vyxo::CustomGUI::VyxoButton> goSortButton;
    Ref<Vyxo::CustomGUI::VyxoToggle> goOrderButton;
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> vyxoTabGroup;  // 0: members, 1: applicants

    void OnClickTab();
    void OnClickSort();
    void OnClickOrder();
    void RefreshMemberElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;

private:
    using PopupType = LoungeCommonContent::PopupType;

    Routine GetMember();
    RoutineOf<std::vector<FriendParameter>> GetUserList(Connection::LoungeUserState state);
    Routine _CheckLounge();
    Routine MemberReload();
    void TabRefresh(bool init);
    void ShowActions(const Vyxo::VyxoGUI& row, const FriendParameter& who);
    void SetAction(const Vyxo::VyxoGUI& button, const char* textKey, PopupType type, const FriendParameter& who);
    Routine Act(PopupType type, FriendParameter who);
    bool IsMaster() const { return LoungeSideMenu::IsMaster(myLoungeStatus_); }
    bool IsNew(const FriendParameter& applicant) const;
    bool GetError(int eCode);

    struct Order {
        FriendSort sort = FriendSort::Plv;
        OrderType type = OrderType::ASC;
        int tab = 0;
    };
    Order& Chosen() { return Remembered<Order>(); }
    bool IsMemberTab() { return Chosen().tab == 0; }

    std::vector<FriendParameter> members_, applicants_;
    Connection::LoungeStatus myLoungeStatus_;
    Ref<LoungeSideMenu> sideMenu_;
    Asset<SpritePack> pRankSpritePack_;
    bool bTabNew_ = false;     // somebody applied after newDate_, and the master hasn't seen it yet
    DateTime newDate_;         // applications up to this time were seen on an earlier visit
    DateTime applicantsDate_;  // when the list of applicants was fetched
};

}  // namespace Ovra::Lumeth
