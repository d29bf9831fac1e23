/*
 * Holds what the game remembers about the player between scenes, reports finished stories to the
 * server and gathers what the home screen shows. A finished story waits in apiRequest until
 * ReportEnds has sent it, and its reply becomes an entry in rewardList. UpdateLumethGameData later
 * looks through that list, so that the gauge doesn't run ahead of a reward the player hasn't seen.
 * SetUser clears the player's data when the user ID changes.
 */
#include "session/GameData.h"

#include <algorithm>

#include "engine/core/AtEnd.h"
#include "engine/data/Preferences.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "net/RequestWriter.h"
#include "wire/Account.h"
#include "wire/Events.h"
#include "wire/Social.h"
#include "wire/Stories.h"

namespace Ovra {

using MakeCacheFlag = Connection::Connection::MakeCacheFlag;

// The right side is built before the assignment, so it can still read the old
// mstLumethMainStoryId. Fields that aren't named here go back to their defaults.
void PlayersData::ContinueMainStory(std::string scenario) {
    contactInfo = {.advScenarioName = std::move(scenario),
                   .contactCategoryType = Connection::LumethContactCategoryType::MainStory,
                   .mstMainStoryId = playMainStoryId,
                   .mstLumethMainStoryId = contactInfo.mstLumethMainStoryId};
}

// The enums are stored as plain numbers, so renumbering one changes the meaning of settings that
// are already stored.
void PlayersData::LastLiveSetting::Store() const {
    Preferences::SetInt(PlayerPrefsKey::LastLiveSettingFiletr, selectedFilter);
    Preferences::SetInt(PlayerPrefsKey::LastLiveSettingSort, selectedSort);
    Preferences::SetInt(PlayerPrefsKey::LastLiveSettingSongId, songId);
    Preferences::SetInt(PlayerPrefsKey::LastLiveSettingCource, int(course));
    Preferences::SetInt(PlayerPrefsKey::LastLiveSettingGameMode, int(gameMode));
    Preferences::SetInt(PlayerPrefsKey::LastLiveSettingScreenMode, int(screenMode));
}

// The filter and sort pass their present values as the fallback, so they stay as they are if
// nothing was stored.
void PlayersData::LastLiveSetting::Restore() {
    selectedFilter = Preferences::GetInt(PlayerPrefsKey::LastLiveSettingFiletr, selectedFilter);
    selectedSort = Preferences::GetInt(PlayerPrefsKey::LastLiveSettingSort, selectedSort);
    songId = Preferences::GetInt(PlayerPrefsKey::LastLiveSettingSongId);
    course = Connection::LiveCourse(Preferences::GetInt(PlayerPrefsKey::LastLiveSettingCource));
    gameMode = Live::GameMode(Preferences::GetInt(PlayerPrefsKey::LastLiveSettingGameMode));
    screenMode = Live::ScreenMode(Preferences::GetInt(PlayerPrefsKey::LastLiveSettingScreenMode));
}

void GameData::OnStart() {
    GeneralUtility::onReturnTitle.Add(this, [this] { StopAllRoutines(); });  // a late reply must not reach the next player
}

void GameData::SetUser(const std::string& userId) {
    // Stores the new ID and compares the old one with it. The same player logging in again keeps
    // all data.
    if (std::exchange(userId_, userId) == userId) return;
    // Resets only the PlayersData part; members that GameData declares itself keep their values.
    // This comes before onOtherPlayer, so its listeners find the data already cleared.
    static_cast<PlayersData&>(*this) = {};
    onOtherPlayer();
}

// ---- stories ----

// If there is no reply, the next report sends the same bytes. A report that the server refuses is dropped.
template <class Reply, class Args>
static RoutineOf<bool> ReportEnd(Connection::RequestHandle& sent, std::optional<Args>& end,
                                 Connection::Sent<Reply> (Connection::ServerCalls::*call)(Args),
                                 std::type_identity_t<std::function<void(const Reply&)>> onReply) {
    // Nothing to report counts as success, so ReportEnds can try each kind of story in turn.
    if (!end) co_return true;
    // A copy, because forget empties end while a retry may still need the arguments.
    const Args args = *end;
    const auto forget = [&] {
        end.reset();
        sent = nullptr;
    };
    const auto reply = co_await ConnectionManager::Instance()->Request(
        [&](auto& server) {
            end = args;  // set again if the player retries after a refusal
            // After a lost connection, sent is still set and the same request goes out again.
            // After a refusal, forget has cleared it, so a retry builds a new request.
            sent = sent ? Connection::RequestWriter::SendAgain(*sent) : (server.*call)(args);
            return Connection::Sent<Reply>(sent);
        },
        [&](int errorCode) {
            // A connection error leaves end and sent in place for the next report.
            if (!Connection::IsConnectionError(errorCode)) forget();
            return true;
        },
        [&](const Reply& reply) {
            forget();
            onReply(reply);
        });
    co_return bool(reply);
}

RoutineOf<bool> GameData::ReportEnds() {
    const auto keep = [this](RewardData reward) { rewardList.push_back(std::move(reward)); };
    // The title is copied into the returned function, because the parameter is gone once this call
    // returns. keep can be held by reference, as it lives until ReportEnds finishes. A reply
    // without rewards adds no entry.
    const auto keepRewards = [&](const char* title) {
        return [&keep, title](const auto& reply) {
            if (!reply.reward_item_status_list.empty()) keep({.storyRewards = reply.reward_item_status_list, .storyTitle = title});
        };
    };
    using Server = Connection::ServerCalls;
    const auto manager = ConnectionManager::Instance();
    ApiRequest& ends = apiRequest;
    bool areTaken = true;
    {
        // The lock lasts until the closing brace, so it is released before the refresh that
        // follows the reports.
        const FlagLock delay(manager->delaysRefresh);
        // Uses &= and not &&, so that a failed report doesn't keep the later ones from being sent.
        // One failure is enough to make the result false.
        areTaken &= co_await ReportEnd(ends.sent, ends.finishContactArgs, &Server::FinishContact,
                                       [&](auto& reply) { keep({.contactReply = std::make_shared<Connection::FinishContactReply>(reply)}); });
        areTaken &= co_await ReportEnd(ends.sent, ends.finishEventStoryArgs, &Server::FinishEventStory, keepRewards("home_notification_13"));
        areTaken &= co_await ReportEnd(ends.sent, ends.finishMainStoryArgs, &Server::FinishMainStory, [&](auto& reply) {
            // Set from every reply, so a true left by an earlier story is overwritten if the next
            // chapter isn't Live.
            openGotoMainStoryFlag = reply.next_chapter == int(Connection::Chapter::Live);
            keep({.mainStoryReply = std::make_shared<Connection::FinishMainStoryReply>(reply)});
        });
        areTaken &= co_await ReportEnd(ends.sent, ends.finishCostumeAdvArgs, &Server::FinishCostumeAdv, keepRewards("home_notification_12"));
        areTaken &= co_await ReportEnd(ends.sent, ends.finishMemorialArgs, &Server::FinishMemorial, keepRewards("home_notification_11"));
        areTaken &= co_await ReportEnd(ends.sent, ends.finishEpisodeArgs, &Server::FinishEpisode, keepRewards("home_notification_11"));
        areTaken &= co_await ReportEnd(ends.sent, ends.finishSpecialStoryArgs, &Server::FinishSpecialStory, keepRewards("home_notification_11"));
    }
    co_await manager->Refresh(0, "ReportEnds");
    co_return areTaken;
}

// ---- home ----

void GameData::UpdateDateTimeInfo() {
    const DateTime now = TimeUtility::GetNowTime().ToLocal();
    month = now.Month();
    day = now.Day();
    // December, January and February match none of the ranges and fall through to winter.
    season = month >= 3 && month <= 5    ? Season::Spring
             : month >= 6 && month <= 8  ? Season::Summer
             : month >= 9 && month <= 11 ? Season::Autumn
                                         : Season::Winter;
    timeOfDay = Hour2TimeOfDay(now.Hour());
}

// With neither flag, everything is updated. Greeting mode skips the lists, the idols, the gauge
// and the news. Resume mode updates only the lists, the gauge and the news, so the time of day,
// idols, flower stand and poster stay as they were.
Routine GameData::UpdateLumethGameData(bool greeting_mode, bool resume_mode) {
    const auto manager = ConnectionManager::Instance();
    if (!greeting_mode)  // in greeting mode, the login has just fetched these lists
        co_await manager->Refresh(MakeCacheFlag::Self | MakeCacheFlag::ItemList | MakeCacheFlag::GameSetting | MakeCacheFlag::EventStoryList,
                                  "UpdateLumethGameData");
    const auto connection = Connection::Connection::Instance();
    if (!resume_mode) {
        UpdateDateTimeInfo();
        // Without a reply, the idols keep their previous arrangement.
        if (const auto reply = greeting_mode ? nullptr : co_await manager->Request(&Connection::ServerCalls::GetLumeth))
            idolArrangement.FromLumethStatus(reply->lumeth);
        const auto stands = co_await manager->Try(&Connection::ServerCalls::GetFlowerStandCount);
        const int count = stands ? stands->flower_stand_count.recv_count : 0;
        // Tested from the largest size down: 12 stands give L, 5 give M and 1 gives S. A failed
        // request counts as 0, so no stand is shown.
        flowerStandType = count >= 10  ? FlowerStandType::L
                          : count >= 3 ? FlowerStandType::M
                          : count >= 1 ? FlowerStandType::S
                                       : FlowerStandType::None;
        if (const auto setting = connection->GetSettingFromCache()) SetPosterData(&setting->lumeth_poster);
    }
    if (greeting_mode) co_return;
    if (const auto self = connection->GetSelfFromCache()) produceGaugeParam.producePoint = self->produce_gauge;
    // The server's gauge already includes rewards that still wait in rewardList. The first waiting
    // reward that changed the gauge decides where it starts: with 20 to 35 and then 35 to 50
    // waiting, the server says 50 but the gauge shows 20. Rewards of other stories have no
    // contactReply and are passed over.
    const auto untold = std::ranges::find_if(rewardList, [](const RewardData& reward) {
        return reward.contactReply && reward.contactReply->before_produce_gauge != reward.contactReply->after_produce_gauge;
    });
    if (untold != rewardList.end()) produceGaugeParam.producePoint = untold->contactReply->before_produce_gauge;  // rises when the reward is shown
    co_await UpdateLastUpdateDate();
}

Routine GameData::FetchNews() {
    const auto reply = co_await ConnectionManager::Instance()->Try(&Connection::ServerCalls::GetLastUpdateDateList);
    // After a failure, the earlier list stays and onNews isn't called.
    if (!reply) co_return;
    // Stored before onNews, so that listeners read the new list.
    lastUpdateDateListReply = reply;
    onNews();
}

// Stops a request that is still running: its reply could list news that the player has read since.
Routine GameData::UpdateLastUpdateDate() {
    news_.Stop();
    // Kept in news_, so that a later call can stop it while this one still waits.
    news_ = StartRoutine(FetchNews());
    co_await news_;
}

DateTime GameData::GetLastUpdateDate(Connection::LastUpdateDateType type) const {
    if (lastUpdateDateListReply)
        for (const auto& status : lastUpdateDateListReply->last_update_date_list)
            if (status.last_update_date_type == type) return TimeUtility::GetDateTime(status.last_update_date);
    // Reached if no list has arrived yet or the type isn't in it.
    return DateTime();
}

void GameData::SetPosterData(const Connection::LumethPosterStatus* poster_status) {
    // Cleared first, so a null status or an empty resource_id leaves no poster, and the list never
    // holds more than one.
    posterDataList.clear();
    if (!poster_status || poster_status->resource_id.empty()) return;
    // Both ends of the period are converted to local time.
    posterDataList.push_back(
        {TimeUtility::LocalTime(poster_status->begin_date), TimeUtility::GetEndTime(poster_status->end_date).ToLocal(), poster_status->resource_id});
}

}  // namespace Ovra

DESCRIBE(Ovra::GameData)
