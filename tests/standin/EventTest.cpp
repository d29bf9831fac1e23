#include "tests/standin/ServerPlayer.h"

namespace {

constexpr int Event = 2, EventSong = 8;

struct EventServer : StandInServer {
    GetEventType3Reply State() { return Call<GetEventType3Reply>(EventType3Service::GetEventType3, GetEventType3Args{Event}); }
    LoginBonusItemStatus Visit() {
        return Call<ExecuteEventLoginBonusReply>(EventLoginBonusService::ExecuteEventLoginBonus, ExecuteEventLoginBonusArgs{Event}).login_bonus_item_list.at(0);
    }
    void Begin(int song, int times, int errorCode = 0) {
        const StartSongArgs args{.unit_num = 1, .mst_song_id = song, .course = LiveCourse::TwoMixHorizontal, .macaroon_count = times};
        Call<StartSongReply>(LiveService::StartSong, args, errorCode);
    }
    FinishSongReply Finish(int score) { return Call<FinishSongReply>(LiveService::FinishSong, FinishSongArgs{.score = score, .score_rank = 5}); }
};

TEST_F(EventServer, GivesItsPresentOnceADay) {
    EXPECT_EQ(Visit().reward_item_state, RewardItemState::Achieve);
    const int items = State().event_macaroon.amount;
    EXPECT_GT(items, 0);
    EXPECT_EQ(Visit().reward_item_state, RewardItemState::Achieved);
    EXPECT_EQ(State().event_macaroon.amount, items);
}

TEST_F(EventServer, ItsSongIsPlayedForItsItems) {
    Begin(EventSong, 1, Error::EventNotEnoughMacaroon);
    Visit();
    const int items = State().event_macaroon.amount, vitality = Self().vitality;
    Begin(EventSong, 0, Error::EventInvalidMacaroonCount);
    Begin(EventSong, 2);
    EXPECT_EQ(State().event_macaroon.amount, items - 80);
    EXPECT_EQ(Self().vitality, vitality);
    const auto twice = Finish(1000);
    EXPECT_EQ(twice.result_event_point.after_event_point, 2 * 200);
    EXPECT_EQ(twice.result_macaroon.after_macaroon, items - 80);
}

TEST_F(EventServer, RewardsEachStepOnceAndRanksThePlayer) {
    const GetMyRankingArgs mine{.ranking_compare_type = RankingCompareType::Individual, .ranking_type = RankingType::Point, .mst_event_id = Event};
    EXPECT_FALSE(Call<GetMyRankingReply>(RankingService::GetMyRanking, mine).is_join);
    const auto presents = [&] {  // missions bring some, too
        const auto list = Call<GetPresentListReply>(PresentService::GetPresentList, GetPresentListArgs()).present_list;
        return std::ranges::count(list, "A reward of the event.", &PresentStatus::comment);
    };
    Begin(1, 0);
    const auto live = Finish(1000);
    EXPECT_EQ(live.result_macaroon.after_macaroon, live.result_event_point.after_event_point);
    EXPECT_EQ(live.event_point_reward_list.size(), 1u);
    EXPECT_EQ(presents(), 1);
    Begin(1, 0);
    EXPECT_TRUE(Finish(1000).event_point_reward_list.empty());
    EXPECT_EQ(presents(), 1);

    const auto own = Call<GetMyRankingReply>(RankingService::GetMyRanking, mine);
    ASSERT_TRUE(own.is_join);
    GetRankingArgs args;
    args.ranking_type = RankingType::Point;
    args.mst_event_id = Event;
    args.offset_rank = own.ranking_status.rank - 1;
    args.limit = 30;
    const auto page = Call<GetRankingReply>(RankingService::GetRanking, args).ranking_list;
    ASSERT_GE(page.size(), 2u);
    EXPECT_EQ(page[1].user_id, user);
    EXPECT_GE(page[0].score, page[1].score);
}

}  // namespace
