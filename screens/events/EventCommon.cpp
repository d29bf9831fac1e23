/*
 * Answers from the cached event list what is held today, builds asset and text names from an
 * event's id and type, and runs the popups of a visit. For the rules and the login bonus, one
 * routine finds out whether something is due and reports it through a callback; another shows it
 * and ends once the popup is gone. Touch locks cover the awaited requests and the open slides,
 * bonus and missions. If the login bonus or the mission list can't be had, the player is sent back
 * to the title.
 */
#include "screens/events/EventCommon.h"

#include <algorithm>

#include "assets/SpriteAssetManager.h"
#include "engine/core/Format.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "frame/scenes/GeneralUtility.h"
#include "frame/views/TouchLock.h"
#include "frame/views/ViewBase.h"
#include "net/ConnectionManager.h"
#include "net/ConnectionUtility.h"
#include "net/wire/Account.h"
#include "net/wire/Missions.h"
#include "screens/events/EventLoginBonusContent.h"
#include "screens/missions/MissionContent.h"
#include "screens/storyselect/How2SlidePopup.h"
#include "sound/LumethBGMPlayer.h"
#include "sound/LumethSoundManager.h"
#include "sound/SoundUtility.h"

namespace Ovra::Lumeth::EventCommon {

using Connection::EventScheduleType;
using Connection::IdolType;
using Connection::RewardItemState;
using Flag = Connection::Connection::MakeCacheFlag;

static constexpr int Tries = 3;

// Reads only the cache and asks the server for nothing. The result is null without a connection,
// so callers test it before use.
static std::shared_ptr<Connection::GetEventListReply> Events() {
    const auto connection = Connection::Connection::Instance();
    return connection ? connection->GetEventListFromCache() : nullptr;
}

bool IsInDulation(std::string_view jsonTimeBegin, std::string_view jsonTimeEnd) {
    return TimeUtility::BetweenA2B(TimeUtility::GetNowTime(), jsonTimeBegin, jsonTimeEnd);
}

// The first event in list order whose period contains the present moment wins, even if a later one
// overlaps it. Without a cached list the answer is the same as on a day without an event.
std::optional<EventStatus> GetTodayStatus() {
    if (const auto events = Events())
        for (const EventStatus& event : events->event_list)
            if (IsInDulation(event.begin_date, event.end_date)) return event;
    return std::nullopt;
}

EventScheduleType GetTodayScheduleType() {
    const auto events = Events();
    return events ? events->today_event_schedule.event_schedule_type : EventScheduleType::None;
}

// Five kinds of day count for every type, the other four for just the type of the same name. All
// is not a wildcard: it matches only songs and jobs whose own type is All, while Full matches
// everything. None and unknown values give no bonus.
bool CheckBonus4IdolType(IdolType iIdolType, EventScheduleType iEventScheduleType) {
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
    // Counts the days that have begun and turns the count into an index: with three of five begun,
    // the result is 2. The list must be in order of date for that index to point at the current
    // day.
    const DateTime now = TimeUtility::GetNowTime();
    return int(std::ranges::count_if(days, [=](const auto& day) { return TimeUtility::GetDateTime(day.begin_date) <= now; })) - 1;
}

bool IsInBoostDulation(const EventStatus& eventStatus) {
    // Equal begin and end dates mean that the event has no boost; without this test, such an event
    // could seem to be in one.
    return eventStatus.boost_begin_date != eventStatus.boost_end_date && IsInDulation(eventStatus.boost_begin_date, eventStatus.page_end_date);
}

// ---- names ----

ViewType EventType2ViewType(Connection::EventType iEventType) {
    // Indexed by the number of the event type, so the order here must follow that enum. Numbers
    // beyond the table lead to Home, and so do negative ones, which become huge as size_t.
    static constexpr ViewType table[] = {ViewType::Home, ViewType::EventA, ViewType::EventB, ViewType::EventC, ViewType::EventD};
    return size_t(iEventType) < std::size(table) ? table[size_t(iEventType)] : ViewType::Home;
}

std::string GetAssetBundleName(int iEventId) { return Format("event_{0:D4}", iEventId); }
std::string GetCoinGashaAssetBundleName(int iEventId) { return Format("event_{0:D4}_gasha", iEventId); }
std::string GetInfoAssetBundleName(int iEventId, bool isInBoostDulation) {
    // Event 7 gives event_0007_info, and event_0007_2_info during the boost, which has slides of
    // its own.
    return Format(isInBoostDulation ? "event_{0:D4}_2_info" : "event_{0:D4}_info", iEventId);
}
std::string GetInfoAssetBundleName(const EventStatus& eventStatus) {
    return GetInfoAssetBundleName(eventStatus.mst_event_id, IsInBoostDulation(eventStatus));
}
std::string GetInfoTextPrefix(Connection::EventType type) {
    using Connection::EventType;
    // Types not named here share the letter c. A tour gives eventview_event_d_, to which callers
    // add the rest of the key.
    const char* letter = type == EventType::ShowTime ? "a" : type == EventType::VantorLiveCollection ? "b" : type == EventType::Tour ? "d" : "c";
    return Format("eventview_event_{0}_", letter);
}
// Day numbers start at 0, picture numbers at 1, and 00 stands for the last day. Of five days,
// dayNo 3 gives eventpic_nday_04 and dayNo 4 gives eventpic_nday_00.
std::string GetDayPictureName(int dayNo, int days) { return Format("eventpic_nday_{0:D2}", dayNo + 1 < days ? dayNo + 1 : 0); }
std::string GetScheduleTypeIconName(EventScheduleType iEventScheduleType) {
    return Format("event_common_schedule_type_{0:D2}", int(iEventScheduleType));
}

void AttachKakeraIconSprite(int iEventId, KakeraType iType, Image* iTarget) {
    // In the order of KakeraType, whose values index this array; Num itself is turned away below.
    static constexpr const char* names[] = {"eventpic_kakera", "eventpic_odds_icon", "eventpic_item_kakera"};
    if (iType < KakeraType::Num) SpriteAssetManager::Instance()->AttachSprite(GetAssetBundleName(iEventId), names[int(iType)], iTarget);
}

void AttachTicketIconSprite(int iEventId, TicketIconType iType, Image* iTarget) {
    // The cast goes by number: LargeIcon is 1 and so becomes OddsIcon. Reordering either enum
    // would change the picture.
    if (iType < TicketIconType::Num) AttachKakeraIconSprite(iEventId, KakeraType(iType), iTarget);  // the same two pictures
}

void PlayBGM(std::string_view cueName) {
    constexpr const char* sheet = "bgm_event";
    // Leaves a cue that is already playing alone, so that it doesn't start over when another event
    // screen asks for it.
    if (SoundUtility::IsPlaying(sheet, cueName, Sonex::SoundManager::BGM)) return;
    if (const auto player = LumethBGMPlayer::Instance()) {
        player->StopMainBGM();
        player->StopSoundPlayerBGM();
    }
    Sonex::SoundManager::Instance()->playDirectBGM(sheet, cueName, 0, true);
}

// ---- popups ----

Routine CheckShowRulePopup(EventStatus eventStatus, std::function<void(bool)> iOnFinishCallback) {
    // The boost is passed on because it has its own record: who has read the rules before it is
    // told them once more when it begins.
    if (IsInDulation(eventStatus.begin_date, eventStatus.end_date))
        co_await CheckShowOnetimePopup(eventStatus.mst_event_id, std::move(iOnFinishCallback), IsInBoostDulation(eventStatus));
}

// Noted before anything is shown: who leaves early has seen it, too.
Routine CheckShowOnetimePopup(int eventId, std::function<void(bool)> iOnFinishCallback, bool isInBoostDulation) {
    const auto connection = Connection::Connection::Instance();
    const auto known = connection->GetRecordTimeListFromCache();
    const std::string kind = Format(isInBoostDulation ? "read_eventrule_{0}_2" : "read_eventrule_{0}", eventId);
    // Due only if the cached records are there and lack this kind. Without them nothing is shown,
    // as it can't be known whether the player has seen it. For event 12 the kind is
    // read_eventrule_12, or read_eventrule_12_2 in the boost.
    const bool isDue = known && std::ranges::find(known->record_time_list, kind, &Connection::RecordTimeStatus::kind) == known->record_time_list.end();
    if (!isDue) {
        iOnFinishCallback(false);
        co_return;
    }
    connection->RecordTime({kind});
    // The cache gets the record at once, without waiting for the server, so a second check in the
    // same session already finds it.
    connection->UpdateRecordTimeToCache({kind, ""});
    iOnFinishCallback(true);
    co_await NextFrame();
}

Routine ShowRulePopup(EventStatus eventStatus) { return OnetimePopup(GetInfoAssetBundleName(eventStatus), GetInfoTextPrefix(eventStatus)); }

// The strings are taken by value because the routine may still run when the caller's temporaries
// are gone, as with those from ShowRulePopup.
Routine OnetimePopup(std::string assetbundleName, std::string textPrefix, std::function<void(bool)> iOnFinishCallback, int iStartIndex, int iEndIndex) {
    TouchLock lock;
    // Shared with the popup's callback, which sets it on closing; the flag stays valid even if
    // this routine ends first.
    const auto isClosed = std::make_shared<bool>(false);
    co_await How2SlidePopup::ShowPopup(assetbundleName, textPrefix, {}, [isClosed](int) { *isClosed = true; }, iStartIndex, iEndIndex);
    co_await Until([isClosed] { return *isClosed; });
    // Released before the callback, so that whatever the callback starts isn't held up by this
    // lock.
    lock.Release();
    if (iOnFinishCallback) iOnFinishCallback(true);
}

static void BackToTitle(ViewBase& view) {
    view.CancelView = true;
    GeneralUtility::JumpTitle();
}

// The callback is called only inside the event's period and only if the server answered. It gets
// the whole list, not just the new items, and must copy what it keeps, since the list belongs to
// this routine's reply.
Routine CheckShowLoginBonusPopup(Ref<ViewBase> viewBase, EventStatus eventStatus,
                                 std::function<void(bool, const std::vector<LoginBonusItemStatus>&)> iOnFinishCallback) {
    if (!IsInDulation(eventStatus.begin_date, eventStatus.end_date)) co_return;
    TouchLock lock;
    std::optional<Connection::ExecuteEventLoginBonusReply> reply;
    co_await ConnectionManager::Instance()->Request<Connection::ExecuteEventLoginBonusReply>(
        [id = eventStatus.mst_event_id](auto& server) { return server.ExecuteEventLoginBonus({id}); }, Flag::Self | Flag::ItemList | Flag::StoryList | Flag::Jewel,
        [&reply](auto& answer) { reply = answer; });
    if (!reply) {
        BackToTitle(*viewBase);
        co_return;
    }
    const auto& items = reply->login_bonus_item_list;
    // True if at least one item is in the state Achieve; an empty list gives false.
    iOnFinishCallback(std::ranges::count(items, RewardItemState::Achieve, &LoginBonusItemStatus::reward_item_state) > 0, items);
}

Routine ShowLoginBonusPopup(std::vector<LoginBonusItemStatus> itemList, int eventId) {
    if (itemList.empty()) co_return;
    TouchLock lock;
    LumethSoundManager::Instance()->PlaySE("loginbonus_get");
    const auto popup = EventLoginBonusContent::ShowPopup(std::move(itemList), eventId);
    // Waits for the reference to become empty, which happens when the popup is destroyed. If no
    // popup could be made, it is empty from the start and the wait ends at once.
    co_await Until([popup] { return !popup; });
}

static Routine _ShowMissionPopup(Ref<ViewBase> viewBase, Ref<SceneObject> goMissionNewBadge) {
    // Shared because the popup outlives this routine: the callback holds the lock until the
    // missions are closed. If the list is missing, the only owner is the routine, and the lock
    // goes with it.
    const auto lock = std::make_shared<TouchLock>();
    co_await ConnectionUtility::MakeCache(Flag::MissionList, true, true, Tries);
    const auto missions = Connection::Connection::Instance()->GetMissionListFromCache();
    if (!missions) {
        BackToTitle(*viewBase);
        co_return;
    }
    MissionContent::ShowPopUp(*missions, [lock, goMissionNewBadge](int) {
        // The badge is optional and may also be gone by the time the popup closes. Only then is it
        // known whether new missions remain.
        if (goMissionNewBadge) goMissionNewBadge->SetActive(MissionContent::IsNew());
        lock->Release();
        return true;
    }, {}, 0);
}

void ShowMissionPopup(ViewBase& viewBase, SceneObject* goMissionNewBadge) { viewBase.StartRoutine(_ShowMissionPopup(&viewBase, goMissionNewBadge)); }

void ShowEventEndPopup(ViewBase& viewBase) {
    // Set before the message opens, so the view is already cancelled while the player reads it.
    // The callback therefore needs no reference to the view.
    viewBase.CancelView = true;
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Ok, "",
                                               TextManager::Instance()->GetText("eventview_event_a_schedule_finish"), {},
                                               [](int) { GeneralUtility::JumpTitle(); });
}

}  // namespace Ovra::Lumeth::EventCommon
