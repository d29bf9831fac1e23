#include "frame/data/TextManager.h"
#include "net/ConnectionWrap.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using namespace Connection;

namespace {

constexpr uint32_t SelfCache = Ovra::Connection::Connection::MakeCacheFlag::Self;

MessagePopupParam Message(MessagePopupButtonType buttons, const char* titleKey, const char* messageKey) {
    const auto texts = TextManager::Instance();
    return {.ButtonType = buttons, .Title = texts->GetText(titleKey), .Message = texts->GetText(messageKey)};
}

Routine Tell(const char* titleKey, const char* messageKey) { return ShowMessagePopupWaitDestroy(Message(MessagePopupButtonType::Ok, titleKey, messageKey)); }

// The code becomes Cancelled when the player says no. It is shared, as the popup may outlive who asks.
Routine Ask(const char* titleKey, const char* messageKey, std::shared_ptr<int> code) {
    return ShowMessagePopupWaitDestroy(Message(MessagePopupButtonType::OkCancel, titleKey, messageKey), [code](int id) {
        if (id == 1) *code = ConnectionWrap::Cancelled;
        return true;
    });
}

// Of a call that tells nothing but how it went.
template <class T>
auto Ended(ConnectionWrap::EndAction iEndAction) {
    return [iEndAction = std::move(iEndAction)](std::shared_ptr<T>, int errorCode) { iEndAction(errorCode); };
}

}  // namespace

template <class T>
Routine ConnectionWrap::LoungeCall(ConnectionManager::RequestFunc<T> send, uint32_t refreshes, LoungeAction iEndAction, bool showsAllErrors) {
    return Request<T>(std::move(send), refreshes,
                      [iEndAction = std::move(iEndAction)](std::shared_ptr<T> reply, int errorCode) {
                          iEndAction(reply ? std::make_shared<LoungeStatus>(reply->lounge) : nullptr, errorCode);
                      },
                      showsAllErrors);
}

// ---- the player's lounge ----

Routine ConnectionWrap::GetSelfLounge(std::function<void(std::shared_ptr<LoungeStatus>, std::shared_ptr<LoungeUserStatus>, int)> iEndAction) {
    const auto self = Ovra::Connection::Connection::Instance()->GetSelfFromCache();
    if (!self || self->lounge_id.empty()) {
        iEndAction(nullptr, nullptr, 0);
        co_return;
    }
    co_await Request<GetSelfLoungeReply>([](auto& connection) { return connection.GetSelfLounge(); }, 0,
                                         [&](std::shared_ptr<GetSelfLoungeReply> reply, int errorCode) {
                                             if (reply) iEndAction(std::make_shared<LoungeStatus>(reply->lounge), std::make_shared<LoungeUserStatus>(reply->lounge_user), 0);
                                             else iEndAction(nullptr, nullptr, errorCode);
                                         },
                                         true);
}

Routine ConnectionWrap::InheritLoungeMaster(LoungeAction iEndAction) {
    return LoungeCall<InheritLoungeMasterReply>([](auto& connection) { return connection.InheritLoungeMaster(); }, 0, std::move(iEndAction));
}

Routine ConnectionWrap::CreateLounge(std::string iLoungeName, LoungeApprovalType iApprovalType, std::function<void(std::shared_ptr<LoungeStatus>)> iEndAction) {
    const CreateLoungeArgs args{std::move(iLoungeName), LoungePlayStyleType::Freedom, LoungeMoodType::Lively, iApprovalType,
                                TextManager::Instance()->GetText("lounge_comment_default")};
    return LoungeCall<CreateLoungeReply>([args](auto& connection) { return connection.CreateLounge(args); }, SelfCache,
                                         [iEndAction = std::move(iEndAction)](std::shared_ptr<LoungeStatus> lounge, int) { iEndAction(std::move(lounge)); });
}

Routine ConnectionWrap::SetMyLoungeStatus(const LoungeStatus& iNewLoungeStatus, LoungeAction iEndAction) {
    const SetLoungeInfoArgs args{iNewLoungeStatus.name, iNewLoungeStatus.play_style_type, iNewLoungeStatus.mood_type, iNewLoungeStatus.approval_type,
                                 iNewLoungeStatus.comment, {}};
    return LoungeCall<SetLoungeInfoReply>([args](auto& connection) { return connection.SetLoungeInfo(args); }, SelfCache, std::move(iEndAction));
}

Routine ConnectionWrap::SetLoungeInfo(std::string iName, LoungePlayStyleType iLoungePlayStyleType, LoungeMoodType iLoungeMoodType,
                                      LoungeApprovalType iLoungeApprovalType, std::string iComment, LoungeAction iEndAction) {
    const SetLoungeInfoArgs args{std::move(iName), iLoungePlayStyleType, iLoungeMoodType, iLoungeApprovalType, std::move(iComment), {}};
    return LoungeCall<SetLoungeInfoReply>([args](auto& connection) { return connection.SetLoungeInfo(args); }, 0, std::move(iEndAction));
}

// ---- joining and leaving ----

Routine ConnectionWrap::JoinToFreeLoungeOld(std::string iLoungeId, LoungeAction iEndAction) {
    return LoungeCall<JoinLoungeReply>([iLoungeId](auto& connection) { return connection.JoinLounge({iLoungeId}); }, SelfCache, std::move(iEndAction));
}

Routine ConnectionWrap::JoinRequestToApprovalLoungeOld(std::string iLoungeId, LoungeAction iEndAction) {
    return JoinToFreeLoungeOld(std::move(iLoungeId), std::move(iEndAction));
}

Routine ConnectionWrap::JoinToFreeLounge(std::string iLoungeId, LoungeAction iEndAction) {
    const auto code = std::make_shared<int>(0);
    co_await Ask("lounge_join_pu_00", "lounge_join_pu_01", code);
    if (*code != 0) iEndAction(nullptr, *code);
    else co_await JoinToFreeLoungeOld(iLoungeId, iEndAction);
}

Routine ConnectionWrap::JoinRequestToApprovalLounge(std::string iLoungeId, LoungeAction iEndAction) {
    const auto code = std::make_shared<int>(0);
    std::shared_ptr<LoungeStatus> joined;
    co_await Ask("lounge_join_pu_02", "lounge_join_pu_03", code);
    if (*code == 0) {
        co_await JoinToFreeLoungeOld(iLoungeId, [&](std::shared_ptr<LoungeStatus> lounge, int errorCode) {
            joined = std::move(lounge);
            *code = errorCode;
        });
        if (*code == 0) co_await Tell("lounge_join_pu_04", "lounge_join_pu_05");
    }
    iEndAction(joined, *code);
}

Routine ConnectionWrap::LeaveLounge(EndAction iEndAction) {
    return Request<LeaveLoungeReply>([](auto& connection) { return connection.LeaveLounge(); }, SelfCache, Ended<LeaveLoungeReply>(std::move(iEndAction)), true);
}

Routine ConnectionWrap::CancelJoinRequestToApprovalLounge(EndAction iEndAction) { return LeaveLounge(std::move(iEndAction)); }

Routine ConnectionWrap::DeleteLounge(EndAction iEndAction) {
    return Request<DeleteLoungeReply>([](auto& connection) { return connection.DeleteLounge(); }, SelfCache, Ended<DeleteLoungeReply>(std::move(iEndAction)), true);
}

// ---- others' lounges, and who is there ----

Routine ConnectionWrap::GetLoungeStatus(std::string iLoungeID, std::string iSearchLoungeID, LoungeAction iEndAction, bool iInhibitErrorFlag) {
    const GetLoungeArgs args{std::move(iLoungeID), std::move(iSearchLoungeID)};
    return LoungeCall<GetLoungeReply>([args](auto& connection) { return connection.GetLounge(args); }, 0, std::move(iEndAction), iInhibitErrorFlag);
}

Routine ConnectionWrap::GetLoungeList(LoungePlayStyleType iLoungePlayStyleType, LoungeMoodType iLoungeMoodType, LoungeApprovalType iLoungeApprovalType,
                                      std::vector<LoungeStatus>& iLoungeStatusList, EndAction iEndAction) {
    const GetLoungeListArgs args{iLoungePlayStyleType, iLoungeMoodType, iLoungeApprovalType, ""};
    return Request<GetLoungeListReply>([args](auto& connection) { return connection.GetLoungeList(args); }, 0,
                                       [&iLoungeStatusList, iEndAction = std::move(iEndAction)](std::shared_ptr<GetLoungeListReply> reply, int errorCode) {
                                           iLoungeStatusList = reply ? reply->lounge_list : std::vector<LoungeStatus>();
                                           iEndAction(errorCode);
                                       },
                                       true);
}

Routine ConnectionWrap::GetRecommendedLoungeList(std::vector<LoungeStatus>& iLoungeStatusList, EndAction iEndAction) {
    return GetLoungeList(LoungePlayStyleType::None, LoungeMoodType::None, LoungeApprovalType::None, iLoungeStatusList, std::move(iEndAction));
}

Routine ConnectionWrap::GetLoungeUserList(std::vector<LoungeUserStatus>& iLoungeUserStatusList, std::string iLounge_id, LoungeUserState iLoungeUserState,
                                          EndAction iEndAction) {
    iLoungeUserStatusList.clear();
    const GetLoungeUserListArgs args{std::move(iLounge_id), iLoungeUserState, ""};
    return Request<GetLoungeUserListReply>([args](auto& connection) { return connection.GetLoungeUserList(args); }, 0,
                                           [&iLoungeUserStatusList, iEndAction = std::move(iEndAction)](std::shared_ptr<GetLoungeUserListReply> reply, int errorCode) {
                                               if (reply) iLoungeUserStatusList = reply->lounge_user_list;
                                               iEndAction(errorCode);
                                           },
                                           true);
}

Routine ConnectionWrap::GetMemberList(std::vector<LoungeUserStatus>& iLoungeUserStatusList, std::string iLounge_id, EndAction iEndAction) {
    return GetLoungeUserList(iLoungeUserStatusList, std::move(iLounge_id), LoungeUserState::Accepted, std::move(iEndAction));
}

Routine ConnectionWrap::GetApplyingList(std::vector<LoungeUserStatus>& iLoungeUserStatusList, std::string iLounge_id, EndAction iEndAction) {
    return GetLoungeUserList(iLoungeUserStatusList, std::move(iLounge_id), LoungeUserState::Applying, std::move(iEndAction));
}

// ---- invitations ----

Routine ConnectionWrap::GetInvitedLoungeList(std::function<void(std::vector<LoungeStatus>, int)> iEndAction) {
    std::vector<LoungeStatus> lounges;
    int code = 0;
    co_await Request<GetLoungeInvitationListReply>([](auto& connection) { return connection.GetLoungeInvitationList({}); }, 0,
                                                   [&](std::shared_ptr<GetLoungeInvitationListReply> reply, int errorCode) {
                                                       if (reply) lounges = reply->lounge_list;
                                                       code = errorCode;
                                                   },
                                                   true);
    for (const LoungeStatus& lounge : lounges)
        if (lounge.is_deleted) co_await RemoveLoungeInvitationImpl(lounge.lounge_id, false, [](int) {});
    std::erase_if(lounges, [](const LoungeStatus& lounge) { return lounge.is_deleted; });
    iEndAction(std::move(lounges), code);
}

void ConnectionWrap::RemoveLoungeInvitation(std::string iLoungeID, EndAction iEndAction) {
    StartRoutine(RemoveLoungeInvitationImpl(std::move(iLoungeID), true, std::move(iEndAction)));
}

Routine ConnectionWrap::RemoveLoungeInvitationImpl(std::string iLoungeID, bool iDispPopupFlag, EndAction iEndAction) {
    const auto code = std::make_shared<int>(0);
    if (iDispPopupFlag) co_await Ask("lounge_invite_03", "lounge_invite_04", code);
    if (*code == 0) {
        co_await Request<RemoveLoungeInvitationReply>([iLoungeID](auto& connection) { return connection.RemoveLoungeInvitation({iLoungeID}); }, 0,
                                                      Ended<RemoveLoungeInvitationReply>([code](int errorCode) { *code = errorCode; }), true);
        if (*code == 0 && iDispPopupFlag) co_await Tell("lounge_invite_05", "lounge_invite_06");
    }
    iEndAction(*code);
}

// ---- chat ----

Routine ConnectionWrap::SendLoungeChat(std::string iMessage, int iMstStampID, std::function<void(std::shared_ptr<LoungeChatStatus>, int)> iEndAction) {
    const SendLoungeChatArgs args{iMessage, iMstStampID, iMessage.empty()};
    return Request<SendLoungeChatReply>([args](auto& connection) { return connection.SendLoungeChat(args); }, 0,
                                        [iEndAction = std::move(iEndAction)](std::shared_ptr<SendLoungeChatReply> reply, int errorCode) {
                                            iEndAction(reply ? std::make_shared<LoungeChatStatus>(reply->lounge_chat) : nullptr, errorCode);
                                        },
                                        true);
}

Routine ConnectionWrap::GetLoungeChatStatusList(std::string iCursor,
                                                std::function<void(std::vector<LoungeChatStatus>, const std::string&, int)> iEndAction) {
    return Request<GetLoungeChatListReply>([iCursor](auto& connection) { return connection.GetLoungeChatList({iCursor}); }, 0,
                                           [iEndAction = std::move(iEndAction)](std::shared_ptr<GetLoungeChatListReply> reply, int errorCode) {
                                               if (reply) iEndAction(reply->lounge_chat_list, reply->cursor, errorCode);
                                               else iEndAction({}, "", errorCode);
                                           },
                                           true);
}

}  // namespace Ovra::Lumeth
