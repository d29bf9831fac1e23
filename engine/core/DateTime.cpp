/*
 * Converts between ticks of 100 ns, counted from the start of year 1, and calendar fields, time
 * zones and texts. Both Parse methods let a Reader take the text apart into Fields; errors only
 * mark the Reader, and Fields::Make checks everything once at the end. Text goes the other way
 * with similar patterns. The kind tells whether the ticks are a UTC or a local reading, and
 * OffsetAt links the two through the C library's time zone.
 */
#include "engine/core/DateTime.h"

#include <time.h>

#include <algorithm>
#include <chrono>
#include <stdexcept>

#include "engine/core/Clock.h"

namespace {
using Calendar = std::chrono::year_month_day;

// A whole number of days, 719162, so dividing it by a day or a second leaves no remainder.
constexpr int64_t UnixStart = 621'355'968'000'000'000;  // ticks from year 1 to 1970

constexpr Calendar MakeDate(int year, int month, int day) { return {std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)}; }

// The two parts are divided separately because division rounds towards zero. For noon on
// 1969-12-31 this gives 719161 - 719162 = -1, the right day; half a day before 1970, divided as a
// difference, would give 0 and thus 1970-01-01.
Calendar DateOf(int64_t ticks) { return std::chrono::sys_days(std::chrono::days(ticks / TimeSpan::Day - UnixStart / TimeSpan::Day)); }

int64_t UnixSeconds(int64_t ticks) { return ticks / TimeSpan::Second - UnixStart / TimeSpan::Second; }

// The time zone's offset from UTC, at a moment given in UTC or in local time.
TimeSpan OffsetAt(int64_t ticks, DateTime::Kind kind) {
    time_t moment = UnixSeconds(ticks);
    tm fields{};
    if (kind == DateTime::Kind::Local) {
        // Splits the local reading into its fields; mktime then finds the moment at which the local clock shows them.
        gmtime_r(&moment, &fields);
        // Lets mktime find out by itself whether summer time applies.
        fields.tm_isdst = -1;
        moment = mktime(&fields);
    }
    // The moment is now true UTC for either kind, so tm_gmtoff is the offset in force then. At
    // +09:00, a local 12:00 has become 03:00 UTC, and the offset is 32400 s.
    localtime_r(&moment, &fields);
    return TimeSpan(fields.tm_gmtoff * TimeSpan::Second);
}

// Reads a text part by part. After the first failure, IsGood stays false.
class Reader {
public:
    explicit Reader(std::string_view text) : rest_(text) {}

    // For optional parts: a mismatch takes nothing and isn't an error. Need is the strict form.
    bool Is(char c) {
        if (rest_.empty() || rest_[0] != c) return false;
        rest_.remove_prefix(1);
        return true;
    }
    void Need(char c) { isGood_ &= Is(c); }
    // Takes at most `most` digits and leaves the rest: with 1 and 2, "123" gives 12, and the "3"
    // remains for the next part. Too few digits mark the text as bad, but a number is still
    // returned.
    int Number(size_t least, size_t most) {
        size_t length = 0;
        int number = 0;
        for (; length < most && NextIsDigit(); ++length) {
            number = number * 10 + rest_[0] - '0';
            rest_.remove_prefix(1);
        }
        isGood_ &= length >= least;
        return number;
    }
    // Reads the digits after the decimal point and returns them as ticks. From the 8th digit on, they are too small to count.
    int64_t Fraction(size_t least, size_t most) {
        int64_t ticks = 0, unit = TimeSpan::Second;
        size_t length = 0;
        for (; length < most && NextIsDigit(); ++length) {
            // "25" adds 2 * 1000000 and 5 * 100000, so 2500000 ticks or 0.25 s. At the 8th digit
            // the unit has become 0; further digits are only consumed.
            unit /= 10;
            ticks += (rest_[0] - '0') * unit;
            rest_.remove_prefix(1);
        }
        isGood_ &= length >= least;
        return ticks;
    }
    // +09:00, +0900, +09 or Z.
    std::optional<TimeSpan> Offset() {
        if (Is('Z') || Is('z')) return TimeSpan();
        const bool isWest = Is('-');
        // A missing offset isn't an error here; the caller decides whether it needs one.
        if (!isWest && !Is('+')) return {};
        const int hours = Number(2, 2);
        const int minutes = Is(':') ? Number(2, 2) : NextIsDigit() ? Number(2, 2) : 0;
        isGood_ &= hours <= 14 && minutes < 60;
        const TimeSpan offset = TimeSpan::Of(0, hours, minutes);
        return isWest ? -offset : offset;
    }
    int MonthName() {
        static constexpr std::string_view names = "JanFebMarAprMayJunJulAugSepOctNovDec";
        // Shorter rests are ruled out first, as "J" alone would be found at 0.
        const size_t at = rest_.size() < 3 ? names.npos : names.find(rest_.substr(0, 3));
        // Only multiples of 3 are starts of names: "Mar" is at 6 and gives 3, whereas "anF" is
        // found at 1 and rejected.
        isGood_ &= at != names.npos && at % 3 == 0;
        if (isGood_) rest_.remove_prefix(3);
        return isGood_ ? static_cast<int>(at / 3) + 1 : 1;
    }
    bool NextIsDigit() const { return !rest_.empty() && rest_[0] >= '0' && rest_[0] <= '9'; }
    bool IsAtEnd() const { return rest_.empty(); }
    bool IsGood() const { return isGood_; }
    std::string_view Rest() const { return rest_; }
    void Skip(size_t length) { rest_.remove_prefix(std::min(length, rest_.size())); }

private:
    std::string_view rest_;
    bool isGood_ = true;
};

// Parts that a text or pattern leaves out keep these values, so a date alone means midnight.
struct Fields {
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    int64_t fraction = 0;
    std::optional<TimeSpan> offset;

    std::optional<DateTime> Make(const Reader& reader, DateTime::Kind withoutOffset) const {
        // Text left over is an error, too. The date and clock are checked before the constructor
        // gets them, because it would throw where parsing has to return nothing.
        if (!reader.IsGood() || !reader.IsAtEnd() || !DateTime::IsDate(year, month, day)) return {};
        if (hour > 23 || minute > 59 || second > 59) return {};
        const DateTime time = DateTime(year, month, day, hour, minute, second, withoutOffset) + TimeSpan(fraction);
        // An offset in the text overrides withoutOffset: 09:00 with +09:00 becomes 00:00 UTC.
        return offset ? (time - *offset).WithKind(DateTime::Kind::Utc) : time;
    }
    // Seconds may be missing, but a fraction is read only after them.
    void ReadClock(Reader& reader) {
        hour = reader.Number(1, 2);
        reader.Need(':');
        minute = reader.Number(2, 2);
        if (!reader.Is(':')) return;
        second = reader.Number(2, 2);
        if (reader.Is('.')) fraction = reader.Fraction(1, 99);
    }
};

// How many equal characters the pattern begins with.
size_t Run(std::string_view pattern) { return std::min(pattern.find_first_not_of(pattern[0]), pattern.size()); }

// Pads with zeros but never shortens: 7 with width 2 gives "07", 12 with width 1 gives "12".
void AppendNumber(std::string& text, int64_t number, size_t width) {
    const std::string digits = std::to_string(number);
    if (digits.size() < width) text.append(width - digits.size(), '0');
    text += digits;
}
}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, Kind kind) : kind_(kind) {
    if (!IsDate(year, month, day) || hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59)
        throw std::out_of_range("no such date or time");
    const int64_t days = std::chrono::sys_days(MakeDate(year, month, day)).time_since_epoch().count();
    // Days before 1970 are negative: for 0001-01-01 they are -719162, which cancels UnixStart and
    // gives 0 ticks.
    ticks_ = UnixStart + days * TimeSpan::Day + TimeSpan::Of(0, hour, minute, second).Ticks();
}

DateTime DateTime::UtcNow() { return DateTime(UnixStart + Clock::WallNow() / 100); }
DateTime DateTime::Now() { return UtcNow().ToLocal(); }
double DateTime::ToUnix() const { return TimeSpan(ticks_ - UnixStart).TotalSeconds(); }

bool DateTime::IsDate(int year, int month, int day) {
    // The order matters: DaysInMonth is asked only once the month is known to be valid.
    return year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= DaysInMonth(year, month);
}

int DateTime::DaysInMonth(int year, int month) {
    const auto last = std::chrono::year(year) / std::chrono::month(month) / std::chrono::last;
    return static_cast<int>(static_cast<unsigned>(last.day()));
}

int DateTime::Year() const { return static_cast<int>(DateOf(ticks_).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(DateOf(ticks_).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(DateOf(ticks_).day())); }

DateTime DateTime::ToUtc() const { return kind_ == Kind::Utc ? *this : (*this - OffsetAt(ticks_, kind_)).WithKind(Kind::Utc); }
DateTime DateTime::ToLocal() const { return kind_ == Kind::Local ? *this : (*this + OffsetAt(ticks_, kind_)).WithKind(Kind::Local); }

DateTime DateTime::AddMonths(int months) const {
    // Counts months from 0 so that years carry over by division. 2023-01-31 plus 1 gives 24277,
    // which is year 2023 and month 2, and the day is cut to 28. Minus 1 gives 24275, December
    // 2022.
    const int total = Year() * 12 + Month() - 1 + months;
    const int year = total / 12, month = total % 12 + 1;
    // The time of day is added afterwards, since the constructor takes whole seconds only. It
    // throws if the year has left 1 to 9999.
    return DateTime(year, month, std::min(Day(), DaysInMonth(year, month)), 0, 0, 0, kind_) + TimeOfDay();
}

std::optional<DateTime> DateTime::Parse(std::string_view text, Kind withoutOffset) {
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
    Reader reader(text);
    Fields fields;
    // The first character decides the form. An empty text comes here as well and fails at the
    // comma.
    if (!reader.NextIsDigit()) {  // Sun, 06 Nov 1994 08:49:37 GMT
        // The weekday is skipped without comparing it with the date.
        reader.Skip(3);
        reader.Need(',');
        reader.Need(' ');
        fields.day = reader.Number(1, 2);
        reader.Need(' ');
        fields.month = reader.MonthName();
        reader.Need(' ');
        fields.year = reader.Number(4, 4);
        reader.Need(' ');
        fields.ReadClock(reader);
        // With spaces at the end already removed, something must follow here, so this form is
        // accepted only with a zone.
        reader.Need(' ');
        if (reader.Rest() == "GMT") {
            reader.Skip(3);
            fields.offset = TimeSpan();
        } else {
            fields.offset = reader.Offset();
        }
        return fields.Make(reader, withoutOffset);
    }
    fields.year = reader.Number(4, 4);
    // The first separator fixes the second: 2024/1/5 and 2024-1-5 are read, 2024/1-5 is not.
    const char separator = reader.Is('/') ? '/' : '-';
    if (separator == '-') reader.Need('-');
    fields.month = reader.Number(1, 2);
    reader.Need(separator);
    fields.day = reader.Number(1, 2);
    if (!reader.IsAtEnd()) {
        if (!reader.Is('T')) reader.Need(' ');
        fields.ReadClock(reader);
        // The result is ignored on purpose: a space before the offset is allowed but not needed.
        reader.Is(' ');
        fields.offset = reader.Offset();
    }
    return fields.Make(reader, withoutOffset);
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern, Kind withoutOffset) {
    Reader reader(text);
    Fields fields;
    while (!pattern.empty()) {
        const size_t run = Run(pattern);
        // A single letter takes one or two digits, a double one exactly two. So "Hmm" reads "930"
        // as hour 93 and fails, while "HHmm" reads "0930" well.
        const auto number = [&] { return reader.Number(run, std::max<size_t>(run, 2)); };
        switch (pattern[0]) {
            case 'y': fields.year = run > 2 ? reader.Number(4, 4) : 2000 + reader.Number(2, 2); break;
            case 'M': fields.month = number(); break;
            case 'd': fields.day = number(); break;
            case 'H': fields.hour = number(); break;
            case 'm': fields.minute = number(); break;
            case 's': fields.second = number(); break;
            // f needs exactly as many digits as there are letters; F takes up to that many, even
            // none.
            case 'f': fields.fraction = reader.Fraction(run, run); break;
            case 'F': fields.fraction = reader.Fraction(0, run); break;
            case 'z':
                fields.offset = reader.Offset();
                if (!fields.offset) return {};
                break;
            case '.':  // the text has no point if F has dropped the whole fraction
                if (pattern.substr(1, 1) == "F") reader.Is('.');
                else reader.Need('.');
                // Literal characters are consumed one at a time, so these cases skip the removal
                // of the whole run below.
                pattern.remove_prefix(1);
                continue;
            default:
                reader.Need(pattern[0]);
                pattern.remove_prefix(1);
                continue;
        }
        pattern.remove_prefix(run);
    }
    return fields.Make(reader, withoutOffset);
}

std::string DateTime::Text(std::string_view pattern) const {
    const Calendar date = DateOf(ticks_);
    const int year = static_cast<int>(date.year());
    std::string text;
    while (!pattern.empty()) {
        const size_t run = Run(pattern);
        switch (pattern[0]) {
            case 'y': AppendNumber(text, run > 2 ? year : year % 100, run); break;
            case 'M': AppendNumber(text, static_cast<unsigned>(date.month()), run); break;
            case 'd': AppendNumber(text, static_cast<unsigned>(date.day()), run); break;
            case 'H': AppendNumber(text, Hour(), run); break;
            case 'm': AppendNumber(text, Minute(), run); break;
            case 's': AppendNumber(text, Second(), run); break;
            case 'f':
            case 'F': {
                std::string digits;
                // All 7 digits are made first, with leading zeros, and then cut, not rounded:
                // 2500000 ticks give "250" for fff and "25" for FFF.
                AppendNumber(digits, ticks_ % TimeSpan::Second, 7);
                digits.resize(std::min<size_t>(run, 7));
                if (pattern[0] == 'F') {
                    digits.resize(digits.find_last_not_of('0') + 1);
                    // With no digits left, the point already written would stand alone, so it
                    // goes, too.
                    if (digits.empty() && text.ends_with('.')) text.pop_back();
                }
                text += digits;
                break;
            }
            case 'z': {
                const int64_t minutes = kind_ == Kind::Utc ? 0 : OffsetAt(ticks_, kind_).Ticks() / TimeSpan::Minute;
                // The sign is written apart from the digits, so that it survives when the hours
                // are 0: -30 minutes give "-00:30".
                text += minutes < 0 ? '-' : '+';
                AppendNumber(text, std::abs(minutes) / 60, 2);
                text += ':';
                AppendNumber(text, std::abs(minutes) % 60, 2);
                break;
            }
            default: text.append(pattern.substr(0, run));
        }
        pattern.remove_prefix(run);
    }
    return text;
}
