// Calls for mails, blogs and lounges; Request runs them one at a time. The lounge calls are unused: the lounge screens use ConnectionManager.
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "engine/core/AtEnd.h"
#include "net/ConnectionManager.h"
#include "net/ErrorPopup.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {

struct BlogData;
struct MailData;

class ConnectionWrap : public Vyxo::SceneBehaviourSingleton<ConnectionWrap> {
    COMPONENT(ConnectionWrap, SceneBehaviour)
public:
    // The reply, or null and the latest error code. Except where noted, the player has been shown the error.
    template <class T>
    struct Answer {
        std::shared_ptr<T> reply;
        int errorCode = 0;
    };
    template <class F>
    RoutineOf<Answer<ConnectionManager::Reply<F>>> Request(F call, bool iInhibitErrorFlag = false) {
        using Reply = ConnectionManager::Reply<F>;
        while (requesting_) co_await EndOfFrame();
        const FlagLock turn(requesting_);
        const LoungeErrors errors = iInhibitErrorFlag ? LoungeErrors::Shown : ErrorsOf<Reply>();
        Answer<Reply> answer;
        answer.reply = co_await ConnectionManager::Instance()->Request(std::move(call), [&](int errorCode) {
            answer.errorCode = errorCode;
            return IsShown(errorCode, errors);
        });
        if (answer.reply) answer.errorCode = 0;  // an earlier try may have set it
        else if (!IsShown(answer.errorCode, errors) && errors == LoungeErrors::DeletedLeadsToTitle) co_await LeaveForTitle();
        co_return answer;
    }

    // Tells the player that a text has only blanks.
    Routine ShowMessagePopup_ErrorOnlySpace();

    // ---- lounges ----

    static constexpr int Cancelled = 1;  // the error code when the player cancelled
    using LoungeStatus = Connection::LoungeStatus;
    template <class T>
    using Answered = RoutineOf<Answer<T>>;

    Answered<Connection::GetSelfLoungeReply> GetSelfLounge();  // neither reply nor error for a player without a lounge
    Answered<Connection::InheritLoungeMasterReply> InheritLoungeMaster();
    Answered<Connection::CreateLoungeReply> CreateLounge(std::string iLoungeName, Connection::LoungeApprovalType iApprovalType);
    Answered<Connection::SetLoungeInfoReply> SetMyLoungeStatus(const LoungeStatus& iNewLoungeStatus);
    Answered<Connection::SetLoungeInfoReply> SetLoungeInfo(std::string iName, Connection::LoungePlayStyleType iLoungePlayStyleType,
                                                           Connection::LoungeMoodType iLoungeMoodType,
                                                           Connection::LoungeApprovalType iLoungeApprovalType, std::string iComment);
    Answered<Connection::JoinLoungeReply> JoinToFreeLounge(std::string iLoungeId);
    Answered<Connection::JoinLoungeReply> JoinRequestToApprovalLounge(std::string iLoungeId);
    Answered<Connection::JoinLoungeReply> JoinToFreeLoungeOld(std::string iLoungeId);  // this one and the next don't ask the player first
    Answered<Connection::JoinLoungeReply> JoinRequestToApprovalLoungeOld(std::string iLoungeId);
    Answered<Connection::LeaveLoungeReply> LeaveLounge();
    Answered<Connection::LeaveLoungeReply> CancelJoinRequestToApprovalLounge();
    Answered<Connection::DeleteLoungeReply> DeleteLounge();
    // If the lounge doesn't exist, the caller gets the error code. The player sees a message only if iInhibitErrorFlag is true.
    Answered<Connection::GetLoungeReply> GetLoungeStatus(std::string iLoungeID, std::string iSearchLoungeID, bool iInhibitErrorFlag);

    Answered<Connection::GetLoungeListReply> GetLoungeList(Connection::LoungePlayStyleType iLoungePlayStyleType,
                                                           Connection::LoungeMoodType iLoungeMoodType,
                                                           Connection::LoungeApprovalType iLoungeApprovalType);
    Answered<Connection::GetLoungeListReply> GetRecommendedLoungeList();
    Answered<Connection::GetLoungeUserListReply> GetLoungeUserList(std::string iLounge_id, Connection::LoungeUserState iLoungeUserState);
    Answered<Connection::GetLoungeUserListReply> GetMemberList(std::string iLounge_id);
    Answered<Connection::GetLoungeUserListReply> GetApplyingList(std::string iLounge_id);

    // Leaves out lounges that have been closed, and removes their invitations.
    Answered<Connection::GetLoungeInvitationListReply> GetInvitedLoungeList();
    void RemoveLoungeInvitation(std::string iLoungeID);
    Answered<Connection::RemoveLoungeInvitationReply> RemoveLoungeInvitationImpl(std::string iLoungeID, bool iDispPopupFlag);

    // Sends the stamp if the message is empty.
    Answered<Connection::SendLoungeChatReply> SendLoungeChat(std::string iMessage, int iMstStampID);
    Answered<Connection::GetLoungeChatListReply> GetLoungeChatStatusList(std::string iCursor);

    // ---- mails and blogs (home/screen/MailBlogCalls.cpp) ----

    static constexpr std::array<std::string_view, 4> MailResponseType2ReplyStr{"", "reply1", "reply2", "reply3"};
    static std::string GetTimeDiffStr(std::string_view iJsonTime);  // "5 h ago"

    // Adds a page to the list. If `cursor` is "", this is the first page, and it replaces the list. Returns the cursor of the next page,
    // "" after the last page, or nullopt after a failure.
    using NextPage = std::optional<std::string>;
    RoutineOf<NextPage> GetMailList(std::vector<MailData>& list, Connection::MailState state, int idol, bool isAscending, std::string cursor);
    RoutineOf<NextPage> GetBlogList(std::vector<BlogData>& list, Connection::BlogState state, int idol, bool isAscending, std::string cursor);
    RoutineOf<int> GetMailUnreadNum();
    RoutineOf<int> GetBlogUnreadNum();
    // These return whether the server has accepted the call.
    RoutineOf<bool> ReadMail(std::vector<MailData>& list, std::string id);
    RoutineOf<bool> ResponseMail(std::vector<MailData>& list, std::string id, int reply);
    RoutineOf<bool> FlagReadBlog(std::vector<BlogData>& list, std::string id);
    RoutineOf<bool> FlagLikeBlog(std::vector<BlogData>& list, std::string id);

private:
    // What a call does when its lounge no longer exists.
    enum class LoungeErrors { Shown, NotFoundIsAnswer, DeletedLeadsToTitle };
    template <class T>
    static constexpr LoungeErrors ErrorsOf() {
        using namespace Connection;
        if (std::is_same_v<T, GetLoungeReply>) return LoungeErrors::NotFoundIsAnswer;
        constexpr bool needsLounge = std::is_same_v<T, DeleteLoungeReply> || std::is_same_v<T, GetLoungeUserListReply> ||
                                     std::is_same_v<T, InviteLoungeReply> || std::is_same_v<T, SendLoungeChatReply> ||
                                     std::is_same_v<T, GetLoungeChatListReply>;
        return needsLounge ? LoungeErrors::DeletedLeadsToTitle : LoungeErrors::Shown;
    }
    static bool IsShown(int errorCode, LoungeErrors errors);
    Routine LeaveForTitle();

    bool requesting_ = false;
};

}  // namespace Ovra::Lumeth
