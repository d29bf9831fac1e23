// The part of ConnectionWrap for mails and blog entries.
#include <algorithm>

#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "home/screen/MailData.h"
#include "net/Connection.h"
#include "net/ConnectionWrap.h"
#include "session/GameData.h"

namespace Ovra::Lumeth {

using Connection::BlogState, Connection::BlogStatus, Connection::GetBlogListArgs, Connection::GetMailListArgs;
using Connection::MailResponseType, Connection::MailState, Connection::MailStatus, Connection::ResponseMailArgs;

namespace {

// Holds back mails and entries dated in the future, both from the lists and from the unread
// counts. A date equal to now is already due.
bool IsDue(const std::string& date) { return TimeUtility::GetDateTime(date) <= TimeUtility::GetNowTime(); }

// Gives null for an id that isn't in the list. The pointer goes into the vector, so it must not be
// kept across a wait, during which another page may be added.
MailData* Find(std::vector<MailData>& list, const std::string& id) {
    const auto mail = std::ranges::find(list, id, [](const MailData& one) { return one.mailStatus.mail_id; });
    return mail == list.end() ? nullptr : &*mail;
}

// The first page replaces the list.
template <class Data, class Status>
void AddPage(std::vector<Data>& list, const std::vector<Status>& page, std::string Status::* date, bool isFirst) {
    // The callers get here only with a good reply, so a failed request for the first page leaves
    // the old rows in place.
    if (isFirst) list.clear();
    for (const Status& one : page)
        if (IsDue(one.*date)) list.emplace_back(one);
}

}  // namespace

std::string ConnectionWrap::GetTimeDiffStr(std::string_view iJsonTime) {
    constexpr int longAgo = 31;
    const DateTime time = TimeUtility::GetDateTime(iJsonTime), local = time.ToLocal();
    // At 30 days the difference is still shown, at 31 the local month and day. A time equal to a
    // default DateTime is kept out of the date form and left to GetTimeDifferenceText.
    const bool isLongAgo = time != DateTime() && (TimeUtility::GetNowTime() - time).Days() >= longAgo;
    return isLongAgo ? TextOf("mobile_list_06", local.Month(), local.Day()) : TimeUtility::GetTimeDifferenceText(iJsonTime);
}

// ---- mails ----

RoutineOf<ConnectionWrap::NextPage> ConnectionWrap::GetMailList(std::vector<MailData>& list, MailState state, int idol, bool isAscending,
                                                                std::string cursor) {
    // The lambda below refers to args, which lives in the coroutine's frame and so lasts through
    // the wait.
    const GetMailListArgs args{state, idol, isAscending, cursor};
    const auto reply = (co_await Request([&](auto& server) { return server.GetMailList(args); }, true)).reply;
    // An error gives nullopt and leaves the list untouched. A good reply gives its cursor, which
    // the caller passes in to get the following page.
    if (!reply) co_return std::nullopt;
    AddPage(list, reply->mail_list, &MailStatus::receive_date, cursor.empty());
    co_return reply->cursor;
}

// The number is for a badge on a button, so errors aren't shown.
RoutineOf<int> ConnectionWrap::GetMailUnreadNum() {
    const auto reply =
        co_await ConnectionManager::Instance()->Try([](auto& server) { return server.GetMailList({.mail_state = MailState::Unread}); });
    // Counts what this one reply holds, without asking for further pages. An error counts as 0.
    co_return reply ? int(std::ranges::count_if(reply->mail_list, IsDue, &MailStatus::receive_date)) : 0;
}

// Tells the server that the mail was read and takes over the record it sends back. The mail is
// looked up after the reply, since the list may have changed during the wait; if it has gone, the
// call still succeeds. Only mailStatus is replaced, so the texts that MailData built stay.
RoutineOf<bool> ConnectionWrap::ReadMail(std::vector<MailData>& list, std::string id) {
    const auto reply = (co_await Request([&](auto& server) { return server.ReadMail({id}); }, true)).reply;
    if (!reply) co_return false;
    if (MailData* mail = Find(list, id)) mail->mailStatus = reply->mail;
    GameData::Instance()->rewardList.push_back({.readMailReply = reply});
    co_return true;
}

RoutineOf<bool> ConnectionWrap::ResponseMail(std::vector<MailData>& list, std::string id, int reply) {
    // The server's types start at 1, so reply 0 is sent as type 1 and reply 2 as type 3. The -1
    // for cancelling is stopped in OnMailReplyDecideBtn.
    const ResponseMailArgs args{id, MailResponseType(reply + 1)};
    const auto answer = (co_await Request([&](auto& server) { return server.ResponseMail(args); }, true)).reply;
    if (!answer) co_return false;
    if (MailData* mail = Find(list, id)) mail->mailStatus = answer->mail_status;
    co_return true;
}

// ---- blogs ----

RoutineOf<ConnectionWrap::NextPage> ConnectionWrap::GetBlogList(std::vector<BlogData>& list, BlogState state, int idol, bool isAscending,
                                                                std::string cursor) {
    const GetBlogListArgs args{int(state), idol, isAscending, cursor};
    const auto reply = (co_await Request([&](auto& server) { return server.GetBlogList(args); }, true)).reply;
    if (!reply) co_return std::nullopt;
    // Entries are held back by their release date, where mails use the date of receipt.
    AddPage(list, reply->blog_list, &BlogStatus::release_date, cursor.empty());
    co_return reply->cursor;
}

RoutineOf<int> ConnectionWrap::GetBlogUnreadNum() {
    const auto reply =
        co_await ConnectionManager::Instance()->Try([](auto& server) { return server.GetBlogList({.state_cond = int(BlogState::Unread)}); });
    co_return reply ? int(std::ranges::count_if(reply->blog_list, IsDue, &BlogStatus::release_date)) : 0;
}

// Replaces the record of the entry with the same id and keeps its title and lines. Does nothing if
// the list no longer has it.
static void Take(std::vector<BlogData>& list, const BlogStatus& changed) {
    const auto blog = std::ranges::find(list, changed.blog_id, [](const BlogData& one) { return one.blogStatus.blog_id; });
    if (blog != list.end()) blog->blogStatus = changed;
}

RoutineOf<bool> ConnectionWrap::FlagReadBlog(std::vector<BlogData>& list, std::string id) {
    const auto reply = (co_await Request([&](auto& server) { return server.ReadBlog({id}); }, true)).reply;
    if (reply) Take(list, reply->blog);
    co_return bool(reply);
}
RoutineOf<bool> ConnectionWrap::FlagLikeBlog(std::vector<BlogData>& list, std::string id) {
    const auto reply = (co_await Request([&](auto& server) { return server.LikeBlog({id}); }, true)).reply;
    // The liked state isn't set here: it reaches the row with the record in the reply.
    if (reply) Take(list, reply->blog);
    co_return bool(reply);
}

}  // namespace Ovra::Lumeth
