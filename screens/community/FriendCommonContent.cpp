#include "screens/community/FriendCommonContent.h"

#include "frame/data/TextManager.h"
#include "frame/popups/FollowWith.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/community/ProducerRow.h"
#include "screens/missions/MissionCompleteContent.h"
#include "ui/core/Extensions.h"
#include "wire/ErrorCodes.h"

namespace Ovra {

using Connection::FriendState;
using Vyxo::GetGUI;

static constexpr PopupAnswer RejectButton{2}, ApproveButton{3};

struct FriendCommonContent::Action {
    const char *title, *message, *doneTitle, *doneMessage;
    int goodError;  // this error counts as success, since it means that nothing is left to do
    FriendState leaves;
};

const FriendCommonContent::Action& FriendCommonContent::ActionOf(PopupType type) {
    static const Action actions[int(PopupType::Num)] = {
        {"community_f_popup_301", "community_f_popup_302", "community_f_popup_303", "community_f_popup_304",
         Connection::Error::FriendAlreadyDeleted, FriendState::None},
        {"community_f_popup_401", "community_f_popup_402", "community_f_popup_403", "community_f_popup_404",
         Connection::Error::FriendAlreadyDeleted, FriendState::None},
        {"community_f_popup_501", "community_f_popup_502", "community_f_popup_503", "community_f_popup_504", 0, FriendState::Accepted},
        {"community_f_popup_601", "community_f_popup_602", "community_f_popup_603", "community_f_popup_604",
         Connection::Error::FriendRequestNotFound, FriendState::None},
        {"community_f_popup_701", "community_f_popup_702", "community_f_popup_703", "community_f_popup_704",
         Connection::Error::FriendAlreadySendRequest, FriendState::Sent},
        {"community_f_popup_901", "community_f_popup_902", "", "", 0, FriendState::None},
        {"profile_invite_lounge_00", "profile_invite_lounge_01", "profile_invite_lounge_02", "profile_invite_lounge_03", 0, FriendState::None},
        {"profile_f_btn_00", "community_f_psearch_mes", "", "", 0, FriendState::None},
    };
    return actions[int(type)];
}

FriendCommonContent::PopupType FriendCommonContent::ActionFor(FriendState state) {
    switch (state) {
        case FriendState::None: return PopupType::Apply;
        case FriendState::Sent: return PopupType::Cancel;
        case FriendState::Received: return PopupType::Pending;
        default: return PopupType::Remove;
    }
}

// ---- opening ----

Ref<FriendCommonContent> FriendCommonContent::ShowPopup(PopupType type, const Lumeth::FriendParameter& param, DoneCallback onDone, FriendSort sort,
                                                        HiddenCallback iOnHiddenCallback) {
    const auto content = PopupManager::Instance()->ShowContent<FriendCommonContent>("Friend/FriendCommonContent");
    if (!content) return nullptr;
    content->popupType_ = type;
    content->friendParam_ = param;
    content->sortItem_ = sort;
    content->Window->OnHiddenCallback = std::move(iOnHiddenCallback);
    content->Window->OnDestroyCallback = [onDone = std::move(onDone), result = content->result_](PopupAnswer answer) {
        if (onDone) onDone(answer, *result);
    };
    return content;
}

void FriendCommonContent::Initialize() {
    Lumeth::ProducerRow::ShowWho(GetGUI(goProfile), friendParam_, *SpritePack::Load("PRankSpritePack"), false);
    if (sortItem_ != FriendSort::None)
        GetGUI(goSortTitle).SetText(TextOf(FriendSortKey(sortItem_, FriendDate::Registered)) + " " +
                                    FriendSortValue(friendParam_, sortItem_, FriendDate::Registered));
    const Action& action = ActionOf(popupType_);
    TitleTextKey = action.title;
    GetGUI(goText).SetText(TextOf(action.message));
    if (popupType_ == PopupType::Pending) ButtonInfoList = {{.ID = RejectButton, .TextKey = "community_f_pend_02"}, {.ID = ApproveButton, .TextKey = "community_f_pend_01"}};
    ViewPopupContentBase::Initialize();
}

// ---- the player's answer ----

void FriendCommonContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Cancel) Hidden(answer);
    else if (answer == PopupAnswer::Ok) StartRoutine(Act());
    else OpenChoice(answer == ApproveButton ? PopupType::Approval : PopupType::Reject);
}

// Opens another popup for the chosen action. When that one closes, this one closes, too.
void FriendCommonContent::OpenChoice(PopupType type) {
    const auto choice = ShowPopup(type, friendParam_);
    if (!choice) return;
    Window->OnHiddenCallback = nullptr;
    choice->Window->OnDestroyCallback = std::exchange(Window->OnDestroyCallback, {});
    choice->Window->OnHiddenCallback = [self = Ref(this), chosen = choice->result_, mine = result_](PopupAnswer) {
        if (chosen->Success) *mine = *chosen;
        if (self) self->Hidden(chosen->Success ? PopupAnswer::Ok : PopupAnswer::Cancel);
        return true;
    };
}

bool FriendCommonContent::IsGoodError(int code) {
    if (popupType_ == PopupType::Apply && code == Connection::Error::FriendAlreadyReceivedRequest) {
        popupType_ = PopupType::Approval;  // both want the same, so Act accepts the other's request
        return false;
    }
    const int good = ActionOf(popupType_).goodError;
    if (good != 0 && code == good) result_->Success = true;
    return !result_->Success;
}

Routine FriendCommonContent::Act() {
    const WindowLock lock(Window);
    const auto manager = ConnectionManager::Instance();
    const std::string& who = friendParam_.user_id;
    const auto ask = [&](auto call) {
        return manager->Request([=](auto& connection) { return (connection.*call)({who}); },
                                [this](int code) { return IsGoodError(code); });
    };
    using Server = Connection::ServerCalls;
    switch (popupType_) {
        case PopupType::Approval: result_->Success |= bool(co_await ask(&Server::AcceptFriend)); break;
        case PopupType::Apply:
            result_->Success |= bool(co_await ask(&Server::RequestFriend));
            if (popupType_ == PopupType::Approval) result_->Success |= bool(co_await ask(&Server::AcceptFriend));
            break;
        case PopupType::Cancel: {
            const auto profile = co_await manager->Request([&](auto& connection) { return connection.GetProfile({.user_id = who}); });
            if (!profile) break;
            result_->Success = profile->friend_state == FriendState::Accepted;
            if (result_->Success) popupType_ = PopupType::Approval;  // accepted meanwhile: removing her would end the friendship
            else result_->Success |= bool(co_await ask(&Server::RemoveFriend));
            break;
        }
        case PopupType::Lounge: result_->Success |= bool(co_await ask(&Server::InviteLounge)); break;
        case PopupType::Flower:
            if (const auto reply = co_await ask(&Server::SendFlowerStand)) {
                result_->Success = true;
                missionState_ = reply->mission_list;
                co_await MissionCompleteContent::AllLoadRewardIcon(missionState_);
            }
            break;
        default: result_->Success |= bool(co_await ask(&Server::RemoveFriend)); break;
    }
    result_->endTransmission = true;
    result_->endFriendType = ActionOf(popupType_).leaves;
    if (result_->Success) ShowOutcome();
    Hidden(PopupAnswer::Ok);
}

void FriendCommonContent::ShowOutcome() {
    const Action& action = ActionOf(popupType_);
    if (popupType_ != PopupType::Flower)
        FollowWith(*Window, [&action] { return KeyPopup::Show(action.doneTitle, action.doneMessage, MessagePopupButtonType::Ok); });
    else if (!missionState_.empty())
        FollowWith(*Window, [missions = missionState_] { return MissionCompleteContent::ShowPopup(missions); });
}

}  // namespace Ovra

DESCRIBE(Ovra::FriendCommonContent, FIELDS(goProfile, goSortTitle, goText))
