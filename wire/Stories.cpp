/*
 * Gives the wire records of Stories.h their field descriptions, using the DESCRIBE_WHOLE and
 * FIELDS macros of WholeRecord.h. The header declares the structs and their defaults, and the
 * entries here name the same members again, so the two files have to change together. There is no
 * other logic here: what a reply holds is decided by the structs, and how it is laid out for
 * description by these lists. Entries follow the order of the header, which puts an inner record
 * such as RoomIdolStatus before BalloonStatus, LumethRoomStatus and LumethStatus, which nest it
 * step by step.
 */
#include "wire/Stories.h"

#include "engine/core/WholeRecord.h"

// An entry without FIELDS belongs to a struct that has no data members, as with the Args of the
// calls that need no parameters. If such a struct gets a member, its entry needs a FIELDS list as
// well. Where FIELDS is given, it names the members of the struct one for one and in the order of
// their declaration, even when several share one declaration: begin_date and end_date of
// NaviStatus are two entries. The type names are written out in full because these lines stand at
// global scope, outside the namespace.
DESCRIBE_WHOLE(Ovra::Connection::GetNaviListArgs)
DESCRIBE_WHOLE(Ovra::Connection::NaviStatus, FIELDS(mst_navi_id, voice, text_label, resource_id, begin_date, end_date))
DESCRIBE_WHOLE(Ovra::Connection::GetNaviListReply, FIELDS(navi_list))
DESCRIBE_WHOLE(Ovra::Connection::GetMapLevelArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetMapLevelReply, FIELDS(user_map_level, user_recognition, actual_map_level, actual_recognition))
DESCRIBE_WHOLE(Ovra::Connection::UpdateMapLevelArgs)
DESCRIBE_WHOLE(Ovra::Connection::UpdateMapLevelReply,
         FIELDS(is_level_up, before_user_map_level, before_user_recognition, after_user_map_level, after_user_recognition,
                mission_list))
DESCRIBE_WHOLE(Ovra::Connection::FinishCostumeAdvReply, FIELDS(reward_item_status_list))
DESCRIBE_WHOLE(Ovra::Connection::FinishEpisodeReply, FIELDS(reward_item_status_list))
DESCRIBE_WHOLE(Ovra::Connection::FinishMainStoryReply,
         FIELDS(reward_item_status_list, reward_mst_song_id, song, release_blog, is_release_next, next_mst_main_story_id,
                next_chapter, mission_list))
DESCRIBE_WHOLE(Ovra::Connection::FinishMemorialReply, FIELDS(reward_item_status_list, mission_list))
DESCRIBE_WHOLE(Ovra::Connection::FinishSpecialStoryReply, FIELDS(reward_item_status_list))
DESCRIBE_WHOLE(Ovra::Connection::GetSpecialListArgs)
DESCRIBE_WHOLE(Ovra::Connection::SpecialStatus, FIELDS(mst_special_id, begin_date, end_date))
DESCRIBE_WHOLE(Ovra::Connection::GetSpecialListReply, FIELDS(special_list))
DESCRIBE_WHOLE(Ovra::Connection::GetSpecialStoryListArgs)
DESCRIBE_WHOLE(Ovra::Connection::SpecialStoryStatus,
         FIELDS(mst_special_story_id, mst_special_id, mst_idol_id_list, cue_name, number, is_released, is_read, reward_item_list,
                begin_date, end_date))
DESCRIBE_WHOLE(Ovra::Connection::GetSpecialStoryListReply, FIELDS(special_story_status_list))
DESCRIBE_WHOLE(Ovra::Connection::GetStoryListArgs)
DESCRIBE_WHOLE(Ovra::Connection::MainStoryStatus,
         FIELDS(mst_main_story_id, mst_idol_id_list, release_level, release_song_id, released_date, reward_song_id, reward_song,
                number, chapter, is_released, is_read, reward_item_list))
DESCRIBE_WHOLE(Ovra::Connection::GetStoryListReply, FIELDS(main_story_list, memorial_list, episode_list, costume_adv_list))
DESCRIBE_WHOLE(Ovra::Connection::GetTopicsListArgs)
DESCRIBE_WHOLE(Ovra::Connection::TopicsStatus,
         FIELDS(mst_topics_id, topics_category, topics_type, mst_idol_id, mst_topics_icon_id, scenario_id, number, release_date))
DESCRIBE_WHOLE(Ovra::Connection::GetTopicsListReply, FIELDS(recent_release_date, topics_status_list))
DESCRIBE_WHOLE(Ovra::Connection::RoomIdolStatus, FIELDS(mst_idol_id, position_id, motion_id, reaction_id))
DESCRIBE_WHOLE(Ovra::Connection::BalloonStatus,
         FIELDS(lumeth_contact_category_type, room_idol_list, resource_id, mst_lumeth_contact_schedule_id, mst_lumeth_contact_id,
                mst_lumeth_main_story_id, mst_lumeth_blog_id, mst_lumeth_costume_blog_id, mst_costume_id,
                mst_lumeth_event_story_id, mst_event_story_id, mst_event_id))
DESCRIBE_WHOLE(Ovra::Connection::LumethRoomStatus, FIELDS(mst_room_id, balloon))
DESCRIBE_WHOLE(Ovra::Connection::LumethStatus, FIELDS(room_list, idol_booking_list))
DESCRIBE_WHOLE(Ovra::Connection::FinishContactReply,
         FIELDS(lumeth, result_idol_list, before_produce_gauge, after_produce_gauge, contact_drop_reward, contact_gasha_medal,
                produce_gauge_max_drop_reward, produce_gauge_max_gasha_medal, result_drop_reward, mission_list,
                contact_gasha_ticket, produce_gauge_max_gasha_ticket))
DESCRIBE_WHOLE(Ovra::Connection::GetLumethArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetLumethReply, FIELDS(lumeth))
