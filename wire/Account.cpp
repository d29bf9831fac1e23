/*
 * Lists the fields of the records exchanged in requests about the player's account: registration
 * and login, versions and settings, tutorial progress, the player's own status, and the recovery
 * of vitality. Each request has a pair of records, one ending in Args for what is sent and one
 * ending in Reply for what comes back. Records with other endings, such as AwakeningConfig or
 * LpSongStatus, stand ahead of the Reply whose data they belong to. There is no logic here, only
 * one description for each record, so a change to a record's members has to be matched in its
 * list.
 */
#include "wire/Account.h"

#include "engine/core/WholeRecord.h"

// The names in FIELDS are those of the record's members, so renaming a member means renaming it
// here too. A record without FIELDS has no fields listed: GetVersionArgs has none although its
// reply has many, and AppBoot has none either way. Some records share fields that must keep
// fitting together: RegisterReply gives the user_id and secret that LoginArgs also lists, and
// LoginReply has a token and a secret again. SetTutorialProgress lists the same three fields in
// both directions, and the replies for recovering vitality hold amounts in pairs, before and
// after.
DESCRIBE_WHOLE(Ovra::Connection::GetTransferURLArgs, FIELDS(platform, platform_user_id, device_name))
DESCRIBE_WHOLE(Ovra::Connection::GetTransferURLReply, FIELDS(url))
DESCRIBE_WHOLE(Ovra::Connection::RegisterArgs, FIELDS(country, platform, platform_user_id, device_name, promotion_code))
DESCRIBE_WHOLE(Ovra::Connection::RegisterReply, FIELDS(user_id, secret))
DESCRIBE_WHOLE(Ovra::Connection::LoginArgs, FIELDS(user_id, secret, device_name, os_name, os_version))
DESCRIBE_WHOLE(Ovra::Connection::LoginReply, FIELDS(token, secret))
DESCRIBE_WHOLE(Ovra::Connection::GetAssetVersionArgs, FIELDS(os_name, engine_version, environment))
DESCRIBE_WHOLE(Ovra::Connection::GetAssetVersionReply, FIELDS(asset_url, asset_index_name, asset_version))
DESCRIBE_WHOLE(Ovra::Connection::GetVersionArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetVersionReply,
         FIELDS(support_client_version, game_url, webview_url, store_url, policy_last_update_date, terms_url, policy_url,
                title_image_url, title_cue_name))
DESCRIBE_WHOLE(Ovra::Connection::GetItemDaysArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetItemDaysReply, FIELDS(item_day_list))
DESCRIBE_WHOLE(Ovra::Connection::GetSettingArgs)
DESCRIBE_WHOLE(Ovra::Connection::AwakeningConfig, FIELDS(rarity, idol_type, required_item_list))
DESCRIBE_WHOLE(Ovra::Connection::MasterLessonConfig, FIELDS(rarity, required_item_list))
DESCRIBE_WHOLE(Ovra::Connection::LessonMoneyConfig, FIELDS(rarity, money, mst_item_id))
DESCRIBE_WHOLE(Ovra::Connection::LessonSkillLevelUpConfig, FIELDS(skill_level, rarity, value))
DESCRIBE_WHOLE(Ovra::Connection::RequireJewel, FIELDS(amount, begin_date, end_date))
DESCRIBE_WHOLE(Ovra::Connection::GameSetting,
         FIELDS(awakening_config_list, master_lesson_config_list, lesson_money_config_list, lesson_skill_level_up_config_list,
                awakening_bonus_level, max_master_rank, master_rank_bonus, card_lv_base, card_lv_diff, user_lv_base,
                user_lv_diff, user_lv_max, recover_jewel, continue_jewel, enable_lounge, rehearsal_cost, enable_sale))
DESCRIBE_WHOLE(Ovra::Connection::GetSettingReply, FIELDS(game_setting, lumeth_poster))
DESCRIBE_WHOLE(Ovra::Connection::AppBootArgs)
DESCRIBE_WHOLE(Ovra::Connection::AppBootReply)
DESCRIBE_WHOLE(Ovra::Connection::CompletePerformanceArgs, FIELDS(performance_id_list))
DESCRIBE_WHOLE(Ovra::Connection::CompletePerformanceReply)
DESCRIBE_WHOLE(Ovra::Connection::TouchReactionArgs, FIELDS(touch_count, start_date, end_date))
DESCRIBE_WHOLE(Ovra::Connection::TouchReactionReply)
DESCRIBE_WHOLE(Ovra::Connection::GetLastUpdateDateListArgs)
DESCRIBE_WHOLE(Ovra::Connection::LastUpdateDateStatus, FIELDS(last_update_date_type, last_update_date))
DESCRIBE_WHOLE(Ovra::Connection::AnnouncePopUpStatus, FIELDS(announce_web_view_link, announce_type, last_update_date))
DESCRIBE_WHOLE(Ovra::Connection::MobileUnreadStatus, FIELDS(is_new_mail, is_new_blog))
DESCRIBE_WHOLE(Ovra::Connection::GetLastUpdateDateListReply,
         FIELDS(last_update_date_list, announce_pop_up_status, mobile_unread_status))
DESCRIBE_WHOLE(Ovra::Connection::FinishTutorialArgs, FIELDS(name, comment, idol_type))
DESCRIBE_WHOLE(Ovra::Connection::FinishTutorialReply, FIELDS(tutorial_result_card, tutorial_result_unit, tutorial_result_item))
DESCRIBE_WHOLE(Ovra::Connection::SetTutorialProgressArgs, FIELDS(phase_id, is_finished, type_name))
DESCRIBE_WHOLE(Ovra::Connection::SetTutorialProgressReply, FIELDS(phase_id, is_finished, type_name))
DESCRIBE_WHOLE(Ovra::Connection::GetConnectURLArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetConnectURLReply, FIELDS(connected, url))
DESCRIBE_WHOLE(Ovra::Connection::GetProducerRankListArgs)
DESCRIBE_WHOLE(Ovra::Connection::ProducerRankStatus, FIELDS(mst_producer_rank_id, fan, is_released, reward_item))
DESCRIBE_WHOLE(Ovra::Connection::GetProducerRankListReply, FIELDS(producer_rank_list))
DESCRIBE_WHOLE(Ovra::Connection::GetRecordTimeListArgs)
DESCRIBE_WHOLE(Ovra::Connection::RecordTimeStatus, FIELDS(kind, time))
DESCRIBE_WHOLE(Ovra::Connection::GetRecordTimeListReply, FIELDS(record_time_list))
DESCRIBE_WHOLE(Ovra::Connection::GetSelfArgs)
DESCRIBE_WHOLE(Ovra::Connection::LpSongStatus, FIELDS(mst_song_id, course, level, lp, is_playable, idol_type, resource_id, sort_id))
DESCRIBE_WHOLE(Ovra::Connection::ChallengeSongStatus, FIELDS(daily_challenge_mst_song_id, update_date))
DESCRIBE_WHOLE(Ovra::Connection::GetSelfReply,
         FIELDS(user_id, search_id, name, money, max_money, vitality, max_vitality, live_ticket, max_live_ticket, exp, next_exp,
                level, max_level, lp, lp_list, lumeth_fan, last_login_date, next_login_date, is_tutorial_finished, lounge_id,
                lounge_name, lounge_user_state, producer_rank, full_recover_date, auto_recover_interval, first_time_date,
                produce_gauge, max_friend, challenge_song, mission_summary, is_connected_zelqid, user_recognition,
                default_live_quality, default_lumeth_quality, default_mv_quality, mv_quality_limit, tutorial_live_quality,
                asset_tag))
DESCRIBE_WHOLE(Ovra::Connection::RecoverVitalityByItemArgs, FIELDS(item_id))
DESCRIBE_WHOLE(Ovra::Connection::RecoverVitalityByItemReply,
         FIELDS(before_vitality, after_vitality, before_live_ticket, after_live_ticket, mst_item_id, item_type,
                before_item_amount, after_item_amount))
DESCRIBE_WHOLE(Ovra::Connection::RecordTimeArgs, FIELDS(kind))
DESCRIBE_WHOLE(Ovra::Connection::RecordTimeReply, FIELDS(record_time))
DESCRIBE_WHOLE(Ovra::Connection::RecoverVitalityByJewelArgs)
DESCRIBE_WHOLE(Ovra::Connection::RecoverVitalityByJewelReply,
         FIELDS(before_vitality, after_vitality, before_live_ticket, after_live_ticket, before_jewel, after_jewel))
