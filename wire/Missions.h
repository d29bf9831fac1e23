// Records of the calls for missions, achievements, the gallery, banners and campaigns.
#pragma once
#include "wire/Common.h"

namespace Ovra::Connection {

// ---- AchievementService ----

struct GetAchievementListArgs {
    RECORD(GetAchievementListArgs)
};

struct GetAchievementListReply {
    RECORD(GetAchievementListReply)
    std::vector<AchievementStatus> achievement_list;
};

// ---- BannerService ----

struct GetBannerListArgs {
    RECORD(GetBannerListArgs)
};

struct BannerStatus {
    RECORD(BannerStatus)
    std::string banner_id;
    std::string jump;  // a ViewType and that screen's arguments, separated by commas
    // Unlike the other enum members in this header, this one doesn't start at None, so a record
    // that was never filled looks like a rotating banner.
    BannerType banner_type = BannerType::Rotation;
    std::string open_date, close_date, banner_image_link, announce_web_view_link;
};

struct GetBannerListReply {
    RECORD(GetBannerListReply)
    std::vector<BannerStatus> banner_list;
    // It stands apart from banner_list, so a loop over the list doesn't reach it. As it is held by
    // value, an unfilled one is a record with empty strings, not a null.
    BannerStatus fixed_banner;
};

// ---- CampaignService ----

struct GetCampaignListArgs {
    RECORD(GetCampaignListArgs)
};

struct CampaignStatus {
    RECORD(CampaignStatus)
    int mst_campain_id = 0;  // spelled so on the wire
    CampaignType type = CampaignType::None;
    // A double, so it can hold fractions as well as whole numbers.
    double value = 0;
    std::vector<int> footer_button;
    std::string start_date, end_date;
};

struct GetCampaignListReply {
    RECORD(GetCampaignListReply)
    std::vector<CampaignStatus> campaign_list;
};

// ---- GalleryService ----

struct GetGalleryArgs {
    RECORD(GetGalleryArgs)
};

struct JobCount {
    RECORD(JobCount)
    IdolType idol_type = IdolType::None;
    int count = 0;
};

struct GallerySongStatus {
    RECORD(GallerySongStatus)
    int mst_song_id = 0, course_id = 0, score = 0;
};

struct GalleryEventStatus {
    RECORD(GalleryEventStatus)
    int mst_event_id = 0;
    // The points and the high score are doubles but the rankings are ints. A double holds whole
    // numbers exactly up to 2 to the power of 53, far beyond the 2147483647 of a 32-bit int.
    double point = 0;
    int point_ranking = 0, point_ranking_count = 0;
    double high_score = 0;
    int high_score_ranking = 0, high_score_ranking_count = 0;
    std::string begin_date, end_date;
};

struct GalleryStatus {
    RECORD(GalleryStatus)
    int login_days = 0;
    std::vector<int> number_of_awakening_list, number_of_master_lesson_list;
    int number_of_albums = 0, total_number_of_albums = 0;
    // 64 bits wide, unlike the other counts here; don't pass it through an int, which would cut
    // off large values.
    int64_t number_of_fans = 0;
    int read_main_stories = 0, read_memorials = 0, read_episodes = 0, read_costume_episodes = 0, flower_stand_sent = 0, flower_stand_received = 0;
    std::vector<JobCount> job_count_list;
    std::vector<int> costume_list;
    int number_of_costumes = 0, number_of_contacts = 0, produce_gauge = 0;
    std::vector<int> total_live_success_list, total_live_full_combo_list;
    // Four separate records instead of a list, each with its own song, course and score, so the
    // best score of each kind can come from a different song.
    GallerySongStatus song_high_score_all, song_high_score_princess, song_high_score_fairy, song_high_score_angel;
    std::vector<GalleryEventStatus> event_rank_list;
};

struct GetGalleryReply {
    RECORD(GetGalleryReply)
    GalleryStatus gallery;
};

// ---- MissionService ----

struct FinishPanelMissionArgs {
    // The call doesn't say which sheet is finished; the reply names one in
    // goal_mst_panel_mission_sheet_id.
    RECORD(FinishPanelMissionArgs)
};

struct PanelMissionSheetStatus {
    RECORD(PanelMissionSheetStatus)
    int mst_panel_mission_sheet_id = 0;
    std::string begin_date, end_date;
    std::vector<MissionStatus> mission_list;
    // Rewards of the sheet as a whole, kept apart from the missions in mission_list.
    std::vector<MissionRewardStatus> sheet_reward_list;
};

struct FinishPanelMissionReply {
    RECORD(FinishPanelMissionReply)
    std::vector<PanelMissionSheetStatus> panel_mission_sheet_list;
    int goal_mst_panel_mission_sheet_id = 0;
    std::vector<SongStatus> new_song_list;
};

struct GetMissionListArgs {
    RECORD(GetMissionListArgs)
};

struct MissionScheduleStatus {
    RECORD(MissionScheduleStatus)
    int mst_mission_schedule_id = 0;
    std::string begin_date, end_date;
    std::vector<MissionStatus> mission_list;
    // One type for the whole schedule, next to the list and not inside its missions.
    MissionType mission_type = MissionType::None;
};

struct GetMissionListReply {
    // Missions arrive by three routes: inside schedules, inside panel sheets and directly in
    // idol_mission_list. Code that must see every MissionStatus of the reply has to walk all
    // three.
    RECORD(GetMissionListReply)
    std::vector<MissionScheduleStatus> mission_schedule_list;
    std::vector<PanelMissionSheetStatus> panel_mission_sheet_list;
    std::vector<MissionStatus> idol_mission_list;
    MissionSummaryStatus mission_summary;
};

}  // namespace Ovra::Connection
