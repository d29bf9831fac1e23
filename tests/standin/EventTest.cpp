/*
 * Plays the server's events through a whole season and beyond: visits, lives, points, rankings,
 * rewards, news and coin draws. Begin starts a live and Finish ends it, and a test may move the
 * clock in between. Orders like "time season+19d1h" choose the phase: an event has a week of the
 * season, is played for its first days, then its ranking is counted, and then the results are out.
 * Several tests repeat a request or restart the server, because rewards and costs must count once
 * even then.
 */
#include "engine/core/Format.h"
#include "engine/link/WebRequest.h"
#include "standin/EventRules.h"
#include "tests/standin/ServerPlayer.h"

namespace {

constexpr int Event = 2, EventSong = 8;

struct EventServer : StandInServer {
    void SetUp() override {
        NeedEvents({2, 3, 4, 5});
        StandInServer::SetUp();
    }
    GetEventType3Reply State() { return Call(EventType3Service::GetEventType3, GetEventType3Args{Event}); }
    // Collects the event's bonus for the day and returns its first item. A second visit on the
    // same day is allowed, but reports Achieved and adds nothing.
    LoginBonusItemStatus Visit() {
        return Call(EventLoginBonusService::ExecuteEventLoginBonus, ExecuteEventLoginBonusArgs{Event}).login_bonus_item_list.at(0);
    }
    // The last but one argument is the number of times the event's items are spent. An ordinary
    // song takes 0, which the event's song refuses. With an error code, the start has to fail with
    // it.
    void Begin(int song, int times, int errorCode = 0) {
        const StartSongArgs args{.unit_num = 1, .mst_song_id = song, .course = LiveCourse::TwoMixHorizontal, .macaroon_count = times};
        Call(LiveService::StartSong, args, errorCode);
    }
    // The score rank is the same for all lives, so their results differ only by score.
    FinishSongReply Finish(int score) { return Call(LiveService::FinishSong, FinishSongArgs{.score = score, .score_rank = 5}); }
};

TEST_F(EventServer, GivesItsPresentOnceADay) {
    EXPECT_EQ(Visit().reward_item_state, RewardItemState::Achieve);
    const int items = State().event_macaroon.amount;
    EXPECT_GT(items, 0);
    EXPECT_EQ(Visit().reward_item_state, RewardItemState::Achieved);
    EXPECT_EQ(State().event_macaroon.amount, items);
}

TEST_F(EventServer, ItsSongIsPlayedForItsItems) {
    // Before the first visit the player has none of the items.
    Begin(EventSong, 1, Error::EventNotEnoughMacaroon);
    Visit();
    const int items = State().event_macaroon.amount, vitality = Self().vitality;
    Begin(EventSong, 0, Error::EventInvalidMacaroonCount);
    for (const int times : {1, 2}) Begin(EventSong, times);  // the client has lost the first reply, and starts again
    // One play costs 40, so two cost 80. The first start is replaced, not added, or 120 would be
    // gone.
    EXPECT_EQ(State().event_macaroon.amount, items - 80);
    // The event's song is paid with items instead of vitality.
    EXPECT_EQ(Self().vitality, vitality);
    const auto twice = Finish(60'000);
    EXPECT_EQ(twice.result_event_point.after_event_point, 2 * 200);
    // Playing for items brings points but no new items, so the amount is still the one left after
    // the start.
    EXPECT_EQ(twice.result_macaroon.after_macaroon, items - 80);
    // The event's song still counts among the player's best songs when it can't be played any more.
    EXPECT_TRUE(Self().lp_list.at(0).is_playable);
    Begin(EventSong, 1);
    // The event's week is over by now. The next order leads into the following season, where the
    // same event is on again, yet the live that was begun in the earlier one must not count for
    // it.
    server->Order("time season+21d1h");
    EXPECT_FALSE(Self().lp_list.at(0).is_playable);
    server->Order("time season+17d1h");
    EXPECT_EQ(Finish(60'000).mst_event_id, 0) << "it was played four weeks ago";
}

// The cases are points and scores of new players who play for 20 minutes, 45 minutes or two hours every evening.
TEST(EventRankings, HaveAPlaceForEverybody) {
    // The ranking is worked out from the built-in data alone, without a running server or a
    // player.
    const World world = World::Load(Files::Join(Files::BuiltInFolder(), "server"), Calendar{DateTime::UtcNow()});
    const struct {
        int event, point, score, best, last;
    } cases[] = {{2, 5'200, 235'000, 1100, 2100}, {2, 15'300, 350'000, 100, 800}, {2, 39'500, 394'000, 2, 100},
                 {3, 6'300, 210'000, 1100, 2100}, {3, 22'300, 314'000, 100, 800}, {3, 32'800, 395'000, 2, 100}};
    for (const auto& [event, point, score, best, last] : cases) {
        const auto master = std::ranges::find(world.event_master_list, event, [](const EventMaster& one) { return one.event.mst_event_id; });
        ASSERT_NE(master, world.event_master_list.end()) << "there is no event " << event;
        // Each case is checked in both rankings against the same range, so the first player has to
        // be between 1,100 and 2,100 by points as well as by score.
        for (const RankingType type : {RankingType::Point, RankingType::Score}) {
            const int rank = RankOf(*master, {.point = point, .high_score = score}, type, 1).rank;
            EXPECT_TRUE(best <= rank && rank <= last) << event << ", " << (type == RankingType::Point ? point : score) << ": " << rank;
        }
    }
}

TEST_F(EventServer, RewardsEachStepOnceAndRanksThePlayer) {
    const GetMyRankingArgs mine{.ranking_compare_type = RankingCompareType::Individual, .ranking_type = RankingType::Point, .mst_event_id = Event};
    // Only a live makes the player part of the ranking.
    EXPECT_FALSE(Call(RankingService::GetMyRanking, mine).is_join);
    const auto presents = [&] {  // counts only presents of the event, as missions bring presents, too
        const auto list = Call(PresentService::GetPresentList).present_list;
        return std::ranges::count(list, "Event reward", &PresentStatus::comment);
    };
    Begin(1, 0);
    const auto live = Finish(1000);
    // An ordinary song brings as many items as points. The player had no items before, so the
    // totals are equal.
    EXPECT_EQ(live.result_macaroon.after_macaroon, live.result_event_point.after_event_point);
    EXPECT_EQ(live.event_point_reward_list.size(), 1u);
    EXPECT_EQ(presents(), 1);
    Begin(1, 0);
    // The second live adds points, but reaches no further step, so there is neither a reward nor
    // another present.
    EXPECT_TRUE(Finish(1000).event_point_reward_list.empty());
    EXPECT_EQ(presents(), 1);

    const auto own = Call(RankingService::GetMyRanking, mine);
    ASSERT_TRUE(own.is_join);
    GetRankingArgs args;
    args.ranking_type = RankingType::Point;
    args.mst_event_id = Event;
    // The page starts one place above the player: at rank 900 it would begin with 899. The rival
    // is then the first entry and the player the second.
    args.offset_rank = own.ranking_status.rank - 1;
    args.limit = 30;
    const auto page = Call(RankingService::GetRanking, args).ranking_list;
    ASSERT_GE(page.size(), 2u);
    EXPECT_EQ(page[1].user_id, user);
    EXPECT_GE(page[0].score, page[1].score);
    args.offset_rank = 400;  // many scores are close together there
    const auto scores = [&] {
        std::vector<double> list;
        for (const RankingStatus& rival : Call(RankingService::GetRanking, args).ranking_list) list.push_back(rival.score);
        return list;
    };
    const auto counted = scores();
    EXPECT_TRUE(std::ranges::is_sorted(counted, std::greater()));
    // Ten minutes pass and the other ranking is asked for in between. Neither may change the
    // scores on a page of the first.
    server->Order("time now+10m");
    Call(RankingService::GetMyRanking,
         GetMyRankingArgs{.ranking_compare_type = RankingCompareType::Individual, .ranking_type = RankingType::Score, .mst_event_id = Event});
    EXPECT_EQ(scores(), counted) << "pages that are loaded one after the other must fit together";
}

// The live begins ten minutes before the end of a day that doubles the money, and ends on the next day.
TEST_F(EventServer, ALiveHasTheRewardsOfTheDayOnWhichItBegan) {
    constexpr int SongOfTheDay = 3;
    // The first day of the season ends at 24 hours, so ten minutes are left.
    server->Order("time season+23h50m");
    LogIn();
    Begin(Self().challenge_song.daily_challenge_mst_song_id, 0);
    server->Order("time now+20m");
    const FinishSongReply reply = Finish(1000);
    // Only the money of the live itself is doubled. Money in the drop boxes is added as the reply
    // lists it.
    int money = 2 * GainOf(10, 1).money;
    for (const DropRewardBoxStatus& box : reply.live_result_drop_reward.drop_reward_box_list)
        if (box.drop_reward_item.item_type == ItemType::Money) money += box.drop_reward_item.amount;
    EXPECT_EQ(reply.result_user.after_money - reply.result_user.before_money, money);
    // The mission of the first day's song is reported with this live, although the new day has
    // begun. In the list of the new day the same mission is open again.
    EXPECT_TRUE(std::ranges::count(reply.mission_list, SongOfTheDay, &MissionStatus::mst_mission_id));
    for (const auto& schedule : Call(MissionService::GetMissionList).mission_schedule_list)
        for (const MissionStatus& mission : schedule.mission_list)
            if (mission.mst_mission_id == SongOfTheDay) EXPECT_EQ(mission.mission_state, MissionState::Progress) << "today it's another song";
}

TEST_F(EventServer, FinalPlacesAreRewardedOnce) {
    const auto rewards = [&] {
        const auto list = Call(PresentService::GetPresentList).present_list;
        return std::ranges::count_if(list, [](const PresentStatus& present) { return present.comment.starts_with("Rank "); });
    };
    Visit();
    Begin(EventSong, 1);
    Finish(5'000'000);
    server->Order("time season+19d1h");
    // The event's song is closed at this point and the places are still being counted, so no
    // reward has come yet.
    EXPECT_EQ(State().ranking_release_state, RankingReleaseState::Aggregate);
    EXPECT_EQ(rewards(), 0);
    Begin(EventSong, 1, Error::LiveNotPlayable);

    server->Order("time season+20d1h");
    // The body is built once, so both requests are the same to the last byte. The second must get
    // the same answer, with the flag for new rewards still set, but must not pay again.
    const std::string method = EventType3Service::GetEventType3.name, question = Body(method, GetEventType3Args{Event});
    for (int i = 0; i < 2; ++i) {  // the second time, as if the client had lost the first reply
        const auto results = Ask<GetEventType3Reply>(method, question);
        EXPECT_EQ(results.ranking_release_state, RankingReleaseState::Fix);
        EXPECT_TRUE(results.is_receive_event_reward_present);
    }
    const auto paid = rewards();
    EXPECT_GT(paid, 0);
    const auto list = Call(PresentService::GetPresentList).present_list;
    const auto isOfPlace = [](const PresentStatus& present) { return present.achievement.mst_achievement_id > 100; };
    // A high place also earns the titles of the wider ranges around it, so one result brings
    // several of them.
    EXPECT_EQ(std::ranges::count_if(list, isOfPlace), 4) << "the best ten are among the best 1,500, too";
    Start();  // restarts the server, which must not give the rewards again
    server->Order("time season+20d2h");
    // This is a new request, and the rewards have been given, so the flag is no longer set.
    EXPECT_FALSE(State().is_receive_event_reward_present);
    EXPECT_EQ(rewards(), paid);

    // When the event is held again, it starts from zero, but the gallery keeps the earlier result.
    const auto results = [&] { return Call(GalleryService::GetGallery).gallery.event_rank_list; };
    ASSERT_EQ(results().size(), 1u);
    const double points = results()[0].point;
    // The 15th day has passed, so this is the next season, in which the event runs again.
    server->Order("time season+15d");
    EXPECT_EQ(State().event_point.point, 0);
    server->Order("time season+20d1h");
    // The player took no part this time. The end of this round brings no rewards, and the gallery
    // shows the points from before.
    EXPECT_EQ(rewards(), paid);
    ASSERT_EQ(results().size(), 1u);
    EXPECT_EQ(results()[0].point, points);
}

// A machine whose battery is empty may start with any date. Later its clock is right again.
TEST_F(EventServer, AWrongClockCostsNoPointsItemsOrRewards) {
    const auto rewards = [&] {
        const auto list = Call(PresentService::GetPresentList).present_list;
        return std::ranges::count_if(list, [](const PresentStatus& present) { return present.comment.starts_with("Rank "); });
    };
    const auto results = [&] { return Call(GalleryService::GetGallery).gallery.event_rank_list.size(); };
    Visit();
    Begin(1, 0);
    Finish(1000);
    const auto before = State();
    // 364 days are 13 seasons of 28 days, so these dates fall on the same day of a season, or one
    // day beside it. The event is on there, too, but as another round, in which the player has no
    // points.
    for (const char* wrong : {"now-365d", "now-364d", "now-729d", "now+365d", "now+729d", "now-365d"}) {
        server->Order(std::string("time ") + wrong);
        LogIn();
        EXPECT_EQ(State().event_point.point, 0) << wrong;
        Visit();
        // The restart brings back the right time. The points and items of the real round must be
        // as they were, in spite of the visit made under the wrong date.
        Start();
        EXPECT_EQ(State().event_point.point, before.event_point.point) << wrong;
        EXPECT_EQ(State().event_macaroon.amount, before.event_macaroon.amount) << wrong;
        EXPECT_EQ(results(), 0u) << wrong;
    }
    const auto early = rewards();
    EXPECT_GT(early, 0) << "a year ahead, the results were out";
    Begin(EventSong, 1);
    Finish(5'000'000);
    server->Order("time season+20d1h");
    EXPECT_EQ(State().ranking_release_state, RankingReleaseState::Fix);
    EXPECT_EQ(rewards(), early + 4) << "only the titles for her score are new";
    // Twelve weeks are three seasons. The event is held again in them without the player, and the
    // one result stays.
    for (int week = 0; week < 12; ++week) {
        EXPECT_EQ(results(), 1u) << week;
        server->Order("time now+7d");
    }
    // Going back 84 days leads to the day of the results, and two more days to a time when the
    // event was still running.
    server->Order("time now-84d");  // she plays once more in an event that she played long ago
    server->Order("time now-2d");
    LogIn();
    // The earlier live and the 200 points of the event's song are both still there.
    EXPECT_EQ(State().event_point.point, before.event_point.point + 200);
    server->Order("time now+84d");
    EXPECT_EQ(results(), 1u);
}

TEST_F(EventServer, NewsTellHowFarItIs) {
    // The times rise, so all pages belong to one season: after an event, during the use of its
    // coins, while one is on, while the ranking is counted, and after that.
    const std::pair<const char*, const char*> cases[] = {
        {"season+6d", "Thank you for playing!</p>"},       {"season+13d", "Its coins can be used until"},         {"season+15d", "is on until"},
        {"season+19d1h", "Rankings are being finalised."}, {"season+20d1h", "The results are out on its pages."},
    };
    for (const auto& [time, news] : cases) {
        server->Order(std::string("time ") + time);
        const auto page = WebRequest::Get(server->Address() + "web/info/google");
        // The reply arrives while frames run, so the test has to let them pass before it reads the
        // page.
        ASSERT_TRUE(FramesUntil([&] { return page.IsDone(); }));
        EXPECT_NE(page.Data().find(news), std::string::npos) << time;
    }
}

TEST_F(EventServer, OneEventIsHeldAtATime) {
    const EventType kinds[] = {EventType::ShowTime, EventType::VantorLiveCollection, EventType::Macaroon, EventType::Tour};
    const auto list = [&] { return Call(EventService::GetEventList); };
    // The turns are taken modulo 4 as 3, 0, 1, 2, 3, so the step from one season to the next is
    // tested as well.
    for (int turn = 3; turn < 8; ++turn)
        for (const int day : {0, 4, 6}) {
            // Turn 5 and day 4 give 1 * 7 + 4, the order "time season+11d1h".
            server->Order(Format("time season+{0}d1h", turn % 4 * 7 + day));
            const auto events = list();
            // On day 6 the event can no longer be played, but it is still the one that is listed.
            ASSERT_EQ(events.event_list.size(), 1u) << turn << " " << day;
            EXPECT_EQ(events.event_list[0].event_type, kinds[turn % 4]);
            const LumethPosterStatus poster = Call(GameSettingService::GetSetting).lumeth_poster;
            EXPECT_EQ(poster.resource_id, Format("lumeth_poster_event_{0:D4}", events.event_list[0].mst_event_id));
            // Only the events of the first two turns have a schedule for the day, and only in
            // their first five days.
            EXPECT_EQ(events.today_event_schedule.event_schedule_type != EventScheduleType::None, turn % 4 < 2 && day < 5);
            const bool sees = std::ranges::any_of(Call(SongService::GetSongList).song_list,
                                                  [](const SongStatus& song) { return song.song_type == SongType::Event && song.is_visible; });
            // Songs of events are visible only in the third turn, and also for five days.
            EXPECT_EQ(sees, turn % 4 == 2 && day < 5) << turn << " " << day;
        }
}

TEST_F(EventServer, CoinsBuyDrawsAndComeBackAsPresents) {
    constexpr int Fair = 5, Gasha = 51;
    server->Order("time season+7d1h");
    const auto coins = [&] { return Call(EventType2Service::GetEventType2, GetEventType2Args{Fair}).event_coin; };
    const auto draw = [&](int times, int errorCode = 0) { return Call(EventService::CastCoinGasha, CastCoinGashaArgs{times, Gasha}, errorCode); };
    // The player has no coins until the bonus of this event is collected.
    draw(1, Error::CoinGashaNotEnoughCoin);
    Call(EventLoginBonusService::ExecuteEventLoginBonus, ExecuteEventLoginBonusArgs{Fair});
    const int before = coins().amount;
    Begin(1, 0);
    const auto drops = Finish(1000).live_result_drop_reward.drop_reward_box_list;
    EXPECT_EQ(drops.back().drop_reward_item.item_type, ItemType::Coin);
    // The last box holds the coins, and the balance must rise by exactly its amount.
    EXPECT_EQ(coins().amount, before + drops.back().drop_reward_item.amount);

    const auto drawn = draw(3);
    EXPECT_EQ(drawn.coin_gasha_result_list.size(), 3u);
    EXPECT_EQ(drawn.event_coin.consumption, 30);
    ASSERT_EQ(drawn.coin_consumption_reward_result_list.size(), 1u);
    // Three draws cost 30 coins, 10 each, and reach a reward for coins spent. The fourth draw
    // makes it 40 and reaches no further one.
    EXPECT_TRUE(draw(1).coin_consumption_reward_result_list.empty());
    int stock = 0, endless = 0;
    for (const auto& reward : Call(EventService::GetCoinGashaRewardList, GetCoinGashaRewardListArgs{Gasha}).event_coin_gasha_reward_list)
        stock += reward.stock;
    for (const auto& result : drawn.coin_gasha_result_list) endless += result.is_infinity;
    // Draws of rewards without a limit don't count against the stock. If one of the three was such
    // a draw, the stock must be at least 2.
    EXPECT_GE(stock, 3 - endless);
}

}  // namespace
