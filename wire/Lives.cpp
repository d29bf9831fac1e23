/*
 * Names the fields of the records in wire/Lives.h, which are the arguments and replies of the
 * calls for songs, rehearsals and pending lives. Each entry pairs a record with its members in the
 * order in which the header declares them, so the two files can be compared from top to bottom.
 * The records that are nested in replies have entries too, and these stand before the entries that
 * use them. Types from wire/Common.h, such as SongStatus and UserSummary, appear here just as the
 * types of members and have no entry. A member that is added, renamed or removed in the header
 * needs the same change here.
 */
#include "wire/Lives.h"

#include "engine/core/WholeRecord.h"

// The entries stand outside any namespace, so each record is written with its full name, while the
// names in FIELDS are plain member names. A record without members, such as GetGuestListArgs, has
// an entry without FIELDS. Nesting is followed through the types of the members: FinishSongReply
// has live_result_reward, whose LiveResultReward has course_reward, whose CourseRewardStatus has
// score_reward_item_list, whose SongRewardItem has threshold. SongRewardItem therefore needs one
// entry, though six lists in two records use it. The Rehearsal and Song entries look alike but
// must be changed separately, since they describe different types.
DESCRIBE_WHOLE(Ovra::Connection::BreakRehearsalArgs, FIELDS(score, score_rank, combo, combo_rank, count_list, life, seconds))
DESCRIBE_WHOLE(Ovra::Connection::BreakRehearsalReply, FIELDS(is_event_tour))
DESCRIBE_WHOLE(Ovra::Connection::BreakSongArgs, FIELDS(score, score_rank, combo, combo_rank, count_list, life, seconds))
DESCRIBE_WHOLE(Ovra::Connection::BreakSongReply, FIELDS(is_event_tour))
DESCRIBE_WHOLE(Ovra::Connection::ContinueSongArgs, FIELDS(retry_count))
DESCRIBE_WHOLE(Ovra::Connection::ContinueSongReply, FIELDS(retry_count))
DESCRIBE_WHOLE(Ovra::Connection::FinishRehearsalArgs,
         FIELDS(score, score_rank, combo, max_combo, count_list, is_full_combo, life, seconds, sp_appeal_success))
DESCRIBE_WHOLE(Ovra::Connection::FinishRehearsalReply, FIELDS(song, is_event_tour))
DESCRIBE_WHOLE(Ovra::Connection::FinishSongArgs,
         FIELDS(score, score_rank, combo, max_combo, count_list, is_full_combo, life, seconds, sp_appeal_success))
DESCRIBE_WHOLE(Ovra::Connection::SongRewardItem, FIELDS(rank, reward, threshold, status))
DESCRIBE_WHOLE(Ovra::Connection::CourseRewardStatus, FIELDS(score_reward_item_list, combo_reward_item_list, clear_reward_item_list))
DESCRIBE_WHOLE(Ovra::Connection::LiveResultReward,
         FIELDS(before_score_rank, after_score_rank, before_combo_rank, after_combo_rank, before_clear_rank, after_clear_rank,
                score_reward_item_list, combo_reward_item_list, clear_reward_item_list, course_reward))
DESCRIBE_WHOLE(Ovra::Connection::ResultMacaroon, FIELDS(mst_event_id, before_macaroon, after_macaroon))
DESCRIBE_WHOLE(Ovra::Connection::FinishSongReply,
         FIELDS(result_user, result_idol_list, result_gasha_medal, live_result_reward, live_result_drop_reward, song,
                live_result_rank, live_play_rank, combo_rank, count_list, is_full_combo, is_new_record, guest, guest_idol_type,
                release_mst_main_story_id, mst_room_id, unit, mission_list, over_capacity_info, result_gasha_ticket,
                awake_gauge_total, is_ticket, result_macaroon, result_event_tour, result_event_point, release_mst_event_story_id,
                mst_event_id, event_type, event_point_reward_list, is_event_tour, card_list, updated_idol_list,
                updated_item_list))
DESCRIBE_WHOLE(Ovra::Connection::GetGuestListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetGuestListReply, FIELDS(guest_list))
DESCRIBE_WHOLE(Ovra::Connection::GetRandomGuestListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetRandomGuestListReply, FIELDS(guest_list))
DESCRIBE_WHOLE(Ovra::Connection::StartRehearsalArgs,
         FIELDS(unit_num, mst_song_id, mode, course, appeal, unit_appeal, support_appeal, speed, timing, note_design,
                is_line_support, user_live_quality, user_mv_quality))
DESCRIBE_WHOLE(Ovra::Connection::StartRehearsalReply, FIELDS(mst_song_id, live_mode, course_id, start_date, guest_user_id, unit_num))
DESCRIBE_WHOLE(Ovra::Connection::StartSongArgs,
         FIELDS(unit_num, mst_song_id, mode, course, live_ticket, live_ticket_count, macaroon_count, tour_count, guest_user_id,
                appeal, unit_appeal, support_appeal, speed, timing, note_design, is_line_support, user_live_view,
                user_live_quality, user_mv_quality, guest_idol_type, is_event_tour))
DESCRIBE_WHOLE(Ovra::Connection::StartSongReply,
         FIELDS(mst_song_id, live_mode, course_id, start_date, guest_user_id, unit_num, threshold, threshold_list))
DESCRIBE_WHOLE(Ovra::Connection::BuySongArgs, FIELDS(mst_sales_song_id, mst_sales_song_price_id))
DESCRIBE_WHOLE(Ovra::Connection::BuySongReply, FIELDS(song))
DESCRIBE_WHOLE(Ovra::Connection::GetCourseArgs, FIELDS(mst_song_id, course))
DESCRIBE_WHOLE(Ovra::Connection::GetCourseReply, FIELDS(course, course_reward))
DESCRIBE_WHOLE(Ovra::Connection::GetSalesSongListArgs)
DESCRIBE_WHOLE(Ovra::Connection::SalesSongStatus,
         FIELDS(id, mst_song_id, mst_sales_song_price_id, resource_id, idol_type, sales_type, price, comment, has_song,
                begin_date))
DESCRIBE_WHOLE(Ovra::Connection::GetSalesSongListReply, FIELDS(sales_song_list))
DESCRIBE_WHOLE(Ovra::Connection::GetSongListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetSongListReply, FIELDS(song_list))
DESCRIBE_WHOLE(Ovra::Connection::GetPendingDataArgs)
DESCRIBE_WHOLE(Ovra::Connection::PendingSong,
         FIELDS(unit_num, mst_song_id, mode, course, guest_user_id, user_summary, start_date, is_available, is_expired,
                is_rehearsal, is_event_tour, guest_idol_type))
DESCRIBE_WHOLE(Ovra::Connection::GetPendingDataReply, FIELDS(pending_song))
