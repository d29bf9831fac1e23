// Runs the calls of the lounge, mail and blog screens, one at a time.
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "net/ConnectionManager.h"
#include "net/ErrorPopup.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {

struct BlogData;
struct MailData;

class ConnectionWrap : public Vyxo::SceneBehaviourSingleton<ConnectionWrap> {
    COMPONENT(ConnectionWrap, SceneBehaviour)
public:
    // The result function is called in any case: with the reply and 0, or with none and the last error.
    template <class T>
    Routine Request(ConnectionManager::RequestFunc<T> iRequestFunc, uint32_t iUpdateCacheField,
                    std::function<void(std::shared_ptr<T> result, int errorCode)> iResultFunc, bool iInhibitErrorFlag = false) {
        const auto result = std::make_shared<std::shared_ptr<T>>();
        return Run({[=](ConnectionManager::ErrorFunc onError) {
                        return ConnectionManager::Instance()->Request<T>(
                            iRequestFunc, iUpdateCacheField, [result](const T& reply) { *result = std::make_shared<T>(reply); }, onError);
                    },
                    [=](int errorCode) { if (iResultFunc) iResultFunc(*result, *result ? 0 : errorCode); },
                    iInhibitErrorFlag ? LoungeErrors::Shown : ErrorsOf<T>()});
    }

    // For a text of nothing but blanks.
    Routine ShowMessagePopup_ErrorOnlySpace();

    // ---- lounges ----
    // Each ends by telling how it went: with 0, the last error, or Cancelled when the player thought better of it. Errors have been
    // shown by then. Without success there is no lounge.

    static constexpr int Cancelled = 1;
    using LoungeStatus = Connection::LoungeStatus;
    using LoungeUserStatus = Connection::LoungeUserStatus;
    using EndAction = std::function<void(int errorCode)>;
    using LoungeAction = std::function<void(std::shared_ptr<LoungeStatus> lounge, int errorCode)>;

    // Neither lounge nor membership, and no error, for a player without a lounge.
    Routine GetSelfLounge(std::function<void(std::shared_ptr<LoungeStatus>, std::shared_ptr<LoungeUserStatus>, int errorCode)> iEndAction);
    Routine InheritLoungeMaster(LoungeAction iEndAction);
    Routine CreateLounge(std::string iLoungeName, Connection::LoungeApprovalType iApprovalType, std::function<void(std::shared_ptr<LoungeStatus>)> iEndAction);
    Routine SetMyLoungeStatus(const LoungeStatus& iNewLoungeStatus, LoungeAction iEndAction);
    Routine SetLoungeInfo(std::string iName, Connection::LoungePlayStyleType iLoungePlayStyleType, Connection::LoungeMoodType iLoungeMoodType,
                          Connection::LoungeApprovalType iLoungeApprovalType, std::string iComment, LoungeAction iEndAction);
    Routine JoinToFreeLounge(std::string iLoungeId, LoungeAction iEndAction);
    Routine JoinRequestToApprovalLounge(std::string iLoungeId, LoungeAction iEndAction);
    Routine JoinToFreeLoungeOld(std::string iLoungeId, LoungeAction iEndAction);  // these two ask nothing
    Routine JoinRequestToApprovalLoungeOld(std::string iLoungeId, LoungeAction iEndAction);
    Routine LeaveLounge(EndAction iEndAction);
    Routine CancelJoinRequestToApprovalLounge(EndAction iEndAction);
    Routine DeleteLounge(EndAction iEndAction);
    // With false, a lounge that is gone is told to the caller alone.
    Routine GetLoungeStatus(std::string iLoungeID, std::string iSearchLoungeID, LoungeAction iEndAction, bool iInhibitErrorFlag);

    // The lists are the caller's, who keeps them until the end.
    Routine GetLoungeList(Connection::LoungePlayStyleType iLoungePlayStyleType, Connection::LoungeMoodType iLoungeMoodType,
                          Connection::LoungeApprovalType iLoungeApprovalType, std::vector<LoungeStatus>& iLoungeStatusList, EndAction iEndAction);
    Routine GetRecommendedLoungeList(std::vector<LoungeStatus>& iLoungeStatusList, EndAction iEndAction);
    Routine GetLoungeUserList(std::vector<LoungeUserStatus>& iLoungeUserStatusList, std::string iLounge_id, Connection::LoungeUserState iLoungeUserState,
                              EndAction iEndAction);
    Routine GetMemberList(std::vector<LoungeUserStatus>& iLoungeUserStatusList, std::string iLounge_id, EndAction iEndAction);
    Routine GetApplyingList(std::vector<LoungeUserStatus>& iLoungeUserStatusList, std::string iLounge_id, EndAction iEndAction);

    // Takes back the invitations of lounges that have been dissolved.
    Routine GetInvitedLoungeList(std::function<void(std::vector<LoungeStatus> lounges, int errorCode)> iEndAction);
    void RemoveLoungeInvitation(std::string iLoungeID, EndAction iEndAction);
    Routine RemoveLoungeInvitationImpl(std::string iLoungeID, bool iDispPopupFlag, EndAction iEndAction);

    // A stamp when there is no message.
    Routine SendLoungeChat(std::string iMessage, int iMstStampID, std::function<void(std::shared_ptr<Connection::LoungeChatStatus>, int errorCode)> iEndAction);
    Routine GetLoungeChatStatusList(std::string iCursor,
                                    std::function<void(std::vector<Connection::LoungeChatStatus>, const std::string& cursor, int errorCode)> iEndAction);

    // ---- mails and blogs (home/screen/MailBlogCalls.cpp); each tells its end action once, with 0 or the error ----

    using CountAction = std::function<void(int count, int errorCode)>;
    using PageAction = std::function<void(std::optional<std::string> cursor, int errorCode)>;  // where the next page begins; empty at the end

    static constexpr std::array<std::string_view, 4> MailResponseType2ReplyStr{"", "reply1", "reply2", "reply3"};
    static std::string GetTimeDiffStr(std::string_view iJsonTime);  // "5 h ago"

    // A page is added to the list; the first one, without a cursor, takes its place.
    Routine GetMailList(std::vector<MailData>& list, Connection::MailState state, int idol, bool isAscending, std::string cursor, PageAction end);
    Routine GetMailUnreadNum(CountAction end);
    Routine ReadMail(std::vector<MailData>& list, std::string id, EndAction end);
    Routine ResponseMail(std::vector<MailData>& list, std::string id, int reply, EndAction end);
    Routine GetBlogList(std::vector<BlogData>& list, Connection::BlogState state, int idol, bool isAscending, std::string cursor, PageAction end);
    Routine GetBlogUnreadNum(CountAction end);
    Routine FlagReadBlog(std::vector<BlogData>& list, std::string id, EndAction end);
    Routine FlagLikeBlog(std::vector<BlogData>& list, std::string id, EndAction end);

private:
    template <class Reply>
    Routine ChangeBlog(ConnectionManager::RequestFunc<Reply> call, uint32_t caches, std::vector<BlogData>& list, std::string id, EndAction end);

    // How a call takes the news that its lounge is gone.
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
    struct Call {
        std::function<Routine(ConnectionManager::ErrorFunc)> request;
        std::function<void(int errorCode)> finish;
        LoungeErrors errors;
    };
    Routine Run(Call call);
    template <class T> Routine LoungeCall(ConnectionManager::RequestFunc<T> send, uint32_t refreshes, LoungeAction iEndAction, bool showsAllErrors = true);

    bool requesting = false;
};

}  // namespace Ovra::Lumeth
