/*
 * Checks the order of missions, the mark for new ones and the milestones of a performance, on data
 * made here. Preparing changes a reply in place: it sorts each schedule and merges the missions of
 * idols into the normal ones. The mark depends on time stamps kept in the preferences, so that
 * test clears them first.
 */
#include <gtest/gtest.h>

#include "engine/data/Preferences.h"
#include "frame/data/TimeUtility.h"
#include "screens/missions/MissionParameter.h"
#include "screens/missions/Performance.h"
#include "wire/Account.h"

using namespace Ovra;
using namespace Ovra::Connection;

namespace {

constexpr int SongClass = 16;

// The goal is always 3, so a progress of 3 or more makes a mission complete.
MissionStatus Mission(int id, int sort, double progress, int kind = 1) {
    return {.mst_mission_id = id, .mst_mission_class_id = kind, .goal = 3, .progress = progress, .sort_id = sort};
}

std::string Order(const MissionScheduleStatus& schedule) {
    std::string ids;
    for (const MissionStatus& mission : schedule.mission_list) ids += std::to_string(mission.mst_mission_id);
    return ids;
}

}  // namespace

TEST(Missions, CompleteOnesComeLastAndThoseOfIdolsWithTheNormalOnes) {
    GetMissionListReply missions;
    missions.mission_schedule_list = {{.mission_list = {Mission(1, 9, 0), Mission(2, 5, 3), Mission(3, 7, 4), Mission(4, 1, 0, SongClass)}},
                                      {.mission_list = {Mission(5, 1, 3, SongClass), Mission(6, 2, 1)}, .mission_type = MissionType::Daily}};
    missions.idol_mission_list = {Mission(8, 0, 3), Mission(7, 0, 2)};
    // Prepare changes its argument, so the second run needs a copy of the untouched reply.
    GetMissionListReply withoutSong = missions;
    MissionUtility::Prepare(missions, SongClass, true);
    // Open missions come first by sort_id: 4 (1), 1 (9), then 7 of an idol. The complete ones
    // follow: 2 (5), 3 (7), then 8 of an idol. The idols' sort_id is 0, so sorting all by that
    // alone would put them in front.
    EXPECT_EQ(Order(missions.mission_schedule_list[0]), "417238");
    EXPECT_EQ(Order(missions.mission_schedule_list[1]), "65");
    MissionUtility::Prepare(withoutSong, SongClass, false);
    // Without the song, missions 4 and 5 of its class are gone and the rest keep their order.
    EXPECT_EQ(Order(withoutSong.mission_schedule_list[0]), "17238");
    EXPECT_EQ(Order(withoutSong.mission_schedule_list[1]), "6");
}

TEST(Missions, AreNewUntilTheirKindHasBeenSeen) {
    using enum TimeUtility::NewIconTimeStampType;
    // A stamp left from an earlier run could make the weekly missions look seen.
    Preferences::DeleteAll();
    const std::vector<MissionScheduleStatus> schedules{
        {.begin_date = "2024-05-01T00:00:00+0000", .mission_list = {Mission(1, 1, 0)}, .mission_type = MissionType::Weekly},
        {.begin_date = "2024-05-01T00:00:00+0000", .mission_type = MissionType::Limited}};
    const auto isNew = [&](MissionTab tab) { return MissionUtility::IsNew(schedules, tab); };
    EXPECT_TRUE(isNew(MissionTab::Weekly));
    EXPECT_FALSE(isNew(MissionTab::Limit));  // the schedule has no missions
    EXPECT_FALSE(isNew(MissionTab::Daily));  // there is no schedule for daily missions
    // A stamp from the day the schedule begins counts as seen. One from the day before belongs to
    // earlier missions, so the mark returns.
    TimeUtility::SetNewIconTimeStamp(MissionWeekly, DateTime(2024, 5, 1));
    EXPECT_FALSE(isNew(MissionTab::Weekly));
    TimeUtility::SetNewIconTimeStamp(MissionWeekly, DateTime(2024, 4, 30));
    EXPECT_TRUE(isNew(MissionTab::Weekly));
}

TEST(Performance, TellsTheMilestonesThatAreReached) {
    GetSelfReply self{.lp = 100, .producer_rank = ProducerRank::E};
    const std::vector<CardStatus> cards(5, CardStatus{.is_awakened = true});
    EXPECT_EQ(Lumeth::Performance::Reached(&self, 10, cards), (std::vector{0, 1, 4, 7}));
    // A null self is allowed and reaches nothing by itself.
    EXPECT_EQ(Lumeth::Performance::Reached(nullptr, 9, {}), std::vector<int>());
}
