// The server's clock, which every decision on "now" goes by; the device's own is never trusted.
//
// Server times are texts like 2021-03-04T15:00:00+0000.
#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"

namespace Ovra::TimeUtility {

void SetLastServerTime(DateTime iLastServerTime);
// The last server time and what has passed since, at most a day.
DateTime GetNowTime(bool iLocalTime = false);

// A text of another form, or none, reads as now (in UTC).
DateTime GetDateTime(std::string_view iJSONTime, bool iToLocalTime = false);
inline DateTime JSONTime2DateTime(std::string_view iJSONTime) { return GetDateTime(iJSONTime); }
std::string GetJsonTime(DateTime iDateTime);
inline DateTime ToLocalTime(DateTime iDateTime) { return iDateTime.ToLocal(); }
inline bool IsDateTimeMinValue(std::string_view iJSONTime) { return GetDateTime(iJSONTime) == DateTime(); }

double GetTimeStamp(DateTime iDateTime);  // seconds since 1970
inline double GetTimeStamp(std::string_view iJsonTime) { return GetTimeStamp(GetDateTime(iJsonTime)); }

std::string GetTimeDifferenceText(DateTime iDataTime);  // "5 hours ago"
inline std::string GetTimeDifferenceText(std::string_view iJsonTime) { return GetTimeDifferenceText(GetDateTime(iJsonTime)); }

// Until the next reset: each day at 15:00 UTC, each week on Sunday at that hour.
TimeSpan GetDailyMissionTime();
TimeSpan GetWeeklyMissionTime();

// Both ends belong to it.
bool BetweenA2B(DateTime iNow, std::string_view iJSONTimeA, std::string_view iJSONTimeB);

// ---- when the player last saw a list, for its NEW mark ----

enum class NewIconTimeStampType {
    StoryTopicTabIdol, StoryTopicTabLumeth, StoryTopicTabHitokoma,
    Friend, FriendRequest, FriendComment, FriendFlowerStand, SoundCheck,
    MissionDaily, MissionWeekly, MissioNormal, MissionLimited,
    LoungeInvite, LoungeRequest, Present, JobSpecial,
    PlatinumGasha, MedalGasha, TypeGasha, Infomation, ForceInfomation, ToS, TicketGasha, SongShop,
    Num,
    Begin = StoryTopicTabIdol
};
ENUM_NAMES(NewIconTimeStampType)

DateTime GetNewIconTimeStamp(NewIconTimeStampType iType);
void SetNewIconTimeStamp(NewIconTimeStampType iType, DateTime iTime);

}  // namespace Ovra::TimeUtility
