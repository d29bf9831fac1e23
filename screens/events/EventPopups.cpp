/*
 * Plays event music and runs the popups that event screens have in common: rules, daily presents,
 * missions and the end of an event. What the player has already seen is kept in the connection's
 * cache, which the functions share. FetchPresents() fills the cached presents and ShowPresents()
 * uses them up, so fetching comes first. Most popups hold a touch lock while they load or are
 * open.
 */
#include "screens/events/EventPopups.h"

#include <algorithm>

#include "catalog/SoundUtility.h"
#include "engine/core/Format.h"
#include "frame/data/GeneralUtility.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/How2SlidePopup.h"
#include "frame/popups/KeyPopup.h"
#include "net/ConnectionManager.h"
#include "screens/events/EventLoginBonusContent.h"
#include "screens/missions/MissionContent.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewBase.h"
#include "ui/core/SystemSounds.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"
#include "wire/Missions.h"

namespace Ovra::Lumeth::EventCommon {

using Connection::RewardItemState;

// Returning early keeps the music from starting over when the player moves between screens with
// the same cue. Otherwise the main player's music is stopped first, so that two tunes don't sound
// together.
void PlayBGM(std::string_view cueName) {
    constexpr const char* sheet = "bgm_event";
    if (SoundUtility::IsPlaying(sheet, cueName, Sonex::SoundManager::BGM)) return;
    if (const auto player = LumethBGMPlayer::Instance()) {
        player->StopMainBGM();
        player->StopSoundPlayerBGM();
    }
    Sonex::SoundManager::Instance()->playDirectBGM(sheet, cueName, 0, true);
}

// Without a cached list the rules count as read. They then don't open by themselves, and
// MarkRulesRead() sends nothing.
static bool IsRead(const std::string& rules) {
    const auto known = Connection::Connection::Instance()->GetRecordTimeListFromCache();
    return !known || std::ranges::count(known->record_time_list, rules, &Connection::RecordTimeStatus::kind) > 0;
}
// Event 12 has the marks read_eventrule_12 and, for the boost, read_eventrule_12_2. The player
// therefore sees the boost's rules even after reading the first ones.
static std::string RulesMark(int eventId, bool isBoosted) { return Format(isBoosted ? "read_eventrule_{0}_2" : "read_eventrule_{0}", eventId); }

bool AreRulesNew(int eventId, bool isBoosted) { return !IsRead(RulesMark(eventId, isBoosted)); }

void MarkRulesRead(int eventId, bool isBoosted) {
    const std::string mark = RulesMark(eventId, isBoosted);
    if (IsRead(mark)) return;
    const auto connection = Connection::Connection::Instance();
    connection->RecordTime({mark});
    // Updates the cache too, so that AreRulesNew() is false at once without loading the list
    // again.
    connection->UpdateRecordTimeToCache({mark, ""});
}

Routine ShowRulePopup(EventStatus eventStatus, bool isAskedFor) {
    const int event = eventStatus.mst_event_id;
    const bool isBoosted = IsBoosted(eventStatus);
    // Copies its values, because the slides call it after this function has returned.
    const auto markRead = [=] { MarkRulesRead(event, isBoosted); };
    return ShowSlides(GetInfoAssetBundleName(eventStatus), GetInfoTextPrefix(eventStatus), markRead, 0, -1, isAskedFor);
}

Routine ShowSlides(std::string assetbundleName, std::string textPrefix, std::function<void()> iOnShown, int iStartIndex, int iEndIndex,
                   bool isAskedFor) {
    // The download comes before the lock, so the player can go on using the screen meanwhile. The
    // strings are taken by value since they must outlive this wait.
    if (!isAskedFor && !co_await How2SlidePopup::Fetch(assetbundleName)) co_return;
    const TouchLock lock;
    co_await How2SlidePopup::Run(std::move(assetbundleName), std::move(textPrefix), std::move(iOnShown), iStartIndex, iEndIndex);
}

Routine FetchPresents(EventStatus eventStatus) {
    auto& kept = Connection::Connection::Instance()->freeCache;
    const int event = eventStatus.mst_event_id;
    // Asks only while the event runs, and not again once dailyPresentEvent holds this event. That
    // id is set by a successful reply, so a failure leaves the way open for another try.
    if (!IsNowBetween(eventStatus.begin_date, eventStatus.end_date) || kept.dailyPresentEvent == event) co_return;
    const auto isTold = Connection::IsConnectionError;  // other errors aren't shown: the next visit retries
    // Refers to this routine's variables, so it may only be called while the request is being
    // awaited.
    const auto keep = [&](const Connection::ExecuteEventLoginBonusReply& reply) {
        kept.dailyPresentEvent = event;
        kept.presents = std::make_shared<Connection::ExecuteEventLoginBonusReply>(reply);
        // Presents that were received earlier don't count, so a reply with only those opens no
        // popup.
        kept.hasUnshownPresents =
            std::ranges::count(reply.login_bonus_item_list, RewardItemState::Achieve, &LoginBonusItemStatus::reward_item_state) > 0;
    };
    co_await ConnectionManager::Instance()->Request([&](auto& server) { return server.ExecuteEventLoginBonus({event}); }, isTold, keep);
}

Routine ShowPresents() {
    co_await Until([] { return UIManager::Instance()->IsEnableCollisionUIDisplay(); });  // waits while a popup or a change of screens locks touches
    auto& kept = Connection::Connection::Instance()->freeCache;
    // The flag is cleared before the popup opens, so a second call during the wait can't show it
    // again. A set flag implies that presents isn't null, since both are stored together.
    if (std::exchange(kept.hasUnshownPresents, false)) co_await ShowLoginBonusPopup(kept.presents->login_bonus_item_list, kept.dailyPresentEvent);
}

Routine ShowLoginBonusPopup(std::vector<LoginBonusItemStatus> itemList, int eventId) {
    // Leaves before the lock and the sound, so an empty list goes unnoticed.
    if (itemList.empty()) co_return;
    TouchLock lock;
    SystemSounds::Play("loginbonus_get");
    co_await AnswerTo(EventLoginBonusContent::ShowPopup(std::move(itemList), eventId));
}

static Routine _ShowMissionPopup(Ref<SceneObject> goMissionNewBadge) {
    // Shared with the popup's callback, because the lock has to last beyond the end of this
    // routine. If the fetch fails, the last reference goes away here.
    const auto lock = std::make_shared<TouchLock>();
    const auto missions = co_await MissionContent::Fetch();
    if (!missions) co_return;
    MissionContent::ShowPopUp(
        *missions,
        [lock, goMissionNewBadge](PopupAnswer) {
            // The missions may have changed while the popup was open, so the badge is updated on
            // closing. The badge is optional and may be null.
            if (goMissionNewBadge) goMissionNewBadge->SetActive(MissionContent::IsNew());
            lock->Release();
            return true;
        },
        {}, MissionTab::Limit);
}

void ShowMissionPopup(ViewBase& viewBase, SceneObject* goMissionNewBadge) { viewBase.StartRoutine(_ShowMissionPopup(goMissionNewBadge)); }

void ShowEventEndPopup(ViewBase& viewBase) {
    viewBase.CancelView = true;
    KeyPopup::Show("", "eventview_event_a_schedule_finish", MessagePopupButtonType::Ok, [](PopupAnswer) { GeneralUtility::JumpTitle(); });
}

}  // namespace Ovra::Lumeth::EventCommon
