// Reports a story that was read in the archive for the first time, and shows the rewards.
#include "screens/storyselect/StorySelectView.h"
#include "screens/storyselect/StoryStart.h"
#include "session/CommuSettings.h"
#include "session/GameData.h"
#include "shell/views/UIManager.h"
#include "ui/core/TouchLock.h"
#include "wire/Events.h"
#include "wire/Stories.h"

namespace Ovra::Lumeth {

// Accepts whichever story record a lookup returns, as long as it has is_released and is_read. A
// null pointer gives false, so an id that finds no story leads to no report.
template <class Status>
static bool IsFirstReading(const std::shared_ptr<Status>& story) {
    return story && story->is_released && !story->is_read;
}

// Main stories and blogs aren't reported here: they are always read at home first.
Routine StorySelectView::_ReadRewardCheck() {
    // Both conditions below are needed: a story that was played outside the archive isn't reported
    // here, and without a ticket there is no id to look up.
    const auto ticket = CommuSettings::lumethAdvScenario;
    if (CommuSettings::commuType != CommuType::archive_story || !ticket) co_return;
    GameData::ApiRequest& ends = GameData::Instance()->apiRequest;
    switch (ticket->ScenarioType) {
        case CommuScenarioType::MemorialStory:
            // The ticket only serves to find the record. The id that is sent comes from the record
            // itself, and a story that was read before leaves the arguments untouched.
            if (const auto story = StoryUtility::GetMemorial(ticket->memorialId); IsFirstReading(story))
                ends.finishMemorialArgs = Connection::FinishMemorialArgs{story->mst_memorial_id};
            break;
        case CommuScenarioType::CardEpisode:
            if (const auto story = StoryUtility::GetEpisode(ticket->cardId); IsFirstReading(story))
                ends.finishEpisodeArgs = Connection::FinishEpisodeArgs{story->mst_card_id};
            break;
        case CommuScenarioType::Event:
            if (const auto story = StoryUtility::GetEventStory(ticket->eventId, ticket->eventStoryNumber); IsFirstReading(story))
                ends.finishEventStoryArgs = Connection::FinishEventStoryArgs{story->mst_event_story_id};
            break;
        case CommuScenarioType::Special:
            if (const auto story = StoryUtility::GetExtraStory(ticket->specialId, ticket->specialStoryNumber); IsFirstReading(story))
                ends.finishSpecialStoryArgs = Connection::FinishSpecialStoryArgs{story->mst_special_story_id};
            break;
        default: break;
    }
    // OnBeginView awaits this routine before it opens a page, so the report comes first and the
    // page is built afterwards.
    co_await GameData::Instance()->ReportEnds();
}

// Handles only the last entry of the list, and only if that entry has story rewards. Other entries
// stay where they are.
Routine StorySelectView::_ShowBonusPopup() {
    auto& untold = GameData::Instance()->rewardList;
    if (untold.empty() || untold.back().storyRewards.empty()) co_return;
    const TouchLock lock;
    co_await UIManager::Instance()->Filter->WaitAnimation();
    co_await StoryUtility::_ShowItmBonusPopupList(untold.back().storyRewards);
    // The entry goes only once the popups have finished, because they are given its rewards. As
    // untold is a reference, this shortens the session's own list, and the same rewards don't
    // appear again.
    untold.pop_back();
    co_await EndOfFrame();
}

}  // namespace Ovra::Lumeth
