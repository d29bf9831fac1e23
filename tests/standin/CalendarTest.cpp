/*
 * Checks how short texts such as "season+17d1h" become times, counted from a given moment. Days,
 * weeks and seasons begin at 15:00 UTC, and a season of 28 days is divided into turns of a week.
 */
#include "standin/Calendar.h"

#include <gtest/gtest.h>

using StandIn::Calendar;

namespace {

std::string Read(const char* now, const char* text) {
    const auto time = Calendar{DateTime::Parse(now).value()}.Read(text);
    return time ? time->Text("yyyy-MM-dd HH:mm:ss") : "none";
}

TEST(Calendar, TellsTimesByTheDateAlone) {
    // The first two cases are one second apart: at 14:59:59 the day that began on the 26th still
    // runs, and at 15:00 the next begins. Unknown words and units give no time at all.
    struct {
        const char *now, *text, *time;
    } const cases[] = {
        {"2026-12-27T14:59:59Z", "today", "2026-12-26 15:00:00"},
        {"2026-12-27T15:00:00Z", "today", "2026-12-27 15:00:00"},
        {"2026-12-27T14:59:59Z", "week", "2026-12-20 15:00:00"},
        {"2026-12-27T15:00:00Z", "week+7d-1s", "2027-01-03 14:59:59"},
        {"2026-12-27T09:00:00Z", "season", "2026-12-10 15:00:00"},
        {"2024-02-29T09:00:00Z", "season", "2024-02-08 15:00:00"},  // before the first season
        {"2026-12-27T09:00:00Z", "now-90m", "2026-12-27 07:30:00"},
        {"2026-12-27T09:00:00Z", "season+17d1h", "2026-12-27 16:00:00"},
        {"2026-12-27T09:00:00Z", "nowhere", "none"},
        {"2026-12-27T09:00:00Z", "now5d", "none"},
        {"2026-12-27T09:00:00Z", "now+1y", "none"},
    };
    for (const auto& [now, text, time] : cases) EXPECT_EQ(Read(now, text), time) << now << " " << text;
}

TEST(Calendar, EachWeekOfASeasonIsAnothersTurn) {
    for (int day = 0; day < 60; ++day) {
        const Calendar calendar{DateTime(2026, 12, 1, 12).AddDays(day)};
        int running = 0;
        // Adds 1 for a turn that began less than seven days ago. The 60 days span more than two
        // seasons, so their boundaries are covered.
        for (int turn = 0; turn < Calendar::Turns; ++turn) running += calendar.now - calendar.Turn(turn) < TimeSpan::Of(7, 0);
        EXPECT_EQ(running, 1) << day;
    }
}

TEST(Calendar, AClockIsOnlyMovedForward) {
    const Calendar calendar{DateTime(2026, 12, 27, 9)};
    EXPECT_EQ(calendar.Next("season+17d"), DateTime(2026, 12, 27, 15));
    // This season's 16th day, 26 December 15:00, has passed, so the result lies 28 days later.
    EXPECT_EQ(calendar.Next("season+16d"), DateTime(2027, 1, 23, 15));
}

}  // namespace
