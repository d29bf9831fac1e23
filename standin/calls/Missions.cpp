// Answers the calls for missions, panels, titles, ranks and the gallery.
#include "standin/Missions.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "standin/EventRules.h"

namespace StandIn {
namespace {

using namespace Method;

// True if all missions that this one requires are completed.
bool IsOpen(const Progress& progress, const MissionStatus& mission) {
    return std::ranges::all_of(mission.premise_mst_mission_id_list, [&](int premise) {
        return std::ranges::any_of(progress.schedule_list, [&](const MissionScheduleStatus& schedule) {
            const auto first = std::ranges::find(schedule.mission_list, premise, &MissionStatus::mst_mission_id);
            return first != schedule.mission_list.end() && first->mission_state == MissionState::Completed;
        });
    });
}

GetMissionListReply GetMissionList(Session& session, const GetMissionListArgs&) {
    UpdateMissions(session);
    const auto& progress = session.You().progress;
    GetMissionListReply reply{{}, progress.panel_sheet_list, progress.idol_mission_list, session.You().self.mission_summary};
    for (const MissionScheduleStatus& schedule : progress.schedule_list)
        if (Calendar{session.now}.IsWithin(schedule.begin_date, schedule.end_date)) reply.mission_schedule_list.push_back(schedule);
    for (MissionScheduleStatus& schedule : reply.mission_schedule_list)
        std::erase_if(schedule.mission_list, [&](const MissionStatus& mission) { return !IsOpen(progress, mission); });
    for (PanelMissionSheetStatus& sheet : reply.panel_mission_sheet_list) {  // before a sheet's turn, its missions don't count as reached
        if (sheet.mst_panel_mission_sheet_id <= reply.mission_summary.current_mst_panel_mission_sheet_id) continue;
        for (MissionStatus& mission : sheet.mission_list) mission.mission_state = std::min(mission.mission_state, MissionState::Progress);
    }
    return reply;
}

// Gives the rewards for completed missions of the current sheet. When all are completed, the next sheet follows.
FinishPanelMissionReply FinishPanelMission(Session& session, const FinishPanelMissionArgs&) {
    UpdateMissions(session);
    Player& player = session.You();
    auto& sheets = player.progress.panel_sheet_list;
    MissionSummaryStatus& summary = player.self.mission_summary;
    const auto sheet = std::ranges::find(sheets, summary.current_mst_panel_mission_sheet_id, &PanelMissionSheetStatus::mst_panel_mission_sheet_id);
    if (sheet == sheets.end()) return {};
    PanelMissionSheetStatus settled{.mst_panel_mission_sheet_id = sheet->mst_panel_mission_sheet_id};
    for (MissionStatus& mission : sheet->mission_list) {
        if (mission.mission_state != MissionState::Goal) continue;
        mission.mission_state = MissionState::Completed;
        Reward(session, mission.mission_reward_list);
        settled.mission_list.push_back(mission);
    }
    if (settled.mission_list.empty()) return {};
    FinishPanelMissionReply reply;
    if (std::ranges::all_of(sheet->mission_list, [](const MissionStatus& mission) { return mission.mission_state == MissionState::Completed; })) {
        settled.sheet_reward_list = Reward(session, sheet->sheet_reward_list);
        for (const MissionRewardStatus& reward : settled.sheet_reward_list)
            for (const SongStatus& song : player.song_list)
                if (song.mst_song_id == reward.mst_song_id) reply.new_song_list.push_back(song);
        reply.goal_mst_panel_mission_sheet_id = sheet->mst_panel_mission_sheet_id;
        const auto next = std::next(sheet);
        if (next == sheets.end()) summary.current_panel_mission_sheet_state = int(MissionState::Completed);
        summary.current_mst_panel_mission_sheet_id = next == sheets.end() ? sheet->mst_panel_mission_sheet_id + 1 : next->mst_panel_mission_sheet_id;
    }
    reply.panel_mission_sheet_list.push_back(std::move(settled));
    return reply;
}

GetProducerRankListReply GetProducerRankList(Session& session, const GetProducerRankListArgs&) {
    GetProducerRankListReply reply{session.world.missions.producer_rank_list};
    for (ProducerRankStatus& rank : reply.producer_rank_list) rank.is_released = rank.mst_producer_rank_id <= int(session.You().self.producer_rank);
    return reply;
}

GetAchievementListReply GetAchievementList(Session& session, const GetAchievementListArgs&) {
    GetAchievementListReply reply{session.world.missions.achievement_list};
    const Player& player = session.You();
    for (AchievementStatus& title : reply.achievement_list)
        title.is_released = title.is_released || std::ranges::count(player.progress.achievement_list, title.mst_achievement_id);
    return reply;
}

GallerySongStatus BestOf(const Player& player, IdolType type) {
    GallerySongStatus best;
    for (const SongStatus& song : player.song_list) {
        if (type != IdolType::None && song.idol_type != type) continue;
        for (const CourseStatus& course : song.course_list)
            if (course.score > best.score) best = {song.mst_song_id, course.course_id, course.score};
    }
    return best;
}

GetGalleryReply GetGallery(Session& session, const GetGalleryArgs&) {
    const Player& player = session.You();
    const auto countOf = [&](const std::string& name) { return int(MeasureOf(player, name)); };
    GalleryStatus gallery{.login_days = std::max(player.login_days, 1),
                          .number_of_awakening_list = std::vector<int>(4),
                          .number_of_master_lesson_list = std::vector<int>(4),
                          .number_of_fans = player.self.lumeth_fan,
                          .produce_gauge = countOf("bond"),
                          .song_high_score_all = BestOf(player, IdolType::None),
                          .song_high_score_princess = BestOf(player, IdolType::Princess),
                          .song_high_score_fairy = BestOf(player, IdolType::Fairy),
                          .song_high_score_angel = BestOf(player, IdolType::Angel)};
    for (const CardStatus& card : player.card_list) {
        const size_t rarity = size_t(std::clamp(int(card.rarity) - 1, 0, 3));
        gallery.number_of_awakening_list[rarity] += card.is_awakened;
        if (card.ex_type == ExType::None) gallery.number_of_master_lesson_list[rarity] += card.master_rank;  // others rise without lessons
    }
    gallery.number_of_albums = AlbumCount(player);
    gallery.read_main_stories = ReadCount(player.main_story_list);
    gallery.read_memorials = ReadCount(player.memorial_list);
    gallery.read_episodes = ReadCount(player.episode_list);
    gallery.read_costume_episodes = ReadCount(player.costume_adv_list);
    for (const FlowerStand& stand : player.community.flower_list) ++(stand.is_recv ? gallery.flower_stand_received : gallery.flower_stand_sent);
    for (const IdolType type : {IdolType::All, IdolType::Princess, IdolType::Fairy, IdolType::Angel})
        if (const int jobs = countOf(Format("job/{0}", int(type)))) gallery.job_count_list.push_back({type, jobs});
    gallery.event_rank_list = EventResults(session);
    for (const IdolStatus& idol : player.idol_list) gallery.number_of_costumes += int(idol.having_costume_list.size());
    for (int course = 1; course < int(LiveCourse::Num); ++course) {
        int cleared = 0;
        for (const SongStatus& song : player.song_list)
            for (const CourseStatus& played : song.course_list) cleared += played.course_id == course ? played.clear : 0;
        gallery.total_live_success_list.push_back(cleared);
        gallery.total_live_full_combo_list.push_back(countOf(Format("full/{0}", course)));
    }
    return {std::move(gallery)};
}

}  // namespace

void AddMissionCalls(Calls& calls) {
    calls.On(MissionService::GetMissionList, GetMissionList);
    calls.On(MissionService::FinishPanelMission, FinishPanelMission);
    calls.On(AchievementService::GetAchievementList, GetAchievementList);
    calls.On(UserService::GetProducerRankList, GetProducerRankList);
    calls.On(GalleryService::GetGallery, GetGallery);
}

}  // namespace StandIn
