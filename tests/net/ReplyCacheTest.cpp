/*
 * Checks how ReplyCache merges changed records into the replies that it holds. Each test puts a
 * reply into the cache, calls an Update method with changed records, and reads the same reply
 * back. The lists follow different rules: an unknown card or record time is added, while an
 * unknown song, memorial or mission is left out.
 */
#include <gtest/gtest.h>

#include "net/Records.h"
#include "net/ReplyCache.h"

using namespace Ovra::Connection;

namespace {
CardStatus Card(std::string id, int level) {
    CardStatus card;
    card.card_id = std::move(id);
    card.level = level;
    return card;
}
// Writes the cached cards as id and level, such as "a2 b1 ", so that one comparison covers both
// their order and their content. A list must be cached, because the pointer is used without a
// check.
std::string Cards(const ReplyCache& cache) {
    std::string all;
    for (const CardStatus& card : cache.GetCardListFromCache()->card_list) all += card.card_id + std::to_string(card.level) + " ";
    return all;
}
}  // namespace

TEST(ReplyCache, ChangedRecordsTakeTheirPlaceAndNewOnesTheEnd) {
    ReplyCache cache;
    cache.UpdateCardListCache(std::vector{Card("a", 1)});  // no list is cached yet
    EXPECT_FALSE(cache.GetCardListFromCache());

    cache.cache.getCardListReply = std::make_shared<GetCardListReply>();
    cache.cache.getCardListReply->card_list = {Card("a", 1), Card("b", 1), Card("c", 1)};
    cache.UpdateCardListCache(std::vector{Card("c", 2), Card("x", 2), Card("a", 2)});
    EXPECT_EQ(Cards(cache), "a2 b1 c2 x2 ");
    cache.UpdateCardListCache(std::vector{Card("y", 1), Card("y", 2)});  // new cards aren't compared with each other
    EXPECT_EQ(Cards(cache), "a2 b1 c2 x2 y1 y2 ");
}

TEST(ReplyCache, SomeChangesOnlyTouchWhatIsThere) {
    ReplyCache cache;
    // The reference is to the object that the cache holds, so what the update changes is seen
    // through it. It stays valid only while the cache keeps this reply.
    auto& songs = *(cache.cache.getSongListReply = std::make_shared<GetSongListReply>());
    cache.UpdateSongListCache(SongStatus());
    EXPECT_TRUE(songs.song_list.empty());

    auto& times = *(cache.cache.getRecordTimeListReply = std::make_shared<GetRecordTimeListReply>());
    // The first call adds the entry for "a" and the second overwrites it, so one entry with the
    // time "2" remains.
    cache.UpdateRecordTimeToCache({"a", "1"});
    cache.UpdateRecordTimeToCache({"a", "2"});
    ASSERT_EQ(times.record_time_list.size(), 1u);
    EXPECT_EQ(times.record_time_list[0].time, "2");

    auto& idols = *(cache.cache.getIdolListReply = std::make_shared<GetIdolListReply>());
    // Id 0 is in both the list and the change, and still must not be released. Id 5 matches and is
    // released, and id 6 isn't in the list and isn't added.
    idols.memorial_list = {{.mst_memorial_id = 0}, {.mst_memorial_id = 5}};
    cache.UpdateMemorialListCache(std::vector<ResultIdol>{{.mst_memorial_id = 0}, {.mst_memorial_id = 5}, {.mst_memorial_id = 6}});
    EXPECT_FALSE(idols.memorial_list[0].is_released);
    EXPECT_TRUE(idols.memorial_list[1].is_released);
    EXPECT_EQ(idols.memorial_list.size(), 2u);

    auto& missions = *(cache.cache.getMissionListReply = std::make_shared<GetMissionListReply>());
    // The same mission id is in a weekly and a daily schedule. The update goes to the daily one,
    // so the progress of 3 must not appear in the weekly one, which stands first.
    missions.mission_schedule_list = {{.mission_list = {{.mst_mission_id = 1}}, .mission_type = MissionType::Weekly},
                                      {.mission_list = {{.mst_mission_id = 1}}, .mission_type = MissionType::Daily}};
    cache.UpdateMissionListCache(std::vector<MissionStatus>{{.mst_mission_id = 1, .progress = 3}, {.mst_mission_id = 2}});
    EXPECT_EQ(missions.mission_schedule_list[0].mission_list[0].progress, 0);
    EXPECT_EQ(missions.mission_schedule_list[1].mission_list[0].progress, 3);
    EXPECT_EQ(missions.mission_schedule_list[1].mission_list.size(), 1u);

    // A reply with yesterday's missions can arrive again today. It must not change today's missions.
    missions.mission_schedule_list[1].mission_list = {{.mst_mission_id = 1, .create_date = "2027-01-25T15:00:00+0000"}};
    cache.UpdateMissionListCache(std::vector<MissionStatus>{{.mst_mission_id = 1, .create_date = "2027-01-24T15:00:00+0000", .progress = 3}});
    EXPECT_EQ(missions.mission_schedule_list[1].mission_list[0].progress, 0);
}
