// The game's days, weeks and seasons. They are computed from the date alone, so a restarted server gives the same ones.
//
// Days begin at 15:00 UTC, weeks on Sundays. A season lasts four weeks from a Thursday on; each of its weeks has its own event.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/DateTime.h"

namespace StandIn {

std::string Time(DateTime time);  // as in replies: "2026-01-04T15:00:00+0000"

struct Calendar {
    DateTime now;

    static constexpr int Turns = 4;  // weeks in a season

    DateTime Today() const;  // when the present day began
    DateTime Tomorrow() const { return Today().AddDays(1); }
    DateTime Week() const;
    DateTime Season() const;
    DateTime Turn(int number) const;  // when the season's week with this number, 0 to 3, began most recently
    int DayNumber() const;            // grows by 1 each day

    bool IsToday(const std::string& date) const;
    bool IsWithin(const std::string& begin, const std::string& end) const;  // both ends are included; an empty date sets no limit

    // Reads "now", "today", "week" or "season" with an optional offset: "season+13d12h", "today+1d-1s". None for any other text.
    std::optional<DateTime> Read(std::string_view text) const;
    // Like Read, but if a moment of a day, week or season has passed, returns the same moment of the next one.
    std::optional<DateTime> Next(std::string_view text) const;
};

}  // namespace StandIn
