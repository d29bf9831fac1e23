// A moment as a clock shows it: a reading in steps of 100 ns from the year 1 on, marked UTC or local.
#pragma once
#include <cmath>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A length of time; it may be negative.
class TimeSpan {
public:
    static constexpr int64_t Second = 10'000'000, Minute = 60 * Second, Hour = 60 * Minute, Day = 24 * Hour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks) : ticks_(ticks) {}
    static TimeSpan FromSeconds(double seconds) { return TimeSpan(std::llround(seconds * Second)); }
    static constexpr TimeSpan Of(int days, int hours, int minutes = 0, int seconds = 0) {
        return TimeSpan(days * Day + hours * Hour + minutes * Minute + seconds * Second);
    }

    constexpr int64_t Ticks() const { return ticks_; }
    // The parts that a display of days, hours, minutes and seconds shows.
    constexpr int Days() const { return static_cast<int>(ticks_ / Day); }
    constexpr int Hours() const { return static_cast<int>(ticks_ % Day / Hour); }
    constexpr int Minutes() const { return static_cast<int>(ticks_ % Hour / Minute); }
    constexpr int Seconds() const { return static_cast<int>(ticks_ % Minute / Second); }
    // The whole length in one unit.
    constexpr double TotalDays() const { return static_cast<double>(ticks_) / Day; }
    constexpr double TotalSeconds() const { return static_cast<double>(ticks_) / Second; }

    constexpr auto operator<=>(const TimeSpan&) const = default;
    constexpr TimeSpan operator+(TimeSpan o) const { return TimeSpan(ticks_ + o.ticks_); }
    constexpr TimeSpan operator-(TimeSpan o) const { return TimeSpan(ticks_ - o.ticks_); }
    constexpr TimeSpan operator-() const { return TimeSpan(-ticks_); }

private:
    int64_t ticks_ = 0;
};

// Year, Hour and the like, comparisons and differences use the reading as it is: they ignore whether it is UTC or local.
class DateTime {
public:
    enum class Kind : uint8_t { Utc, Local };

    constexpr DateTime() = default;  // the first instant of year 1
    constexpr explicit DateTime(int64_t ticks, Kind kind = Kind::Utc) : ticks_(ticks), kind_(kind) {}
    // Throws if there is no such day or time.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = Kind::Utc);

    static DateTime UtcNow();
    static DateTime Now();  // local
    static constexpr DateTime Max() { return DateTime(MaxTicks); }
    static bool IsDate(int year, int month, int day);
    static int DaysInMonth(int year, int month);

    // Reads the usual forms of ISO 8601, the date of HTTP headers, and yyyy/MM/dd HH:mm:ss. With an offset in the text the result is
    // UTC, without one it is of the given kind. None if the text has another form, or there is no such date or time.
    static std::optional<DateTime> Parse(std::string_view text, Kind withoutOffset = Kind::Utc);
    // Reads a text that has exactly this pattern; see Text.
    static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern, Kind withoutOffset = Kind::Utc);

    // Patterns: yyyy yy MM M dd d HH H mm m ss s; f to fffffff for the fraction of a second; F to FFFFFFF for the same without
    // zeros at its end, and without the point if no digit is left; zzz for the offset from UTC. All else is copied.
    std::string Text(std::string_view pattern = "yyyy/MM/dd HH:mm:ss") const;

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int DayOfWeek() const { return static_cast<int>((ticks_ / TimeSpan::Day + 1) % 7); }  // Sunday is 0
    DateTime Date() const { return DateTime(ticks_ - ticks_ % TimeSpan::Day, kind_); }    // at midnight
    TimeSpan TimeOfDay() const { return TimeSpan(ticks_ % TimeSpan::Day); }
    constexpr int64_t Ticks() const { return ticks_; }
    double ToUnix() const;  // seconds from 1970-01-01 00:00 to this clock reading

    constexpr Kind GetKind() const { return kind_; }
    constexpr DateTime WithKind(Kind kind) const { return DateTime(ticks_, kind); }  // the same clock reading
    DateTime ToUtc() const;
    DateTime ToLocal() const;

    DateTime AddMonths(int months) const;  // if the new month has no such day, returns its last day
    DateTime AddDays(double days) const { return *this + TimeSpan(std::llround(days * TimeSpan::Day)); }
    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }

    // The result stays within the years 1 to 9999.
    constexpr DateTime operator+(TimeSpan span) const {
        const int64_t ticks = ticks_ + span.Ticks();
        return DateTime(ticks < 0 ? 0 : ticks > MaxTicks ? MaxTicks : ticks, kind_);
    }
    constexpr DateTime operator-(TimeSpan span) const { return *this + -span; }
    constexpr TimeSpan operator-(DateTime other) const { return TimeSpan(ticks_ - other.ticks_); }
    constexpr bool operator==(const DateTime& other) const { return ticks_ == other.ticks_; }
    constexpr std::strong_ordering operator<=>(const DateTime& other) const { return ticks_ <=> other.ticks_; }

private:
    static constexpr int64_t MaxTicks = 3'155'378'975'999'999'999;

    int64_t ticks_ = 0;
    Kind kind_ = Kind::Utc;
};
