/*
 * Lists the fields of the records that several services share, so that the code behind
 * WholeRecord.h can handle them by name. Small records come before the larger ones that contain
 * them: CenterEffect and CardSkill before CardStatus, and RewardItemStatus before the boxes of
 * drops and the results. Replies in other files contain these types, so a change to one list here
 * affects the calls of several services at once.
 */
#include "wire/Common.h"

#include "engine/core/WholeRecord.h"

// The first argument is the type, with its namespace, since the entries stand outside it. FIELDS
// puts its list in parentheses, so the commas between the names don't split the arguments of the
// outer macro. The names are the members' own and follow the order in Common.h: for CenterEffect
// from mst_center_effect_id to value. A new member has to be entered in both places, at the same
// position. before_fun and before_fan in ResultIdol are two different fields, so neither is a
// typing error to be removed here.
DESCRIBE_WHOLE(Ovra::Connection::CenterEffect, FIELDS(mst_center_effect_id, effect_id, idol_type, attribute, value))
DESCRIBE_WHOLE(Ovra::Connection::CardSkill, FIELDS(mst_card_skill_id, effect_id, duration, evaluation, interval, probability, value))
DESCRIBE_WHOLE(Ovra::Connection::CardStatus,
         FIELDS(card_id, mst_card_id, mst_idol_id, mst_costume_id, bonus_costume_id, resource_id, rarity, idol_type, exp, level,
                level_max, life, vocal, vocal_base, vocal_diff, vocal_master_bonus, dance, dance_base, dance_diff,
                dance_master_bonus, visual, visual_base, visual_diff, visual_master_bonus, skill_level, skill_level_max,
                is_awakened, awakening_gauge, awakening_gauge_max, master_rank, master_rank_max, cheer_point, center_effect,
                card_skill_list, ex_type, create_date, variation))
DESCRIBE_WHOLE(Ovra::Connection::CostumeStatus,
         FIELDS(mst_costume_id, mst_idol_id, resource_id, costume_name, costume_number, sort_id, release_date))
DESCRIBE_WHOLE(Ovra::Connection::IdolStatus,
         FIELDS(idol_id, mst_idol_id, resource_id, idol_type, fan, affection, tension, is_best_condition, area, offer_type,
                mst_costume_id, having_costume_list, costume_list))
DESCRIBE_WHOLE(Ovra::Connection::UnitIdolStatus, FIELDS(card_id, mst_costume_id))
DESCRIBE_WHOLE(Ovra::Connection::UnitStatus, FIELDS(unit_num, name, idol_list))
DESCRIBE_WHOLE(Ovra::Connection::LessonTicket, FIELDS(mst_item_id, amount))
DESCRIBE_WHOLE(Ovra::Connection::JobStatus,
         FIELDS(mst_job_id, resource_id, vitality_cost, job_type, idol_type, reward_exp, reward_fan, reward_affection,
                reward_money, reward_live_ticket, begin_date, end_date))
DESCRIBE_WHOLE(Ovra::Connection::JobAnswerStatus, FIELDS(scenario_id, answer_key, count))
DESCRIBE_WHOLE(Ovra::Connection::MstSongStatus,
         FIELDS(mst_song_id, sort_id, resource_id, idol_type, song_type, kind, stage_id, stage_ts_id, bpm))
DESCRIBE_WHOLE(Ovra::Connection::CourseStatus,
         FIELDS(course_id, cost, level, appeal, score, combo, clear, score_rank, combo_rank, clear_rank))
DESCRIBE_WHOLE(Ovra::Connection::SongStatus,
         FIELDS(song_id, mst_song_id, mst_song, song_type, sort_id, released_course_list, course_list, is_released_mv,
                is_released_horizontal_mv, is_released_vertical_mv, resource_id, idol_type, kind, stage_id, stage_ts_id, bpm,
                is_cleared, first_cleared_date, is_played, lp, is_visible))
DESCRIBE_WHOLE(Ovra::Connection::RewardItemStatus,
         FIELDS(reward_type, mst_card_id, mst_item_id, item_type, mst_costume_id, mst_achievement_id, amount, is_new))
DESCRIBE_WHOLE(Ovra::Connection::DropRewardBoxStatus, FIELDS(drop_reward_item, substitute_list, drop_reward_group_type))
DESCRIBE_WHOLE(Ovra::Connection::LiveResultDropReward, FIELDS(drop_reward_box_list))
DESCRIBE_WHOLE(Ovra::Connection::ResultUser,
         FIELDS(level_up, before_level, after_level, rank_up, before_rank, after_rank, rank_reward, before_vitality,
                after_vitality, before_max_vitality, after_max_vitality, before_live_ticket, after_live_ticket,
                before_max_friend, after_max_friend, before_lumeth_fan, after_lumeth_fan, before_live_point, after_live_point,
                before_song_live_point, after_song_live_point, before_money, after_money, before_exp, after_exp,
                before_exp_gauge, after_exp_gauge))
DESCRIBE_WHOLE(Ovra::Connection::ResultIdol,
         FIELDS(mst_idol_id, before_awake_gauge, after_awake_gauge, max_awake_gauge, max_master_gauge, current_master_gauge,
                before_fun, before_fan, after_fan, before_affection, after_affection, mst_memorial_id))
DESCRIBE_WHOLE(Ovra::Connection::ResultGashaMedal, FIELDS(before_gauge, after_gauge, get_point, count, expire_date, is_over))
DESCRIBE_WHOLE(Ovra::Connection::ResultEventPoint, FIELDS(mst_event_id, before_event_point, after_event_point))
DESCRIBE_WHOLE(Ovra::Connection::ResultEventTour,
         FIELDS(mst_event_id, before_playable_count, after_playable_count, playable_count_required_step, playable_count_step,
                before_playable_count_step, after_playable_count_step))
DESCRIBE_WHOLE(Ovra::Connection::OverCapacityInfo, FIELDS(money, live_ticket))
DESCRIBE_WHOLE(Ovra::Connection::MemorialStatus,
         FIELDS(mst_memorial_id, scenario_id, mst_idol_id, release_affection, number, is_released, is_read, released_date,
                reward_item_list))
DESCRIBE_WHOLE(Ovra::Connection::EpisodeStatus, FIELDS(mst_card_id, mst_idol_id, is_released, is_read, released_date, reward_item_list))
DESCRIBE_WHOLE(Ovra::Connection::CostumeAdvStatus,
         FIELDS(mst_lumeth_costume_blog_id, mst_card_id, mst_idol_id, is_released, is_read, released_date, reward_item_list))
DESCRIBE_WHOLE(Ovra::Connection::LumethPosterStatus, FIELDS(mst_lumeth_poster_id, resource_id, begin_date, end_date))
DESCRIBE_WHOLE(Ovra::Connection::ItemStatus,
         FIELDS(item_id, mst_item_id, name, amount, max_amount, item_type, sort_id, value1, value2, expire_date,
                expire_date_list))
DESCRIBE_WHOLE(Ovra::Connection::ItemDay, FIELDS(idol_type, begin_date, end_date))
DESCRIBE_WHOLE(Ovra::Connection::AchievementStatus, FIELDS(mst_achievement_id, resource_id, is_released))
DESCRIBE_WHOLE(Ovra::Connection::PresentStatus,
         FIELDS(present_id, comment, end_date, create_date, amount, present_type, item, card, achievement, present_state,
                exchange_item_list))
DESCRIBE_WHOLE(Ovra::Connection::EventRewardItemStatus,
         FIELDS(mst_item_id, mst_card_id, mst_achievement_id, amount, item_type, resource_id, master_rank, rarity, idol_type,
                ex_type, costume_list))
DESCRIBE_WHOLE(Ovra::Connection::MstEventRankingPointRewardStatus,
         FIELDS(mst_event_ranking_point_reward_id, mst_event_id, event_ranking_point_reward_item_list, value, is_received))
DESCRIBE_WHOLE(Ovra::Connection::BlogStatus,
         FIELDS(blog_id, user_id, mst_blog_id, mst_idol_id, mst_card_id, blog_type, blog_state, release_date, create_date,
                blog_label))
DESCRIBE_WHOLE(Ovra::Connection::HelperCardStatus, FIELDS(idol_type, card))
DESCRIBE_WHOLE(Ovra::Connection::UserSummary,
         FIELDS(user_id, name, mst_achievement_id, comment, level, lp, helper_card, helper_card_list, favorite_card,
                favorite_card_before_awake, producer_rank, is_friend, lounge_id, lounge_user_state, lounge_name, create_date,
                last_login_date))
DESCRIBE_WHOLE(Ovra::Connection::MissionRewardStatus,
         FIELDS(mst_item_id, item_type_id, amount, mst_card_id, mst_achievement_id, mst_song_id, resource_id))
DESCRIBE_WHOLE(Ovra::Connection::MissionStatus,
         FIELDS(mission_type, mst_mission_id, mst_panel_mission_id, mst_idol_mission_id, mst_mission_class_id, goal, option,
                premise_mst_mission_id_list, mission_reward_list, create_date, update_date, finish_date, progress, mission_state,
                sort_id, jump_type))
DESCRIBE_WHOLE(Ovra::Connection::MissionSummaryStatus, FIELDS(current_mst_panel_mission_sheet_id, current_panel_mission_sheet_state))
