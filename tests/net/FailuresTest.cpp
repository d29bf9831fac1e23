#include <algorithm>

#include "engine/link/HttpRequest.h"
#include "tests/scenes/ServerScene.h"
#include "wire/ErrorCodes.h"

using namespace Ovra;
using namespace Ovra::Connection;
using Kept = Ovra::Connection::Connection::MakeCacheFlag;

struct Failures : ServerScene {
    // Runs a call as a player would: trying again while that is offered, else taking the only way there is.
    template <class Reply>
    std::string Play(ConnectionManager::RequestFunc<Reply> send, uint32_t refreshes = 0) {
        std::string end = "screen";
        const auto answer = [&end](const Reply&) { end = "reply"; };
        const auto manager = ConnectionManager::Instance();
        const RoutineHandle run = manager->StartRoutine(manager->Request<Reply>(send, refreshes, answer));
        for (int i = 0; i < 6000 && run.IsRunning(); ++i) {
            Frames(1);
            AnswerPopups();
        }
        Frames(5);  // a way to the title begins with the next frame
        Settle();
        return Current() == ViewType::Title ? "title" : end;
    }
};

// Whatever happens to a call, the player ends on a screen that takes touches.
TEST_F(Failures, AllEndOnAScreen) {
    struct Case {
        const char* how;
        const char* end;
        int tries;
    };
    constexpr Case cases[] = {
        {"drop", "reply", 2},        {"drop always", "screen", 4},  // three more are offered
        {"lost", "reply", 2},        {"401", "reply", 2},           {"401 always", "title", 2},
        {"500", "reply", 2},         {"503 always", "screen", 4},   {"maintenance", "title", 1},
        {"cut", "reply", 1},         {"broken", "reply", 2},        {"empty", "reply", 2},
        {"-43800", "title", 1},      {"-43901", "screen", 1},
    };
    for (const Case& item : cases) {
        SCOPED_TRACE(item.how);
        server->Order("fail nothing");
        ASSERT_TRUE(server->Order(std::string("fail UserService.GetSelfProfile ") + item.how));
        server->TakeLog();
        EXPECT_EQ(Play<GetSelfProfileReply>([](auto& connection) { return connection.GetSelfProfile(); }), item.end);
        EXPECT_EQ(std::ranges::count(server->TakeLog(), "UserService.GetSelfProfile"), item.tries);
        EXPECT_EQ(UIManager::Instance()->TouchLockCount(), 0);
        if (Current() == ViewType::Title) ViewManager::Instance()->JumpView(ViewType::Friend);
        Settle();
    }
}

TEST_F(Failures, WhoNeedsAReplyGoesOnWithOneAlone) {
    const auto ask = [](ConnectionManager& manager, bool& hasReply, bool& goesOn) -> Routine {
        co_await manager.Require<GetSelfProfileReply>([](auto& connection) { return connection.GetSelfProfile(); }, 0, [&](auto&) { hasReply = true; },
                                                      [](int code) { return code != Error::LoungeUnattached; });
        goesOn = true;
    };
    const struct {
        std::string how;
        bool hasReply, goesOn;
    } cases[] = {{"drop", true, true}, {"drop always", false, false}, {"-43901", false, false},
                 {std::to_string(int(Error::LoungeUnattached)), false, true}};  // an answer that the caller knows
    for (const auto& item : cases) {
        SCOPED_TRACE(item.how);
        server->Order("fail nothing");
        ASSERT_TRUE(server->Order("fail UserService.GetSelfProfile " + item.how));
        bool hasReply = false, goesOn = false;
        const auto manager = ConnectionManager::Instance();
        const RoutineHandle run = manager->StartRoutine(ask(*manager, hasReply, goesOn));
        for (int i = 0; i < 6000 && run.IsRunning(); ++i) {
            Frames(1);
            AnswerPopups();
        }
        EXPECT_EQ(hasReply, item.hasReply);
        EXPECT_EQ(goesOn, item.goesOn);
        Settle();
    }
}

// An answer that is lost is asked for again. What has been given up is known when the player asks for the same once more.
TEST_F(Failures, NothingIsBoughtTwice) {
    Finish(ConnectionUtility::MakeCache(Kept::All, true, true, 3));
    const int jewels = UserData::Instance()->Jewel();
    server->TakeLog();
    const auto draw = [&] {
        const CastGashaArgs args{.currency_type = CurrencyType::Jewel, .times = 1, .mst_gasha_id = 1};
        return Play<CastGashaReply>([=](auto& connection) { return connection.CastGasha(args); });
    };

    server->Order("fail GashaService.CastGasha lost");
    EXPECT_EQ(draw(), "reply");
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "GashaService.CastGasha"), 2);
    Finish(ConnectionUtility::MakeCache(Kept::All, true, true, 3));
    EXPECT_EQ(UserData::Instance()->Jewel(), jewels - 250);

    server->Order("fail GashaService.CastGasha lost always");
    EXPECT_EQ(draw(), "screen");
    EXPECT_EQ(UserData::Instance()->Jewel(), jewels - 500);  // looked up
    server->Order("fail nothing");
    Answer<RecordTimeReply>(Server().RecordTime({"a screen that has been seen"}));
    Answer<SetUnitReply>(Server().SetUnit({}));  // as before each live
    Answer<ExecuteLoginBonusReply>(Server().ExecuteLoginBonus({}));
    for (const int paid : {500, 750}) {
        EXPECT_EQ(draw(), "reply");
        Finish(ConnectionUtility::MakeCache(Kept::All, true, true, 3));
        EXPECT_EQ(UserData::Instance()->Jewel(), jewels - paid);
    }
}

TEST_F(Failures, WhatALostAnswerHasChangedIsLookedUpOnceTheServerAnswers) {
    Finish(ConnectionUtility::MakeCache(Kept::All, true, true, 3));
    const int jewels = UserData::Instance()->Jewel();
    server->Order("fail * lost always");
    const CastGashaArgs args{.currency_type = CurrencyType::Jewel, .times = 1, .mst_gasha_id = 1};
    EXPECT_EQ(Play<CastGashaReply>([=](auto& connection) { return connection.CastGasha(args); }), "screen");
    EXPECT_EQ(UserData::Instance()->Jewel(), jewels);
    server->Order("fail nothing");
    EXPECT_EQ(Play<GetSelfProfileReply>([](auto& connection) { return connection.GetSelfProfile(); }), "reply");
    EXPECT_EQ(UserData::Instance()->Jewel(), jewels - 250);
}

// Four tries are lost; then the player closes the question, and the server answers again.
TEST_F(Failures, AReportIsSentOnceMoreByItself) {
    for (const char* how : {"lost", "drop"}) {
        server->Order(std::string("fail PresentService.ReceivePresent ") + how + " 4");
        EXPECT_EQ(Play<ReceivePresentReply>([](auto& connection) { return connection.ReceivePresent({}); }), "reply");
        server->Order(std::string("fail UserService.RecoverVitalityByJewel ") + how + " 4");
        EXPECT_EQ(Play<RecoverVitalityByJewelReply>([](auto& connection) { return connection.RecoverVitalityByJewel(); }), "screen");
    }
}

TEST_F(Failures, WhatIsDoneIsToldThoughItsListsDontCome) {
    Finish(ConnectionUtility::MakeCache(Kept::All, true, true, 3));
    const int jewels = UserData::Instance()->Jewel();
    server->Order("fail MakeCacheBatchRequest drop always");
    const CastGashaArgs args{.currency_type = CurrencyType::Jewel, .times = 1, .mst_gasha_id = 1};
    EXPECT_EQ(Play<CastGashaReply>([=](auto& connection) { return connection.CastGasha(args); }, Kept::Jewel), "reply");
    EXPECT_EQ(UserData::Instance()->Jewel(), jewels);
    server->Order("fail nothing");
    for (int i = 0; i < 1200 && UserData::Instance()->Jewel() == jewels; ++i) Frames(1);
    EXPECT_EQ(UserData::Instance()->Jewel(), jewels - 250);
}

TEST_F(Failures, WhatTheServerRefusesToTellIsNotAskedAfterEachCall) {
    server->Order("fail * lost always");
    EXPECT_EQ(Play<ReceivePresentReply>([](auto& connection) { return connection.ReceivePresent({}); }), "screen");
    server->Order("fail nothing");
    server->Order("fail EventService.GetEventLiveInfo -43800 always");
    server->TakeLog();
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Play<GetSelfProfileReply>([](auto& connection) { return connection.GetSelfProfile(); }), "reply");
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "MakeCacheBatchRequest"), 1);
}

TEST_F(Failures, ALoginAfterALostAnswerIsTheOnlyOne) {
    server->Order("fail * lost always");
    EXPECT_EQ(Play<ReceivePresentReply>([](auto& connection) { return connection.ReceivePresent({}); }), "screen");
    server->Order("fail nothing");
    server->TakeLog();
    Finish(ConnectionManager::Instance()->Request<LoginReply>([](auto& connection) { return connection.Login(); }, 0,
                                                              [](auto& reply) { ConnectionUtility::StoreLogin(reply); }));
    EXPECT_EQ(Play<GetSelfProfileReply>([](auto& connection) { return connection.GetSelfProfile(); }), "reply");
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "AuthService.Login"), 1);
}

TEST_F(Failures, ThePopupLeadsToTheTitleAlsoWhenNobodyWaitsForIt) {
    server->Order("fail UserService.GetSelfProfile -43800");
    const auto manager = ConnectionManager::Instance();
    RoutineHandle run = manager->StartRoutine(manager->Request<GetSelfProfileReply>([](auto& connection) { return connection.GetSelfProfile(); }));
    for (int i = 0; i < 600 && Scenes::FindAll<CommonPopupWindow>().empty(); ++i) Frames(1);
    run.Stop();
    for (int i = 0; i < 600 && !Scenes::FindAll<CommonPopupWindow>().empty(); ++i) {
        AnswerPopups();
        Frames(1);
    }
    Frames(5);
    Settle();
    EXPECT_EQ(Current(), ViewType::Title);
}

TEST_F(Failures, CallsThatExpireTogetherShareOneLogin) {
    server->Order("fail UserService.GetSelfProfile 401");
    server->Order("fail JobService.CancelJob 401");
    const RequestHandle first = Server().GetSelfProfile(), second = Server().CancelJob();
    const auto a = Server().StartRoutine(Server().StartConnectionCoroutine(first));
    Finish(Server().StartConnectionCoroutine(second));
    for (int i = 0; i < 600 && a.IsRunning(); ++i) Frames(1);
    EXPECT_EQ(first->Response()->status, 200);
    EXPECT_EQ(second->Response()->status, 200);
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "AuthService.Login"), 1);
    EXPECT_FALSE(Server().IsConnection());
}
