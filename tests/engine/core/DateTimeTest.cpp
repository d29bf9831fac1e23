/*
 * Checks reading, writing, converting and calculating with dates. Most cases parse or build a
 * DateTime and compare its text, which shows the displayed time, while the kind says whether that
 * is UTC or local time. The zone comes from the TZ variable of the process, so the fixture sets it
 * before each test and removes it afterwards.
 */
#include "engine/core/DateTime.h"

#include <time.h>

#include <cstdlib>

#include "engine/core/Clock.h"

namespace {
// Seven fraction digits show the smallest step of a DateTime, 100 nanoseconds.
constexpr std::string_view Full = "yyyy-MM-dd HH:mm:ss.fffffff";

class DateTimeTest : public testing::Test {
protected:
    // Tokyo is nine hours ahead all year, so the expected hours depend neither on the machine nor
    // on the season.
    void SetUp() override { SetZone("Asia/Tokyo"); }
    void TearDown() override { SetZone(nullptr); }
    // Null removes the variable, which brings back the system's zone. tzset is needed for the C
    // library to take note of the change.
    static void SetZone(const char* zone) {
        if (zone) setenv("TZ", zone, 1);
        else unsetenv("TZ");
        tzset();
    }
};
}  // namespace

TEST_F(DateTimeTest, ReadsTheFormsThatServersAndFilesUse) {
    const struct {
        std::string_view text, reading;
    } good[] = {
        {"2021-03-04T15:00:00+0000", "2021-03-04 15:00:00.0000000"},
        {"2021-03-04T15:00:00Z", "2021-03-04 15:00:00.0000000"},
        {"2021-03-04T15:00:00+09:00", "2021-03-04 06:00:00.0000000"},
        {"2021-03-04T15:00:00.1234567-0230", "2021-03-04 17:30:00.1234567"},
        {"2021-03-04T15:00:00.5+09", "2021-03-04 06:00:00.5000000"},
        {"2021-03-04 15:00:00", "2021-03-04 15:00:00.0000000"},
        {"2021-03-04", "2021-03-04 00:00:00.0000000"},
        {"2015/04/01 00:00:00", "2015-04-01 00:00:00.0000000"},
        {"Sun, 06 Nov 1994 08:49:37 GMT", "1994-11-06 08:49:37.0000000"},
        {"2020-02-29T23:59:59Z", "2020-02-29 23:59:59.0000000"},
        {"0001-01-01T00:00:00Z", "0001-01-01 00:00:00.0000000"},
    };
    // An offset is subtracted to get UTC: 15:00 at +09:00 becomes 06:00, and at -02:30 it becomes
    // 17:30. A text without an offset is taken as UTC, and a fraction of .5 means 5000000 steps.
    for (const auto& c : good) {
        const auto time = DateTime::Parse(c.text);
        ASSERT_TRUE(time) << c.text;
        EXPECT_EQ(time->Text(Full), c.reading) << c.text;
        EXPECT_EQ(time->GetKind(), DateTime::Kind::Utc);
    }
    // The whole text must be valid. 1900 was no leap year, since a century needs to be divisible
    // by 400, and hour 24, year 0, mixed separators and leftover characters are refused too.
    for (std::string_view text : {"", "junk", "2021-02-31T00:00:00Z", "1900-02-29", "2021-13-01", "2021-03-04T24:00:00Z", "2021-03-04T15:61:00",
                                  "2021-03-04T15:00:00+", "2021-03-04T15:00:00Zx", "2021-03-04T", "21-03-04", "2021-03/04", "0000-01-01",
                                  "Sun, 06 Nox 1994 08:49:37 GMT", "Sun", "2021-03-04T15:00:00."})
        EXPECT_FALSE(DateTime::Parse(text)) << text;
}

TEST_F(DateTimeTest, OffsetsDecideTheMark) {
    // The given kind counts only for a text without an offset: 15:00 in Tokyo is 06:00 UTC. The Z
    // in the next text outweighs it, so the hour stays 15.
    EXPECT_EQ(DateTime::Parse("2021-03-04 15:00:00", DateTime::Kind::Local)->ToUtc().Hour(), 6);
    EXPECT_EQ(DateTime::Parse("2021-03-04T15:00:00Z", DateTime::Kind::Local)->ToUtc().Hour(), 15);
    const DateTime utc(2021, 3, 4, 20), local = utc.ToLocal();
    EXPECT_EQ(local.Text(), "2021/03/05 05:00:00");
    // A time that is already local isn't shifted a second time.
    EXPECT_EQ(local.ToLocal().Text(), local.Text());
    EXPECT_EQ(local.ToUtc(), utc);
    EXPECT_EQ(local - utc, TimeSpan::Of(0, 9));  // the difference between the displayed times
    // Comparison also goes by the displayed times: 05:00 on the next day is greater than 20:00,
    // though both mean the same moment.
    EXPECT_GT(local, utc);
}

TEST_F(DateTimeTest, SummerTimeShiftsByTheDay) {
    SetZone("Europe/Berlin");
    // Berlin is one hour ahead in January and two in July, so the offset must be looked up for the
    // date in question, not for today.
    EXPECT_EQ(DateTime(2021, 1, 1, 12).ToLocal().Hour(), 13);
    EXPECT_EQ(DateTime(2021, 7, 1, 12).ToLocal().Hour(), 14);
    // Half past midnight minus two hours falls on the day before, and here also in the month
    // before.
    EXPECT_EQ(DateTime(2021, 7, 1, 0, 30, 0, DateTime::Kind::Local).ToUtc().Text(), "2021/06/30 22:30:00");
    EXPECT_EQ(DateTime(2021, 7, 1, 0, 30, 0, DateTime::Kind::Local).Text("zzz"), "+02:00");
}

TEST_F(DateTimeTest, PatternsWriteAndReadBack) {
    // 1,230,000 steps of 100 nanoseconds are 0.123 seconds. The patterns cut this off rather than
    // round it: "ff" gives 12. Capital F leaves out trailing zeros, so seven of them still give
    // .123.
    const DateTime time = DateTime(2019, 4, 1, 9, 30, 5, DateTime::Kind::Local) + TimeSpan(1'230'000);
    const struct {
        std::string_view pattern, text;
    } cases[] = {
        {"yyyy-MM-ddTHHmmsszzz", "2019-04-01T093005+09:00"},
        {"yyyy-MM-ddTHH:mm:ss.FFFFFFFzzz", "2019-04-01T09:30:05.123+09:00"},
        {"yyyy/MM/dd HH:mm:ss-fff", "2019/04/01 09:30:05-123"},
        {"_yyyyMMdd_HHmmssff", "_20190401_09300512"},
        {"M/d H:mm", "4/1 9:30"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(time.Text(c.pattern), c.text);
        const auto read = DateTime::Parse(c.text, c.pattern, DateTime::Kind::Local);
        ASSERT_TRUE(read) << c.text;
        // Compares texts instead of times, because some patterns drop a part: "M/d H:mm" has no
        // year. ToLocal makes this work whether the reading came back as UTC or as local time.
        EXPECT_EQ(read->ToLocal().Text(c.pattern), c.text);
    }
    const DateTime whole(2019, 4, 1, 9, 30, 5);
    // With no fraction at all, capital F drops the point as well, and reading accepts that form.
    EXPECT_EQ(whole.Text("HH:mm:ss.FFFFFFFZ"), "09:30:05Z");
    EXPECT_EQ(*DateTime::Parse("2019-04-01T09:30:05Z", "yyyy-MM-ddTHH:mm:ss.FFFFFFFZ"), whole);
    // A pattern must match to the end: a cut text, a 31st of April, a missing offset and a
    // trailing space all fail.
    for (std::string_view text : {"2019-04-01T0930", "2019-04-31T093005+09:00", "2019-04-01T093005", "2019-04-01T093005+09:00 "})
        EXPECT_FALSE(DateTime::Parse(text, "yyyy-MM-ddTHHmmsszzz")) << text;
}

TEST_F(DateTimeTest, Calendar) {
    // Days count from Sunday as 0. The default DateTime is the first day of year 1, a Monday.
    EXPECT_EQ(DateTime(2021, 3, 7).DayOfWeek(), 0);
    EXPECT_EQ(DateTime().DayOfWeek(), 1);
    // A day that the target month lacks becomes its last day: January 31 plus one month is
    // February 28, and the hour is kept.
    EXPECT_EQ(DateTime(2021, 1, 31, 5).AddMonths(1), DateTime(2021, 2, 28, 5));
    EXPECT_EQ(DateTime(2021, 1, 31).AddMonths(-2), DateTime(2020, 11, 30));
    EXPECT_EQ(DateTime(2020, 2, 28).AddDays(1.5), DateTime(2020, 2, 29, 12));
    // Going below the earliest date stops there instead of throwing, whereas building an
    // impossible date throws.
    EXPECT_EQ(DateTime().AddDays(-1), DateTime());
    EXPECT_EQ(DateTime::Max().Text(Full), "9999-12-31 23:59:59.9999999");
    EXPECT_EQ(DateTime(1970, 1, 2).ToUnix(), 86400);
    EXPECT_THROW(DateTime(2021, 2, 29), std::out_of_range);

    // From 23:58:30 on March 1 to midnight on March 4 are two days and 90 seconds. The parts are
    // 2, 0, 1 and 30, while TotalDays is 2 + 90 / 86400.
    const TimeSpan span = DateTime(2021, 3, 4) - DateTime(2021, 3, 1, 23, 58, 30);
    EXPECT_EQ(span.Days(), 2);
    EXPECT_EQ(span.Hours(), 0);
    EXPECT_EQ(span.Minutes(), 1);
    EXPECT_EQ(span.Seconds(), 30);
    EXPECT_NEAR(span.TotalDays(), 2.0010417, 1e-7);
}

TEST_F(DateTimeTest, NowFollowsTheProgramsClock) {
    TestClock::Use();
    const DateTime start = DateTime::UtcNow();
    EXPECT_EQ(start, DateTime(2021, 1, 1));
    TestClock::Advance(90 * Clock::Second);
    EXPECT_EQ(DateTime::UtcNow() - start, TimeSpan::Of(0, 0, 1, 30));
    // The test clock began at midnight UTC, so Tokyo shows 09:01:30.
    EXPECT_EQ(DateTime::Now().Hour(), 9);
    TestClock::Stop();
}
