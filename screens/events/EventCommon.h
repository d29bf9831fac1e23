// Look-ups over the event that is held today.
#pragma once
#include <optional>
#include <string>

#include "frame/views/ViewType.h"
#include "net/wire/Events.h"

class Image;

namespace Ovra::Lumeth::EventCommon {

enum class KakeraType { SmallIcon, OddsIcon, ItemIcon, Num };

std::optional<Connection::EventStatus> GetTodayStatus();  // none on most days
inline bool IsEventOpen() { return GetTodayStatus().has_value(); }
Connection::EventScheduleType GetTodayScheduleType();
// Whether the bonus of such a day counts for songs and jobs of a type.
bool CheckBonus4IdolType(Connection::IdolType iIdolType, Connection::EventScheduleType iEventScheduleType);

bool IsInDulation(std::string_view jsonTimeBegin, std::string_view jsonTimeEnd);  // both ends belong to it

ViewType EventType2ViewType(Connection::EventType iEventType);  // its top screen
std::string GetAssetBundleName(int iEventId);
std::string GetScheduleTypeIconName(Connection::EventScheduleType iEventScheduleType);
void AttachKakeraIconSprite(int iEventId, KakeraType iType, Image* iTarget);

}  // namespace Ovra::Lumeth::EventCommon
