/*
 * Shows one lounge and offers the player what their own standing allows. Loading fills
 * dataLoungeStatus_ with the shown lounge and dataSelfLounge_ with the player's own; the texts
 * come from the first, and ActionFor compares both to choose the button. Pressing it runs a
 * LoungeCommonTextContent popup, after which the view either leaves or loads both again. The
 * master's edits go through SettingEdit, which replaces dataLoungeStatus_ with the server's reply;
 * the screen follows once the message about the change is answered.
 */
#include "screens/lounges/LoungeDetailInfoView.h"

#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/community/NameSettingContent.h"
#include "screens/community/ProducerRow.h"
#include "screens/lounges/LoungeChatNoticeContent.h"
#include "screens/lounges/LoungeConditions.h"
#include "screens/lounges/LoungeSearchConditionContent.h"
#include "screens/lounges/LoungeSideMenu.h"
#include "screens/lounges/LoungeWays.h"
#include "shell/views/UIHeader.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "wire/ErrorCodes.h"

namespace Ovra::Lumeth {

using Connection::Error, Connection::GetLoungeListArgs, Connection::GetSelfLoungeReply;
using Connection::LoungeApprovalType, Connection::LoungeStatus, Connection::LoungeUserState;
using Connection::SetLoungeInfoArgs;
using DetailType = LoungeDetailArgs::LoungeDetailType;
using Vyxo::GetGUI;

// ---- reading ----

Routine LoungeDetailInfoView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    const auto* args = Given<LoungeDetailArgs>();
    if (args) {
        paramLoungeDetailArgs_ = *args;
        co_await _GetSearchLoungeFromId(args->_loungeStatus.lounge_id);
    }
    // The application may have been accepted since the player last saw it. There is then no
    // waiting application to show, so the view goes to the lounge's top instead.
    const bool isAccepted = dataSelfLounge_ && dataSelfLounge_->lounge_user.lounge_user_state == LoungeUserState::Accepted;
    const bool isApplicationOver = isAccepted && paramLoungeDetailArgs_._detailType == DetailType::Applying;
    // The id is empty if the view was opened without arguments, if the lounge wasn't found, or if
    // the first request failed.
    if (dataLoungeStatus_.lounge_id.empty() || isApplicationOver) {
        JumpView(Ovra::ViewType::LoungeTopCtrl);
        co_return;
    }
    SetLoungeStatusParameter();
    SetButtonSettingFromArgs();
}

// The id is taken by value, so the routine keeps its own copy while it waits for the two replies.
Routine LoungeDetailInfoView::_GetSearchLoungeFromId(std::string id) {
    const TouchLock lock;
    const auto manager = ConnectionManager::Instance();
    const auto onError = [this](int code) {
        // Clearing the status is how callers learn that the lounge is gone: they test for an empty
        // id. Any other error keeps the lounge loaded before, so a failed reload still has
        // something to show.
        if (code == Error::LoungeNotFound) dataLoungeStatus_ = {};
        return true;
    };
    const auto shown = co_await manager->Request([&](auto& connection) { return connection.GetLounge({.lounge_id = id}); }, onError);
    if (shown) dataLoungeStatus_ = shown->lounge;
    // Reset first, so that an old reply can't pass for a new one if the call fails. The handler's
    // return value also relies on it.
    dataSelfLounge_.reset();
    const auto own = co_await manager->Request(&Connection::ServerCalls::GetSelfLounge, [this](int code) {
        // Having no lounge is a normal answer, not a failure: the empty reply stored here lets
        // ActionFor offer to join. The handler then returns false; for other codes dataSelfLounge_
        // is still nullopt and it returns true.
        if (code == Error::LoungeUnattached) dataSelfLounge_.emplace();
        return !dataSelfLounge_;
    });
    if (own) dataSelfLounge_ = *own;
}

Routine LoungeDetailInfoView::Reload() {
    co_await _GetSearchLoungeFromId(paramLoungeDetailArgs_._loungeStatus.lounge_id);
    if (dataLoungeStatus_.lounge_id.empty()) {  // the lounge no longer exists
        JumpView(Ovra::ViewType::LoungeTopCtrl);
        co_return;
    }
    SetLoungeStatusParameter();
    SetButtonSettingFromArgs();
    // SetButtonSettingFromArgs only stores the two keys, so the header on screen has to be given
    // the new texts here. After an application, for example, the title changes from
    // lounge_info_title to lounge_application_00.
    const auto header = UIManager::Instance()->Header;
    header->SetTitleText(TextOf(HeaderTitleKey));
    header->SetTitleExplanationText(TextOf(HeaderExplanationKey));
}

Routine LoungeDetailInfoView::OnBeginView() {
    using Menu = LoungeSideMenu;
    // For a view opened from elsewhere, sideMenu_ stays null.
    if (paramLoungeDetailArgs_._detailType == DetailType::SideMenu) {
        sideMenu_ = Menu::Open(irSideBlueprint.Get(), Host(), Menu::StartType::Open, Menu::ButtonType::NoDetail, dataLoungeStatus_);
        // Reloads the player's own status as well as the lounge, as the button and the edit
        // buttons depend on who is master.
        sideMenu_->MasterCallback = [this] { StartRoutine(Reload()); };
    }
    // A deleted lounge that the server still returns is shown, unlike one that isn't found, but
    // ActionFor gives it no button.
    if (dataLoungeStatus_.is_deleted) KeyPopup::Show("common_popup_error_title", "lounge_error_04", MessagePopupButtonType::Ok);
    co_return;
}

// ---- showing ----

void LoungeDetailInfoView::SetLoungeStatusParameter() {
    const LoungeStatus& lounge = dataLoungeStatus_;
    const DateTime created = TimeUtility::LocalTime(lounge.create_date);
    GetGUI(irHeader, "Name").SetText(lounge.name);
    GetGUI(irHeader, "MasterName").SetText(lounge.master_user_summary.name);
    GetGUI(irLine1, "PlayStyle/Text").SetText(TextOf(KeyOf(lounge.play_style_type)));
    GetGUI(irLine1, "Approval/Text").SetText(TextOf(KeyOf(lounge.approval_type)));
    GetGUI(irLine1, "Mood/Text").SetText(TextOf(KeyOf(lounge.mood_type)));
    GetGUI(irLine2, "StartDate/Text").SetText(TextOfTime("common_unit_015", created));
    GetGUI(irLine2, "Member/Text").SetText(TextOf("common_value_0s1", lounge.lounge_user_count, lounge.lounge_user_limit_count));
    GetGUI(irLine2, "loungeId/Text").SetText(lounge.search_id);
    GetGUI(irComment, "Text").SetText(lounge.comment);
    // The menu was given its lounge when it opened, so it needs each later change. On the first
    // call, from OnInitialize, it doesn't exist yet.
    if (sideMenu_) sideMenu_->SetLounge(lounge);
}

// The order of the checks matters, as each relies on those before it. Say the player belongs to
// lounge A: viewing B gives no button, viewing A gives Out, or Breakup for its master. If the
// player has only applied to A, viewing A gives Leave with hasApplied set, and viewing B still
// gives Join or Apply.
LoungeDetailInfoView::Action LoungeDetailInfoView::ActionFor(const LoungeStatus& lounge, const GetSelfLoungeReply& self, DetailType from) {
    const bool isFree = lounge.approval_type == LoungeApprovalType::Free;
    const Action enter{isFree ? PopupType::Join : PopupType::Apply, isFree ? "lounge_info_btn_00" : "lounge_info_btn_01"};
    const LoungeUserState state = self.lounge_user.lounge_user_state;
    // Comes first, so that even the master of a deleted lounge gets no button.
    if (lounge.is_deleted) return {};
    if (self.lounge.lounge_id.empty()) return enter;
    // Only a membership elsewhere prevents entering; an application or invitation to another
    // lounge doesn't.
    if (self.lounge.lounge_id != lounge.lounge_id) return state == LoungeUserState::Accepted ? Action() : enter;
    if (state == LoungeUserState::Applying) return {PopupType::Leave, "lounge_info_btn_02", false, true};
    if (state != LoungeUserState::Accepted) return enter;  // the player is invited
    // Coming from FriendList, the master still gets the button for Breakup, but isMaster stays
    // false and hides the edit buttons.
    if (self.lounge_user.is_master) return {PopupType::Breakup, "lounge_info_btn_04", from != DetailType::FriendList};
    return {PopupType::Out, "lounge_info_btn_03"};
}

void LoungeDetailInfoView::SetButtonSettingFromArgs() {
    // If the player's own status couldn't be loaded, the default Action hides the button, the edit
    // buttons and irApply.
    const Action action = dataSelfLounge_ ? ActionFor(dataLoungeStatus_, *dataSelfLounge_, paramLoungeDetailArgs_._detailType) : Action();
    irApply->SetActive(action.hasApplied);
    HeaderTitleKey = action.hasApplied ? "lounge_application_00" : "lounge_info_title";
    HeaderExplanationKey = action.hasApplied ? "lounge_application_01" : "";
    for (const char* edit : {"NameChangeBtn", "ConditionChangeBtn", "CommentChangeBtn"}) GetGUI(irButton, edit).SetActive(action.isMaster);
    const auto button = GetGUI(irButton, "DetailBtn");
    button.SetActive(action.type != PopupType::None);
    // The type is copied into the callback, because `action` is gone by the time the button is
    // pressed.
    if (action.type != PopupType::None)
        ProducerRow::SetButton(button, action.textKey, [this, type = action.type] { StartRoutine(ChangeStatus(type)); });
}

Routine LoungeDetailInfoView::ChangeStatus(PopupType type) {
    const LoungeActionResult result = co_await LoungeCommonTextContent::Run(type, dataLoungeStatus_.lounge_id);
    if (!result.endTransmission) co_return;
    // Success alone is no reason to leave: taking back an application succeeds too, but the lounge
    // can still be viewed, and reloading brings back the button to enter. Joining is recognised by
    // endStatus instead: Accepted leaves the view, while an application that still waits reloads
    // it and shows irApply.
    const bool hasLeft = result.Success && (type == PopupType::Out || type == PopupType::Breakup);
    if (hasLeft || result.endStatus == LoungeUserState::Accepted) JumpView(Ovra::ViewType::LoungeTopCtrl);
    else co_await Reload();
}

// ---- the master's changes ----

SetLoungeInfoArgs LoungeDetailInfoView::PresentInfo() const {
    const LoungeStatus& lounge = dataLoungeStatus_;
    // SetLoungeInfo takes all settings together, so each edit starts from the present ones and
    // replaces only its own. The values are matched by position and must keep the order of the
    // fields in SetLoungeInfoArgs.
    return {lounge.name, lounge.play_style_type, lounge.mood_type, lounge.approval_type, lounge.comment, lounge.lounge_history_control_list};
}

void LoungeDetailInfoView::ClickNameChangeButton() {
    const auto content = PopupManager::Instance()->ShowContent<NameSettingContent>("Lounge/LoungeNameSettingContent");
    if (!content) return;
    content->InputName = dataLoungeStatus_.name;
    content->Send = [this](const std::string& name) {
        // Read when the name is sent, not when the popup opens, so the other settings are the
        // latest ones known here.
        auto info = PresentInfo();
        info.name = name;
        return SettingEdit(std::move(info));
    };
    // The message waits until the input popup is destroyed, and a cancelled edit shows none.
    content->Window->OnDestroyCallback = [this](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) TellChange("lounge_chenge_10");
    };
}

void LoungeDetailInfoView::ClickCommentEditButton() {
    const auto content = PopupManager::Instance()->ShowContent<CommentSettingContent>("Lounge/LoungeIntroductionCommentContent");
    if (!content) return;
    content->InputComment = dataLoungeStatus_.comment;
    // Works like the change of name, with only the comment replaced.
    content->Send = [this](const std::string& comment) {
        auto info = PresentInfo();
        info.comment = comment;
        return SettingEdit(std::move(info));
    };
    content->Window->OnDestroyCallback = [this](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) TellChange("lounge_chenge_11");
    };
}

void LoungeDetailInfoView::ClickSettingEditButton() {
    // This popup hands back the chosen conditions and leaves the sending to the view, whereas the
    // popups for name and comment are given a Send function.
    LoungeSettingContent::ShowPopup(dataLoungeStatus_, [this](const GetLoungeListArgs& conditions, const LoungeSettingContent::Notes& notes) {
        auto info = PresentInfo();
        info.approval_type = conditions.approval_type;
        info.mood_type = conditions.mood_type;
        info.play_style_type = conditions.play_style_type;
        info.lounge_history_control_list = notes;
        // The callback is no coroutine and can't wait for the reply itself, so ChangeConditions
        // does.
        StartRoutine(ChangeConditions(std::move(info)));
    });
}

Routine LoungeDetailInfoView::ChangeConditions(SetLoungeInfoArgs arg) {
    if (co_await SettingEdit(std::move(arg))) TellChange("lounge_chenge_12");
}

// Takes the settings by value, as the routine outlives the local `info` of the callbacks that
// start it.
RoutineOf<bool> LoungeDetailInfoView::SettingEdit(SetLoungeInfoArgs arg) {
    const TouchLock lock;
    const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.SetLoungeInfo(arg); });
    // The next edit thus builds on what the server returned. A refused change leaves the status as
    // it was.
    if (reply) dataLoungeStatus_ = reply->lounge;
    co_return bool(reply);
}

void LoungeDetailInfoView::TellChange(std::string_view textKey) {
    // The new values are drawn only when the player answers the message; until then the screen
    // shows the old ones.
    KeyPopup::Show("", textKey, MessagePopupButtonType::Ok, {}, [this](PopupAnswer) {
        SetLoungeStatusParameter();
        SetButtonSettingFromArgs();
        return true;
    });
}

void LoungeDetailInfoView::ClickChatNoticeButton() {
    const auto content = PopupManager::Instance()->ShowContent<LoungeChatNoticeContent>("Lounge/LoungeChatNoticeContent");
    if (content) content->_paramLoungeStatus = dataLoungeStatus_;
}

// ---- the way back ----

void LoungeDetailInfoView::OnClickViewReturn() {
    const auto& stack = ViewManager::Instance()->GetViewStack();
    // An empty stack counts as coming from LoungeTop.
    const auto before = stack.empty() ? Ovra::ViewType::LoungeTop : stack.back();
    if (before == Ovra::ViewType::LoungeTop) LoungeWays::ReturnToEntry();
    else ReturnView(before == Ovra::ViewType::Profile ? paramLoungeDetailArgs_.Args1 : std::any());
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeDetailInfoView, FIELDS(irHeader, irLine1, irLine2, irComment, irButton, irSideBlueprint, irApply),
         HANDLERS(ClickNameChangeButton, ClickCommentEditButton, ClickSettingEditButton, ClickChatNoticeButton))
