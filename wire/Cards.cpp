/*
 * Lists the fields of the records for cards, idols, jobs, lessons and units, so that the code
 * behind WholeRecord.h can handle them by name. The entries come in pairs of arguments and reply,
 * with the records nested in them, such as AlbumStatus and SetUnitParam, placed before the reply
 * or the arguments that use them. Types shared with other services, such as CardStatus, are
 * described in Common.cpp.
 */
#include "wire/Cards.h"

#include "engine/core/WholeRecord.h"

// The entries stand outside the namespace, so they give the full name of the type. One without
// FIELDS describes a record with no members. The lists repeat the declarations in Cards.h, in the
// same order. Change both together when a field is added, renamed or moved, since its name is also
// the name on the wire.
DESCRIBE_WHOLE(Ovra::Connection::GetCardListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetCardListReply, FIELDS(card_list))
DESCRIBE_WHOLE(Ovra::Connection::GetAlbumListArgs)
DESCRIBE_WHOLE(Ovra::Connection::AlbumStatus, FIELDS(mst_card_id, mst_idol_id, sort_id, is_awakened, is_released))
DESCRIBE_WHOLE(Ovra::Connection::GetAlbumListReply, FIELDS(album_list, costume_list))
DESCRIBE_WHOLE(Ovra::Connection::GetIdolListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetIdolListReply, FIELDS(idol_list, memorial_list, episode_list, costume_adv_list))
DESCRIBE_WHOLE(Ovra::Connection::CancelJobArgs)
DESCRIBE_WHOLE(Ovra::Connection::CancelJobReply, FIELDS(is_event_tour))
DESCRIBE_WHOLE(Ovra::Connection::GetJobArgs, FIELDS(mst_job_id))
DESCRIBE_WHOLE(Ovra::Connection::GetJobReply, FIELDS(job))
DESCRIBE_WHOLE(Ovra::Connection::GetJobListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetJobListReply, FIELDS(job_list, job_special_list))
DESCRIBE_WHOLE(Ovra::Connection::StartJobArgs, FIELDS(mst_job_id, is_event_tour, tour_count))
DESCRIBE_WHOLE(Ovra::Connection::StartJobReply,
         FIELDS(token, is_chance, mst_job_id, mst_idol_id, text_scenario_id, adv_scenario_id, answer_list))
DESCRIBE_WHOLE(Ovra::Connection::FinishJobArgs, FIELDS(token, evaluation, answer_key_list))
DESCRIBE_WHOLE(Ovra::Connection::FinishJobReply,
         FIELDS(result_user, result_idol, result_drop_reward, result_gasha_medal, reward_live_ticket, substitute_live_ticket,
                reward_money, release_mst_main_story_id, mst_room_id, over_capacity_info, mission_list, card_status_list,
                result_gasha_ticket, updated_idol_list, updated_item_list, result_event_tour, result_event_point,
                release_mst_event_story_id, mst_event_id, event_type, event_point_reward_list))
DESCRIBE_WHOLE(Ovra::Connection::AwakeLessonArgs, FIELDS(card_id))
DESCRIBE_WHOLE(Ovra::Connection::AwakeLessonReply, FIELDS(before_card, after_card, mst_idol_id, mission_list))
DESCRIBE_WHOLE(Ovra::Connection::NormalLessonArgs, FIELDS(card_id, s_s_r_ticket, s_r_ticket, r_ticket, n_ticket))
DESCRIBE_WHOLE(Ovra::Connection::NormalLessonReply,
         FIELDS(before_card_status, after_card_status, lesson_result, level_up, skill_level_up, mission_list))
DESCRIBE_WHOLE(Ovra::Connection::MasterLessonArgs, FIELDS(card_id, ticket_list))
DESCRIBE_WHOLE(Ovra::Connection::MasterLessonReply, FIELDS(before_card, after_card, mission_list, reward_item))
DESCRIBE_WHOLE(Ovra::Connection::GetUnitListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetUnitListReply, FIELDS(unit_list))
DESCRIBE_WHOLE(Ovra::Connection::SetUnitParam, FIELDS(unit_num, card_id_list, mst_costume_id_list, name))
DESCRIBE_WHOLE(Ovra::Connection::SetUnitArgs, FIELDS(param_list))
DESCRIBE_WHOLE(Ovra::Connection::SetUnitReply, FIELDS(unit_list, mission_list))
