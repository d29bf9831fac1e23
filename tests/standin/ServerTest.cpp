#include <chrono>
#include <filesystem>
#include <map>
#include <set>

#include "engine/core/Strings.h"
#include "engine/device/DeviceInfo.h"
#include "engine/link/Codecs.h"
#include "engine/link/WebRequest.h"
#include "standin/LiveRules.h"
#include "tests/standin/ServerPlayer.h"

TEST_F(StandInServer, KeepsItsPlayers) {
    const size_t cards = Cards().size();
    const CastGashaArgs draw{.currency_type = CurrencyType::Jewel, .times = 10, .mst_gasha_id = 1};
    const auto drawn = Call(GashaService::CastGasha, draw);
    EXPECT_EQ(drawn.card_list.size(), 10u);
    EXPECT_EQ(Jewels(), 0);
    EXPECT_EQ(Cards().size(), cards + drawn.new_card_list.size());
    Call(GashaService::CastGasha, draw, Error::JewelAmountNotEnough);

    const std::string old = token;
    Start();
    Call(AuthService::Login, LoginArgs{user, "wrong"}, Error::AuthInvalidSecret);
    LogIn();
    EXPECT_EQ(Cards().size(), cards + drawn.new_card_list.size());
    EXPECT_EQ(Jewels(), 0);
    token = old;  // a new login ends the former one
    EXPECT_EQ(Send("rpc/UserService.GetSelf", BodyCipher::EncryptStringToBytes("{}"))->Response()->status, 401);
}

TEST_F(StandInServer, AnAccountMovesWithASecretForOneLogin) {
    const auto page = [&](const std::string& path) {
        const auto request = WebRequest::Get(server->Address() + "web/" + path, {}, WebRequest::Redirects::Report);
        EXPECT_TRUE(FramesUntil([&] { return request.IsDone(); }));
        return request.Data();
    };
    const auto handedOver = [&] {
        const std::string links = page("transfer"), mark = "secret=";
        const size_t begin = links.find(mark) + mark.size();
        return links.substr(begin, links.find('"', begin) - begin);
    };
    page("link?" + token);
    const std::string unused = handedOver(), link = handedOver();
    const auto before = Call(AuthService::Register);  // another account, which was logged in on the new device
    EXPECT_NE(page("transfer").find("uid=" + before.user_id), std::string::npos) << "wasn't linked";
    token = Call(AuthService::Login, LoginArgs{before.user_id, before.secret}).token;
    const auto lost = Call(AuthService::Login, LoginArgs{user, link});
    Self();  // the client still has the other account's token, which must stay valid
    Start();
    const auto login = Call(AuthService::Login, LoginArgs{user, link});  // the client has lost the answer, and logs in again
    token = login.token;
    const std::string next = handedOver();
    Self();
    for (const std::string& gone : {secret, unused, link, lost.secret}) Call(AuthService::Login, LoginArgs{user, gone}, Error::AuthInvalidSecret);
    EXPECT_EQ(Call(AuthService::Login, LoginArgs{user, login.secret}).secret, "");
    EXPECT_NE(Call(AuthService::Login, LoginArgs{user, next}).secret, "");
}

TEST_F(StandInServer, TakesOrdersOnlyWhereItIsToldTo) {
    EXPECT_EQ(Send("control", "time now+1d")->Response()->status, 404);
    EXPECT_FALSE(server->Order("give 71 -1"));
}

TEST_F(StandInServer, EndsAtOnceAlsoWhileItAnswersSlowly) {
    ASSERT_TRUE(server->Order("fail UserService.GetSelf slow:1"));
    server->TakeLog();
    const auto request = HttpRequest::Post(server->Address() + "rpc/UserService.GetSelf");
    request->Headers().Add("Authorization", "Bearer " + token);
    request->SetBody(Body("UserService.GetSelf", GetSelfArgs()));
    request->Send();
    ASSERT_TRUE(FramesUntil([&] { return !server->TakeLog().empty(); }));
    const auto begin = std::chrono::steady_clock::now();
    server.reset();
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(10));
}

TEST_F(StandInServer, WhatHasItsTimeIsOfferedWithinIt) {
    const std::string before = texts;
    texts = Files::Join(Files::TemporaryFolder(), "standin-times");
    Files::Delete(texts);
    std::filesystem::copy(before, texts, std::filesystem::copy_options::recursive);
    ASSERT_TRUE(Files::Replace(Files::Join(texts, "practised/times.json"), R"({
        "job_list": [{"mst_job_id": 1, "begin_date": "season+22d", "end_date": "season+23d"}],
        "sales_song_list": [{"id": 1, "mst_song_id": 3, "begin_date": "season+22d"}],
        "shop_item_list": [{"mst_shop_item_id": 1, "product_id": "jewel_60", "begin_date": "season+22d", "end_date": "season+23d"}],
        "special_story_list": [{"mst_special_story_id": 9, "begin_date": "season+22d", "end_date": "season+23d"}]})"));
    experience = AllowsJobs;
    SetUp();
    for (const bool isTime : {false, true}) {
        if (isTime) ASSERT_TRUE(server->Order("time season+22d1h"));
        LogIn();
        EXPECT_EQ(Call(JobService::GetJobList).job_list.size(), isTime);
        EXPECT_EQ(Call(SongService::GetSalesSongList).sales_song_list.size(), isTime);
        Call(SongService::BuySong, BuySongArgs{1}, isTime ? 0 : Error::SongNotForSale);
        EXPECT_EQ(Call(ShopService::GetShopItemList).shop_item_list.size(), isTime);
        EXPECT_EQ(Call(StoryService::GetSpecialStoryList).special_story_status_list.at(0).is_released, isTime);
        const auto news = Call(LastUpdateDateService::GetLastUpdateDateList).last_update_date_list;
        EXPECT_EQ(std::ranges::count(news, LastUpdateDateType::SalesSong, &LastUpdateDateStatus::last_update_date_type), isTime);
    }
    ASSERT_NO_FATAL_FAILURE(NeedEvents({3}));
    ASSERT_TRUE(server->Order("time season+24d"));
    const auto tour = Call(EventService::PrepareEventTour, PrepareEventTourArgs{int(LiveCourse::TwoMixHorizontal)}).event_tour;
    EXPECT_EQ(tour.event_tour_item_list[0].event_tour_item_type, EventTourItemType::Live) << "a job that is over is dealt";
}

// Existing players get everything that new players get, and keep their progress.
TEST_F(StandInServer, ALoginBringsAnAccountUpToWhatTheGameIsNow) {
    World world = World::Load(texts, {Calendar{DateTime::UtcNow()}.Next("season+17d1h").value()});
    world.song_list[0].stage_id = 77;
    world.song_list[0].course_list[1].level = 77;
    world.item_list[10].name = "Another name";
    world.idol_list[0].cards[0] = Rarity::SSR;
    world.idol_list.push_back({.mst_idol_id = 99, .resource_id = "099new", .idol_type = IdolType::Fairy, .cards = {Rarity::N}});
    auto& daily = world.missions.schedule_list[0].mission_list;
    daily[0].mission_reward_list[0].amount = 77;
    daily.push_back(daily[0]);
    daily.back().mst_mission_id = 777;
    const std::string before = texts;
    texts = Files::Join(Files::TemporaryFolder(), "standin-update");
    Files::Delete(texts);
    std::filesystem::copy(before, texts, std::filesystem::copy_options::recursive);
    ASSERT_TRUE(Files::Replace(Files::Join(texts, "update.json"),
                               Format(R"({"song_list":{0},"item_list":{1},"idol_list":{2},"missions":{3}})", Json::Write(world.song_list),
                                      Json::Write(world.item_list), Json::Write(world.idol_list), Json::Write(world.missions))));
    Start();
    const auto holds = [this] {
        auto cards = Call(CardService::GetCardList);
        for (CardStatus& card : cards.card_list) card.card_id = card.create_date = "";
        std::ranges::sort(cards.card_list, {}, &CardStatus::mst_card_id);  // the update has added its cards at the end of the older account's list
        return std::vector{Json::Write(cards), Json::Write(Call(SongService::GetSongList)), Json::Write(Call(ItemService::GetItemList)),
                           Json::Write(Call(IdolService::GetIdolList)), Json::Write(Call(MissionService::GetMissionList))};
    };
    LogIn();
    const auto renewed = holds();
    const auto other = Call(AuthService::Register);
    token = Call(AuthService::Login, LoginArgs{other.user_id, other.secret}).token;
    const auto fresh = holds();
    for (size_t i = 0; i < fresh.size(); ++i) EXPECT_EQ(renewed[i], fresh[i]);

    LogIn();
    Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = world.song_list[0].mst_song_id, .course = LiveCourse::TwoMixHorizontal});
    Call(LiveService::FinishSong, FinishSongArgs{.score = 4321, .score_rank = 2, .combo = 50});
    texts = before;
    Start();
    LogIn();
    const SongStatus song = Call(SongService::GetSongList).song_list[0];
    EXPECT_EQ(song.course_list[1].level, 3);
    EXPECT_EQ(song.course_list[1].score, 4321);
    EXPECT_TRUE(song.is_cleared);
    EXPECT_EQ(Call(MissionService::GetMissionList).mission_schedule_list[0].mission_list[0].mission_state, MissionState::Completed);
}

TEST_F(StandInServer, JewelsThatWerePaidForComeThoughTheirPackIsNoLongerSold) {
    server.reset();
    const std::string file = Files::Join(state, user + ".json"), none = R"("receipt_list":[])";
    std::string player = Files::Read(file).value();
    ASSERT_TRUE(
        Files::Replace(file, player.replace(player.find(none), none.size(), R"("receipt_list":[{"receipt_id":"old","product_id":"jewel_8400"}])")));
    Start();
    LogIn();
    const std::string receipt = R"({"developerPayload":"old","productId":"jewel_8400"})";
    Call(PaymentService::VerifyReceipt, {.receipt_id = "old", .receipt_data = receipt, .data_signature = Codecs::ToBase64(Codecs::Md5(receipt))});
    EXPECT_EQ(Call(JewelService::GetJewel).jewel.paid_jewel_amount, 8400);
}

TEST_F(StandInServer, ProposesWhatADeviceShowsFluently) {
    const struct {
        const char* device;
        LiveQuality live;
        LumethQuality home;
    } cases[] = {{DeviceInfo::DesktopWithoutCard, LiveQuality::Light3D, LumethQuality::Standard},
                 {DeviceInfo::Desktop, LiveQuality::Normal3D, LumethQuality::High}};
    for (const auto& [device, live, home] : cases) {
        token = Call(AuthService::Login, {user, secret, device}).token;
        EXPECT_EQ(Self().default_live_quality, live) << device;
        EXPECT_EQ(Self().default_lumeth_quality, home) << device;
    }
}

TEST_F(StandInServer, ACallThatFailsTakesNothing) {
    const std::string card = Cards()[0].card_id;
    const int money = Self().money;
    // The player has enough N tickets, but fewer than 999 R tickets.
    Call(LessonService::NormalLesson, NormalLessonArgs{card, 0, 0, 999, 1}, Error::ItemAmountNotEnough);
    EXPECT_EQ(Self().money, money);
    const auto lesson = Call(LessonService::NormalLesson, NormalLessonArgs{card, 0, 0, 0, 5});
    EXPECT_GT(lesson.after_card_status.level, lesson.before_card_status.level);
    EXPECT_GT(lesson.after_card_status.vocal, lesson.before_card_status.vocal);
    EXPECT_EQ(Self().money, money - 1250);
    EXPECT_EQ(Cards()[0].level, lesson.after_card_status.level);
}

TEST_F(StandInServer, WhatCantBeStoredHasntHappened) {
    const int jewels = Jewels();
    const std::string file = Files::Join(state, user + ".json"), aside = file + ".new";
    ASSERT_TRUE(Files::CreateFolder(aside));  // prevents the next state from being written, like a full disk
    const std::string body = Body(GashaService::CastGasha.name, CastGashaArgs{.currency_type = CurrencyType::Jewel, .times = 1, .mst_gasha_id = 1});
    EXPECT_EQ(Send("rpc/GashaService.CastGasha", body)->Response()->status, 507);
    EXPECT_EQ(Jewels(), jewels);
    const std::string login = Body(AuthService::Login.name, LoginArgs{user, secret}), newcomer = Body(AuthService::Register.name, RegisterArgs{});
    const std::string asideOfNext = Files::Join(state, "player-0002.json.new");
    ASSERT_TRUE(Files::CreateFolder(asideOfNext));
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Send("auth/AuthService.Login", login)->Response()->status, 507);
        EXPECT_EQ(Send("auth/AuthService.Register", newcomer)->Response()->status, 507);
    }
    for (const std::string& folder : {aside, asideOfNext}) Files::Delete(folder);
    Ask<CastGashaReply>(GashaService::CastGasha.name, body);  // the same bytes again
    const auto account = Ask<RegisterReply>(AuthService::Register.name, newcomer);
    Start();
    LogIn();
    EXPECT_EQ(Jewels(), jewels - 250);
    Call(AuthService::Login, LoginArgs{account.user_id, account.secret});
}

TEST_F(StandInServer, ACopyBesideAPlayersFileChangesNothing) {
    const std::string file = Files::Join(state, user + ".json"), copy = Files::Join(state, "copy.json");
    ASSERT_TRUE(Files::Replace(copy, Files::Read(file).value()));
    const int money = Self().money;
    Call(LessonService::NormalLesson, NormalLessonArgs{Cards()[0].card_id, 0, 0, 0, 5});
    Start();
    LogIn();
    EXPECT_EQ(Self().money, money - 1250);
    server.reset();
    ASSERT_TRUE(Files::Delete(file));
    Start();
    LogIn();  // with the copy, since nothing else is left
    EXPECT_EQ(Self().money, money);
    server.reset();
    const std::string text = Files::Read(file).value();
    ASSERT_TRUE(Files::Replace(copy, Strings::Replace(text, '"' + user + '"', "\"../outside\"")));
    Start();
    ASSERT_TRUE(FramesUntil([page = WebRequest::Get(server->Address() + "web/transfer")] { return page.IsDone(); }));  // saves all accounts
    EXPECT_FALSE(Files::Exists(Files::Join(Files::TemporaryFolder(), "outside.json")));
}

TEST_F(StandInServer, EndsWhenItCannotReadThePlayers) {
    const std::string file = Files::Join(state, user + ".json");
    const auto fault = [&]() -> std::string {
        try {
            Start();
        } catch (const std::runtime_error& error) {
            return error.what();
        }
        return "";
    };
    const std::string memory = "/proc/self/mem";  // not even root can read its beginning
    std::filesystem::create_symlink(memory, Files::Join(state, user + " copy.json"));
    EXPECT_EQ(fault(), "") << "the player's own file can be read";
    Files::Delete(file);
    EXPECT_EQ(fault(), Files::Join(state, user + " copy.json") + ": cannot be read: Input/output error") << "nothing else is left";
    std::filesystem::create_symlink(memory, file);
    EXPECT_EQ(fault(), file + ": cannot be read: Input/output error");
    Files::Delete(state);
    ASSERT_TRUE(Files::Replace(state, "not a folder"));
    EXPECT_EQ(fault(), state + ": cannot be read: Permission denied");
    Files::Delete(state);
    std::filesystem::create_symlink("disk that is missing", state);
    EXPECT_EQ(fault(), state + ": cannot be read: No such file or directory");
    Files::Delete(state);
}

TEST_F(StandInServer, AClockThatWasAheadHoldsNothingBack) {
    ASSERT_TRUE(server->Order("time now+365d"));
    const auto account = Call(AuthService::Register);
    user = account.user_id;
    secret = account.secret;
    LogIn();
    const auto newestComment = [&] { return Call(FriendService::GetCommentList).comment_list.at(0).create_date; };
    const std::string ahead = newestComment();
    Call(LoungeService::CreateLounge, CreateLoungeArgs{.name = "Mine", .approval_type = LoungeApprovalType::Approval});
    const auto newest = [&] {  // the newest date of mails, blog entries and other news, except presents
        std::string date =
            std::max(Call(MailService::GetMailList).mail_list.at(0).create_date, Call(BlogService::GetBlogList).blog_list.at(0).release_date);
        for (const auto& [type, last] : Call(LastUpdateDateService::GetLastUpdateDateList).last_update_date_list)
            if (type != LastUpdateDateType::Present) date = std::max(date, last);
        return date;
    };
    const auto written = [&] {  // the number of mails and blog entries from the second idol, who writes one of each on a player's first day
        return Call(MailService::GetMailList, {.mst_idol_id = 2}).mail_list.size() +
               Call(BlogService::GetBlogList, {.mst_idol_id = 2}).blog_list.size();
    };
    newest();
    Call(MailService::ResponseMail, ResponseMailArgs{"mail-2", MailResponseType::First});
    ASSERT_TRUE(server->Order("time now+1d"));
    Call(MailService::ReadMail, ReadMailArgs{"mail-3"});  // the idol's answer to that response
    EXPECT_EQ(written(), 2u);
    Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::TwoMixHorizontal});
    Start();
    LogIn();
    EXPECT_EQ(Call(MailService::GetMailList, {.mail_state = MailState::Read}).mail_list.size(), 2u);
    EXPECT_EQ(written(), 0u);
    EXPECT_EQ(Self().vitality, Self().max_vitality);
    EXPECT_EQ(Self().first_time_date, Self().last_login_date);
    const std::string now = newestComment(), last = newest();
    EXPECT_LT(now, ahead);
    LogIn();
    for (const std::string& date : {now, last}) EXPECT_LE(date, Self().last_login_date);
    ASSERT_TRUE(server->Order("time now+1d"));
    EXPECT_GT(newestComment(), now);
    EXPECT_EQ(written(), 2u);
}

TEST_F(StandInServer, TellsAgainWhatItHasDoneForTheSameBytes) {
    const int jewels = Jewels();
    const auto draw = [&](const std::string& body) {
        return BodyCipher::DecryptStringFromBytes(Send("rpc/GashaService.CastGasha", body)->Response()->data, "").value_or("");
    };
    const std::string text = R"({"method":"GashaService.CastGasha","params":[{"currency_type":1,"times":1,"mst_gasha_id":1}]})";
    const std::string body = BodyCipher::EncryptStringToBytes(text), first = draw(body);
    Start();
    EXPECT_EQ(draw(body), first);
    EXPECT_EQ(Jewels(), jewels - 250);
    EXPECT_NE(draw(BodyCipher::EncryptStringToBytes(text)), first);
    EXPECT_EQ(Jewels(), jewels - 500);

    const std::string newcomer = Body(AuthService::Register.name, RegisterArgs());
    const auto account = Ask<RegisterReply>(AuthService::Register.name, newcomer);
    EXPECT_NE(account.user_id, user);
    EXPECT_EQ(Ask<RegisterReply>(AuthService::Register.name, newcomer).user_id, account.user_id);
    EXPECT_NE(Call(AuthService::Register).user_id, account.user_id);
}

TEST_F(StandInServer, AUnitTakesFiveCardsThatThePlayerHas) {
    const auto cards = Cards();
    const auto set = [&](std::string last, int error) {
        const SetUnitParam unit{2, {cards[0].card_id, cards[1].card_id, cards[2].card_id, cards[3].card_id, last}, {1, 2, 3, 4, 5}, "Tea"};
        return Call(UnitService::SetUnit, SetUnitArgs{{unit}}, error);
    };
    set("nobody", Error::Unit);
    set(cards[0].card_id, Error::Unit);
    const auto units = set(cards[4].card_id, 0).unit_list;
    EXPECT_EQ(units[1].name, "Tea");
    EXPECT_EQ(units[1].idol_list[4].card_id, cards[4].card_id);
    EXPECT_NE(units[0].name, "Tea");
}

TEST_F(StandInServer, ALiveTakesStaminaAndBringsScores) {
    const GetSelfReply before = Self();
    Call(LiveService::FinishSong, FinishSongArgs(), Error::LiveAlreadyFinished);
    constexpr int TourSong = 9;
    Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = TourSong, .course = LiveCourse::TwoMixHorizontal},
         Error::LiveNotPlayable);
    Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::VantorMix}, Error::LiveNotPlayable);
    for (int i = 0; i < 2; ++i) {  // the second time, as if the client had lost the first reply
        Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::TwoMixHorizontal});
        EXPECT_EQ(Self().vitality, before.max_vitality - 10);
    }
    EXPECT_EQ(Call(UserService::GetPendingData).pending_song.mst_song_id, 1);
    const auto result = Call(LiveService::FinishSong, FinishSongArgs{.score = 4321, .score_rank = 2, .combo = 50});
    EXPECT_EQ(result.result_idol_list.size(), 5u);
    EXPECT_GT(result.result_idol_list[0].after_fan, result.result_idol_list[0].before_fan);
    EXPECT_EQ(result.live_result_reward.after_combo_rank, 1);
    EXPECT_EQ(result.live_result_reward.course_reward.combo_reward_item_list[0].status, 2);
    const auto presents = Call(PresentService::GetPresentList).present_list;
    EXPECT_TRUE(std::ranges::any_of(presents, [](const PresentStatus& present) { return present.comment == "Song mastery"; }));
    EXPECT_GT(std::pair(Self().level, Self().exp), std::pair(before.level, before.exp));
    const auto songs = Call(SongService::GetSongList).song_list;
    EXPECT_EQ(std::ranges::find(songs, 1, &SongStatus::mst_song_id)->course_list[1].score, 4321);
    EXPECT_EQ(Call(UserService::GetPendingData).pending_song.mst_song_id, 0);
}

TEST_F(StandInServer, TwoCardsOfOneIdolEndALiveWithTheSameNumbers) {
    const auto cards = Call(CardService::GetCardList).card_list;
    const auto twin = std::ranges::find_if(
        cards, [&](const CardStatus& card) { return card.mst_idol_id == cards[0].mst_idol_id && card.card_id != cards[0].card_id; });
    ASSERT_NE(twin, cards.end());
    Call(UnitService::SetUnit,
         SetUnitArgs{{{1, {cards[0].card_id, twin->card_id, cards[2].card_id, cards[3].card_id, cards[4].card_id}, {1, 2, 3, 4, 5}, "Twice"}}});
    Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::TwoMixHorizontal});
    const auto idols = Call(LiveService::FinishSong, FinishSongArgs{.score = 4321, .score_rank = 2}).result_idol_list;
    EXPECT_EQ(idols[0].after_fan, idols[1].after_fan);
    EXPECT_EQ(idols[0].after_affection, idols[1].after_affection);
    EXPECT_EQ(idols[0].after_fan - idols[0].before_fan, 2 * (idols[1].after_fan - idols[1].before_fan));  // the centre wins twice as many
}

// If a new version of a song has more notes, the player keeps the combo rank. Otherwise its reward would be given twice.
TEST(Mastery, RanksOutliveTheNotesTheyWereReachedWith) {
    World world;
    world.course_reward.combo_reward_item_list.resize(4);
    const SongStatus song{.resource_id = "song"};
    CourseStatus course{.course_id = 1, .combo = 100};
    for (const int notes : {100, 200}) {
        world.song_combo_list = {{"song", {notes}}};
        UpdateRanks(world, song, course);
        EXPECT_EQ(course.combo_rank, 4);
    }
}

// With ten tickets held, lives still fill the gauge to 99 points, but no further. The reply says when points are lost.
TEST_F(StandInServer, LivesBringPointsUntilAllTicketsAreHeld) {
    constexpr int Ticket = 100, Most = 10;
    ResultGashaMedal last{.after_gauge = 1};
    for (int live = 0; live < 100 && last.after_gauge; ++live) {
        ASSERT_TRUE(server->Order("time now+1h"));  // restores stamina
        Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::TwoMixHorizontal});
        last = Call(LiveService::FinishSong).result_gasha_medal;
        const int sum = last.before_gauge + last.after_gauge;
        EXPECT_LT(sum, (Most + 1) * Ticket);
        EXPECT_EQ(last.count, sum / Ticket - last.before_gauge / Ticket);
        EXPECT_EQ(last.is_over, last.get_point > last.after_gauge);
        const auto held = Call(GashaMedalService::GetGashaMedal).gasha_medal;
        EXPECT_EQ(int(held.expire_date_list.size()) * Ticket + held.point_amount, sum);
    }
    EXPECT_TRUE(last.is_over);
    EXPECT_EQ(last.before_gauge + last.after_gauge, (Most + 1) * Ticket - 1);
}

TEST_F(StandInServer, GoingOnIsPaidOnceInALiveThatCanStillBeFinished) {
    constexpr int Price = 50;
    const int jewels = Jewels();
    const auto start = [&] { Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::TwoMixHorizontal}); };
    start();
    // A client that was restarted before the reply came sends the same retry_count again.
    for (const auto& [count, paid] : {std::pair(1, 1), std::pair(1, 1), std::pair(2, 2)}) {
        Call(LiveService::ContinueSong, ContinueSongArgs{.retry_count = count});
        EXPECT_EQ(Jewels(), jewels - paid * Price);
    }
    Call(LiveService::BreakSong);  // the client has no record of the live: everything is given back
    EXPECT_EQ(Jewels(), jewels);
    start();
    Call(LiveService::ContinueSong, ContinueSongArgs{.retry_count = 1});
    EXPECT_EQ(Jewels(), jewels - Price);
    ASSERT_TRUE(server->Order("time now+25h"));  // a long pause
    Call(LiveService::ContinueSong, ContinueSongArgs{.retry_count = 2});
    EXPECT_EQ(Jewels(), jewels - 2 * Price);
}

TEST_F(StandInServer, AShowThatWasPlayedToItsEndIsToldHoweverLateItIsReported) {
    Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::TwoMixHorizontal});
    ASSERT_TRUE(server->Order("time now+2d"));
    const std::string report = Body(LiveService::FinishSong.name, FinishSongArgs{.score = 4321});
    const auto told = Json::Write(Ask<FinishSongReply>(LiveService::FinishSong.name, report));
    for (int i = 0; i < 10; ++i) {  // the client has lost the reply, and makes other calls before it reports again
        LogIn();
        Call(LoginBonusService::ExecuteLoginBonus);
    }
    EXPECT_EQ(Json::Write(Ask<FinishSongReply>(LiveService::FinishSong.name, report)), told);
}

TEST_F(StandInServer, LivesForTicketsRehearsalsAndLivesThatAreLeft) {
    const GetSelfReply before = Self();
    StartSongArgs start{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::TwoMixHorizontal, .live_ticket = 10};
    Call(LiveService::StartSong, start);
    EXPECT_EQ(Self().live_ticket, before.live_ticket - 10);
    const auto result = Call(LiveService::FinishSong, FinishSongArgs{.score_rank = 1});
    EXPECT_TRUE(result.is_ticket);
    EXPECT_EQ(Self().exp, before.exp);
    start.live_ticket = before.live_ticket;  // more tickets than are left
    Call(LiveService::StartSong, start, Error::LiveTicketNotEnough);

    const int money = Self().money;
    Call(LiveService::StartRehearsal, StartRehearsalArgs{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::TwoMixHorizontal});
    const int rest = Self().money;
    EXPECT_LT(rest, money);
    Call(LiveService::FinishSong, FinishSongArgs{.score = 1}, Error::LiveAlreadyFinished);
    Call(LiveService::FinishRehearsal, FinishRehearsalArgs{.score = 999999});
    for (const SongStatus& song : Call(SongService::GetSongList).song_list) EXPECT_EQ(song.course_list[1].score, 0);

    start.live_ticket = 0;
    Call(LiveService::StartSong, start);
    EXPECT_EQ(Self().money, rest);  // the finished rehearsal stays paid
    Call(LiveService::BreakSong);
    Call(LiveService::FinishSong, FinishSongArgs(), Error::LiveAlreadyFinished);
}

// A client that has lost the reply to a start may start another job or live.
TEST_F(StandInServer, AStartThatAnotherOneReplacesCostsNothing) {
    const GetSelfReply before = Self();
    const auto jobs = Call(JobService::GetJobList).job_list;
    for (const JobStatus* job : {&jobs[0], &jobs[1]}) {
        Call(JobService::StartJob, StartJobArgs{job->mst_job_id});
        EXPECT_EQ(Self().vitality, before.vitality - job->vitality_cost);
    }
    const int rest = Self().vitality;
    const auto start = [&](LiveCourse course, int tickets) {
        Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 1, .course = course, .live_ticket = tickets});
        return std::pair(rest - Self().vitality, before.live_ticket - Self().live_ticket);
    };
    EXPECT_EQ(start(LiveCourse::TwoMixHorizontal, 0), std::pair(10, 0));
    EXPECT_EQ(start(LiveCourse::FourMix, 0), std::pair(15, 0));
    EXPECT_EQ(start(LiveCourse::TwoMixHorizontal, 10), std::pair(0, 10));
    EXPECT_EQ(start(LiveCourse::TwoMixHorizontal, 0), std::pair(10, 0));
    Call(LiveService::BreakSong, BreakSongArgs{.seconds = 5});  // the player has left the live after five seconds, so it stays paid
    EXPECT_EQ(start(LiveCourse::TwoMixHorizontal, 0), std::pair(20, 0));
    Call(LiveService::BreakSong);  // the client has no record of the live, so its price is given back
    EXPECT_EQ(Self().vitality, rest - 10);
    Call(JobService::CancelJob);
    EXPECT_EQ(Self().vitality, before.vitality - 10);
    const StartRehearsalArgs rehearsal{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::TwoMixHorizontal};
    for (int i = 0; i < 2; ++i) Call(LiveService::StartRehearsal, rehearsal);
    Call(LiveService::BreakRehearsal);
    EXPECT_EQ(Self().money, before.money);
}

// Older servers stored the payments for running lives and jobs under other names in the player's file.
TEST_F(StandInServer, WhatIsUnderWayDuringAnUpdateKeepsItsPrice) {
    const StartSongArgs song{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::FourMix};
    const struct {
        StartSongArgs start;
        const char* earlier;
    } cases[] = {{song, R"("live_vitality":15,"live_ticket_count":0,"running_job":1,"job_vitality":10,)"},
                 {{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::TwoMixHorizontal, .live_ticket = 10},
                  R"("live_vitality":0,"live_ticket_count":1,"running_job":1,"job_vitality":10,)"}};
    for (const auto& [start, earlier] : cases) {
        const GetSelfReply before = Self();
        Call(LiveService::StartSong, start);
        const std::string job = Call(JobService::StartJob, StartJobArgs{1}).token;
        server.reset();
        const std::string file = Files::Join(state, user + ".json");
        ASSERT_TRUE(Files::Replace(file, Files::Read(file).value().insert(1, earlier)));
        Start();
        LogIn();
        EXPECT_EQ(Self().vitality, before.vitality - (start.live_ticket ? 10 : 25));
        Call(LiveService::BreakSong);
        Call(JobService::CancelJob);
        EXPECT_EQ(std::pair(Self().vitality, Self().live_ticket), std::pair(before.vitality, before.live_ticket));
        Call(JobService::FinishJob, FinishJobArgs{job}, Error::JobAlreadyFinished);
    }
}

// After a restart, the client encrypts the same report to other bytes. The server recognises it by the job's token.
TEST_F(StandInServer, AJobEndsOnceAndIsToldAgain) {
    const FinishJobArgs end{Call(JobService::StartJob, StartJobArgs{1}).token};
    const auto told = Json::Write(Call(JobService::FinishJob, end));
    const auto self = Json::Write(Self());
    LogIn();
    EXPECT_EQ(Json::Write(Call(JobService::FinishJob, end)), told);
    const auto exp = Self().exp;
    EXPECT_EQ(exp, Json::Read<GetSelfReply>(self).exp);
}

// The list holds only unread mails. If the player reads some of them, the next page must not skip others.
TEST_F(StandInServer, APageGoesOnBehindTheLastMailThatWasTold) {
    ASSERT_TRUE(server->Order("time now+20d"));
    LogIn();
    GetMailListArgs args{.mail_state = MailState::Unread};
    const auto all = [&] {
        std::set<std::string> ids;
        GetMailListArgs next{.mail_state = MailState::Unread};
        do {
            const auto page = Call(MailService::GetMailList, next);
            for (const MailStatus& mail : page.mail_list) EXPECT_TRUE(ids.insert(mail.mail_id).second);
            next.cursor = page.cursor;
        } while (!next.cursor.empty());
        return ids;
    };
    const std::set<std::string> unread = all();
    ASSERT_GT(unread.size(), 16u);
    std::set<std::string> seen;
    do {
        const auto page = Call(MailService::GetMailList, args);
        for (const MailStatus& mail : page.mail_list) {
            EXPECT_TRUE(seen.insert(mail.mail_id).second);
            Call(MailService::ReadMail, ReadMailArgs{mail.mail_id});
        }
        args.cursor = page.cursor;
    } while (!args.cursor.empty());
    EXPECT_EQ(seen, unread);
}

TEST_F(StandInServer, StaminaGrowsAtTheSamePaceWhateverIsSpent) {
    const auto spend = [&] {
        Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::TwoMixHorizontal});
        Call(LiveService::BreakSong, BreakSongArgs{.seconds = 1});
    };
    spend();
    const GetSelfReply before = Self();
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(server->Order(Format("time now+{0}s", before.auto_recover_interval * 2 / 3)));
        spend();
    }
    EXPECT_EQ(Self().vitality, before.vitality - 20 + 1);
}

TEST_F(StandInServer, JobsOfTheDaysTypeBringMoreCrystals) {
    constexpr int Crystal = 31;
    const auto jobs = Call(JobService::GetJobList).job_list;
    for (int day = 0; day < 4; ++day) {
        const IdolType today = Call(GameSettingService::GetItemDays).item_day_list[0].idol_type;
        for (const IdolType type : {today, IdolType(1 + int(today) % 4)}) {
            const auto job = std::ranges::find(jobs, type, &JobStatus::idol_type);
            ASSERT_NE(job, jobs.end());
            const auto result = Call(JobService::FinishJob, FinishJobArgs{Call(JobService::StartJob, StartJobArgs{job->mst_job_id}).token});
            const bool hasMore = std::ranges::any_of(result.result_drop_reward.drop_reward_box_list, [&](const auto& box) {
                return box.drop_reward_item.mst_item_id == Crystal - 1 + int(type) && box.drop_reward_item.amount == job->vitality_cost / 3;
            });
            EXPECT_EQ(hasMore, type == today);
        }
        server->Order("time today+1d1h");
    }
}

TEST_F(StandInServer, PresentsAreTakenOnceAndWaitForRoom) {
    const auto presents = [&](GetPresentListArgs args = {}) { return Call(PresentService::GetPresentList, args).present_list; };
    const auto take = [&](std::vector<std::string> ids) { return Call(PresentService::ReceivePresent, ReceivePresentArgs{ids}).present_list; };
    const auto all = presents();
    const auto tickets = std::ranges::find_if(all, [](auto& present) { return present.item.item_type == ItemType::LiveTicket; });
    ASSERT_NE(tickets, all.end());
    const int held = Self().live_ticket;
    for (int i = 0; i < 2; ++i) {  // the second time, as if the client had lost the first reply
        EXPECT_EQ(take({tickets->present_id})[0].present_state, PresentState::Received);
        EXPECT_EQ(Self().live_ticket, held + tickets->amount);
    }
    EXPECT_EQ(presents().size(), all.size() - 1);

    // The presents come in pages, the newest first.
    const auto first = Call(PresentService::GetPresentList, GetPresentListArgs{.limit = 5});
    ASSERT_EQ(first.present_list.size(), 5u);
    EXPECT_EQ(first.present_list[0].present_id, all[0].present_id);
    EXPECT_EQ(presents({.cursor = first.cursor}).size(), all.size() - 6);

    // What exceeds the player's limits stays in the box.
    const GetSelfReply self = Self();
    for (const PresentStatus& present : presents({.present_filter_type = PresentFilterType::Money})) {
        const bool hasRoom = self.money + present.amount <= self.max_money;
        EXPECT_EQ(take({present.present_id})[0].present_state, hasRoom ? PresentState::Received : PresentState::OverLimited);
    }

    // Only expired presents are lost.
    const auto rest = presents();
    const auto [fleeting, lasting] = std::ranges::minmax_element(rest, {}, &PresentStatus::end_date);
    server->Order("time now+4d");
    presents();  // like a client whose player scrolls on
    const auto taken = take({fleeting->present_id, lasting->present_id});
    ASSERT_EQ(taken.size(), 1u);
    EXPECT_EQ(taken[0].present_id, lasting->present_id);
    Call(PresentService::ReceivePresent, ReceivePresentArgs{{fleeting->present_id}}, Error::PresentExpired);
}

TEST_F(StandInServer, StoriesRewardTheirFirstReadingAndReleaseTheNext) {
    const auto read = [&](Chapter chapter, int errorCode = 0) {
        return Call(StoryService::FinishMainStory, FinishMainStoryArgs{1, chapter}, errorCode);
    };
    for (int show = 0; show < 6 && Self().level < 3; ++show) {
        Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 2, .course = LiveCourse::TwoMixHorizontal});
        Call(LiveService::FinishSong, FinishSongArgs{});
    }
    const int jewels = Jewels();
    read(Chapter::Live, Error::Story);
    EXPECT_TRUE(read(Chapter::Prologue).is_release_next);
    const int gained = Jewels() - jewels;
    EXPECT_GT(gained, 0);
    EXPECT_FALSE(read(Chapter::Prologue).is_release_next);
    EXPECT_EQ(Jewels(), jewels + gained);
    EXPECT_EQ(read(Chapter::Live).next_chapter, int(Chapter::Blog));
    Call(LumethService::FinishContact, {.lumeth_contact_category_type = LumethContactCategoryType::MainStory, .mst_lumeth_main_story_id = 1});
    const std::map<int, int> done{{33, 2}, {113, 1}};  // mission 33 counts stories, 113 talks; a story told at home is also a talk
    for (const auto& schedule : Call(MissionService::GetMissionList).mission_schedule_list)
        for (const MissionStatus& mission : schedule.mission_list)
            if (done.contains(mission.mst_mission_id)) EXPECT_EQ(mission.progress, done.at(mission.mst_mission_id));

    Start();
    LogIn();  // adds stories that are new in the game, and keeps the others
    const auto stories = Call(StoryService::GetStoryList).main_story_list;
    EXPECT_TRUE(stories.at(1).is_read);
    EXPECT_TRUE(stories.at(2).is_released);
    EXPECT_TRUE(stories.at(3).is_released) << "the next chapter waits for the show, its level and its song alone";
    for (const MainStoryStatus& story : stories)
        EXPECT_GE(story.mst_idol_id_list.size(), 5u) << "nobody can play the live of story " << story.mst_main_story_id;
    const auto room = Call(LumethService::GetLumeth).lumeth.room_list.at(0);
    EXPECT_EQ(room.balloon.resource_id, "main_intro_002") << "a blog that hasn't been read mustn't hide the next chapter";
}

TEST_F(StandInServer, StoriesOfJobsTellHowOthersHaveAnswered) {
    std::map<std::string, int> counts;
    bool isCounted = false;
    for (int job = 1; job <= 200 && !isCounted; ++job) {
        ASSERT_TRUE(server->Order("time now+" + std::to_string(2 * job) + "h"));  // restores stamina
        const auto begun = Call(JobService::StartJob, StartJobArgs{1});
        ASSERT_EQ(begun.answer_list.empty(), !begun.is_chance);
        FinishJobArgs end{begun.token};
        if (begun.is_chance) {
            const JobAnswerStatus& answer = begun.answer_list[0];
            EXPECT_EQ(answer.answer_key, begun.adv_scenario_id + "_choice1_1");
            EXPECT_GT(answer.count, 0);
            const auto [known, isNew] = counts.emplace(answer.answer_key, answer.count);
            if (!isNew) EXPECT_EQ(answer.count, known->second + 1) << "the player's own answer counts, too";
            isCounted = !isNew;
            end.answer_key_list = {answer.answer_key};
        }
        const auto result = Call(JobService::FinishJob, end);
        EXPECT_EQ(result.result_user.after_lumeth_fan - result.result_user.before_lumeth_fan,
                  result.result_idol.after_fan - result.result_idol.before_fan);
    }
    EXPECT_TRUE(isCounted);
}

TEST_F(StandInServer, EachRoomHasATalkADayAndTenFillTheGauge) {
    int gauge = 0, full = 0;
    const auto held = [&] {  // the sum of money and items
        int sum = Self().money;
        for (const ItemStatus& item : Call(ItemService::GetItemList).item_list) sum += item.amount;
        return sum;
    };
    for (int day = 1; day <= 4; ++day) {
        std::set<int> idols;
        for (const LumethRoomStatus& room : Call(LumethService::GetLumeth).lumeth.room_list) {
            const BalloonStatus& talk = room.balloon;
            for (const RoomIdolStatus& idol : talk.room_idol_list)
                EXPECT_TRUE(idols.insert(idol.mst_idol_id).second) << "in two rooms: " << idol.mst_idol_id;
            if (talk.lumeth_contact_category_type != LumethContactCategoryType::Constant) continue;
            int due = held();
            const FinishContactArgs args{
                .lumeth_contact_category_type = talk.lumeth_contact_category_type,
                .mst_lumeth_contact_id = talk.mst_lumeth_contact_id,
            };
            const auto reply = Call(LumethService::FinishContact, args);
            EXPECT_EQ(reply.before_produce_gauge, gauge);
            EXPECT_EQ(reply.after_produce_gauge, gauge + 10);
            EXPECT_EQ(!reply.produce_gauge_max_drop_reward.drop_reward_box_list.empty(), gauge + 10 >= 100);
            EXPECT_EQ(std::ranges::count(reply.lumeth.room_list, room.mst_room_id, &LumethRoomStatus::mst_room_id), 0)
                << "the game draws who is there now";
            for (const auto* drop : {&reply.contact_drop_reward, &reply.produce_gauge_max_drop_reward})
                for (const auto& box : drop->drop_reward_box_list) due += box.drop_reward_item.amount;
            EXPECT_EQ(held(), due) << "all that is told is there, and nothing else";
            full += gauge + 10 >= 100;
            gauge = (gauge + 10) % 100;
            EXPECT_EQ(Call(LumethService::FinishContact, args).after_produce_gauge, gauge) << "once a day";
        }
        server->Order("time now+" + std::to_string(day) + "d");
    }
    EXPECT_EQ(full, 1);
}

TEST_F(StandInServer, ATalkOverMidnightIsWithWhomItBegan) {
    const auto talker = [](const LumethStatus& lumeth, int talk) {
        const auto room = std::ranges::find(lumeth.room_list, talk, [](const LumethRoomStatus& one) { return one.balloon.mst_lumeth_contact_id; });
        return room == lumeth.room_list.end() ? 0 : room->balloon.room_idol_list.at(0).mst_idol_id;
    };
    constexpr int Talk = 3;
    const int idol = talker(Call(LumethService::GetLumeth).lumeth, Talk);
    ASSERT_NE(idol, 0);
    ASSERT_TRUE(server->Order("time today+1d1m"));
    const auto reply = Call(LumethService::FinishContact, {.mst_lumeth_contact_id = Talk});
    EXPECT_EQ(reply.result_idol_list.at(0).mst_idol_id, idol);
    const int next = talker(reply.lumeth, Talk);
    EXPECT_TRUE(next != 0 && next != idol) << "the new day has its own";
}

// A player who hasn't finished the tutorial yet.
struct NewPlayer : StandInServer {
    void SetUp() override {
        StandInServer::SetUp();
        server.reset();
        server.emplace(Server::Options{.texts = Files::Join(Files::BuiltInFolder(), "server"),
                                       .bundles = Files::Join(Files::TemporaryFolder(), "bundles"),
                                       .state = state,
                                       .hasTutorial = true,
                                       .seed = 1});
        ASSERT_TRUE(server->Order("time season+17d5h"));
        const auto account = Call(AuthService::Register);
        user = account.user_id, secret = account.secret;
        LogIn();
    }
    int JobMissions() {  // the number of daily and weekly missions that lead to jobs
        int count = 0;
        for (const auto& schedule : Call(MissionService::GetMissionList).mission_schedule_list)
            if (schedule.mission_type == MissionType::Daily || schedule.mission_type == MissionType::Weekly)
                count += int(std::ranges::count(schedule.mission_list, "JobSelect", &MissionStatus::jump_type));
        return count;
    }
};

// Five lives, two talks and the present box every evening: stamina and tickets suffice, and stories last for more than a week.
TEST_F(NewPlayer, HasAFortnightOfEvenings) {
    constexpr int Days = 14, Lives = 5, TenDraws = 2500;
    int draws = 0, lastStory = 0;
    Call(TutorialService::FinishTutorial, FinishTutorialArgs{"Sora", "", IdolType::Fairy});
    for (int day = 1; day <= Days; ++day) {
        LogIn();
        Call(LoginBonusService::ExecuteLoginBonus);
        Call(LumethService::GetLumeth);
        for (int talk = 1; talk <= 2; ++talk) Call(LumethService::FinishContact, FinishContactArgs{.mst_lumeth_contact_id = talk});
        auto songs = Call(SongService::GetSongList).song_list;
        std::erase_if(songs, [](const SongStatus& song) { return song.song_type == SongType::Event; });
        for (int live = 0; live < Lives; ++live) {
            const int song = songs[size_t(day * Lives + live) % songs.size()].mst_song_id;
            const CourseStatus course = Call(SongService::GetCourse, GetCourseArgs{song, LiveCourse::FourMix}).course;
            StartSongArgs start{.unit_num = 1, .mst_song_id = song, .course = LiveCourse::FourMix};
            if (Self().vitality < course.cost) start.live_ticket = course.cost;
            Call(LiveService::StartSong, start);
            server->Order("time now+3m");
            Call(LiveService::FinishSong, FinishSongArgs{.score = course.appeal, .score_rank = 3, .combo = 60});
        }
        for (bool isRead = true; std::exchange(isRead, false);)
            for (const MainStoryStatus& story : Call(StoryService::GetStoryList).main_story_list)
                if (story.is_released && !story.is_read) {
                    Call(StoryService::FinishMainStory, FinishMainStoryArgs{story.mst_main_story_id, story.chapter});
                    isRead = true, lastStory = day;
                }
        Call(MissionService::FinishPanelMission);
        ReceivePresentArgs presents;
        for (const PresentStatus& present : Call(PresentService::GetPresentList).present_list) presents.id_list.push_back(present.present_id);
        for (const PresentStatus& present : Call(PresentService::ReceivePresent, presents).present_list)
            EXPECT_EQ(present.present_state, PresentState::Received) << "no room on day " << day;
        if (Jewels() >= TenDraws)
            ++draws, Call(GashaService::CastGasha, CastGashaArgs{.currency_type = CurrencyType::Jewel, .times = 10, .mst_gasha_id = 1});
        if (day == 1) EXPECT_GE(Self().level, 3);
        server->Order("time today+1d5h");
    }
    EXPECT_GE(draws, 2);
    EXPECT_GT(lastStory, 7);
    EXPECT_GT(Self().level, 10);
    EXPECT_LT(Self().level, 20);
    EXPECT_EQ(JobMissions(), 2);
    EXPECT_LT(Self().money, 300'000);
}

// The client computes the result of the tutorial's live itself, so the server must grant the same.
TEST_F(NewPlayer, HasWhatTheFirstResultTells) {
    const GetSelfReply before = Self();
    Call(TutorialService::FinishTutorial, FinishTutorialArgs{"Sora", "", IdolType::Angel});
    const GetSelfReply after = Self();
    EXPECT_EQ(std::tuple(after.level, after.lumeth_fan, after.money - before.money, after.live_ticket - before.live_ticket),
              std::tuple(2, 111, 2000, 45));
    const auto reply = Call(IdolService::GetIdolList);
    const auto first = std::ranges::max_element(reply.idol_list, {}, &IdolStatus::fan);
    EXPECT_EQ(std::tuple(first->idol_type, first->fan, first->affection), std::tuple(IdolType::Angel, 37, 50));
    EXPECT_EQ(JobMissions(), 0);  // jobs aren't open yet
    EXPECT_TRUE(Call(SongService::GetSongList).song_list.front().is_played);
    for (const MemorialStatus& memorial : reply.memorial_list)
        if (memorial.mst_idol_id == first->mst_idol_id) EXPECT_TRUE(memorial.is_released);
}

TEST_F(StandInServer, ServesContentByItsTags) {
    const std::string folder = Files::Join(Files::TemporaryFolder(), "bundles");
    Files::CreateFolder(folder);
    Files::Replace(Files::Join(folder, "catalogue"), "first");
    const auto version = [&] { return Call(AssetService::GetAssetVersion).asset_version; };
    const std::string first = version();
    ContentFiles files(folder);
    EXPECT_EQ(files.Find("catalogue")->bytes, "first");
    EXPECT_EQ(files.Find("catalogue")->tag, first);
    EXPECT_FALSE(files.Find("../standin-players"));
    EXPECT_FALSE(files.Find("missing"));
    Files::Replace(Files::Join(folder, "catalogue"), "second");
    EXPECT_NE(version(), first);
    EXPECT_NE(files.Find("catalogue")->tag, first);
}

TEST(Faults, AreOrderedAndUsedUp) {
    Faults faults;
    for (const char* wrong : {"", "fail", "fail x", "fail x maybe", "fail x 500 often", "fail x slow:0", "break x 500"})
        EXPECT_FALSE(faults.Order(wrong)) << wrong;
    ASSERT_TRUE(faults.Order("fail a 500 2"));
    ASSERT_TRUE(faults.Order("fail * -41000 always"));
    EXPECT_FALSE(faults.Take("b"));
    EXPECT_EQ(faults.Take("a")->number, 500);
    EXPECT_EQ(faults.Take("a")->number, 500);
    EXPECT_FALSE(faults.Take("a"));
    for (int i = 0; i < 3; ++i) EXPECT_EQ(faults.TakeError("a")->number, -41000);
    ASSERT_TRUE(faults.Order("fail nothing"));
    EXPECT_FALSE(faults.TakeError("a"));
}
