// Look-ups over the player's stories.
#pragma once
#include "assets/SpriteAssetManager.h"
#include "engine/core/Format.h"
#include "net/Connection.h"
#include "net/wire/Stories.h"

class Image;

namespace Ovra::StoryUtility {

inline const Connection::MainStoryStatus* GetMainStoryStatus(int iMstId, Connection::Chapter iChapter) {
    const auto connection = Connection::Connection::Instance();
    const auto reply = connection ? connection->GetStoryListFromCache() : nullptr;
    if (reply)
        for (const auto& story : reply->main_story_list)
            if (story.mst_main_story_id == iMstId && story.chapter == iChapter) return &story;
    return nullptr;
}

// No story lists of these kinds are kept yet.
inline bool IsNewIdol() { return false; }
inline bool IsNewEvent() { return false; }
inline bool IsNewTopic() { return false; }
inline bool IsNewExtra() { return false; }

// The little comic of a topic; the image changes when it is there.
inline void AttachHitokomaSprite(int iTopicId, Image* iTarget) {
    SpriteAssetManager::Instance()->AttachSprite("hitokoma", Format("hitokoma_{0}", iTopicId), iTarget);
}

}  // namespace Ovra::StoryUtility

namespace Ovra::Lumeth::StoryEventSelect {

// Opens the archive on the stories of one event.
struct StoryJumpParam {
    int mst_event_id = 0;
};

}  // namespace Ovra::Lumeth::StoryEventSelect
