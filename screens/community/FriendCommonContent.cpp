/*
 * Asks the player to confirm an action on another producer, sends it to the server and reports the
 * outcome. Run leads through it: Ask opens the question, Send makes the call, a message or the
 * completed missions follow, and onDone comes last. A received request takes two questions, one to
 * choose between approval and rejection and one to confirm. Send can turn an application or a
 * cancellation into an approval, so Outcome carries the action that was really done.
 */
#include "screens/community/FriendCommonContent.h"

#include <algorithm>

#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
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

// Initialize gives these ids to the two buttons of a received request, and Run tests for them.
static constexpr PopupAnswer RejectButton{2}, ApproveButton{3};

struct FriendCommonContent::Texts {
    const char *title, *question, *doneTitle, *doneMessage;
};

const FriendCommonContent::Texts& FriendCommonContent::TextsOf(PopupType type) {
    // The type is the index, so the rows must keep the order of PopupType. Rows with only two
    // texts leave doneTitle null, and Run then shows no closing message.
    static constexpr Texts texts[int(PopupType::Num)] = {
        {"community_f_popup_301", "community_f_popup_302", "community_f_popup_303", "community_f_popup_304"},
        {"community_f_popup_401", "community_f_popup_402", "community_f_popup_403", "community_f_popup_404"},
        {"community_f_popup_501", "community_f_popup_502", "community_f_popup_503", "community_f_popup_504"},
        {"community_f_popup_601", "community_f_popup_602", "community_f_popup_603", "community_f_popup_604"},
        {"community_f_popup_701", "community_f_popup_702", "community_f_popup_703", "community_f_popup_704"},
        {"community_f_popup_901", "community_f_popup_902"},
        {"profile_invite_lounge_00", "profile_invite_lounge_01", "profile_invite_lounge_02", "profile_invite_lounge_03"},
        {"profile_f_btn_00", "community_f_psearch_mes"},
    };
    return texts[int(type)];
}

// Picks the action that fits the present relation: a request already sent can be cancelled, for
// example. States not named here, such as Accepted, lead to Remove.
FriendCommonContent::PopupType FriendCommonContent::ActionFor(FriendState state) {
    switch (state) {
        case FriendState::None: return PopupType::Apply;
        case FriendState::Sent: return PopupType::Cancel;
        case FriendState::Received: return PopupType::Pending;
        default: return PopupType::Remove;
    }
}

static FriendState StateAfter(FriendCommonContent::PopupType action) {
    using Type = FriendCommonContent::PopupType;
    // Cancel, Reject and Remove all end without a relation. For Lounge and Flower, None says
    // nothing about the friendship.
    return action == Type::Approval ? FriendState::Accepted : action == Type::Apply ? FriendState::Sent : FriendState::None;
}

// ---- question, call and message ----

void FriendCommonContent::Start(PopupType type, Lumeth::FriendParameter who, DoneCallback onDone, FriendSort sort) {
    PopupManager::Instance()->StartRoutine(Run(type, std::move(who), std::move(onDone), sort));
}

// The parameters are taken by value, because the routine goes on after Start has returned and
// references could dangle.
Routine FriendCommonContent::Run(PopupType type, Lumeth::FriendParameter who, DoneCallback onDone, FriendSort sort) {
    Ref<FriendCommonContent> question = Ask(type, who, sort);
    PopupAnswer answer = co_await ClickOn(question);
    // The first question only chose the action. It is closed and a second one opened for that
    // action, so approval and rejection both still need an Ok.
    if (answer == ApproveButton || answer == RejectButton) {
        if (!co_await Close(question, answer)) co_return;
        type = answer == ApproveButton ? PopupType::Approval : PopupType::Reject;
        question = Ask(type, who, sort);
        answer = co_await ClickOn(question);
    }

    // Stays empty if the player declines or the call fails; done then has no value.
    Outcome outcome;
    if (answer == PopupAnswer::Ok) {
        const WindowLock lock(question->Window);  // the question stays until the reply has come, so nothing behind it takes touches
        outcome = co_await Send(type, who.user_id);
    }
    if (!co_await Close(question, answer)) co_return;  // the screen that asked is gone

    Ref<CommonPopupWindow> message;
    // Completed missions take the place of the action's own message.
    if (!outcome.missions.empty()) message = MissionCompleteContent::ShowPopup(outcome.missions);
    else if (outcome.done && TextsOf(*outcome.done).doneTitle)
        message = KeyPopup::Show(TextsOf(*outcome.done).doneTitle, TextsOf(*outcome.done).doneMessage, MessagePopupButtonType::Ok);
    // None means that the message went away without an answer; onDone is not called then.
    if (message && co_await AnswerTo(message) == PopupAnswer::None) co_return;

    // endTransmission says that the player confirmed, Success that the action worked: after a
    // failed call the first is true and the second false.
    if (onDone)
        onDone({.endTransmission = answer == PopupAnswer::Ok,
                .Success = outcome.done.has_value(),
                .endFriendType = outcome.done ? StateAfter(*outcome.done) : FriendState::None});
}

// Returns the server's error, or 0. Expected errors aren't shown to the player.
template <class Call>
static RoutineOf<int> ErrorOf(Call call, std::string who, std::vector<int> expected) {
    int error = 0;
    // The lambdas refer to locals, which live on in the routine while it waits for the reply.
    const auto onError = [&](int code) {
        error = code;
        return !std::ranges::count(expected, code);
    };
    const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& connection) { return (connection.*call)({who}); }, onError);
    co_return reply ? 0 : error;
}

// Returns the action really done, with any completed missions, or an empty Outcome on failure.
RoutineOf<FriendCommonContent::Outcome> FriendCommonContent::Send(PopupType type, std::string who) {
    using Server = Connection::ServerCalls;
    using Connection::Error;
    int error = 0, nothingToDo = 0;  // an error that means that nothing is left to do counts as success
    switch (type) {
        case PopupType::Cancel: {
            // Cancelling a request and ending a friendship use the same call, RemoveFriend. The
            // present state is therefore loaded first, as the other producer may have accepted in
            // the meantime.
            const auto profile =
                co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.GetProfile({.user_id = who}); });
            if (!profile) co_return {};
            if (profile->friend_state == FriendState::Accepted) co_return {PopupType::Approval};  // removing her would end the friendship
            [[fallthrough]];
        }
        // Cancel arrives here too, once it is known that the request wasn't accepted.
        case PopupType::Remove:
            nothingToDo = Error::FriendAlreadyDeleted;
            error = co_await ErrorOf(&Server::RemoveFriend, who, {nothingToDo});
            break;
        case PopupType::Reject:
            nothingToDo = Error::FriendRequestNotFound;
            error = co_await ErrorOf(&Server::RemoveFriend, who, {nothingToDo});
            break;
        case PopupType::Apply:
            nothingToDo = Error::FriendAlreadySendRequest;
            error = co_await ErrorOf(&Server::RequestFriend, who, {nothingToDo, Error::FriendAlreadyReceivedRequest});
            // If two producers apply to each other, the later application ends as an approval, and
            // onDone gets Accepted instead of Sent.
            if (error == Error::FriendAlreadyReceivedRequest) co_return co_await Send(PopupType::Approval, who);  // both want the same
            break;
        // Here and for Lounge no error is expected, so nothingToDo stays 0 and each error means
        // failure.
        case PopupType::Approval: error = co_await ErrorOf(&Server::AcceptFriend, who, {}); break;
        case PopupType::Lounge: error = co_await ErrorOf(&Server::InviteLounge, who, {}); break;
        case PopupType::Flower: {
            const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.SendFlowerStand({who}); });
            if (!reply) co_return {};
            // Waits for the reward icons, because Run shows the missions next.
            co_await MissionCompleteContent::AllLoadRewardIcon(reply->mission_list);
            co_return {type, reply->mission_list};
        }
        default: co_return {};
    }
    // For Remove, FriendAlreadyDeleted equals nothingToDo and so passes as success; other errors
    // give an empty Outcome.
    if (error != 0 && error != nothingToDo) co_return {};
    co_return {type};
}

// ---- the question ----

Ref<FriendCommonContent> FriendCommonContent::Ask(PopupType type, const Lumeth::FriendParameter& who, FriendSort sort) {
    const auto question = PopupManager::Instance()->ShowContent<FriendCommonContent>("Friend/FriendCommonContent");
    // Initialize reads these three fields, so they are set right after the popup is opened.
    question->type_ = type;
    question->who_ = who;
    question->sort_ = sort;
    return question;
}

void FriendCommonContent::Initialize() {
    Lumeth::ProducerRow::ShowWho(GetGUI(goProfile), who_, *SpritePack::Load("PRankSpritePack"), false);
    if (sort_ != FriendSort::None)
        GetGUI(goSortTitle)
            .SetText(TextOf(FriendSortKey(sort_, FriendDate::Registered)) + " " + FriendSortValue(who_, sort_, FriendDate::Registered));
    // The title and the buttons are filled in before the base class's Initialize runs, so that it
    // finds them set.
    TitleTextKey = TextsOf(type_).title;
    GetGUI(goText).SetText(TextOf(TextsOf(type_).question));
    // Pending offers no Ok, so it never reaches Send itself; Run first replaces it by Approval or
    // Reject.
    if (type_ == PopupType::Pending)
        ButtonInfoList = {{.ID = RejectButton, .TextKey = "community_f_pend_02"}, {.ID = ApproveButton, .TextKey = "community_f_pend_01"}};
    ViewPopupContentBase::Initialize();
}

}  // namespace Ovra

DESCRIBE(Ovra::FriendCommonContent, FIELDS(goProfile, goSortTitle, goText))
