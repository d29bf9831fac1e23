/*
 * Checks the calculations behind the events: the current day and boost, the known parts of a
 * ranking, the reward ranges, the counting up of points and the draws for coins. Most of it works
 * on values built by hand; one test opens the real points popup on the server of ServerScene. The
 * period tests move the server time, which is shared, so each sets it before asking about a date.
 */
#include "catalog/EventCommon.h"
#include "frame/data/TimeUtility.h"
#include "screens/events/EventCRankingData.h"
#include "screens/events/EventPointGetContents.h"
#include "screens/events/EventRewardRows.h"
#include "screens/events/coins/CoinGashaView.h"
#include "tests/scenes/ServerScene.h"

using namespace Ovra;
using namespace Ovra::Lumeth;
using Connection::RankingStatus;

namespace {

// Schedule and clock are both made here, so the tests give the same result in every time zone.
std::string At(int year, int month, int day, int hour, int minute) {  // the arguments are in local time
    return TimeUtility::GetJsonTime(DateTime(year, month, day, hour, minute, 0, DateTime::Kind::Local).ToUtc());
}

TEST(EventPeriod, ADayLastsUntilTheNextOneOfTheSchedule) {
    std::vector<Connection::EventScheduleStatus> days(3);
    // The days begin at 16:00 on 10, 11 and 12 March.
    for (int i = 0; i < 3; ++i) days[size_t(i)].begin_date = At(2026, 3, 10 + i, 16, 0);
    const auto dayAt = [&](int day, int hour, int minute) {
        TimeUtility::SetLastServerTime(TimeUtility::GetDateTime(At(2026, 3, day, hour, minute)));
        return EventCommon::GetCurrentDayNo(days);
    };
    // One minute before the first day there is no current day, which is -1; a day includes its
    // first minute.
    EXPECT_EQ(dayAt(10, 15, 59), -1);
    EXPECT_EQ(dayAt(10, 16, 0), 0);
    EXPECT_EQ(dayAt(11, 9, 0), 0);  // midnight doesn't begin a new day of the event
    EXPECT_EQ(dayAt(11, 16, 30), 1);
    // The last day has no successor to end it, so index 2 still holds eight days later.
    EXPECT_EQ(dayAt(20, 12, 0), 2);
    // Relies on the clock that the last dayAt call left at 12:00 on 20 March: this period ends one
    // minute later, and the next one begins an hour later.
    EXPECT_TRUE(EventCommon::IsNowBetween(At(2026, 3, 19, 0, 0), At(2026, 3, 20, 12, 1)));
    EXPECT_FALSE(EventCommon::IsNowBetween(At(2026, 3, 20, 13, 0), At(2026, 3, 21, 12, 0)));
}

TEST(EventPeriod, ABoostLastsUntilThePagesClose) {
    Connection::EventStatus event;
    EXPECT_FALSE(EventCommon::IsBoosted(event));
    event.boost_begin_date = At(2026, 3, 10, 12, 0);
    event.boost_end_date = At(2026, 3, 11, 12, 0);
    event.page_end_date = At(2026, 3, 14, 12, 0);
    // At 13:00 on the 13th the boost's own end has passed two days ago, but the pages close only
    // on the 14th, so it still counts. The 15th is after both.
    for (const auto& [day, isBoosted] : {std::pair(9, false), {10, true}, {13, true}, {15, false}}) {
        TimeUtility::SetLastServerTime(TimeUtility::GetDateTime(At(2026, 3, day, 13, 0)));
        EXPECT_EQ(EventCommon::IsBoosted(event), isBoosted) << day;
    }
}

// ---- ranking ----

std::vector<RankingStatus> Page(std::initializer_list<int> ranks, double score) {
    // All entries get the same score, which later tells from which page an entry came.
    std::vector<RankingStatus> page;
    for (const int rank : ranks) {
        page.emplace_back().rank = rank;
        page.back().score = score;
    }
    return page;
}

std::vector<int> RanksAround(const EventRankingStatusChain& chain, int rank) {
    std::vector<int> ranks;
    const auto run = chain.RunAround(rank);
    // Both ends belong to the run. For a rank that isn't known, `last` lies before `first`, and
    // the list stays empty.
    for (int place = run.first; place <= run.last; ++place) ranks.push_back(chain.At(place).rank);
    return ranks;
}

TEST(EventRankingStatusChain, KeepsRunsWithoutGaps) {
    EventRankingStatusChain chain;
    chain.AddRankingStatus(Page({1, 2, 3}, 1));
    // A page may also come in descending order.
    chain.AddRankingStatus(Page({9, 8, 7}, 1));
    EXPECT_EQ(RanksAround(chain, 8), (std::vector{7, 8, 9}));
    EXPECT_TRUE(RanksAround(chain, 5).empty());

    chain.AddRankingStatus(Page({4, 6}, 1));     // ignored, as rank 5 is missing
    chain.AddRankingStatus(Page({4, 4, 5}, 1));  // ignored, as a rank comes twice
    EXPECT_EQ(RanksAround(chain, 2), (std::vector{1, 2, 3}));

    chain.AddRankingStatus(Page({3, 4, 5, 6}, 2));  // joins the runs 1-3 and 7-9; newer entries win
    EXPECT_EQ(RanksAround(chain, 9), (std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9}));
    // The new page begins at rank 3, so rank 2 keeps its old score while rank 3 takes the new one.
    EXPECT_EQ(chain.At(2).score, 1);
    EXPECT_EQ(chain.At(3).score, 2);
}

TEST(EventCRankingData, OffersTheRewardsThatEndBeforeTheLastRank) {
    // The ranges come unsorted and leave sorted. With 500 as the last rank, 1-10 and 11-100 end in
    // time; 101-1000 doesn't, so it is offered as open, with -1 as its end.
    const auto borders = EventCRankingData::FindEnableBorders({{11, 100}, {1, 10}, {101, 1000}, {1001, 5000}, {5001, -1}}, 500);
    EXPECT_EQ(borders, (std::vector<EventCRankingData::Border>{{1, 10}, {11, 100}, {101, -1}}));
    EXPECT_TRUE(EventCRankingData::FindEnableBorders({{1, 10}}, 0).empty());
    // With only 5 ranks even the first range is unfinished and becomes open.
    EXPECT_EQ(EventCRankingData::FindEnableBorders({{1, 10}}, 5).front(), (EventCRankingData::Border{1, -1}));
    EXPECT_EQ(EventCRankingData::FindEnableBorders({{1, 10}, {11, -1}}, 500).size(), 2u);  // the last range has no end, so no further range is added
}

// ---- points and rewards ----

TEST(EventPointCount, HaltsAtEachReward) {
    // Count returns pointers to these very elements, so the vector must outlive the count.
    const std::vector<EventPointCount::Reward> rewards{
        {.mst_event_ranking_point_reward_id = 1, .value = 10},
        {.mst_event_ranking_point_reward_id = 2, .value = 12},
    };
    EventPointCount count;
    count.rewards = rewards;
    // Each pair is the shown value and the change still to come: 3 goes down to 1, and the points
    // go from 5 up to 15.
    count.kakera = {3, -2};
    count.points = {5, 10};
    count.Begin();
    // 0.11 seconds hold two full steps of one point each, so 5 becomes 7 and 3 points remain to
    // the reward at 10.
    EXPECT_FALSE(count.Count(0.11f, false));
    EXPECT_EQ(count.points.shown, 7);  // a step takes a twentieth of a second
    EXPECT_EQ(count.kakera.shown, 1);
    EXPECT_EQ(count.PointsToNext(), 3);

    // With true, the count doesn't wait for the time to pass but runs on to the next halt: 10,
    // then 12, then the end at 15.
    EXPECT_EQ(count.Count(0.001f, true), &rewards[0]);
    EXPECT_EQ(count.points.shown, 10);
    EXPECT_EQ(count.Count(0.001f, true), &rewards[1]);
    EXPECT_FALSE(count.Count(0.001f, true));
    EXPECT_TRUE(count.IsEnd());
    EXPECT_EQ(count.points.shown, 15);
    EXPECT_FALSE(count.Next());
}

TEST(EventPointCount, ALongWayTakesLargerSteps) {
    EventPointCount count;
    count.points = {0, 1500};
    count.Begin();
    count.Count(2, false);
    // 1500 points take four seconds, 375 in each, so half of them are shown after two.
    EXPECT_NEAR(count.points.shown, 750, 1);
    count.Begin();  // after a stop, the count continues at the same speed
    count.Count(1, false);
    // One more second adds another 375. A speed worked out anew from the remaining 750 points
    // would have reached only about 940.
    EXPECT_NEAR(count.points.shown, 1125, 2);
}

TEST_F(ServerScene, EventPointsAreAddedUpWithoutTheirRewards) {
    ASSERT_TRUE(server->Order("fail EventService.GetEventRankingRewardList -43901"));
    const auto popup = EventCKakeraAndPointGetContent::ShowPopup({}, {}, {.before_event_point = 100, .after_event_point = 350});
    ASSERT_TRUE(popup);
    const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
    // Waits until the message lies over the popup as a second dialog; pressing back any earlier
    // could close the popup itself.
    for (int i = 0; i < 600 && dialogs->GetDialogVal() < 2; ++i) Frames(1);
    Frames(100);
    PressBack();  // closes the message about the missing rewards
    Frames(60);
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->m_textPointNum->text, "350pt");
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
    // The costumes follow their card with the larger sort ID first: 2 with 9, then 1 and 4, which
    // share 5 and keep their order. Costume 3 is left out because of its -1.
    card.costume_list = {costume(1, 5), costume(2, 9), costume(3, -1), costume(4, 5)};
    Connection::GetEventRankingRewardListReply reply;
    const auto add = [&](int upper, int lower, std::vector<Connection::EventRewardItemStatus> items) {
        auto& reward = reply.event_ranking_reward_list.emplace_back();
        reward.upper_rank = upper;
        reward.lower_rank = lower;
        reward.event_ranking_reward_item_list = std::move(items);
    };
    // The two entries for 1-10 share one heading, and 11-20 gets none, as it has no items.
    add(1, 10, {card});
    add(1, 10, {jewels});
    add(11, 20, {});
    add(21, 30, {jewels});
    std::vector<std::pair<ElementType, int>> rows;
    const auto lists = CreateCommonElementList(reply);
    for (const CommonElement& element : lists[1]) rows.emplace_back(element.elementType, element.id);
    EXPECT_EQ(rows, (std::vector<std::pair<ElementType, int>>{{ElementType::rankUpperToLower, 0},
                                                              {ElementType::card, 13},
                                                              {ElementType::costume, 2},
                                                              {ElementType::costume, 1},
                                                              {ElementType::costume, 4},
                                                              {ElementType::item, 1},
                                                              {ElementType::rankUpperToLower, 0},
                                                              {ElementType::item, 1}}));
}

// ---- draws for coins ----

TEST(CoinGasha, TenDrawsAtOnceAreTheMost) {
    // 5000 coins would pay for 50 draws but give 10, and a price of 0 gives no draws instead of a
    // division by zero.
    const struct {
        int coins, price, draws;
    } cases[] = {{350, 100, 3}, {99, 100, 0}, {100, 100, 1}, {5000, 100, 10}, {50, 0, 0}};
    for (const auto& [coins, price, draws] : cases) EXPECT_EQ(CoinGashaView::DrawsFor(coins, price), draws) << coins << " " << price;
}

}  // namespace
