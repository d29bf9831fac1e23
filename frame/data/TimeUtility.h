// The server's clock. Decisions that depend on the time use it, as players can change the device's clock.
//
// Server times are texts like 2021-03-04T15:00:00+0000.
#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"

namespace Ovra::TimeUtility {

void SetLastServerTime(DateTime iLastServerTime);
// UTC: the latest server time, plus the time that has passed since it arrived (a day at most).
DateTime GetNowTime();

// UTC. If the text is empty or has another form, there is no date: the result is DateTime(), the earliest one.
DateTime GetDateTime(std::string_view iJSONTime);
DateTime GetEndTime(std::string_view iJSONTime);  // the same for the end of a period; without a date, it is DateTime::Max()
inline DateTime LocalTime(std::string_view iJSONTime) { return GetDateTime(iJSONTime).ToLocal(); }  // for dates that the player reads
inline DateTime JSONTime2DateTime(std::string_view iJSONTime) { return GetDateTime(iJSONTime); }
std::string GetJsonTime(DateTime iDateTime);
inline DateTime ToLocalTime(DateTime iDateTime) { return iDateTime.ToLocal(); }
inline bool IsDateTimeMinValue(std::string_view iJSONTime) { return GetDateTime(iJSONTime) == DateTime(); }

double GetTimeStamp(DateTime iDateTime);  // seconds since 1970
inline double GetTimeStamp(std::string_view iJsonTime) { return GetTimeStamp(GetDateTime(iJsonTime)); }

std::string GetTimeDifferenceText(DateTime iDataTime);          // "5 h ago"
std::string GetTimeDifferenceText(std::string_view iJsonTime);  // "" if there is no date

// The time until the missions are reset: daily ones at 15:00 UTC, weekly ones on Sunday at 15:00 UTC.
TimeSpan GetDailyMissionTime();
TimeSpan GetWeeklyMissionTime();

// Both ends are included. Without a date, a period has no beginning or no end.
bool BetweenA2B(DateTime iNow, std::string_view iJSONTimeA, std::string_view iJSONTimeB);

// ---- when the player last saw a list, for its NEW mark ----

enum class NewIconTimeStampType {
    StoryTopicTabIdol,
    StoryTopicTabLumeth,
    StoryTopicTabHitokoma,
    Friend,
    FriendRequest,
    FriendComment,
    FriendFlowerStand,
    SoundCheck,
    MissionDaily,
    MissionWeekly,
    MissioNormal,
    MissionLimited,
    LoungeInvite,
    LoungeRequest,
    Present,
    JobSpecial,
    PlatinumGasha,
    MedalGasha,
    TypeGasha,
    Infomation,
    ForceInfomation,
    ToS,
    TicketGasha,
    SongShop,
    Num,
    Begin = StoryTopicTabIdol
};
ENUM_NAMES(NewIconTimeStampType)

DateTime GetNewIconTimeStamp(NewIconTimeStampType iType);
void SetNewIconTimeStamp(NewIconTimeStampType iType, DateTime iTime);

}  // namespace Ovra::TimeUtility
