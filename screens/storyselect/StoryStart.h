// Starts stories, and shows the rewards for reading one for the first time.
#pragma once
#include "catalog/StoryUtility.h"

namespace Ovra::StoryUtility {

// ---- starting a story: the archive opens after it ----

Routine PlayMainStory(MainStoryStatus iMainStory, bool iVoice);  // in the chapter Live, the player can also watch the story's song
Routine PlayMemorialStory(MemorialStatus iMemorial, bool iVoice);
Routine PlayEpisodeStory(EpisodeStatus iEpisode, bool iVoice);  // this and PlayBlogStory do nothing if the player lacks the card
Routine PlayBlogStory(CostumeAdvStatus iBlog, bool iVoice);
Routine PlayEventStory(int iEventId, int storyNumber, bool iVoice);
Routine PlayExtraStory(int iExtraId, int storyNumber, std::string resourceName, bool iVoice);

// ---- rewards ----

Routine _ShowItemBounsPopup(int iItemId, Connection::ItemType iType, int num);  // ends when the popup is closed
Routine _ShowItmBonusPopupList(std::vector<RewardItemStatus> rewardItemList);   // one popup for each item; ignores other rewards
// After an event's introduction: shows all rewards for stories, then asks whether to go on with the event's first story.
Routine ShowEventStoryPopup(int eventId, std::function<void()> yesCallback, std::function<void()> noCallback);

}  // namespace Ovra::StoryUtility
