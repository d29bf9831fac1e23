/*
 * Schedules the local notifications afresh when the game goes into the background, provided Enable
 * is set, and cancels them when it comes back. OnPause is the entry for both directions.
 * SetNotifications sends the login reminders first and then, as far as the player's settings
 * allow, those for stamina, tickets and daily missions. These three read the connection's cache
 * and request nothing, so a reminder is left out when its data isn't there.
 */
#include "title/LocalPush.h"

#include <algorithm>

#include "engine/device/Notifications.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/data/UserSetting.h"
#include "net/Connection.h"
#include "wire/Account.h"
#include "wire/Items.h"
#include "wire/Missions.h"

namespace Ovra {
namespace {

constexpr int targetHour_ = 10;     // local hour of the notifications that have no exact time
constexpr double delayTime_ = 60;   // seconds from full stamina to its notification
constexpr double TicketHours = 48;  // the ticket notification is sent if a ticket expires within this many hours after that notification
constexpr int DailyMissions = 1;    // the schedule id of the daily missions

DateTime Now() { return TimeUtility::GetNowTime().ToLocal(); }

}  // namespace

void LocalPush::OnPause(bool isPaused) {
    // Also done on pausing, since a pause and a loss of focus may both report the same departure.
    // The set is then built anew from the present time.
    ClearNotifications();
    if (isPaused && Enable) SetNotifications();
}

void LocalPush::ClearNotifications() {
    // Relies on consecutive ids. An ID added after DAILYMISSION_REMIND would stay scheduled unless
    // this bound moves with it.
    for (int id = int(ID::LOGIN_REMIND_1); id <= int(ID::DAILYMISSION_REMIND); ++id) Notifications::Instance().Cancel(id);
}

void LocalPush::Notification(ID id, std::string_view textKey, double seconds) {
    Notifications::Instance().Send({.id = int(id),
                                    .title = TextOf("common_title"),
                                    .message = TextOf(textKey),
                                    .seconds = int(seconds),
                                    .smallIcon = "icon_notification",
                                    .largeIcon = "app_icon",
                                    .sound = "1",
                                    .vibrate = "1",
                                    .lights = "0"});
}

double LocalPush::GetRemainTime(int days) {
    const DateTime now = Now();
    // At 15:00, three days give 67 hours: midnight of today plus 72 and 10 hours, less the 15 that
    // have passed. Zero days give minus 5 hours.
    return (now.Date().AddDays(days) + TimeSpan::Of(0, targetHour_) - now).TotalSeconds();
}

double LocalPush::GetRemainTime(int hour, int minute, int second) {
    const DateTime now = Now();
    return (now.Date() + TimeSpan::Of(0, hour, minute, second) - now).TotalSeconds();
}

void LocalPush::SetNotifications() {
    constexpr std::pair<int, ID> reminders[] = {
        {3, ID::LOGIN_REMIND_1}, {7, ID::LOGIN_REMIND_2}, {14, ID::LOGIN_REMIND_3}, {21, ID::LOGIN_REMIND_4}, {28, ID::LOGIN_REMIND_5}};
    for (const auto& [days, id] : reminders) Notification(id, "localpush_00", GetRemainTime(days));
    const auto setting = UserSetting::LoadSystemSetting();
    if (setting.NoticeVitarity) RemindOfStamina();
    if (setting.NoticeGasha) RemindOfTickets();
    if (setting.NoticeLumeth) RemindOfMissions();
}

void LocalPush::RemindOfStamina() {
    const auto self = Connection::Connection::Instance()->GetSelfFromCache();
    if (!self) return;
    const double seconds = (TimeUtility::JSONTime2DateTime(self->full_recover_date) - TimeUtility::GetNowTime()).TotalSeconds();
    // A negative value means that stamina is full already, so there is nothing to announce.
    if (seconds >= 0) Notification(ID::STAMINA_FULL, "localpush_01", seconds + delayTime_);
}

void LocalPush::RemindOfTickets() {
    const auto tickets = Connection::Connection::Instance()->GetGashaMedalFromCache();
    if (!tickets) return;
    // Today's hour of notifications if it is still ahead, otherwise tomorrow's.
    const int days = GetRemainTime(0) > 0 ? 0 : 1;
    const double notice = GetRemainTime(days);
    const bool isDue = std::ranges::any_of(tickets->gasha_medal.expire_date_list, [notice](const std::string& date) {
        // The time between the notification and the expiry. At 15:00 the notification is 19 hours
        // away: a ticket with 60 hours left gives 41 and counts, one with 70 gives 51 and doesn't.
        // A ticket that expires before the notification gives a negative value.
        const double left = (TimeUtility::LocalTime(date) - Now()).TotalSeconds() - notice;
        return left > 0 && left < TicketHours * 3600;
    });
    if (isDue) Notification(ID::GASHATICKET_EXPIRE, "localpush_02", notice);
}

void LocalPush::RemindOfMissions() {
    const double seconds = GetRemainTime(21, 0, 0);
    const auto missions = Connection::Connection::Instance()->GetMissionListFromCache();
    // From 21:00 on nothing is sent; the reminder isn't moved to the next day.
    if (seconds <= 0 || !missions) return;
    const auto& schedules = missions->mission_schedule_list;
    const auto daily = std::ranges::find(schedules, DailyMissions, &Connection::MissionScheduleStatus::mst_mission_schedule_id);
    // One daily mission in progress is enough.
    if (daily != schedules.end() && std::ranges::find(daily->mission_list, Connection::MissionState::Progress,
                                                      &Connection::MissionStatus::mission_state) != daily->mission_list.end())
        Notification(ID::DAILYMISSION_REMIND, "localpush_03", seconds);
}

}  // namespace Ovra

DESCRIBE(Ovra::LocalPush)
