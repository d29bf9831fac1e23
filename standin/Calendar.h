// The game's days, weeks and seasons. They are computed from the date alone, so a restarted server gives the same ones.
//
// Days begin at 15:00 UTC, weeks on Sundays. A season lasts four weeks from a Thursday on; each week has its own event.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/DateTime.h"

namespace StandIn {

std::string Time(DateTime time);  // as on the wire

struct Calendar {
    DateTime now;

    static constexpr int Turns = 4;  // of a season

    DateTime Today() const;     // when the present day began
    DateTime Tomorrow() const { return Today().AddDays(1); }
    DateTime Week() const;
    DateTime Season() const;
    DateTime Turn(int number) const;  // from 0 on: when the latest season week with that number began
    int DayNumber() const;            // another one each day

    bool IsToday(const std::string& date) const;
    bool IsWithin(const std::string& begin, const std::string& end) const;  // both ends are included; without dates it is always true

    // Reads "now", "today", "week" or "season" with an optional offset: "season+13d12h", "today+1d-1s". None for any other text.
    std::optional<DateTime> Read(std::string_view text) const;
    // The same, but always a moment in the future, for moving a clock: "season+15d" may lie in the next season.
    std::optional<DateTime> Next(std::string_view text) const;
};

}  // namespace StandIn
