// Starts stories, and shows the rewards for reading one for the first time.
#pragma once
#include "catalog/StoryUtility.h"

namespace Ovra::StoryUtility {

// ---- starting a story: the archive opens after it ----

Routine PlayMainStory(MainStoryStatus iMainStory, bool iVoice);  // a chapter before a live is followed by that
Routine PlayMemorialStory(MemorialStatus iMemorial, bool iVoice);
Routine PlayEpisodeStory(EpisodeStatus iEpisode, bool iVoice);  // this and the next one do nothing without the card
Routine PlayBlogStory(CostumeAdvStatus iBlog, bool iVoice);
Routine PlayEventStory(int iEventId, int storyNumber, bool iVoice);
Routine PlayExtraStory(int iExtraId, int storyNumber, std::string resourceName, bool iVoice);

// ---- rewards ----

Routine _ShowItemBounsPopup(int iItemId, Connection::ItemType iType, int num);  // until it is closed
Routine _ShowItmBonusPopupList(std::vector<RewardItemStatus> rewardItemList);   // one after the other; entries without an item are ignored
// After an event's introduction: its rewards, and whether to go on with the first story.
Routine ShowEventStoryPopup(int eventId, std::function<void()> yesCallback, std::function<void()> noCallback);

}  // namespace Ovra::StoryUtility
