#include <gtest/gtest.h>

#include "frame/data/TimeUtility.h"
#include "screens/events/EventCRankingData.h"
#include "screens/events/EventCommon.h"
#include "screens/events/EventPointCount.h"
#include "screens/events/EventRewardRows.h"

using namespace Ovra;
using namespace Ovra::Lumeth;
using Connection::RankingStatus;

namespace {

std::string At(int year, int month, int day, int hour, int minute) {  // on the device's own clock
    return TimeUtility::GetJsonTime(DateTime(year, month, day, hour, minute, 0, DateTime::Kind::Local).ToUtc());
}

TEST(EventPeriod, CountsTheDaysOfTheLocalCalendar) {
    const std::string begin = At(2026, 3, 10, 23, 59), end = At(2026, 3, 12, 0, 0);
    EXPECT_EQ(EventCommon::GetScheduleDays(begin, end), 3);
    const auto dayAt = [&](int day, int hour, int minute) {
        TimeUtility::SetLastServerTime(TimeUtility::GetDateTime(At(2026, 3, day, hour, minute)));
        return EventCommon::GetCurrentDayNo(begin);
    };
    EXPECT_EQ(dayAt(11, 0, 30), 1);
    EXPECT_TRUE(EventCommon::IsInDulation(begin, end));
    EXPECT_EQ(dayAt(10, 0, 10), 0);
    EXPECT_FALSE(EventCommon::IsInDulation(begin, end));
    EXPECT_EQ(dayAt(8, 12, 0), -2);
}

TEST(EventPeriod, ABoostLastsUntilThePagesClose) {
    Connection::EventStatus event;
    EXPECT_FALSE(EventCommon::IsInBoostDulation(event));
    event.boost_begin_date = At(2026, 3, 10, 12, 0);
    event.boost_end_date = At(2026, 3, 11, 12, 0);
    event.page_end_date = At(2026, 3, 14, 12, 0);
    for (const auto& [day, isBoosted] : {std::pair(9, false), {10, true}, {13, true}, {15, false}}) {
        TimeUtility::SetLastServerTime(TimeUtility::GetDateTime(At(2026, 3, day, 13, 0)));
        EXPECT_EQ(EventCommon::IsInBoostDulation(event), isBoosted) << day;
    }
}

// ---- ranking ----

std::vector<RankingStatus> Page(std::initializer_list<int> ranks, double score) {
    std::vector<RankingStatus> page;
    for (const int rank : ranks) {
        page.emplace_back().rank = rank;
        page.back().score = score;
    }
    return page;
}

std::vector<int> RanksAround(const EventRankingStatusChain& chain, int rank) {
    std::vector<int> ranks;
    for (const RankingStatus& status : chain.GetRankingStatuses(rank)) ranks.push_back(status.rank);
    return ranks;
}

TEST(EventRankingStatusChain, KeepsRunsWithoutGaps) {
    EventRankingStatusChain chain;
    chain.AddRankingStatus(Page({1, 2, 3}, 1));
    chain.AddRankingStatus(Page({9, 8, 7}, 1));
    EXPECT_EQ(RanksAround(chain, 8), (std::vector{7, 8, 9}));
    EXPECT_TRUE(RanksAround(chain, 5).empty());

    chain.AddRankingStatus(Page({4, 6}, 1));     // a gap
    chain.AddRankingStatus(Page({4, 4, 5}, 1));  // a rank told twice
    EXPECT_EQ(RanksAround(chain, 2), (std::vector{1, 2, 3}));

    chain.AddRankingStatus(Page({3, 4, 5, 6}, 2));  // joins both; what is newer wins
    EXPECT_EQ(RanksAround(chain, 9), (std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9}));
    const auto all = chain.GetRankingStatuses(1);
    EXPECT_EQ(all[1].score, 1);
    EXPECT_EQ(all[2].score, 2);
}

TEST(EventCRankingData, OffersTheRewardsThatEndBeforeTheLastRank) {
    const auto borders = EventCRankingData::FindEnableBorders({{11, 100}, {1, 10}, {101, 1000}, {1001, 5000}}, 500);
    EXPECT_EQ(borders, (std::vector<EventCRankingData::Border>{{1, 10}, {11, 100}, {101, -1}}));
    EXPECT_TRUE(EventCRankingData::FindEnableBorders({{1, 10}}, 0).empty());
    EXPECT_EQ(EventCRankingData::FindEnableBorders({{1, 10}}, 5).front(), (EventCRankingData::Border{1, -1}));
}

// ---- points and rewards ----

TEST(EventPointCount, HaltsAtEachReward) {
    const std::vector<EventPointCount::Reward> rewards{{.mst_event_ranking_point_reward_id = 1, .value = 10}, {.mst_event_ranking_point_reward_id = 2, .value = 12}};
    EventPointCount count;
    count.rewards = rewards;
    count.kakera = {3, -2};
    count.points = {5, 10};
    count.Begin();
    EXPECT_FALSE(count.Count(0.11f, false));
    EXPECT_EQ(count.points.shown, 7);  // a step takes a twentieth of a second
    EXPECT_EQ(count.kakera.shown, 1);
    EXPECT_EQ(count.PointsToNext(), 3);

    EXPECT_EQ(count.Count(0.001f, true), &rewards[0]);
    EXPECT_EQ(count.points.shown, 10);
    EXPECT_EQ(count.Count(0.001f, true), &rewards[1]);
    EXPECT_FALSE(count.Count(0.001f, true));
    EXPECT_TRUE(count.IsEnd());
    EXPECT_EQ(count.points.shown, 15);
    EXPECT_FALSE(count.Next());
}

TEST(EventRewardRows, HeadEachRangeOnceAndListCostumesBehindTheirCard) {
    using namespace EventRewardRows;
    Connection::EventRewardItemStatus jewels{.mst_item_id = 1}, card{.mst_card_id = 13};
    const auto costume = [](int id, int sort) {
        Connection::CostumeStatus status;
        status.mst_costume_id = id;
        status.sort_id = sort;
        return status;
    };
    card.costume_list = {costume(1, 5), costume(2, 9), costume(3, -1), costume(4, 5)};
    Connection::GetEventRankingRewardListReply reply;
    const auto add = [&](int upper, int lower, std::vector<Connection::EventRewardItemStatus> items) {
        auto& reward = reply.event_ranking_reward_list.emplace_back();
        reward.upper_rank = upper;
        reward.lower_rank = lower;
        reward.event_ranking_reward_item_list = std::move(items);
    };
    add(1, 10, {card});
    add(1, 10, {jewels});
    add(11, 20, {});
    add(21, 30, {jewels});
    std::vector<std::pair<ElementType, int>> rows;
    const auto lists = CreateCommonElementList(reply);
    for (const CommonElement& element : lists[1]) rows.emplace_back(element.elementType, element.id);
    EXPECT_EQ(rows, (std::vector<std::pair<ElementType, int>>{
                        {ElementType::rankUpperToLower, 0}, {ElementType::card, 13}, {ElementType::costume, 2}, {ElementType::costume, 1}, {ElementType::costume, 4},
                        {ElementType::item, 1}, {ElementType::rankUpperToLower, 0}, {ElementType::item, 1}}));
}

}  // namespace
