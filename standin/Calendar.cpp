/*
 * Finds when the present game day, week or season began, and turns texts such as "season+13d12h"
 * into dates. Today, Week, Season and Turn give Begin a known first period and a length, so
 * nothing but `now` has to be stored. Read and Next share ReadMoment, which gets the start from
 * TakeStart and then adds the offsets; only Next uses the period that comes with the moment.
 */
#include "standin/Calendar.h"

#include <charconv>

namespace StandIn {
namespace {

constexpr TimeSpan Day = TimeSpan::Of(1, 0), SevenDays = TimeSpan::Of(7, 0), FourWeeks = TimeSpan::Of(28, 0);

const DateTime FirstWeek(2026, 1, 4, 15), FirstSeason(2026, 1, 8, 15);

// Returns when the present period began. Each period has this length, and one of them began at `first`.
DateTime Begin(DateTime now, DateTime first, TimeSpan length) {
    // The remainder is negative if `now` lies before `first`, and is then raised by one length.
    // Example for days: 47 hours after `first`, 47 % 24 = 23, so the day began 23 hours ago.
    const int64_t into = (now - first).Ticks() % length.Ticks();
    return now - TimeSpan(into < 0 ? into + length.Ticks() : into);
}

struct Moment {
    DateTime time;
    TimeSpan period;  // the moment repeats after this time; 0: never
};

// Reads the first word of a text, and removes it.
std::optional<Moment> TakeStart(const Calendar& calendar, std::string_view& text) {
    const auto take = [&](std::string_view word) {
        const bool isIt = text.starts_with(word);
        if (isIt) text.remove_prefix(word.size());
        return isIt;
    };
    if (take("now")) return Moment{calendar.now, {}};
    if (take("today")) return Moment{calendar.Today(), Day};
    if (take("week")) return Moment{calendar.Week(), SevenDays};
    if (take("season")) return Moment{calendar.Season(), FourWeeks};
    return std::nullopt;
}

std::optional<Moment> ReadMoment(const Calendar& calendar, std::string_view text) {
    constexpr int Most = 999'999;
    auto moment = TakeStart(calendar, text);
    // Stays 0 until the first + or -, so "today1d" is refused. A sign also holds for the numbers
    // after it: "season-1d12h" goes back 36 hours.
    int sign = 0;
    while (moment && !text.empty()) {
        if (text.front() == '+' || text.front() == '-') {
            sign = text.front() == '-' ? -1 : 1;
            text.remove_prefix(1);
        }
        // from_chars leaves -1 here if there are no digits or the number doesn't fit. The check
        // below also refuses "+-5d", and a number without a unit before `unit` is read.
        int number = -1;
        const char *const end = text.data() + text.size(), *const unit = std::from_chars(text.data(), end, number).ptr;
        if (sign == 0 || unit == end || number < 0 || number > Most) return std::nullopt;
        const int64_t length = *unit == 's'   ? TimeSpan::Second
                               : *unit == 'm' ? TimeSpan::Minute
                               : *unit == 'h' ? TimeSpan::Hour
                               : *unit == 'd' ? TimeSpan::Day
                                              : 0;
        if (length == 0) return std::nullopt;
        moment->time = moment->time + TimeSpan(sign * number * length);
        text.remove_prefix(size_t(unit + 1 - text.data()));
    }
    return moment;
}

}  // namespace

std::string Time(DateTime time) { return time.Text("yyyy-MM-ddTHH:mm:ss") + "+0000"; }

DateTime Calendar::Today() const { return Begin(now, FirstWeek, Day); }
DateTime Calendar::Week() const { return Begin(now, FirstWeek, SevenDays); }
DateTime Calendar::Season() const { return Begin(now, FirstSeason, FourWeeks); }
// On 2026-01-20, week 1 began on 15 January, but this season's week 2 is still to come, so its
// result is 25 December.
DateTime Calendar::Turn(int number) const { return Begin(now, FirstSeason.AddDays(7 * number), FourWeeks); }
int Calendar::DayNumber() const { return int(Today().Ticks() / TimeSpan::Day); }

bool Calendar::IsToday(const std::string& date) const {
    const auto time = DateTime::Parse(date);
    return time && Calendar{*time}.Today() == Today();
}

bool Calendar::IsWithin(const std::string& begin, const std::string& end) const {
    return DateTime::Parse(begin).value_or(now) <= now && now <= DateTime::Parse(end).value_or(now);
}

std::optional<DateTime> Calendar::Read(std::string_view text) const {
    const auto moment = ReadMoment(*this, text);
    return moment ? std::optional(moment->time) : std::nullopt;
}

std::optional<DateTime> Calendar::Next(std::string_view text) const {
    // For "today+1h" at 17:00 UTC, the moment was at 16:00, so a day is added. "now-1h" has period
    // 0 and stays in the past.
    auto moment = ReadMoment(*this, text);
    if (!moment) return std::nullopt;
    while (moment->time < now && moment->period.Ticks()) moment->time = moment->time + moment->period;
    return moment->time;
}

}  // namespace StandIn
