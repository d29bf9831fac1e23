// The server's mails and blog entries, fetched into lists that the phone keeps.
#include <algorithm>

#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "home/screen/MailData.h"
#include "net/Connection.h"
#include "net/ConnectionWrap.h"
#include "session/GameData.h"

namespace Ovra::Lumeth {

using CacheFlag = Connection::Connection::MakeCacheFlag;
using Connection::BlogState, Connection::BlogStatus, Connection::GetBlogListArgs, Connection::GetBlogListReply;
using Connection::GetMailListArgs, Connection::GetMailListReply, Connection::LikeBlogReply;
using Connection::MailResponseType, Connection::MailState, Connection::MailStatus, Connection::ReadBlogReply;
using Connection::ReadMailReply, Connection::ResponseMailArgs, Connection::ResponseMailReply;

namespace {

bool IsDue(const std::string& date) { return TimeUtility::GetDateTime(date) <= TimeUtility::GetNowTime(); }

// It belongs to a mark: errors aren't shown.
template <class Reply>
Routine CountUnread(ConnectionManager::RequestFunc<Reply> ask, std::function<ptrdiff_t(const Reply&)> count, ConnectionWrap::CountAction end) {
    int unread = 0, errorCode = 0;
    co_await ConnectionManager::Instance()->Request<Reply>(std::move(ask), 0, [&](auto& reply) { unread = int(count(reply)); }, [&](int code) {
        errorCode = code;
        return false;
    });
    end(unread, errorCode);
}

}  // namespace

std::string ConnectionWrap::GetTimeDiffStr(std::string_view iJsonTime) {
    const DateTime time = TimeUtility::GetDateTime(iJsonTime);
    const TimeSpan ago = TimeUtility::GetNowTime() - time;
    const auto texts = TextManager::Instance();
    constexpr int longAgo = 31;
    if (ago.Days() >= longAgo) return texts->GetText("mobile_list_06", time.ToLocal().Month(), time.ToLocal().Day());
    if (ago.Days() >= 1) return texts->GetText("mobile_list_05", ago.Days());
    return ago.Hours() >= 1 ? texts->GetText("mobile_list_04", ago.Hours()) : texts->GetText("mobile_list_03", ago.Minutes());
}

// ---- mails ----

Routine ConnectionWrap::GetMailList(std::vector<MailData>& list, MailState state, int idol, bool isAscending, std::string cursor, PageAction end) {
    const GetMailListArgs args{state, idol, isAscending, cursor};
    co_await Request<GetMailListReply>([args](auto& server) { return server.GetMailList(args); }, 0, [&](std::shared_ptr<GetMailListReply> reply, int error) {
        if (!reply) return end(std::nullopt, error);
        if (cursor.empty()) list.clear();
        for (const MailStatus& mail : reply->mail_list)
            if (IsDue(mail.receive_date)) list.emplace_back(mail);
        end(reply->cursor, 0);
    }, true);
}

Routine ConnectionWrap::GetMailUnreadNum(CountAction end) {
    return CountUnread<GetMailListReply>([](auto& server) { return server.GetMailList({.mail_state = MailState::Unread}); },
                                         [](auto& reply) { return std::ranges::count_if(reply.mail_list, IsDue, &MailStatus::receive_date); }, std::move(end));
}

Routine ConnectionWrap::ReadMail(std::vector<MailData>& list, std::string id, EndAction end) {
    co_await Request<ReadMailReply>([id](auto& server) { return server.ReadMail({id}); }, CacheFlag::IdolList, [&](std::shared_ptr<ReadMailReply> reply, int error) {
        if (reply) {
            const auto mail = std::ranges::find(list, id, [](const MailData& one) { return one.mailStatus.mail_id; });
            if (mail != list.end()) mail->mailStatus = reply->mail;
            if (const auto game = GameData::Instance()) game->rewardList.push_back({.readMailReply = reply});
        }
        end(error);
    }, true);
}

Routine ConnectionWrap::ResponseMail(std::vector<MailData>& list, std::string id, int reply, EndAction end) {
    const ResponseMailArgs args{id, MailResponseType(reply + 1)};
    co_await Request<ResponseMailReply>([args](auto& server) { return server.ResponseMail(args); }, 0, [&](std::shared_ptr<ResponseMailReply> answer, int error) {
        const auto mail = std::ranges::find(list, id, [](const MailData& one) { return one.mailStatus.mail_id; });
        if (answer && mail != list.end()) mail->mailStatus = answer->mail_status;
        end(error);
    }, true);
}

// ---- blogs ----

Routine ConnectionWrap::GetBlogList(std::vector<BlogData>& list, BlogState state, int idol, bool isAscending, std::string cursor, PageAction end) {
    const GetBlogListArgs args{int(state), idol, isAscending, cursor};
    co_await Request<GetBlogListReply>([args](auto& server) { return server.GetBlogList(args); }, 0, [&](std::shared_ptr<GetBlogListReply> reply, int error) {
        if (!reply) return end(std::nullopt, error);
        if (cursor.empty()) list.clear();
        for (const BlogStatus& blog : reply->blog_list)
            if (IsDue(blog.release_date)) list.emplace_back(blog);
        end(reply->cursor, 0);
    }, true);
}

Routine ConnectionWrap::GetBlogUnreadNum(CountAction end) {
    return CountUnread<GetBlogListReply>([](auto& server) { return server.GetBlogList({.state_cond = int(BlogState::Unread)}); },
                                         [](auto& reply) { return std::ranges::count_if(reply.blog_list, IsDue, &BlogStatus::release_date); }, std::move(end));
}

template <class Reply>
Routine ConnectionWrap::ChangeBlog(ConnectionManager::RequestFunc<Reply> call, uint32_t caches, std::vector<BlogData>& list, std::string id, EndAction end) {
    co_await Request<Reply>(call, caches, [&](std::shared_ptr<Reply> reply, int error) {
        const auto blog = std::ranges::find(list, id, [](const BlogData& one) { return one.blogStatus.blog_id; });
        if (reply && blog != list.end()) blog->blogStatus = reply->blog;
        end(error);
    }, true);
}

Routine ConnectionWrap::FlagReadBlog(std::vector<BlogData>& list, std::string id, EndAction end) {
    return ChangeBlog<ReadBlogReply>([id](auto& server) { return server.ReadBlog({id}); }, 0, list, id, std::move(end));
}
Routine ConnectionWrap::FlagLikeBlog(std::vector<BlogData>& list, std::string id, EndAction end) {
    return ChangeBlog<LikeBlogReply>([id](auto& server) { return server.LikeBlog({id}); }, CacheFlag::IdolList | CacheFlag::StoryList, list, id, std::move(end));
}

}  // namespace Ovra::Lumeth
