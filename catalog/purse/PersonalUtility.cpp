/*
 * Keeps the birthday in the preferences as a version mark followed by eight obscured digits, and
 * works out from it whether the player is a minor. The other readers go through GetBirthDay, which
 * returns an empty string for anything that doesn't decode to a real date.
 */
#include "catalog/purse/PersonalUtility.h"

#include <algorithm>
#include <cctype>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TimeUtility.h"

namespace Ovra::PersonalUtility {
namespace {

constexpr std::string_view Version = "v1";
// Two characters of Version plus eight digits; it must change together with either.
constexpr size_t Length = 10;

// Only obscures the date, it isn't encryption: replaces each digit depending on its place.
char Obscured(char digit, size_t place) { return char('0' + ((digit - '0') * 7 + place * 3 + 1) % 10); }
// Undoes Obscured: 7 * 3 = 21 leaves 1 modulo 10, so the factor 3 reverses the 7. At place 0 a 2
// is stored as (14 + 1) % 10 = 5, and (5 + 10 - 1) * 3 % 10 gives 2 again. The + 10 keeps the
// difference from going negative.
char Plain(char digit, size_t place) { return char('0' + ((digit - '0') + 10 - (place * 3 + 1) % 10) * 3 % 10); }

}  // namespace

void RegistBirthDay(int iYear, int iMonth, int iDay) {
    std::string date = Format("{0:D4}{1:D2}{2:D2}", iYear, iMonth, iDay);
    for (size_t i = 0; i < date.size(); ++i) date[i] = Obscured(date[i], i);
    Preferences::SetString(PlayerPrefsKey::BirthDaySetting, std::string(Version) + date);
}

bool IsRegistBirthDay() { return !GetBirthDay().empty(); }

std::string GetBirthDay() {
    const std::string stored = Preferences::GetString(PlayerPrefsKey::BirthDaySetting);
    if (stored.size() != Length || !stored.starts_with(Version)) return "";
    std::string date = stored.substr(Version.size());
    if (!std::ranges::all_of(date, [](unsigned char c) { return std::isdigit(c); })) return "";
    for (size_t i = 0; i < date.size(); ++i) date[i] = Plain(date[i], i);
    // The result of ParseInt can be dereferenced unchecked, because only digits get this far and
    // Plain turns digits into digits.
    const auto part = [&](size_t from, size_t count) { return *Numbers::ParseInt(date.substr(from, count)); };
    return DateTime::IsDate(part(0, 4), part(4, 2), part(6, 2)) ? date : "";
}

DateTime GetBirthDayDateTime() { return DateTime::Parse(GetBirthDay(), "yyyyMMdd", DateTime::Kind::Local).value_or(DateTime()); }

bool IsMinor() {
    const DateTime birth = GetBirthDayDateTime(), now = TimeUtility::GetNowTime().ToLocal();
    // Counts as 1 while this year's birthday is still to come: born in June 2000, the player is
    // 2020 - 2000 - 1 = 19 in May 2020.
    const bool isBefore = now.Month() < birth.Month() || (now.Month() == birth.Month() && now.Day() < birth.Day());
    return now.Year() - birth.Year() - isBefore < 20;
}

}  // namespace Ovra::PersonalUtility
