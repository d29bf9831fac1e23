// The producer's phone: mails and blog entries, triggered by time, fans, answers and new cards.
#include <algorithm>

#include "standin/Goods.h"
#include "standin/Pages.h"
#include "standin/Producers.h"

namespace StandIn {
namespace {

using namespace Method;

// Brings the player's mails and blog entries up to date whenever they are asked for, by comparing
// the lists stored in the Player with the master lists of the world. Mails() and Blogs() do this
// and return the stored lists themselves, so what a call changes through FindMail() or FindBlog()
// stays with the player. Reading a mail and liking an entry raise an idol's affection through
// Please(). An answer writes the next mails at once with a later date, and HasCome() hides them
// until then. References into these lists last only until the list grows or shrinks.
constexpr size_t ThreadsPageSize = 8;
constexpr int AffectionForHeart = 2;

// The first moment from `time` on when the player's clock shows `clock`, such as "07:30". If `clock` is empty, this is `time`.
DateTime NextAt(DateTime time, const std::string& clock) {
    const auto shown = DateTime::Parse(clock, MailMaster::ClockForm);
    if (!shown) return time;
    // The comparison is made in local time, since the clock is the one that the player sees, and
    // the result goes back to UTC. For "07:30", a time of 06:00 gives 07:30 on the same day, 08:00
    // gives 07:30 on the next day, and exactly 07:30 gives that same moment.
    const DateTime local = time.ToLocal(), sameDay = local.Date() + shown->TimeOfDay();
    return (sameDay < local ? sameDay.AddDays(1) : sameDay).ToUtc();
}

// The date when a mail or blog entry appears. None if it isn't due yet, or if it comes only after an answer of the player.
std::optional<DateTime> DueDate(const Session& session, MailUnlockType unlock, int value, const std::string& clock = "") {
    const GetSelfReply& self = session.You().self;
    // This date is counted from now, so with a clock it may lie ahead, and it moves with each
    // call. Mails() therefore takes the date only for a mail that it writes; for one already in
    // the list, it only matters that there is a date.
    if (unlock == MailUnlockType::Fan && self.lumeth_fan >= value) return NextAt(session.now, clock);
    if (unlock != MailUnlockType::DateTime) return std::nullopt;
    // Here value is a number of hours since the player's first day. If first_time_date can't be
    // parsed, the hours count from now, so an entry with a positive value isn't due.
    const DateTime date = NextAt(DateTime::Parse(self.first_time_date).value_or(session.now) + TimeSpan::Of(0, value), clock);
    return date <= session.now ? std::optional(date) : std::nullopt;
}

MailStatus Write(const Session& session, const MailMaster& master, DateTime date) {
    // The id depends only on the master's number, so a mail that was removed and is written again
    // has the same id as before.
    return {.mail_id = "mail-" + std::to_string(master.mst_mail_id),
            .user_id = session.You().self.user_id,
            .mst_mail_id = master.mst_mail_id,
            .mst_idol_id = master.mst_idol_id,
            .mst_character_id = master.mst_character_id,
            .mail_state = MailState::Unread,
            .reply_count = master.reply_count,
            .mail_label = master.mail_label,
            .receive_date = Time(date),
            .create_date = Time(date)};
}

int AffectionFor(const Session& session, const MailStatus& mail) {
    const auto master = std::ranges::find(session.world.mail_list, mail.mst_mail_id, &MailMaster::mst_mail_id);
    return master == session.world.mail_list.end() ? 0 : master->affection;  // the mail may have been removed from the game
}

// All mails, unsorted. Future ones are among them, with the date on which they appear. If the machine's clock was ahead, mails came too early:
// these are removed and come again on their day, unless the player has read them or they answer her.
std::vector<MailStatus>& Mails(const Session& session) {
    auto& mails = session.You().mail_list;
    for (const MailMaster& master : session.world.mail_list) {
        const auto mail = std::ranges::find(mails, master.mst_mail_id, &MailStatus::mst_mail_id);
        const auto date = DueDate(session, master.unlock, master.value, master.clock);
        if (mail == mails.end()) {
            // Mails that follow an answer get no date from DueDate(), so they aren't added here
            // but by ResponseMail().
            if (date) mails.push_back(Write(session, master, *date));
        } else if (!date && mail->mail_state == MailState::Unread && mail->res_type == MailResponseType::None) {
            // Mails that ResponseMail() wrote have no due date either, but they carry a res_type,
            // which keeps them out of this branch.
            mails.erase(mail);
        } else {
            const bool mayCome = mail->mail_state == MailState::Unread;  // one that was read can't be dated in the future
            // An unread mail may lie ahead by no more than it would if it were written now. With 3
            // hours and no clock, at 10:00 the limit is 13:00: a mail dated 12:00 keeps its date,
            // and one dated next year moves to 13:00. Later calls have a later limit, so it then
            // stays at 13:00.
            const DateTime latest = mayCome ? NextAt(session.now + TimeSpan::Of(0, master.hours), master.clock) : session.now;
            // Dates are compared as text, here and in HasCome(), so the form that Time() writes
            // must sort in the order of time.
            mail->receive_date = mail->create_date = std::min(mail->create_date, Time(latest));
        }
    }
    return mails;
}

bool HasCome(const Session& session, const MailStatus& mail) { return mail.create_date <= Time(session.now); }

std::vector<BlogStatus>& Blogs(const Session& session) {
    auto& blogs = session.You().blog_list;
    // An entry that belongs to a card is due as soon as the player owns the card, whatever its
    // unlock says. No clock is passed for the others, so no entry gets a date after now, and blogs
    // need no check like HasCome().
    const auto isDue = [&](const BlogMaster& master) {
        if (master.mst_card_id == 0) return DueDate(session, master.unlock, master.value);
        return std::ranges::count(session.You().card_list, master.mst_card_id, &CardStatus::mst_card_id) ? std::optional(session.now) : std::nullopt;
    };
    for (BlogStatus& blog : blogs) blog.release_date = blog.create_date = std::min(blog.create_date, Time(session.now));  // never in the future
    for (const BlogMaster& master : session.world.blog_list) {
        const auto blog = std::ranges::find(blogs, master.mst_blog_id, &BlogStatus::mst_blog_id);
        const auto date = isDue(master);
        if (blog != blogs.end()) {
            // Only unread entries are taken back when their condition no longer holds; those read
            // or liked stay.
            if (!date && blog->blog_state == BlogState::Unread) blogs.erase(blog);
        } else if (date) {
            // For entries unlocked by fans or by a card, the date is that of the first call that
            // finds them due, not the moment when the condition was met.
            blogs.push_back({.blog_id = "blog-" + std::to_string(master.mst_blog_id),
                             .user_id = session.You().self.user_id,
                             .mst_blog_id = master.mst_blog_id,
                             .mst_idol_id = master.mst_idol_id,
                             .mst_card_id = master.mst_card_id,
                             .blog_type = master.blog_type,
                             .blog_state = BlogState::Unread,
                             .release_date = Time(*date),
                             .create_date = Time(*date),
                             .blog_label = master.blog_label});
        }
    }
    return blogs;
}

// Raises the affection for an idol and reports the values before and after. The result is empty if
// the player has no idol with this number. Fans don't change here, so both fan values are the
// same.
ResultIdol Please(Session& session, int idol, int affection) {
    Player& player = session.You();
    const auto found = std::ranges::find(player.idol_list, idol, &IdolStatus::mst_idol_id);
    if (found == player.idol_list.end()) return {};
    ResultIdol result{.mst_idol_id = idol, .before_fan = found->fan, .after_fan = found->fan, .before_affection = found->affection};
    result.after_affection = found->affection += affection;
    // This must follow the increase, so that the memorial is judged by the new affection.
    result.mst_memorial_id = ReleaseMemorial(player, *found, session.now);
    return result;
}

// Updates the list before it searches, so a mail that has just become due is found as well. The
// reference points into the player's list: a change to it is kept, but another call of Mails() may
// make it invalid.
MailStatus& FindMail(const Session& session, const std::string& id) {
    auto& mails = Mails(session);
    const auto mail = std::ranges::find(mails, id, &MailStatus::mail_id);
    if (mail == mails.end()) throw CallError{Error::Mail};
    return *mail;
}

BlogStatus& FindBlog(const Session& session, const std::string& id) {
    auto& blogs = Blogs(session);
    const auto blog = std::ranges::find(blogs, id, &BlogStatus::blog_id);
    if (blog == blogs.end()) throw CallError{Error::Blog};
    return *blog;
}

ReadMailReply ReadMail(Session& session, const ReadMailArgs& args) {
    MailStatus& mail = FindMail(session, args.mail_id);
    // Since the state changes right after this check, a mail can raise the affection only once.
    if (mail.mail_state != MailState::Unread) throw CallError{Error::MailAlreadyRead};
    mail.mail_state = MailState::Read;
    return {mail, Please(session, mail.mst_idol_id, AffectionFor(session, mail)), {}};
}

// An answer can bring another mail, some hours later.
ResponseMailReply ResponseMail(Session& session, const ResponseMailArgs& args) {
    MailStatus& mail = FindMail(session, args.mail_id);
    if (mail.mail_state == MailState::Replied) throw CallError{Error::MailAlreadyReply};
    // Answers are numbered from 1. With a reply_count of 3, the values 1 to 3 pass; with 0, none
    // does.
    if (int(args.res_type) < 1 || int(args.res_type) > mail.reply_count) throw CallError{Error::MailCanNotReply};
    mail.mail_state = MailState::Replied;
    mail.res_type = args.res_type;
    const MailStatus answered = mail;  // a copy, since `mail` becomes invalid when the list grows below
    for (const MailMaster& master : session.world.mail_list) {
        // For the type Reply, value holds the number of the mail that must be answered. Several
        // masters may name the same mail, and each of them then brings its own.
        if (master.unlock != MailUnlockType::Reply || master.value != answered.mst_mail_id) continue;
        // With 2 hours and the clock "07:30", an answer at 20:00 leads to 22:00 and so to a mail
        // at 07:30 the next morning.
        MailStatus next = Write(session, master, NextAt(session.now + TimeSpan::Of(0, master.hours), master.clock));
        // Without this, the next call of Mails() would remove the new mail, because it is unread
        // and has no due date.
        next.res_type = args.res_type;
        next.mst_parent_mail_status = {answered.mst_idol_id, answered.mst_card_id, answered.mst_character_id, args.res_type, answered.mail_label};
        session.You().mail_list.push_back(std::move(next));
    }
    return {answered};
}

GetLastUpdateDateListReply GetLastUpdateDateList(Session& session, const GetLastUpdateDateListArgs&) {
    const Player& player = session.You();
    GetLastUpdateDateListReply reply;
    if (!player.present_list.empty()) reply.last_update_date_list.push_back({LastUpdateDateType::Present, player.present_list.back().create_date});
    AddCommunityNews(session, reply.last_update_date_list);
    AddLoungeNews(session, reply.last_update_date_list);
    // Empty text sorts before any date, so this stays empty if no song is for sale, and no entry
    // is sent.
    std::string newestSong;
    for (const SalesSongStatus& song : SongsForSale(session)) newestSong = std::max(newestSong, song.begin_date);
    if (!newestSong.empty()) reply.last_update_date_list.push_back({LastUpdateDateType::SalesSong, newestSong});
    const AnnouncePopUpStatus& news = session.world.announce;
    reply.last_update_date_list.push_back({LastUpdateDateType::Announce, news.last_update_date});
    reply.announce_pop_up_status = news;
    // The link in the world is relative. Only the copy in the reply gets the full address, and an
    // empty link stays empty.
    if (!news.announce_web_view_link.empty())
        reply.announce_pop_up_status.announce_web_view_link = session.root + "web/" + news.announce_web_view_link;
    // The list of mails also holds future ones, so HasCome() must be asked here, or the phone
    // would announce a mail that the player can't see yet.
    reply.mobile_unread_status = {
        std::ranges::any_of(Mails(session), [&](const MailStatus& mail) { return mail.mail_state == MailState::Unread && HasCome(session, mail); }),
        std::ranges::count(Blogs(session), BlogState::Unread, &BlogStatus::blog_state) > 0};
    return reply;
}

}  // namespace

void AddPhoneCalls(Calls& calls) {
    calls.On(MailService::GetMailList, [](Session& session, const GetMailListArgs& args) {
        // This is a copy, so the filter below doesn't remove anything from the player's own list.
        std::vector<MailStatus> mails = Mails(session);
        std::erase_if(mails, [&](const MailStatus& mail) {
            // A mail that was answered counts as read, too. MailState::None asks for mails in any
            // state.
            const bool isAsked = args.mail_state == MailState::None || mail.mail_state == args.mail_state ||
                                 (args.mail_state == MailState::Read && mail.mail_state == MailState::Replied);
            return !isAsked || !HasCome(session, mail) || (args.mst_idol_id != 0 && mail.mst_idol_id != args.mst_idol_id);
        });
        GetMailListReply reply;
        // The number of the mail completes its place in the order, since several mails can have
        // the same date.
        reply.mail_list = Page(std::move(mails), {args.cursor, ThreadsPageSize, args.is_sort_asc}, reply.cursor,
                               [](const MailStatus& mail) { return Place{mail.create_date, mail.mst_mail_id}; });
        return reply;
    });
    calls.On(MailService::ReadMail, ReadMail);
    calls.On(MailService::ResponseMail, ResponseMail);

    calls.On(BlogService::GetBlogList, [](Session& session, const GetBlogListArgs& args) {
        std::vector<BlogStatus> blogs = Blogs(session);
        std::erase_if(blogs, [&](const BlogStatus& blog) {
            const BlogState state = BlogState(args.state_cond);
            // As with mails, the furthest state includes the one before: a liked entry is also
            // listed among those read.
            const bool isAsked =
                state == BlogState::None || blog.blog_state == state || (state == BlogState::Read && blog.blog_state == BlogState::Liked);
            return !isAsked || (args.mst_idol_id != 0 && blog.mst_idol_id != args.mst_idol_id);
        });
        GetBlogListReply reply;
        reply.blog_list = Page(std::move(blogs), {args.cursor, ThreadsPageSize, args.is_sort_asc}, reply.cursor,
                               [](const BlogStatus& blog) { return Place{blog.create_date, blog.mst_blog_id}; });
        return reply;
    });
    calls.On(BlogService::ReadBlog, [](Session& session, const ReadBlogArgs& args) {
        BlogStatus& blog = FindBlog(session, args.blog_id);
        // A liked entry must stay liked when it is opened again, or another like would raise the
        // affection once more.
        if (blog.blog_state == BlogState::Unread) blog.blog_state = BlogState::Read;
        return ReadBlogReply{blog};
    });
    calls.On(BlogService::LikeBlog, [](Session& session, const LikeBlogArgs& args) {
        BlogStatus& blog = FindBlog(session, args.blog_id);
        // The exchange returns the former state, so only the first like pleases the idol. An entry
        // may be liked without having been read.
        if (std::exchange(blog.blog_state, BlogState::Liked) != BlogState::Liked) Please(session, blog.mst_idol_id, AffectionForHeart);
        return LikeBlogReply{blog, {}};
    });
    calls.On(LastUpdateDateService::GetLastUpdateDateList, GetLastUpdateDateList);
}

}  // namespace StandIn
