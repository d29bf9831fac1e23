// Into a story, and what the first reading of one brings.
#pragma once
#include "catalog/StoryUtility.h"

namespace Ovra::StoryUtility {

// ---- into a story: the screen goes, and the archive opens after it ----

Routine PlayMainStory(MainStoryStatus iMainStory, bool iVoice);  // what comes before a live goes on with it
Routine PlayMemorialStory(MemorialStatus iMemorial, bool iVoice);
Routine PlayEpisodeStory(EpisodeStatus iEpisode, bool iVoice);  // nothing happens without the card; so for the next one
Routine PlayBlogStory(CostumeAdvStatus iBlog, bool iVoice);
Routine PlayEventStory(int iEventId, int storyNumber, bool iVoice);
Routine PlayExtraStory(int iExtraId, int storyNumber, std::string resourceName, bool iVoice);

// ---- rewards ----

Routine _ShowItemBounsPopup(int iItemId, Connection::ItemType iType, int num);  // until it is closed
Routine _ShowItmBonusPopupList(std::vector<RewardItemStatus> rewardItemList);   // one after the other; those without an item are passed over
// After an event's introduction: its rewards, and whether to go on with the first story.
Routine ShowEventStoryPopup(int eventId, std::function<void()> yesCallback, std::function<void()> noCallback);

}  // namespace Ovra::StoryUtility
