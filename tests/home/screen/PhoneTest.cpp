// The phone: fetching and answering mails, how long ago they came, and photos in blog entries.
#include <algorithm>

#include "frame/data/TimeUtility.h"
#include "home/screen/MailData.h"
#include "net/ConnectionWrap.h"
#include "session/GameData.h"
#include "tests/scenes/ServerScene.h"

using namespace Ovra;
using namespace Ovra::Connection;
using Lumeth::BlogData, Lumeth::ConnectionWrap, Lumeth::MailData;

struct Phone : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        LoadContent();
        using Needed = Ovra::Connection::Connection::MakeCacheFlag;
        Finish(ConnectionUtility::MakeCache(Needed::Self | Needed::IdolList, false, false, 3, "Test"));
    }
    // Fetches a page of mails. Returns the cursor of the next page, "" after the last one, or "error".
    std::string Fetch(const std::string& cursor = "", MailState state = MailState::None) {
        // Run hands back an empty optional when the routine fails and also when it does not finish
        // in time. Both become "error", so they can't be mistaken for the "" of a last page.
        return Run(ConnectionWrap::Instance()->GetMailList(mails, state, 0, false, cursor)).value_or("error");
    }
    int Unread() { return Run(ConnectionWrap::Instance()->GetMailUnreadNum()); }
    // Plays the routine frame by frame until it ends or 3000 frames have passed, and answers
    // popups in between so that one of them can't hold it up. The result starts as T{}: a routine
    // that sets nothing yields false, 0 or an empty optional.
    template <class T>
    static T Run(RoutineOf<T> routine) {
        T value{};
        const RoutineHandle run = ConnectionWrap::Instance()->StartRoutine(Into(value, std::move(routine)));
        for (int i = 0; i < 3000 && run.IsRunning(); ++i) {
            Frames(1);
            AnswerPopups();
        }
        return value;
    }
    // The pointer leads into `mails`, so it must not be used after a call that refills the list.
    // It is null if no title starts with the text.
    const MailData* Find(const std::string& title) const {
        const auto found = std::ranges::find_if(mails, [&](const MailData& mail) { return mail.titleStr.starts_with(title); });
        return found == mails.end() ? nullptr : &*found;
    }

    std::vector<MailData> mails;
};

TEST_F(Phone, PagesFollowEachOther) {
    const std::string next = Fetch();
    const size_t first = mails.size();
    ASSERT_GE(first, 5u);
    ASSERT_NE(next, "");
    // The second page is added behind the first, so the loop below also checks the order across
    // the border between them: newest first, equal dates allowed.
    EXPECT_EQ(Fetch(next), "");
    EXPECT_GT(mails.size(), first);
    for (size_t i = 1; i < mails.size(); ++i) EXPECT_GE(mails[i - 1].mailStatus.create_date, mails[i].mailStatus.create_date);

    const size_t all = mails.size();
    server->Order("fail MailService.GetMailList -43901");
    EXPECT_EQ(Fetch(next), "error");
    EXPECT_EQ(mails.size(), all);
    Fetch();  // fetches the first page again
    EXPECT_EQ(mails.size(), first);
}

TEST_F(Phone, WhoIsAnsweredWritesAgain) {
    Fetch();
    EXPECT_GT(Unread(), 0);
    // A copy, because the calls below change `mails` and fetch it anew while the id is still
    // needed.
    const MailData mail = *Find("Come swimming!");
    EXPECT_EQ(mail.mailFromStr, "Calira");
    EXPECT_EQ(mail.replyStrArray[2], "Ten degrees?!");
    EXPECT_NE(mail.bodyStr.find(mail.mailToStr + ", the sea"), mail.bodyStr.npos);

    // ReadMail and ResponseMail update the state of the mail in the list they are given; the
    // checks after them find it without another fetch.
    EXPECT_TRUE(Run(ConnectionWrap::Instance()->ReadMail(mails, mail.mailStatus.mail_id)));
    EXPECT_EQ(Find("Come swimming!")->mailStatus.mail_state, MailState::Read);
    ASSERT_EQ(GameData::Instance()->rewardList.size(), 1u);  // the home will show this reward
    EXPECT_GT(GameData::Instance()->rewardList[0].readMailReply->result_idol.after_affection, 0);

    EXPECT_TRUE(Run(ConnectionWrap::Instance()->ResponseMail(mails, mail.mailStatus.mail_id, 1)));
    EXPECT_EQ(Find("Come swimming!")->mailStatus.mail_state, MailState::Replied);
    Fetch();
    // The reply's answer is not there at once. It arrives after the server's clock has moved on by
    // a day.
    EXPECT_FALSE(Find("Splash!"));
    server->Order("time now+1d");
    Fetch();
    const MailData* answer = Find("Splash!");
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->parentMessage, "Only if you get a towel first");

    EXPECT_FALSE(Run(ConnectionWrap::Instance()->ResponseMail(mails, mail.mailStatus.mail_id, 0)));  // a mail can be answered only once
}

// Units are cut, not rounded: 5 h 20 min gives 5 h, and 30 days 23 h still gives 30 d. From 31
// days on, the label is the local month and day.
TEST_F(Phone, TellsTheTimeThatHasPassed) {
    const DateTime now = TimeUtility::GetNowTime();
    const auto ago = [&](TimeSpan span) { return ConnectionWrap::GetTimeDiffStr(TimeUtility::GetJsonTime(now - span)); };
    EXPECT_EQ(ago(TimeSpan::Of(0, 0, 59)), "59 min ago");
    EXPECT_EQ(ago(TimeSpan::Of(0, 5, 20)), "5 h ago");
    EXPECT_EQ(ago(TimeSpan::Of(30, 23)), "30 d ago");
    const DateTime then = (now - TimeSpan::Of(31, 0, 1)).ToLocal();
    EXPECT_EQ(ago(TimeSpan::Of(31, 0, 1)), Format("{0:D2}/{1:D2}", then.Month(), then.Day()));
    EXPECT_EQ(ConnectionWrap::GetTimeDiffStr(""), "");
}

// The tag must open the line. The name ends at ">" or, without one, at the end of the line, and
// what follows is ignored; "" means ordinary text.
TEST(Blog, LinesMayStandForPhotos) {
    EXPECT_EQ(BlogData::PhotoName("<photo_roof>"), "photo_roof");
    EXPECT_EQ(BlogData::PhotoName("<photo_roof> and more"), "photo_roof");
    EXPECT_EQ(BlogData::PhotoName("<photo_roof"), "photo_roof");
    EXPECT_EQ(BlogData::PhotoName("a <photo_roof>"), "");
}
