/*
 * Describes the records of the event, coin gasha, login bonus and ranking calls by listing the
 * fields of each one. Where a call has both an Args and a Reply here, the Args comes first and the
 * Reply after it, often with the Status and Result records for its parts in between. Some parts
 * serve several calls: event_tour is in the replies to getting and preparing a tour and in
 * GetEventType4Reply. The descriptions carry no logic or state of their own. They stand outside
 * any namespace, so each type is written with its full name.
 */
#include "wire/Events.h"

#include "engine/core/WholeRecord.h"

// A record without fields still has its line, without FIELDS, as GetEventListArgs does.
// GetCoinGashaHistory and GetRanking have cursor in both Args and Reply, while GetMyRanking has
// none. EventStatus keeps three separate date pairs, for the event, its page and its boost. The
// numbered event replies build on each other: GetEventType2Reply is GetEventType1Reply plus
// event_coin, and GetEventType4Reply is GetEventType3Reply with event_tour in place of
// event_macaroon and course_cost_status_list added. A field common to such replies has to be kept
// up in each list, since none of them includes another.
DESCRIBE_WHOLE(Ovra::Connection::CastCoinGashaArgs, FIELDS(times, mst_coin_gasha_id))
DESCRIBE_WHOLE(Ovra::Connection::EventCoinStatus, FIELDS(event_coin_id, user_id, mst_event_id, amount, consumption, create_date))
DESCRIBE_WHOLE(Ovra::Connection::EventCoinGashaHistoryStatus,
         FIELDS(event_coin_gasha_history_id, user_id, mst_event_id, mst_item_id, mst_card_id, resource_id, idol_type, ex_type,
                amount, comment, create_date))
DESCRIBE_WHOLE(Ovra::Connection::EventCoinGashaResult, FIELDS(sequence, event_coin_gasha_reward_item_list, is_infinity))
DESCRIBE_WHOLE(Ovra::Connection::EventCoinConsumptionRewardResult, FIELDS(event_coin_gasha_reward_item_list, consumption))
DESCRIBE_WHOLE(Ovra::Connection::CastCoinGashaReply,
         FIELDS(event_coin, event_coin_gasha_history_list, item_list, present_list, free_jewel_count, coin_gasha_result_list,
                coin_consumption_reward_result_list, box_grade))
DESCRIBE_WHOLE(Ovra::Connection::FinishEventStoryReply,
         FIELDS(reward_item_status_list, is_release_next, next_mst_event_story_id, mst_event_id))
DESCRIBE_WHOLE(Ovra::Connection::GetCoinGashaArgs, FIELDS(mst_coin_gasha_id))
DESCRIBE_WHOLE(Ovra::Connection::EventCoinGashaStatus,
         FIELDS(mst_event_id, mst_coin_gasha_id, begin_date, end_date, draw1_coin_value, draw10_coin_value, coin_amount,
                coin_consumption))
DESCRIBE_WHOLE(Ovra::Connection::GetCoinGashaReply, FIELDS(event_coin_gasha))
DESCRIBE_WHOLE(Ovra::Connection::GetCoinGashaHistoryArgs, FIELDS(mst_event_id, cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetCoinGashaHistoryReply, FIELDS(event_coin_gasha_history_list, cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetCoinGashaRewardListArgs, FIELDS(mst_coin_gasha_id))
DESCRIBE_WHOLE(Ovra::Connection::EventCoinGashaRewardStatus,
         FIELDS(mst_coin_gasha_reward_id, event_coin_gasha_reward_item_list, is_infinity, max_stock, stock))
DESCRIBE_WHOLE(Ovra::Connection::MstCoinGashaConsumptionRewardStatus,
         FIELDS(mst_coin_consumption_reward_id, mst_event_id, event_coin_gasha_reward_item_list, consumption, is_received))
DESCRIBE_WHOLE(Ovra::Connection::GetCoinGashaRewardListReply, FIELDS(event_coin_gasha_reward_list, event_coin_consumption_list))
DESCRIBE_WHOLE(Ovra::Connection::GetEventListArgs)
DESCRIBE_WHOLE(Ovra::Connection::EventStatus,
         FIELDS(mst_event_id, begin_date, end_date, page_begin_date, page_end_date, boost_begin_date, boost_end_date, event_type,
                cue_sheet, cue_name))
DESCRIBE_WHOLE(Ovra::Connection::EventScheduleStatus,
         FIELDS(mst_event_id, mst_event_schedule_id, event_schedule_type, is_finished, begin_date, end_date, resource_id))
DESCRIBE_WHOLE(Ovra::Connection::GetEventListReply, FIELDS(event_list, today_event_schedule))
DESCRIBE_WHOLE(Ovra::Connection::GetEventLiveInfoArgs)
DESCRIBE_WHOLE(Ovra::Connection::MstEventMacaroonCostStatus, FIELDS(mst_event_macaroon_cost_id, live_course, cost))
DESCRIBE_WHOLE(Ovra::Connection::EventLiveInfoStatus,
         FIELDS(mst_event_id, mst_song_id, mst_item_id, mst_event_macaroon_cost_list, ratio, is_boost))
DESCRIBE_WHOLE(Ovra::Connection::GetEventLiveInfoReply, FIELDS(event_live_info))
DESCRIBE_WHOLE(Ovra::Connection::GetEventMacaroonArgs)
DESCRIBE_WHOLE(Ovra::Connection::EventMacaroonStatus, FIELDS(event_macaroon_id, user_id, mst_event_id, amount, create_date))
DESCRIBE_WHOLE(Ovra::Connection::GetEventMacaroonReply, FIELDS(event_macaroon))
DESCRIBE_WHOLE(Ovra::Connection::GetEventPointArgs)
DESCRIBE_WHOLE(Ovra::Connection::EventPointStatus, FIELDS(event_point_id, user_id, mst_event_id, point, create_date, update_date))
DESCRIBE_WHOLE(Ovra::Connection::GetEventPointReply, FIELDS(event_point))
DESCRIBE_WHOLE(Ovra::Connection::GetEventRankingRewardListArgs)
DESCRIBE_WHOLE(Ovra::Connection::MstEventRankingRewardStatus,
         FIELDS(mst_event_ranking_reward_id, mst_event_id, event_ranking_reward_item_list, upper_rank, lower_rank, pick_up))
DESCRIBE_WHOLE(Ovra::Connection::MstEventHighScoreRankingRewardStatus,
         FIELDS(mst_event_high_score_ranking_reward_id, mst_event_id, event_high_score_ranking_reward_item_list, upper_rank,
                lower_rank, pick_up))
DESCRIBE_WHOLE(Ovra::Connection::GetEventRankingRewardListReply,
         FIELDS(event_ranking_reward_list, event_high_score_ranking_reward_list, event_ranking_point_reward_list))
DESCRIBE_WHOLE(Ovra::Connection::GetEventScheduleListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetEventScheduleListReply, FIELDS(event_schedule_list))
DESCRIBE_WHOLE(Ovra::Connection::GetEventStoryListArgs)
DESCRIBE_WHOLE(Ovra::Connection::EventStoryStatus,
         FIELDS(mst_event_story_id, mst_idol_id_list, mst_event_id, number, release_event_point, released_date, begin_date,
                end_date, page_begin_date, page_end_date, is_released, is_read, reward_item_list))
DESCRIBE_WHOLE(Ovra::Connection::GetEventStoryListReply, FIELDS(event_story_status_list))
DESCRIBE_WHOLE(Ovra::Connection::GetEventTourArgs)
DESCRIBE_WHOLE(Ovra::Connection::EventTourItemStatus,
         FIELDS(song_status, job_status, point_scale, gain_min_event_point, gain_max_event_point, event_tour_item_type))
DESCRIBE_WHOLE(Ovra::Connection::EventTourStatus,
         FIELDS(event_tour_id, user_id, mst_event_id, selected_course, event_tour_item_list, is_open, total_count,
                playable_count, playable_count_required_step, playable_count_step))
DESCRIBE_WHOLE(Ovra::Connection::GetEventTourReply, FIELDS(event_tour))
DESCRIBE_WHOLE(Ovra::Connection::PrepareEventTourArgs, FIELDS(selected_course))
DESCRIBE_WHOLE(Ovra::Connection::PrepareEventTourReply, FIELDS(event_tour))
DESCRIBE_WHOLE(Ovra::Connection::ExecuteEventLoginBonusArgs, FIELDS(mst_event_id))
DESCRIBE_WHOLE(Ovra::Connection::LoginBonusItemStatus, FIELDS(mst_item_id, item_type, amount, day, reward_item_state))
DESCRIBE_WHOLE(Ovra::Connection::ExecuteEventLoginBonusReply, FIELDS(login_bonus_item_list))
DESCRIBE_WHOLE(Ovra::Connection::GetEventType1Args, FIELDS(mst_event_id))
DESCRIBE_WHOLE(Ovra::Connection::EventDayStatus, FIELDS(day, login_bonus_item_list))
DESCRIBE_WHOLE(Ovra::Connection::GetEventType1Reply, FIELDS(data, mission_list, event_day_list, mst_coin_gasha_id_list))
DESCRIBE_WHOLE(Ovra::Connection::GetEventType2Args, FIELDS(mst_event_id))
DESCRIBE_WHOLE(Ovra::Connection::GetEventType2Reply, FIELDS(data, event_coin, mission_list, event_day_list, mst_coin_gasha_id_list))
DESCRIBE_WHOLE(Ovra::Connection::GetEventType3Args, FIELDS(mst_event_id))
DESCRIBE_WHOLE(Ovra::Connection::EventRewardCardStatus,
         FIELDS(mst_card_id, resource_id, master_rank, rarity, idol_type, ex_type, next_rank_point, is_next, is_acquired))
DESCRIBE_WHOLE(Ovra::Connection::GetEventType3Reply,
         FIELDS(data, event_macaroon, event_point, mission_list, event_day_list, event_live_info, mst_event_ranking_id_list,
                ranking_release_state, is_receive_event_reward_present, event_reward_card_list))
DESCRIBE_WHOLE(Ovra::Connection::GetEventType4Args, FIELDS(mst_event_id))
DESCRIBE_WHOLE(Ovra::Connection::CourseCostStatus, FIELDS(live_course, cost))
DESCRIBE_WHOLE(Ovra::Connection::GetEventType4Reply,
         FIELDS(data, event_tour, event_point, mission_list, event_day_list, event_live_info, mst_event_ranking_id_list,
                ranking_release_state, is_receive_event_reward_present, event_reward_card_list, course_cost_status_list))
DESCRIBE_WHOLE(Ovra::Connection::ExecuteLoginBonusArgs,
         FIELDS(user_live_view, user_live_quality, user_lumeth_view, user_lumeth_quality, user_mv_quality))
DESCRIBE_WHOLE(Ovra::Connection::LoginBonusStatus,
         FIELDS(mst_login_bonus_schedule_id, login_bonus_item_list, is_last_day, resource_id, cue_name1, cue_name2))
DESCRIBE_WHOLE(Ovra::Connection::ExecuteLoginBonusReply, FIELDS(login_bonus_list, mission_list, next_login_date, lumeth_poster))
DESCRIBE_WHOLE(Ovra::Connection::GetMyRankingArgs,
         FIELDS(ranking_compare_type, ranking_type, mst_event_id, ranking_period_id, only_use_ranking_data))
DESCRIBE_WHOLE(Ovra::Connection::RankingStatus,
         FIELDS(user_id, lounge_id, user_summary, ranking_type, ranking_period_id, ranking_member_type, score, rank,
                mst_event_id))
DESCRIBE_WHOLE(Ovra::Connection::GetMyRankingReply, FIELDS(ranking_status, is_join, summary_date, summary_count))
DESCRIBE_WHOLE(Ovra::Connection::GetRankingArgs,
         FIELDS(ranking_compare_type, ranking_type, mst_event_id, cursor, offset_rank, limit, ranking_period_id, lounge_id_list,
                only_use_ranking_data))
DESCRIBE_WHOLE(Ovra::Connection::GetRankingReply, FIELDS(ranking_list, summary_date, summary_count, cursor))
