/*
 * Names the fields of the records in wire/Missions.h: the arguments and replies for achievements,
 * banners, campaigns, the gallery and missions, with the records nested in them. The lists follow
 * the order of the members in the header, and a nested record is described before the reply that
 * holds it. Types from wire/Common.h, such as MissionStatus, are used by the members but have no
 * entry here. Change this file together with the header.
 */
#include "wire/Missions.h"

#include "engine/core/WholeRecord.h"

// None of the six calls here takes arguments, so their Args entries have no FIELDS. Names must
// match the members letter for letter, including mst_campain_id in CampaignStatus.
// PanelMissionSheetStatus has one entry but serves two replies, so a change to its list affects
// both FinishPanelMission and GetMissionList.
DESCRIBE_WHOLE(Ovra::Connection::GetAchievementListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetAchievementListReply, FIELDS(achievement_list))
DESCRIBE_WHOLE(Ovra::Connection::GetBannerListArgs)
DESCRIBE_WHOLE(Ovra::Connection::BannerStatus,
         FIELDS(banner_id, jump, banner_type, open_date, close_date, banner_image_link, announce_web_view_link))
DESCRIBE_WHOLE(Ovra::Connection::GetBannerListReply, FIELDS(banner_list, fixed_banner))
DESCRIBE_WHOLE(Ovra::Connection::GetCampaignListArgs)
DESCRIBE_WHOLE(Ovra::Connection::CampaignStatus, FIELDS(mst_campain_id, type, value, footer_button, start_date, end_date))
DESCRIBE_WHOLE(Ovra::Connection::GetCampaignListReply, FIELDS(campaign_list))
DESCRIBE_WHOLE(Ovra::Connection::GetGalleryArgs)
DESCRIBE_WHOLE(Ovra::Connection::JobCount, FIELDS(idol_type, count))
DESCRIBE_WHOLE(Ovra::Connection::GallerySongStatus, FIELDS(mst_song_id, course_id, score))
DESCRIBE_WHOLE(Ovra::Connection::GalleryEventStatus,
         FIELDS(mst_event_id, point, point_ranking, point_ranking_count, high_score, high_score_ranking,
                high_score_ranking_count, begin_date, end_date))
DESCRIBE_WHOLE(Ovra::Connection::GalleryStatus,
         FIELDS(login_days, number_of_awakening_list, number_of_master_lesson_list, number_of_albums, total_number_of_albums,
                number_of_fans, read_main_stories, read_memorials, read_episodes, read_costume_episodes, flower_stand_sent,
                flower_stand_received, job_count_list, costume_list, number_of_costumes, number_of_contacts, produce_gauge,
                total_live_success_list, total_live_full_combo_list, song_high_score_all, song_high_score_princess,
                song_high_score_fairy, song_high_score_angel, event_rank_list))
DESCRIBE_WHOLE(Ovra::Connection::GetGalleryReply, FIELDS(gallery))
DESCRIBE_WHOLE(Ovra::Connection::FinishPanelMissionArgs)
DESCRIBE_WHOLE(Ovra::Connection::PanelMissionSheetStatus,
         FIELDS(mst_panel_mission_sheet_id, begin_date, end_date, mission_list, sheet_reward_list))
DESCRIBE_WHOLE(Ovra::Connection::FinishPanelMissionReply,
         FIELDS(panel_mission_sheet_list, goal_mst_panel_mission_sheet_id, new_song_list))
DESCRIBE_WHOLE(Ovra::Connection::GetMissionListArgs)
DESCRIBE_WHOLE(Ovra::Connection::MissionScheduleStatus,
         FIELDS(mst_mission_schedule_id, begin_date, end_date, mission_list, mission_type))
DESCRIBE_WHOLE(Ovra::Connection::GetMissionListReply,
         FIELDS(mission_schedule_list, panel_mission_sheet_list, idol_mission_list, mission_summary))
