/*
 * Carries out the lounge calls of ConnectionWrap by packing the arguments into a callable for
 * Request, which sends one at a time. Functions that only send return Request's routine directly,
 * while those that ask the player or inspect the answer are coroutines. Passing true to Request
 * selects LoungeErrors::Shown, so a missing or deleted lounge is reported like other errors; only
 * GetLoungeStatus leaves that choice to its caller. Questions are asked before Request is entered,
 * so an open question doesn't hold up other calls.
 */
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "net/ConnectionWrap.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using namespace Connection;

// A return type written before ConnectionWrap:: isn't looked up in the class, so the definitions
// below need this alias.
template <class T>
using Answered = ConnectionWrap::Answered<T>;

namespace {

Routine Tell(const char* titleKey, const char* messageKey) { co_await AnswerTo(KeyPopup::Show(titleKey, messageKey, MessagePopupButtonType::Ok)); }

// True only for Ok; every other answer counts as a refusal.
RoutineOf<bool> Ask(const char* titleKey, const char* messageKey) {
    co_return co_await AnswerTo(KeyPopup::Show(titleKey, messageKey, MessagePopupButtonType::OkCancel)) == PopupAnswer::Ok;
}

}  // namespace

// ---- the player's lounge ----

Answered<GetSelfLoungeReply> ConnectionWrap::GetSelfLounge() {
    // Spelled out in full because the using-directive above makes plain Connection ambiguous
    // between the namespace and the class.
    const auto self = Ovra::Connection::Connection::Instance()->GetSelfFromCache();
    // Without a lounge nothing is sent, and the answer has a null reply with error code 0, so
    // callers must not take null alone for a failure.
    if (!self || self->lounge_id.empty()) co_return {};
    co_return co_await Request(&ServerCalls::GetSelfLounge, true);
}

Answered<InheritLoungeMasterReply> ConnectionWrap::InheritLoungeMaster() { return Request(&ServerCalls::InheritLoungeMaster, true); }

Answered<CreateLoungeReply> ConnectionWrap::CreateLounge(std::string iLoungeName, LoungeApprovalType iApprovalType) {
    const CreateLoungeArgs args{std::move(iLoungeName), LoungePlayStyleType::Freedom, LoungeMoodType::Lively, iApprovalType,
                                TextOf("lounge_comment_default")};
    // The routine outlives this function, so the lambda holds its own copy of args. It passes them
    // on without moving them, since a retry may run it again.
    return Request([args](auto& connection) { return connection.CreateLounge(args); }, true);
}

Answered<SetLoungeInfoReply> ConnectionWrap::SetMyLoungeStatus(const LoungeStatus& iNewLoungeStatus) {
    // The fields are copied into parameters before this returns, so the caller's status needn't
    // outlive the call.
    return SetLoungeInfo(iNewLoungeStatus.name, iNewLoungeStatus.play_style_type, iNewLoungeStatus.mood_type, iNewLoungeStatus.approval_type,
                         iNewLoungeStatus.comment);
}

Answered<SetLoungeInfoReply> ConnectionWrap::SetLoungeInfo(std::string iName, LoungePlayStyleType iLoungePlayStyleType,
                                                           LoungeMoodType iLoungeMoodType, LoungeApprovalType iLoungeApprovalType,
                                                           std::string iComment) {
    const SetLoungeInfoArgs args{std::move(iName), iLoungePlayStyleType, iLoungeMoodType, iLoungeApprovalType, std::move(iComment), {}};
    return Request([args](auto& connection) { return connection.SetLoungeInfo(args); }, true);
}

// ---- joining and leaving ----

Answered<JoinLoungeReply> ConnectionWrap::JoinToFreeLoungeOld(std::string iLoungeId) {
    return Request([iLoungeId](auto& connection) { return connection.JoinLounge({iLoungeId}); }, true);
}

// Both ways of joining send the same JoinLounge call; they differ only in the popups of the two
// functions below.
Answered<JoinLoungeReply> ConnectionWrap::JoinRequestToApprovalLoungeOld(std::string iLoungeId) { return JoinToFreeLoungeOld(std::move(iLoungeId)); }

Answered<JoinLoungeReply> ConnectionWrap::JoinToFreeLounge(std::string iLoungeId) {
    // A refusal yields Cancelled, which is 1, with a null reply and no error message.
    if (!co_await Ask("lounge_join_pu_00", "lounge_join_pu_01")) co_return {nullptr, Cancelled};
    co_return co_await JoinToFreeLoungeOld(iLoungeId);
}

Answered<JoinLoungeReply> ConnectionWrap::JoinRequestToApprovalLounge(std::string iLoungeId) {
    if (!co_await Ask("lounge_join_pu_02", "lounge_join_pu_03")) co_return {nullptr, Cancelled};
    const auto joined = co_await JoinToFreeLoungeOld(iLoungeId);
    // The confirmation appears only after the server has accepted, and the caller gets the answer
    // once it is closed.
    if (joined.reply) co_await Tell("lounge_join_pu_04", "lounge_join_pu_05");
    co_return joined;
}

Answered<LeaveLoungeReply> ConnectionWrap::LeaveLounge() { return Request(&ServerCalls::LeaveLounge, true); }
Answered<LeaveLoungeReply> ConnectionWrap::CancelJoinRequestToApprovalLounge() { return LeaveLounge(); }
Answered<DeleteLoungeReply> ConnectionWrap::DeleteLounge() { return Request(&ServerCalls::DeleteLounge, true); }

// ---- lounges and their members ----

Answered<GetLoungeReply> ConnectionWrap::GetLoungeStatus(std::string iLoungeID, std::string iSearchLoungeID, bool iInhibitErrorFlag) {
    const GetLoungeArgs args{std::move(iLoungeID), std::move(iSearchLoungeID)};
    // With false, LoungeNotFound comes back without a message, but LoungeDeleted is still shown
    // like other errors.
    return Request([args](auto& connection) { return connection.GetLounge(args); }, iInhibitErrorFlag);
}

Answered<GetLoungeListReply> ConnectionWrap::GetLoungeList(LoungePlayStyleType iLoungePlayStyleType, LoungeMoodType iLoungeMoodType,
                                                           LoungeApprovalType iLoungeApprovalType) {
    const GetLoungeListArgs args{iLoungePlayStyleType, iLoungeMoodType, iLoungeApprovalType, ""};
    return Request([args](auto& connection) { return connection.GetLoungeList(args); }, true);
}

Answered<GetLoungeListReply> ConnectionWrap::GetRecommendedLoungeList() {
    return GetLoungeList(LoungePlayStyleType::None, LoungeMoodType::None, LoungeApprovalType::None);
}

Answered<GetLoungeUserListReply> ConnectionWrap::GetLoungeUserList(std::string iLounge_id, LoungeUserState iLoungeUserState) {
    const GetLoungeUserListArgs args{std::move(iLounge_id), iLoungeUserState, ""};
    return Request([args](auto& connection) { return connection.GetLoungeUserList(args); }, true);
}

Answered<GetLoungeUserListReply> ConnectionWrap::GetMemberList(std::string iLounge_id) {
    return GetLoungeUserList(std::move(iLounge_id), LoungeUserState::Accepted);
}
Answered<GetLoungeUserListReply> ConnectionWrap::GetApplyingList(std::string iLounge_id) {
    return GetLoungeUserList(std::move(iLounge_id), LoungeUserState::Applying);
}

// ---- invitations ----

Answered<GetLoungeInvitationListReply> ConnectionWrap::GetInvitedLoungeList() {
    // This Request must have ended before the removals below start theirs: a nested one would wait
    // forever for requesting_ to clear.
    const auto answer = co_await Request([](auto& connection) { return connection.GetLoungeInvitationList({}); }, true);
    if (!answer.reply) co_return answer;
    // The answer is const but its reply is shared and mutable, so the list is edited in place.
    auto& lounges = answer.reply->lounge_list;
    // Removals run one after another, without question or confirmation. Of three lounges with the
    // second deleted, one call is sent and two lounges remain.
    for (const LoungeStatus& lounge : lounges)
        if (lounge.is_deleted) co_await RemoveLoungeInvitationImpl(lounge.lounge_id, false);
    // Erasing waits until the loop is over, as it would invalidate the iteration. It ignores the
    // results above, so a deleted lounge is left out even if its removal failed.
    std::erase_if(lounges, [](const LoungeStatus& lounge) { return lounge.is_deleted; });
    co_return answer;
}

// Returns at once; the routine asks, sends and confirms by itself, and its answer is dropped.
void ConnectionWrap::RemoveLoungeInvitation(std::string iLoungeID) { StartRoutine(RemoveLoungeInvitationImpl(std::move(iLoungeID), true)); }

Answered<RemoveLoungeInvitationReply> ConnectionWrap::RemoveLoungeInvitationImpl(std::string iLoungeID, bool iDispPopupFlag) {
    if (iDispPopupFlag && !co_await Ask("lounge_invite_03", "lounge_invite_04")) co_return {nullptr, Cancelled};
    // Capturing by reference works here because this coroutine's frame keeps iLoungeID alive while
    // it waits.
    const auto answer = co_await Request([&](auto& connection) { return connection.RemoveLoungeInvitation({iLoungeID}); }, true);
    if (answer.reply && iDispPopupFlag) co_await Tell("lounge_invite_05", "lounge_invite_06");
    co_return answer;
}

// ---- chat ----

Answered<SendLoungeChatReply> ConnectionWrap::SendLoungeChat(std::string iMessage, int iMstStampID) {
    // iMessage is copied, not moved, since the third field reads it again. "" with stamp 12 gives
    // {"", 12, true}; "hi" gives {"hi", 12, false}, with the stamp id still sent.
    const SendLoungeChatArgs args{iMessage, iMstStampID, iMessage.empty()};
    return Request([args](auto& connection) { return connection.SendLoungeChat(args); }, true);
}

Answered<GetLoungeChatListReply> ConnectionWrap::GetLoungeChatStatusList(std::string iCursor) {
    return Request([iCursor](auto& connection) { return connection.GetLoungeChatList({iCursor}); }, true);
}

}  // namespace Ovra::Lumeth
