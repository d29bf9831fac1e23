/*
 * Checks the game's clock and its date helpers against fixed dates. The tests pass a server time
 * to SetServer and then move the test clock, so the time that the game reads is the last server
 * time plus what has passed since. Current times are compared as texts in UTC. A test has to set
 * the server time before it reads the current time or a countdown.
 */
#include "frame/data/TimeUtility.h"

#include "engine/data/Preferences.h"
#include "tests/frame/Tables.h"

using namespace Ovra::TimeUtility;

namespace {

constexpr int64_t Minute = 60 * Clock::Second, Hour = 60 * Minute;

struct TimeUtilityTest : TableTest {
    static std::string Now() { return GetJsonTime(GetNowTime()); }
    static void SetServer(std::string_view time) { SetLastServerTime(*DateTime::Parse(time)); }
};

}  // namespace

TEST_F(TimeUtilityTest, FollowsTheServerAndNeverRunsADayAhead) {
    SetServer("2021-03-04T10:00:00+0000");
    TestClock::Advance(30 * Minute);
    EXPECT_EQ(Now(), "2021-03-04T10:30:00+0000");
    // By now 24 hours and 30 minutes have passed, which would give 10:30 on 5 March, but the time
    // stops 24 hours after the last server time.
    TestClock::Advance(24 * Hour);
    EXPECT_EQ(Now(), "2021-03-05T10:00:00+0000");
    // 19:00 at +0900 is 10:00 UTC. A new server time replaces the old one, even if the game's time
    // goes back by it.
    SetServer("2021-03-04T19:00:00+0900");
    EXPECT_EQ(Now(), "2021-03-04T10:00:00+0000");

    // If the device's clock is set back, the game's time returns to the latest time from the server, and goes on from there.
    TestClock::Advance(10 * Minute);
    TestClock::SetWall(Clock::WallNow() - Hour);
    EXPECT_EQ(Now(), "2021-03-04T10:00:00+0000");
    TestClock::Advance(5 * Minute);
    EXPECT_EQ(Now(), "2021-03-04T10:05:00+0000");
}

TEST_F(TimeUtilityTest, OnlyWholeServerTimesAreRead) {
    constexpr const char* NoDate = "0001-01-01T00:00:00+0000";
    const struct {
        const char *text, *read;
    } cases[] = {
        {"2021-03-04T15:00:00+0000", "2021-03-04T15:00:00+0000"},
        {"2021-03-04T15:00:00+0900", "2021-03-04T06:00:00+0000"},
        {"2021-03-04 15:00:00", NoDate},
        {"2021-02-31T15:00:00+0000", NoDate},
        {"", NoDate},
    };
    // Text without an offset, with a day that doesn't exist or with nothing in it gives the
    // minimum date.
    for (const auto& [text, read] : cases) EXPECT_EQ(GetJsonTime(GetDateTime(text)), read) << text;
    EXPECT_TRUE(IsDateTimeMinValue(NoDate) && IsDateTimeMinValue(""));
    EXPECT_EQ(GetTimeStamp("1970-01-02T00:00:00+0000"), 86400);

    const auto isIn = [](const char* now) { return BetweenA2B(GetDateTime(now), "2021-03-04T15:00:00+0000", "2021-03-05T15:00:00+0000"); };
    // Both ends belong to the period.
    EXPECT_TRUE(isIn("2021-03-04T15:00:00+0000") && isIn("2021-03-05T15:00:00+0000"));
    EXPECT_FALSE(isIn("2021-03-04T14:59:59+0000") || isIn("2021-03-05T15:00:01+0000"));

    // Without a date, a period has no beginning or no end.
    const DateTime now(2021, 3, 4);
    EXPECT_TRUE(BetweenA2B(now, "", "") && BetweenA2B(now, "2021-03-03T15:00:00+0000", NoDate));
    EXPECT_FALSE(BetweenA2B(now, "", "2021-03-03T15:00:00+0000") || BetweenA2B(now, "2021-03-05T15:00:00+0000", ""));
}

// Days end at 15:00 UTC, and weeks on Sunday at 15:00 UTC. From Thursday 4 March 14:59:59 that
// leaves 1 second for the day and 3 days and 1 second for the week. At the reset itself the daily
// countdown is zero, and a second later it stands at 23:59:59.
TEST_F(TimeUtilityTest, ResetsComeAtTheirSecond) {
    const struct {
        const char* now;  // 7 March 2021 is a Sunday
        TimeSpan daily, weekly;
    } cases[] = {
        {"2021-03-04T14:59:59+0000", TimeSpan::Of(0, 0, 0, 1), TimeSpan::Of(3, 0, 0, 1)},
        {"2021-03-04T15:00:00+0000", TimeSpan(), TimeSpan::Of(3, 0)},
        {"2021-03-04T15:00:01+0000", TimeSpan::Of(0, 23, 59, 59), TimeSpan::Of(2, 23, 59, 59)},
        {"2021-03-07T14:00:00+0000", TimeSpan::Of(0, 1), TimeSpan::Of(0, 1)},
        {"2021-03-07T16:00:00+0000", TimeSpan::Of(0, 23), TimeSpan::Of(6, 23)},
        {"2021-03-08T10:00:00+0000", TimeSpan::Of(0, 5), TimeSpan::Of(6, 5)},
    };
    for (const auto& [now, daily, weekly] : cases) {
        SetServer(now);
        EXPECT_EQ(GetDailyMissionTime().TotalSeconds(), daily.TotalSeconds()) << now;
        EXPECT_EQ(GetWeeklyMissionTime().TotalSeconds(), weekly.TotalSeconds()) << now;
    }
}

TEST_F(TimeUtilityTest, TellsHowLongAgo) {
    MakeTexts("mobile_list_03^{0} m|mobile_list_04^{0} h|mobile_list_05^{0} d");
    SetServer("2021-03-04T10:00:00+0000");
    const struct {
        TimeSpan ago;
        const char* text;
    } cases[] = {
        {TimeSpan(), "0 m"},         {TimeSpan::Of(0, 0, 59, 59), "59 m"}, {TimeSpan::Of(0, 5, 30), "5 h"}, {TimeSpan::Of(0, 23, 59, 59), "23 h"},
        {TimeSpan::Of(1, 0), "1 d"}, {TimeSpan::Of(0, 50), "2 d"},
    };
    // Parts of a unit are dropped: 59 minutes 59 seconds read "59 m", and 50 hours read "2 d".
    for (const auto& [ago, text] : cases) EXPECT_EQ(GetTimeDifferenceText(GetNowTime() - ago), text);
}

TEST_F(TimeUtilityTest, RemembersWhenAListWasSeen) {
    Preferences::DeleteAll();
    EXPECT_EQ(GetNewIconTimeStamp(NewIconTimeStampType::Present), DateTime(2015, 4, 1));
    const DateTime seen(2021, 3, 4, 15, 30, 7);
    // The time goes in as local time but is stored and returned in UTC.
    SetNewIconTimeStamp(NewIconTimeStampType::Present, seen.ToLocal());
    EXPECT_EQ(GetNewIconTimeStamp(NewIconTimeStampType::Present), seen);
    EXPECT_EQ(Preferences::GetString("NewTimeStamp14"), "2021/03/04 15:30:07");
}
