/*
 * Describes the argument records of StoryEnds.h, which are sent when a story or talk ends, through
 * the same macros that Stories.cpp uses for the replies.
 */
#include "wire/StoryEnds.h"

#include "engine/core/WholeRecord.h"

// The category goes along with six ids, which start at 0 like those of BalloonStatus.
DESCRIBE_WHOLE(Ovra::Connection::FinishContactArgs,
         FIELDS(lumeth_contact_category_type, mst_lumeth_contact_schedule_id, mst_lumeth_contact_id, mst_lumeth_main_story_id,
                mst_lumeth_blog_id, mst_lumeth_costume_blog_id, mst_lumeth_event_story_id))
DESCRIBE_WHOLE(Ovra::Connection::FinishCostumeAdvArgs, FIELDS(mst_lumeth_costume_blog_id))
DESCRIBE_WHOLE(Ovra::Connection::FinishEpisodeArgs, FIELDS(mst_card_id))
DESCRIBE_WHOLE(Ovra::Connection::FinishMainStoryArgs, FIELDS(mst_main_story_id, chapter, is_live_skip))
DESCRIBE_WHOLE(Ovra::Connection::FinishMemorialArgs, FIELDS(mst_memorial_id))
DESCRIBE_WHOLE(Ovra::Connection::FinishSpecialStoryArgs, FIELDS(mst_special_story_id))
DESCRIBE_WHOLE(Ovra::Connection::FinishEventStoryArgs, FIELDS(mst_event_story_id))
