/*
 * Estimates the server's time from the last one received and the device's clock, and builds on it
 * the countdowns to mission resets and the texts for elapsed time. SetLastServerTime and
 * GetNowTime share one record, which GetNowTime may also correct. Server texts are turned into UTC
 * by GetDateTime, whose earliest date stands for "no date" in the functions that call it. The
 * times for NEW marks are kept in the preferences.
 */
#include "frame/data/TimeUtility.h"

#include "engine/core/Format.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"

namespace Ovra::TimeUtility {
namespace {

constexpr TimeSpan LongestWithoutServer = TimeSpan::Of(1, 0);
constexpr size_t JsonTimeLength = std::string_view("YYYY-MM-DDTHH:MM:SS+0000").size();
constexpr TimeSpan ResetBeforeMidnight = TimeSpan::Of(0, 9);  // 15:00 UTC

struct ServerTime {
    DateTime last, since;  // last: the latest time that the server sent; since: the device's clock when it arrived
};

// Until the server has sent its time, the device's clock is used.
ServerTime& Known() {
    static ServerTime known{DateTime::UtcNow(), DateTime::UtcNow()};
    return known;
}

// The time left until the reset before the given midnight. If that reset is over, the time left until the next one, a period later.
TimeSpan UntilReset(DateTime now, DateTime midnight, TimeSpan period) {
    // With a daily period, 10:00 UTC gives 5 hours and 16:00 gives 23, as the reset at 15:00 is
    // then over. At exactly 15:00 the result is zero.
    const DateTime reset = midnight - ResetBeforeMidnight;
    return (reset < now ? reset + period : reset) - now;
}

// The enumerator's number is part of the key, so inserting or reordering types would assign stored
// times to other types.
std::string StampKey(NewIconTimeStampType type) { return std::string(PlayerPrefsKey::OfPlayer{Format(PlayerPrefsKey::NewTimeStamp, int(type))}); }

}  // namespace

void SetLastServerTime(DateTime iLastServerTime) { Known() = {iLastServerTime.ToUtc(), DateTime::UtcNow()}; }

DateTime GetNowTime() {
    ServerTime& known = Known();
    const DateTime device = DateTime::UtcNow();
    // Without this the difference would be negative. If the time arrived at 12:00 and the clock
    // now shows 10:00, the result is the server's time itself, and counting goes on from 10:00.
    known.since = std::min(known.since, device);  // the device's clock may have been set back
    // The limit keeps a clock set far ahead from moving the time by more than a day: 30 hours
    // later, the result is still 24 hours after the last server time.
    return known.last + std::min(device - known.since, LongestWithoutServer);
}

DateTime GetDateTime(std::string_view iJSONTime) {
    // Checks the length, 24 characters, before parsing, so shorter forms without an offset are
    // refused.
    if (iJSONTime.size() == JsonTimeLength)
        if (const auto time = DateTime::Parse(iJSONTime, DateTime::Kind::Local)) return time->ToUtc();
    return DateTime();
}

DateTime GetEndTime(std::string_view iJSONTime) {
    const DateTime end = GetDateTime(iJSONTime);
    return end == DateTime() ? DateTime::Max() : end;
}

// Writes the form that GetDateTime reads.
std::string GetJsonTime(DateTime iDateTime) { return iDateTime.ToUtc().Text("yyyy-MM-ddTHH:mm:ss") + "+0000"; }

double GetTimeStamp(DateTime iDateTime) { return iDateTime.ToUnix(); }

std::string GetTimeDifferenceText(DateTime iDataTime) {
    // The largest unit that reaches 1 is used and the rest dropped: 26 hours are shown as 1 day,
    // 90 minutes as 1 hour.
    const TimeSpan span = GetNowTime() - iDataTime;
    if (span.Days() >= 1) return TextOf("mobile_list_05", span.Days());
    if (span.Hours() >= 1) return TextOf("mobile_list_04", span.Hours());
    return TextOf("mobile_list_03", span.Minutes());
}

std::string GetTimeDifferenceText(std::string_view iJsonTime) {
    // Without this check, a missing date would be shown as hundreds of thousands of days ago.
    return IsDateTimeMinValue(iJsonTime) ? "" : GetTimeDifferenceText(GetDateTime(iJsonTime));
}

TimeSpan GetDailyMissionTime() {
    const DateTime now = GetNowTime();
    return UntilReset(now, now.AddDays(1).Date(), TimeSpan::Of(1, 0));
}

TimeSpan GetWeeklyMissionTime() {
    const DateTime now = GetNowTime();
    // Sunday is 0 and gives 1, Monday gives 7, Saturday 2. The reset lies 9 hours before that
    // Monday's midnight, so on Sunday after 15:00 UntilReset adds a week.
    const int daysToMonday = (7 - now.DayOfWeek()) % 7 + 1;  // 1 to 7
    return UntilReset(now, now.AddDays(daysToMonday).Date(), TimeSpan::Of(7, 0));
}

bool BetweenA2B(DateTime iNow, std::string_view iJSONTimeA, std::string_view iJSONTimeB) {
    // A missing start is the earliest date and a missing end the latest, so that side of the
    // comparison holds by itself.
    return GetDateTime(iJSONTimeA) <= iNow && iNow <= GetEndTime(iJSONTimeB);
}

DateTime GetNewIconTimeStamp(NewIconTimeStampType iType) {
    // The result if nothing is stored for this type, or if the stored text can't be parsed.
    static const DateTime never(2015, 4, 1);
    return DateTime::Parse(Preferences::GetString(StampKey(iType))).value_or(never);
}

void SetNewIconTimeStamp(NewIconTimeStampType iType, DateTime iTime) { Preferences::SetString(StampKey(iType), iTime.ToUtc().Text()); }

DESCRIBE_ENUM(NewIconTimeStampType,
              StoryTopicTabIdol, StoryTopicTabLumeth, StoryTopicTabHitokoma, Friend, FriendRequest, FriendComment,
              FriendFlowerStand, SoundCheck, MissionDaily, MissionWeekly, MissioNormal, MissionLimited, LoungeInvite,
              LoungeRequest, Present, JobSpecial, PlatinumGasha, MedalGasha, TypeGasha, Infomation, ForceInfomation, ToS,
              TicketGasha, SongShop, Num, Begin)

}  // namespace Ovra::TimeUtility
