#include "screens/lounges/LoungeSideMenu.h"

#include "engine/draw/Screen.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "screens/lounges/LoungeCommonTextContent.h"
#include "screens/lounges/LoungeDetailArgs.h"
#include "screens/lounges/LoungeWays.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"

using namespace Ovra;
using Vyxo::GetGUI;

namespace {
constexpr float MoveTime = 0.2f;
}

Ref<LoungeSideMenu> LoungeSideMenu::Open(SceneObject* blueprint, SceneObject* screen, StartType startType, ButtonType buttonType, const LoungeStatus& lounge) {
    SceneObject* menu = Clone(blueprint, screen);
    KeepScale(*menu, [] { return std::min(Screen::Width() / Screen::UnitsWide, 1.0f); });  // a narrower screen has less room beside its rows
    menu->SetActive(true);
    const Ref<LoungeSideMenu> behaviour = menu->Get<LoungeSideMenu>();
    behaviour->Initialize(startType, buttonType, lounge);
    return behaviour;
}

void LoungeSideMenu::Initialize(StartType starttype, ButtonType buttonType, const LoungeStatus& myLoungeStatus) {
    _dataLoungeStatus = myLoungeStatus;
    _startType = starttype;
    _buttonType = buttonType;
    SetButton();
    if (_buttonType != ButtonType::NoMember) SetMemberNew();
}

void LoungeSideMenu::SetLounge(const LoungeStatus& lounge) {
    _dataLoungeStatus = lounge;
    _startType = StartType::None;
    SetButton();
}

bool LoungeSideMenu::IsMasterAbsent(const LoungeStatus& lounge, DateTime now) {
    return (now - TimeUtility::GetDateTime(lounge.master_user_summary.last_login_date)).Days() >= 7;
}

void LoungeSideMenu::SetButton() {
    if (_startType != StartType::None) {
        bMenuOpen = _startType == StartType::Open;
        GetGUI(irListButton).SetActive(bMenuOpen);
        GetGUI(irOpenButtonArrow).SetRotateY(bMenuOpen ? 180 : 0);
        GetGUI(this).AnimFade(0, 1, MoveTime);
    }
    const char* own = _buttonType == ButtonType::NoChat ? "ListButton_2" : _buttonType == ButtonType::NoMember ? "ListButton_3" : _buttonType == ButtonType::NoDetail ? "ListButton_1" : nullptr;
    if (own) {
        const auto button = GetGUI(irListButton, own).VyxoButton;
        button->SetEnable(false);
        button->Refresh();
    }
    const bool isAbsent = IsMasterAbsent(_dataLoungeStatus, TimeUtility::GetNowTime());
    if (isAbsent) irListNew->SetActive(true);
    GetGUI(irListButton, "ListButton_5").SetActive(isAbsent);
}

void LoungeSideMenu::SetMemberNew() {
    if (TimeUtility::GetNewIconTimeStamp(TimeUtility::NewIconTimeStampType::LoungeRequest) >=
        GameData::Instance()->GetLastUpdateDate(Ovra::Connection::LastUpdateDateType::LoungeApply))
        return;
    GetGUI(irListButton, "ListButton_3/New").SetActive(true);
    irListNew->SetActive(true);
}

// ---- opening and leaving ----

void LoungeSideMenu::onClickOpenButton() { ShowList(!bMenuOpen); }

void LoungeSideMenu::ShowList(bool isOpen) {
    bMenuOpen = isOpen;
    const auto list = GetGUI(irListButton);
    GetGUI(irOpenButtonArrow).SetRotateY(isOpen ? 180 : 0);
    list.DestroyAllOneshotAnimationController();
    if (isOpen) {
        list.SetActive(true);
        list.AnimFade(0, 1, MoveTime);
    } else {
        list.AnimFadeTo(0, MoveTime, 0, {}, [list] { list.SetActive(false); });
    }
}

void LoungeSideMenu::DestroySideMenu(std::function<void()> argAction) {
    const bool isLeaving = bool(_myCallback);
    _myCallback = std::move(argAction);
    if (isLeaving) return;
    GetGUI(this).AnimFadeTo(0, MoveTime, 0, {}, [self = Ref(this)] {
        const auto next = self->_myCallback;
        Destroy(self->Host());
        next();
    });
}

void LoungeSideMenu::onClickLoungeDetail() {
    Lumeth::LoungeDetailArgs details;
    details._detailType = Lumeth::LoungeDetailArgs::LoungeDetailType::SideMenu;
    details._loungeStatus = _dataLoungeStatus;
    DestroySideMenu([details] { ViewManager::Instance()->JumpView(ViewType::LoungeDetailInfo, details); });
}

void LoungeSideMenu::onClickLoungeChat() {
    DestroySideMenu([] { ViewManager::Instance()->JumpView(ViewType::LoungeChatTop); });
}

void LoungeSideMenu::onClickLoungeMember() {
    DestroySideMenu([lounge = _dataLoungeStatus] { ViewManager::Instance()->JumpView(ViewType::LoungeMemberList, lounge); });
}

// ---- another master ----

void LoungeSideMenu::onClickMaster() {
    LoungeCommonTextContent::ShowPopup(LoungeCommonTextContent::PopupType::Master, _dataLoungeStatus.lounge_id,
                                       [self = Ref(this)](int, const LoungeActionResult& result) {
                                           if (self && result.endTransmission) self->StartRoutine(self->_CheckLounge());
                                       });
}

Routine LoungeSideMenu::_CheckLounge() {
    const TouchLock lock;
    if (const auto reply = co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::GetSelfLounge, Lumeth::LoungeWays::GetError)) {
        irListNew->SetActive(false);
        SetLounge(reply->lounge);
    }
    if (MasterCallback) MasterCallback();
}

DESCRIBE(LoungeSideMenu, FIELDS(irListButton, irListNew, irOpenButtonArrow),
         HANDLERS(onClickOpenButton, onClickLoungeDetail, onClickLoungeChat, onClickLoungeMember, onClickMaster))
