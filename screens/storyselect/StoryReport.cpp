// The archive tells the server of a story that was read for the first time, and shows what that brings.
#include "net/ConnectionManager.h"
#include "screens/storyselect/StorySelectView.h"
#include "screens/storyselect/StoryStart.h"
#include "session/CommuSettings.h"
#include "shell/views/UIManager.h"
#include "ui/core/TouchLock.h"
#include "wire/Events.h"
#include "wire/Stories.h"

namespace Ovra::Lumeth {
namespace {

using Flag = Connection::Connection::MakeCacheFlag;
using Rewards = StorySelectView::Rewards;

// The mark is set before the call, so one story is never reported twice.
template <class Status>
bool IsFirstReading(const std::shared_ptr<Status>& story) { return story && story->is_released && !std::exchange(story->is_read, true); }

template <class Reply, class Args>
Routine Finish(Connection::Sent<Reply> (Connection::ServerCalls::*call)(Args), Args args, uint32_t refreshes, std::function<void(const Rewards&)> callback) {
    co_await ConnectionManager::Instance()->Request<Reply>([=](auto& connection) { return (connection.*call)(args); }, refreshes, [=](const Reply& reply) {
        if (callback) callback(reply.reward_item_status_list);
    });
    co_await NextFrame();
}

}  // namespace

Routine StorySelectView::FinishEventStory(int iEventStoryId, std::function<void(const Rewards&)> callback) {
    return Finish(&Connection::ServerCalls::FinishEventStory, Connection::FinishEventStoryArgs{iEventStoryId}, 0, std::move(callback));
}
Routine StorySelectView::FinishSpecialStory(int iSpecialStoryId, std::function<void(const Rewards&)> callback) {
    return Finish(&Connection::ServerCalls::FinishSpecialStory, Connection::FinishSpecialStoryArgs{iSpecialStoryId}, 0, std::move(callback));
}
Routine StorySelectView::_FinishMemorial(int iMemorialId) {
    return Finish(&Connection::ServerCalls::FinishMemorial, Connection::FinishMemorialArgs{iMemorialId}, Flag::IdolList,
                                                   [this](const Rewards& rewards) { rewardItemList_ = rewards; });
}
Routine StorySelectView::_FinishEpisode(int iCardId) {
    return Finish(&Connection::ServerCalls::FinishEpisode, Connection::FinishEpisodeArgs{iCardId}, Flag::IdolList,
                                                  [this](const Rewards& rewards) { rewardItemList_ = rewards; });
}

// Main stories and blogs are reported where they are read first.
Routine StorySelectView::_ReadRewardCheck() {
    const auto ticket = CommuSettings::lumethAdvScenario;
    if (CommuSettings::commuType != CommuType::archive_story || !ticket) co_return;
    const auto keep = [this](const Rewards& rewards) { rewardItemList_ = rewards; };
    switch (ticket->ScenarioType) {
        case CommuScenarioType::MemorialStory:
            if (const auto story = StoryUtility::GetMemorial(ticket->memorialId); IsFirstReading(story)) co_await _FinishMemorial(story->mst_memorial_id);
            break;
        case CommuScenarioType::CardEpisode:
            if (const auto story = StoryUtility::GetEpisode(ticket->cardId); IsFirstReading(story)) co_await _FinishEpisode(story->mst_card_id);
            break;
        case CommuScenarioType::Event:
            if (const auto story = StoryUtility::GetEventStory(ticket->eventId, ticket->eventStoryNumber); IsFirstReading(story))
                co_await FinishEventStory(story->mst_event_story_id, keep);
            break;
        case CommuScenarioType::Special:
            if (const auto story = StoryUtility::GetExtraStory(ticket->specialId, ticket->specialStoryNumber); IsFirstReading(story))
                co_await FinishSpecialStory(story->mst_special_story_id, keep);
            break;
        default: break;
    }
    if (!rewardItemList_.empty()) co_await ConnectionManager::Instance()->Refresh(Flag::ItemList | Flag::Jewel | Flag::Self);
    co_await NextFrame();
}

Routine StorySelectView::_ShowBonusPopup() {
    if (rewardItemList_.empty()) co_return;
    const TouchLock lock;
    co_await UIManager::Instance()->Filter->WaitAnimation();
    co_await StoryUtility::_ShowItmBonusPopupList(rewardItemList_);
    co_await EndOfFrame();
}

}  // namespace Ovra::Lumeth
