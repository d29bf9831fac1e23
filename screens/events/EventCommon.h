// What all event screens share: which event is held today, its periods and days, the names of its pictures, and the popups
// that they all show.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Routine.h"
#include "frame/views/ViewType.h"
#include "net/wire/Events.h"

class Image;
class SceneObject;

namespace Ovra {
class ViewBase;
}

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

ViewType EventType2ViewType(Connection::EventType iEventType);  // its top screen
std::string GetAssetBundleName(int iEventId);
std::string GetCoinGashaAssetBundleName(int iEventId);
std::string GetInfoAssetBundleName(int iEventId, bool isInBoostDulation);  // slides that tell the rules
std::string GetInfoAssetBundleName(const EventStatus& eventStatus);
std::string GetInfoTextPrefix(Connection::EventType type);  // of all texts of such events
inline std::string GetInfoTextPrefix(const EventStatus& eventStatus) { return GetInfoTextPrefix(eventStatus.event_type); }
std::string GetDayPictureName(int dayNo, int days);  // its number, or that it's the last one
std::string GetScheduleTypeIconName(Connection::EventScheduleType iEventScheduleType);
void AttachKakeraIconSprite(int iEventId, KakeraType iType, Image* iTarget);
void AttachTicketIconSprite(int iEventId, TicketIconType iType, Image* iTarget);

void PlayBGM(std::string_view cueName);  // of the events' music, unless it plays already

// ---- popups that all top screens show. While one is due or open, the screen takes no touches. ----

// Whether the rules are to be told on this visit. The answer doesn't come outside of the event's time.
Routine CheckShowRulePopup(EventStatus eventStatus, std::function<void(bool)> iOnFinishCallback);
Routine CheckShowOnetimePopup(int eventId, std::function<void(bool)> iOnFinishCallback, bool isInBoostDulation);
Routine ShowRulePopup(EventStatus eventStatus);
Routine OnetimePopup(std::string assetbundleName, std::string textPrefix, std::function<void(bool)> iOnFinishCallback = {}, int iStartIndex = 0,
                     int iEndIndex = -1);

// The server gives the bonus with this call; the answer is whether there was one, and the list.
Routine CheckShowLoginBonusPopup(Ref<ViewBase> viewBase, EventStatus eventStatus,
                                 std::function<void(bool, const std::vector<LoginBonusItemStatus>&)> iOnFinishCallback);
Routine ShowLoginBonusPopup(std::vector<LoginBonusItemStatus> itemList, int eventId);

void ShowMissionPopup(ViewBase& viewBase, SceneObject* goMissionNewBadge);
void ShowEventEndPopup(ViewBase& viewBase);  // and back to the title

}  // namespace Ovra::Lumeth::EventCommon
