/*
 * Tells from the kept event list which event runs now and what kind of day it is, and derives
 * boost, day index and picture names from an event's data. Questions of time use TimeUtility's
 * current time, so answers can change between two calls without a new reply. IsBoosted feeds into
 * the name of the info bundle, which therefore changes when the boost begins. Without a kept reply
 * there is no event and the schedule type is None.
 */
#include "catalog/EventCommon.h"

#include <algorithm>

#include "assets/SpriteAssetManager.h"
#include "engine/core/Format.h"
#include "frame/data/TimeUtility.h"
#include "net/Kept.h"

namespace Ovra::Lumeth::EventCommon {

using Connection::EventScheduleType;
using Connection::IdolType;

// Callers hold the result in a local variable while they read, which keeps the reply alive even if
// the cache replaces it meanwhile.
static std::shared_ptr<Connection::GetEventListReply> Events() { return Connection::Kept(&Connection::Cache::getEventListReply); }

bool IsNowBetween(std::string_view jsonTimeBegin, std::string_view jsonTimeEnd) {
    return TimeUtility::BetweenA2B(TimeUtility::GetNowTime(), jsonTimeBegin, jsonTimeEnd);
}

std::optional<EventStatus> GetTodayStatus() {
    if (const auto events = Events())
        for (const EventStatus& event : events->event_list)
            if (IsNowBetween(event.begin_date, event.end_date)) return event;
    return std::nullopt;
}

EventScheduleType GetTodayScheduleType() {
    const auto events = Events();
    return events ? events->today_event_schedule.event_schedule_type : EventScheduleType::None;
}

bool CheckBonus4IdolType(IdolType iIdolType, EventScheduleType iEventScheduleType) {
    // The first group gives its bonus whatever the idol type. The others need the matching type: a
    // day of type All helps only idol type All, whereas Full helps every type.
    switch (iEventScheduleType) {
        case EventScheduleType::Money:
        case EventScheduleType::LessonTicket:
        case EventScheduleType::Awaking:
        case EventScheduleType::GashaMedal:
        case EventScheduleType::Full: return true;
        case EventScheduleType::Princess: return iIdolType == IdolType::Princess;
        case EventScheduleType::Fairy: return iIdolType == IdolType::Fairy;
        case EventScheduleType::Angel: return iIdolType == IdolType::Angel;
        case EventScheduleType::All: return iIdolType == IdolType::All;
        default: return false;
    }
}

// ---- periods and days ----

int GetCurrentDayNo(const std::vector<Connection::EventScheduleStatus>& days) {
    const DateTime now = TimeUtility::GetNowTime();
    // Counts the days that have begun. With three of seven begun the index is 2; with none it is
    // -1. The count is a valid index only while the schedule is in order of begin dates.
    return int(std::ranges::count_if(days, [=](const auto& day) { return TimeUtility::GetDateTime(day.begin_date) <= now; })) - 1;
}

bool IsBoosted(const EventStatus& eventStatus) {
    // Equal boost dates mean that the event has no boost. Otherwise boost_end_date plays no part:
    // the period runs to page_end_date.
    return eventStatus.boost_begin_date != eventStatus.boost_end_date && IsNowBetween(eventStatus.boost_begin_date, eventStatus.page_end_date);
}

// ---- names ----

std::string GetAssetBundleName(int iEventId) { return Format("event_{0:D4}", iEventId); }
std::string GetCoinGashaAssetBundleName(int iEventId) { return Format("event_{0:D4}_gasha", iEventId); }
// Event 7 gives "event_0007_info" before the boost and "event_0007_2_info" during it.
std::string GetInfoAssetBundleName(int iEventId, bool isBoosted) { return Format(isBoosted ? "event_{0:D4}_2_info" : "event_{0:D4}_info", iEventId); }
std::string GetInfoAssetBundleName(const EventStatus& eventStatus) {
    return GetInfoAssetBundleName(eventStatus.mst_event_id, IsBoosted(eventStatus));
}
std::string GetInfoTextPrefix(Connection::EventType type) {
    switch (type) {
        case Connection::EventType::ShowTime: return "eventview_event_a_";
        case Connection::EventType::VantorLiveCollection: return "eventview_event_b_";
        case Connection::EventType::Tour: return "eventview_event_d_";
        default: return "eventview_event_c_";
    }
}
// dayNo counts from 0 and the pictures from 1, with 00 kept for the last day. Of 7 days, dayNo 2
// gives "eventpic_nday_03" and dayNo 6 gives "eventpic_nday_00".
std::string GetDayPictureName(int dayNo, int days) { return Format("eventpic_nday_{0:D2}", dayNo + 1 < days ? dayNo + 1 : 0); }
std::string GetScheduleTypeIconName(EventScheduleType iEventScheduleType) {
    return Format("event_common_schedule_type_{0:D2}", int(iEventScheduleType));
}

void AttachKakeraIconSprite(int iEventId, KakeraType iType, Image* iTarget) {
    // Indexed by KakeraType, so the names must stay in the order of that enum. Num has no name and
    // attaches nothing.
    static constexpr const char* names[] = {"eventpic_kakera", "eventpic_odds_icon", "eventpic_item_kakera"};
    if (iType < KakeraType::Num) SpriteAssetManager::Instance()->AttachSprite(GetAssetBundleName(iEventId), names[int(iType)], iTarget);
}

void AttachTicketIconSprite(int iEventId, TicketIconType iType, Image* iTarget) {
    // The cast relies on equal positions in both enums: LargeIcon becomes OddsIcon and shows
    // "eventpic_odds_icon".
    if (iType < TicketIconType::Num) AttachKakeraIconSprite(iEventId, KakeraType(iType), iTarget);  // tickets use the first two kakera icons
}

}  // namespace Ovra::Lumeth::EventCommon
