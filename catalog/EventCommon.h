// What all event screens share: which event is held today, its periods and days, and the names of its pictures.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "frame/data/ViewType.h"
#include "session/EventScreens.h"
#include "wire/Events.h"

class Image;

namespace Ovra::Lumeth::EventCommon {

using Connection::EventStatus;
using Connection::LoginBonusItemStatus;

enum class KakeraType { SmallIcon, OddsIcon, ItemIcon, Num };
enum class TicketIconType { SmallIcon, LargeIcon, Num };

constexpr int EventBTypeID = int(Connection::EventType::VantorLiveCollection);
constexpr const char* bundleName_event_common = "event_common";  // pictures that events share

// ---- today's event ----

std::optional<EventStatus> GetTodayStatus();  // none between two events
inline bool IsEventOpen() { return GetTodayStatus().has_value(); }
Connection::EventScheduleType GetTodayScheduleType();
// Whether a day of this schedule type gives a bonus on songs and jobs of this idol type.
bool CheckBonus4IdolType(Connection::IdolType iIdolType, Connection::EventScheduleType iEventScheduleType);

// ---- periods and days ----

bool IsNowBetween(std::string_view jsonTimeBegin, std::string_view jsonTimeEnd);  // both ends included
// Index of today in an event's schedule; -1 before the first day, the last index after the end. The dates in the schedule
// decide, since the game's day doesn't begin at the player's midnight.
int GetCurrentDayNo(const std::vector<Connection::EventScheduleStatus>& days);
bool IsBoosted(const EventStatus& eventStatus);  // from boost_begin_date until the event's pages close

// ---- names ----

std::string GetAssetBundleName(int iEventId);
std::string GetCoinGashaAssetBundleName(int iEventId);
std::string GetInfoAssetBundleName(int iEventId, bool isBoosted);  // the bundle with the slides that explain the rules
std::string GetInfoAssetBundleName(const EventStatus& eventStatus);
std::string GetInfoTextPrefix(Connection::EventType type);  // the text keys of this type of event begin with it
inline std::string GetInfoTextPrefix(const EventStatus& eventStatus) { return GetInfoTextPrefix(eventStatus.event_type); }
std::string GetDayPictureName(int dayNo, int days);  // the picture shows the day's number; on the last day, "last day"
std::string GetScheduleTypeIconName(Connection::EventScheduleType iEventScheduleType);
void AttachKakeraIconSprite(int iEventId, KakeraType iType, Image* iTarget);
void AttachTicketIconSprite(int iEventId, TicketIconType iType, Image* iTarget);

}  // namespace Ovra::Lumeth::EventCommon
