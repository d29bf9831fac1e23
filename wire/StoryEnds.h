// Arguments of the calls that report the end of a story or talk. apiRequest in session/GameData.h keeps them until the server has answered.
#pragma once
#include "wire/Enums.h"

namespace Ovra::Connection {

struct FinishContactArgs {
    RECORD(FinishContactArgs)
    LumethContactCategoryType lumeth_contact_category_type = LumethContactCategoryType::None;
    int mst_lumeth_contact_schedule_id = 0, mst_lumeth_contact_id = 0, mst_lumeth_main_story_id = 0, mst_lumeth_blog_id = 0,
        mst_lumeth_costume_blog_id = 0, mst_lumeth_event_story_id = 0;
};

struct FinishCostumeAdvArgs {
    RECORD(FinishCostumeAdvArgs)
    int mst_lumeth_costume_blog_id = 0;
};

struct FinishEpisodeArgs {
    RECORD(FinishEpisodeArgs)
    int mst_card_id = 0;
};

struct FinishMainStoryArgs {
    RECORD(FinishMainStoryArgs)
    int mst_main_story_id = 0;
    Chapter chapter = Chapter::None;
    bool is_live_skip = false;  // the player skipped the story's live or gave it up
};

struct FinishMemorialArgs {
    RECORD(FinishMemorialArgs)
    int mst_memorial_id = 0;
};

struct FinishSpecialStoryArgs {
    RECORD(FinishSpecialStoryArgs)
    int mst_special_story_id = 0;
};

struct FinishEventStoryArgs {
    RECORD(FinishEventStoryArgs)
    int mst_event_story_id = 0;
};

}  // namespace Ovra::Connection
