/*
 * Runs a menu that fades in and out over a lounge screen. Open clones it and passes the start
 * state to Initialize, which stores the lounge, sets up the buttons and, for menus that need it,
 * starts a loop that looks for applicants. The buttons that lead to another screen go through
 * DestroySideMenu, so the jump comes after the fade and the removal of the menu. Taking over as
 * master ends in SetLounge, which refreshes the buttons but leaves the list open or closed as it
 * was.
 */
#include "screens/lounges/LoungeSideMenu.h"

#include "catalog/ProfileUtility.h"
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
#include "wire/Account.h"

using namespace Ovra;
using Vyxo::GetGUI;

namespace {
constexpr float MoveTime = 0.2f;
}

Ref<LoungeSideMenu> LoungeSideMenu::Open(SceneObject* blueprint, SceneObject* screen, StartType startType, ButtonType buttonType,
                                         const LoungeStatus& lounge) {
    SceneObject* menu = Clone(blueprint, screen);
    KeepScale(*menu, [] { return std::min(Screen::Width() / Screen::UnitsWide, 1.0f); });  // narrow screens have less room beside the rows
    menu->SetActive(true);
    const Ref<LoungeSideMenu> behaviour = menu->Get<LoungeSideMenu>();
    behaviour->Initialize(startType, buttonType, lounge);
    return behaviour;
}

void LoungeSideMenu::Initialize(StartType startType, ButtonType buttonType, const LoungeStatus& myLoungeStatus) {
    dataLoungeStatus_ = myLoungeStatus;
    startType_ = startType;
    buttonType_ = buttonType;
    SetButton();
    // The mark for applicants sits on ListButton_3, the button that NoMember disables, so such a
    // menu has no use for the watch.
    if (buttonType_ != ButtonType::NoMember) StartRoutine(WatchApplicants());
}

void LoungeSideMenu::SetLounge(const LoungeStatus& lounge) {
    dataLoungeStatus_ = lounge;
    // With None, SetButton skips its opening part: the list stays as the player left it and the
    // menu doesn't fade in again.
    startType_ = StartType::None;
    SetButton();
}

bool LoungeSideMenu::IsMasterAbsent(const LoungeStatus& lounge, DateTime now) {
    const std::string& last = lounge.master_user_summary.last_login_date;
    // The minimal date is ruled out first, since its distance from now would be far more than a
    // week. A login 7 days ago counts as absent, one 6 days ago doesn't.
    return !TimeUtility::IsDateTimeMinValue(last) && (now - TimeUtility::GetDateTime(last)).Days() >= 7;
}

void LoungeSideMenu::SetButton() {
    if (startType_ != StartType::None) {
        bMenuOpen_ = startType_ == StartType::Open;
        GetGUI(irListButton).SetActive(bMenuOpen_);
        GetGUI(irOpenButtonArrow).SetRotateY(bMenuOpen_ ? 180 : 0);
        GetGUI(this).AnimFade(0, 1, MoveTime);
    }
    // At most one button is disabled. None, All and NoGallary give null here and leave the buttons
    // alone.
    const char* own = buttonType_ == ButtonType::NoChat     ? "ListButton_2"
                      : buttonType_ == ButtonType::NoMember ? "ListButton_3"
                      : buttonType_ == ButtonType::NoDetail ? "ListButton_1"
                                                            : nullptr;
    if (own) {
        const auto button = GetGUI(irListButton, own).VyxoButton;
        button->SetEnable(false);
        button->Refresh();
    }
    const bool isAbsent = IsMasterAbsent(dataLoungeStatus_, TimeUtility::GetNowTime());
    // Only ever switched on here, because the same mark also announces applicants and must not
    // vanish just because the master is present.
    if (isAbsent) irListNew->SetActive(true);
    GetGUI(irListButton, "ListButton_5").SetActive(isAbsent);
}

bool LoungeSideMenu::IsMaster(const LoungeStatus& lounge) {
    const auto self = ProfileUtility::GetSelf();
    // While the player's own profile isn't available, the answer is false.
    return self && self->user_id == lounge.master_user_summary.user_id;
}

// Marks new applicants. For the master it also asks the server for news, which only the home does by itself.
Routine LoungeSideMenu::WatchApplicants() {
    constexpr double SecondsBetweenLooks = 60;
    // The first look covers news that came before the menu subscribed below.
    SetMemberNew();
    GameData::Instance()->onNews.Add(this, [this] { SetMemberNew(); });
    for (;;) {
        // Checked anew in each round, because SetLounge can bring a different master while the
        // loop is running.
        if (IsMaster(dataLoungeStatus_)) GameData::Instance()->AskForNews();
        co_await Seconds(SecondsBetweenLooks);
    }
}

void LoungeSideMenu::SetMemberNew() {
    // Equal times count as seen: with a stamp of 12:00, an application at 12:00 shows nothing and
    // one at 12:01 shows the marks. This method never takes the marks away.
    if (TimeUtility::GetNewIconTimeStamp(TimeUtility::NewIconTimeStampType::LoungeRequest) >=
        GameData::Instance()->GetLastUpdateDate(Ovra::Connection::LastUpdateDateType::LoungeApply))
        return;
    GetGUI(irListButton, "ListButton_3/New").SetActive(true);
    irListNew->SetActive(true);
}

// ---- opening and leaving ----

void LoungeSideMenu::onClickOpenButton() { ShowList(!bMenuOpen_); }

void LoungeSideMenu::ShowList(bool isOpen) {
    bMenuOpen_ = isOpen;
    const auto list = GetGUI(irListButton);
    GetGUI(irOpenButtonArrow).SetRotateY(isOpen ? 180 : 0);
    // Ends a fade that is still running. Otherwise the end of a closing fade would hide a list
    // that the player has just opened again.
    list.DestroyAllOneshotAnimationController();
    if (isOpen) {
        list.SetActive(true);
        list.AnimFade(0, 1, MoveTime);
    } else {
        // The list stays active until the fade has ended, or it would disappear at once.
        list.AnimFadeTo(0, MoveTime, 0, {}, [list] { list.SetActive(false); });
    }
}

// Only the first call starts the fade; a later one during the fade just replaces the action, so
// the last choice wins. The action must not be empty, because a filled myCallback_ is the sign
// that the menu is leaving, and calling an empty one would throw.
void LoungeSideMenu::DestroySideMenu(std::function<void()> argAction) {
    const bool isLeaving = bool(myCallback_);
    myCallback_ = std::move(argAction);
    if (isLeaving) return;
    GetGUI(this).AnimFadeTo(0, MoveTime, 0, {}, [self = Ref(this)] {
        // Copied out first, so that the call after Destroy no longer relies on a member of the
        // menu.
        const auto next = self->myCallback_;
        Destroy(self->Host());
        next();
    });
}

void LoungeSideMenu::onClickLoungeDetail() {
    Lumeth::LoungeDetailArgs details;
    details._detailType = Lumeth::LoungeDetailArgs::LoungeDetailType::SideMenu;
    details._loungeStatus = dataLoungeStatus_;
    // The lambda keeps its own copy of the details, as it runs when the menu is already gone.
    DestroySideMenu([details] { ViewManager::Instance()->JumpView(ViewType::LoungeDetailInfo, details); });
}

void LoungeSideMenu::onClickLoungeChat() {
    DestroySideMenu([] { ViewManager::Instance()->JumpView(ViewType::LoungeChatTop); });
}

void LoungeSideMenu::onClickLoungeMember() {
    DestroySideMenu([lounge = dataLoungeStatus_] { ViewManager::Instance()->JumpView(ViewType::LoungeMemberList, lounge); });
}

// ---- another master ----

void LoungeSideMenu::onClickMaster() { StartRoutine(BecomeMaster()); }

Routine LoungeSideMenu::BecomeMaster() {
    const LoungeActionResult result = co_await LoungeCommonTextContent::Run(LoungeCommonTextContent::PopupType::Master, dataLoungeStatus_.lounge_id);
    // Without endTransmission, the lounge isn't fetched again and MasterCallback isn't called.
    if (result.endTransmission) co_await _CheckLounge();
}

Routine LoungeSideMenu::_CheckLounge() {
    const TouchLock lock;
    if (const auto reply = co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::GetSelfLounge, Lumeth::LoungeWays::GetError)) {
        // Must come before SetLounge, whose SetButton can switch the mark on but not off.
        irListNew->SetActive(false);
        SetLounge(reply->lounge);
    }
    // Called even if the request brought no reply, so the screen can't take it as proof of a new
    // master.
    if (MasterCallback) MasterCallback();
}

DESCRIBE(LoungeSideMenu, FIELDS(irListButton, irListNew, irOpenButtonArrow),
         HANDLERS(onClickOpenButton, onClickLoungeDetail, onClickLoungeChat, onClickLoungeMember, onClickMaster))
