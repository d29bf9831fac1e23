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

constexpr int EventBTypeID = 2;
constexpr const char* bundleName_event_common = "event_common";  // pictures of all events

// ---- today's event ----

std::optional<EventStatus> GetTodayStatus();  // none on most days
inline bool IsEventOpen() { return GetTodayStatus().has_value(); }
Connection::EventScheduleType GetTodayScheduleType();
// Whether the bonus of such a day counts for songs and jobs of a type.
bool CheckBonus4IdolType(Connection::IdolType iIdolType, Connection::EventScheduleType iEventScheduleType);

// ---- periods and days ----

bool IsInDulation(std::string_view jsonTimeBegin, std::string_view jsonTimeEnd);  // both ends belong to it
// The day that it is in an event's schedule, from 0 on; -1 before the first, and the last one for ever after. The schedule's own
// dates decide: the game's day begins at another hour than the player's.
int GetCurrentDayNo(const std::vector<Connection::EventScheduleStatus>& days);
bool IsInBoostDulation(const EventStatus& eventStatus);  // which lasts until the event's pages close

// ---- names ----

std::string GetAssetBundleName(int iEventId);
std::string GetCoinGashaAssetBundleName(int iEventId);
std::string GetInfoAssetBundleName(int iEventId, bool isInBoostDuration);  // slides that tell the rules
std::string GetInfoAssetBundleName(const EventStatus& eventStatus);
std::string GetInfoTextPrefix(Connection::EventType type);  // of all texts of such events
inline std::string GetInfoTextPrefix(const EventStatus& eventStatus) { return GetInfoTextPrefix(eventStatus.event_type); }
std::string GetDayPictureName(int dayNo, int days);  // its number, or that it's the last one
std::string GetScheduleTypeIconName(Connection::EventScheduleType iEventScheduleType);
void AttachKakeraIconSprite(int iEventId, KakeraType iType, Image* iTarget);
void AttachTicketIconSprite(int iEventId, TicketIconType iType, Image* iTarget);

}  // namespace Ovra::Lumeth::EventCommon
