/*
 * Orders faults from the test server and checks where the player ends, how often a call was tried,
 * and that lists and jewels stay right. Calls of ConnectionManager run as routines, frame by
 * frame, with popups answered in between. Play reduces a call to one word: reply, screen if the
 * caller goes on without a reply, or title if it doesn't go on at all. Orders for
 * MakeCacheBatchRequest hit the refresh of the cached lists, which follows a call or runs by
 * itself.
 */
#include <algorithm>

#include "engine/link/HttpRequest.h"
#include "tests/scenes/ServerScene.h"
#include "wire/ErrorCodes.h"

using namespace Ovra;
using namespace Ovra::Connection;
using Kept = Ovra::Connection::Connection::MakeCacheFlag;

struct Failures : ServerScene {
    // Makes a call, and answers its popups like a player: retries if that is offered, unless givesUp is set.
    template <class F>
    std::string Play(F send, bool givesUp = false) {
        // This word stays if the caller never resumes. A jump to the title requires just that, and
        // the exchange below checks it while putting title in its place.
        std::string end = "nobody";
        const auto manager = ConnectionManager::Instance();
        const RoutineHandle run = manager->StartRoutine(Call(*manager, std::move(send), &end));
        for (int i = 0; i < 6000 && run.IsRunning(); ++i) {
            Frames(1);
            AnswerPopups(givesUp);
        }
        Frames(5);  // a jump to the title begins with the next frame
        Settle();
        if (Current() == ViewType::Title) EXPECT_EQ(std::exchange(end, "title"), "nobody");  // the caller must not continue
        return end;
    }
    template <class F>
    static Routine Call(ConnectionManager& manager, F send, std::string* end) {
        *end = co_await manager.Request(std::move(send)) ? "reply" : "screen";
    }
    static Sent<CastGashaReply> Draw(Ovra::Connection::Connection& connection) {
        return connection.CastGasha({.currency_type = CurrencyType::Jewel, .times = 1, .mst_gasha_id = 1});
    }
};

// Whatever happens to a call, the player ends on a screen that takes touches.
TEST_F(Failures, AllEndOnAScreen) {
    struct Case {
        const char* how;
        const char* end;
        int tries;
    };
    // The last number counts how often the call reached the server, the first time included: drop
    // fails once and succeeds at the second try, and drop always ends after 1 + 3. A lasting 401
    // gets one repeat, then the title.
    constexpr Case cases[] = {
        {"drop", "reply", 2},        {"drop always", "screen", 4},  // three retries are offered
        {"lost", "reply", 2},        {"401", "reply", 2},          {"401 always", "title", 2}, {"500", "reply", 2},
        {"503 always", "screen", 4}, {"maintenance", "title", 1},  {"cut", "reply", 1},        {"broken", "reply", 2},
        {"empty", "reply", 2},       {"-43800", "title", 1},       {"-43901", "screen", 1},
    };
    for (const Case& item : cases) {
        SCOPED_TRACE(item.how);
        // Ends the order of the case before, since one with always would otherwise still hold.
        server->Order("fail nothing");
        ASSERT_TRUE(server->Order(std::string("fail UserService.GetSelfProfile ") + item.how));
        server->TakeLog();
        EXPECT_EQ(Play(&ServerCalls::GetSelfProfile), item.end);
        EXPECT_EQ(std::ranges::count(server->TakeLog(), "UserService.GetSelfProfile"), item.tries);
        EXPECT_EQ(UIManager::Instance()->TouchLockCount(), 0);
        // Play looks at the current screen, so a title left over from this case would be taken for
        // the end of the next one.
        if (Current() == ViewType::Title) ViewManager::Instance()->JumpView(ViewType::Friend);
        Settle();
    }
}

TEST_F(Failures, WhoNeedsAReplyGoesOnWithOneAlone) {
    const auto ask = [](ConnectionManager& manager, bool& hasReply, bool& goesOn) -> Routine {
        // The function tells Require which failures it should handle itself. For LoungeUnattached
        // it returns false, so the caller resumes without a reply; after the other lasting
        // failures here it doesn't resume.
        hasReply = bool(co_await manager.Require(&ServerCalls::GetSelfProfile, [](int code) { return code != Error::LoungeUnattached; }));
        goesOn = true;
    };
    const struct {
        std::string how;
        bool hasReply, goesOn;
    } cases[] = {{"drop", true, true},
                 {"drop always", false, false},
                 {"-43901", false, false},
                 {std::to_string(int(Error::LoungeUnattached)), false, true}};  // an error that the caller handles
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

// However the connection fails, a draw is paid for only once.
TEST_F(Failures, WhatIsDoneIsToldAndPaidForOnce) {
    Finish(ConnectionManager::Instance()->Refresh(Kept::All));
    int jewels = UserData::Instance()->Jewel();
    // Six failures outlast the four tries that a profile call gets in AllEndOnAScreen, so a draw
    // is retried for longer. The last fault strikes after the draw itself, when the lists are
    // fetched.
    for (const char* fault : {"GashaService.CastGasha lost 6", "GashaService.CastGasha drop 6", "MakeCacheBatchRequest drop 6"}) {
        SCOPED_TRACE(fault);
        ASSERT_TRUE(server->Order(std::string("fail ") + fault));
        EXPECT_EQ(Play(Draw), "reply");
        // The expected count goes down by 250 in each pass, so a second payment for the same draw
        // would show at once.
        EXPECT_EQ(UserData::Instance()->Jewel(), jewels -= 250);
    }
    ASSERT_TRUE(server->Order("fail GashaService.CastGasha lost always"));
    EXPECT_EQ(Play(Draw, true), "title");
}

// A closed service doesn't lock players out, but the client requests the player's lists until the server sends them.
TEST_F(Failures, ARefusedListIsNeverTakenForAnEmptyOne) {
    for (const char* list : {"CardService.GetCardList -41800", "UnitService.GetUnitList -43800", "JobService.GetJobList -42700 always"})
        ASSERT_TRUE(server->Order(std::string("fail ") + list));
    const RoutineHandle login = ConnectionManager::Instance()->StartRoutine(ConnectionManager::Instance()->Refresh(Kept::All));
    for (int i = 0; i < 6000 && login.IsRunning(); ++i) {
        Frames(1);
        AnswerPopups();
    }
    EXPECT_FALSE(Server().cache.getCardListReply->card_list.empty());
    EXPECT_FALSE(Server().cache.getUnitListReply->unit_list.empty());
    // Null means that the list was not received; a reply with an empty list would say that there
    // are no jobs.
    EXPECT_FALSE(Server().cache.getJobListReply);

    // If a list is refused after a call that changes it, the old one stays until the next call.
    const int jewels = UserData::Instance()->Jewel();
    ASSERT_TRUE(server->Order("fail JewelService.GetJewel -42600"));
    EXPECT_EQ(Play(Draw), "reply");
    // The draw is paid for, but the kept count lags behind until the next call fetches the jewels
    // again.
    EXPECT_EQ(UserData::Instance()->Jewel(), jewels);
    EXPECT_EQ(Play(&ServerCalls::GetSelfProfile), "reply");
    EXPECT_EQ(UserData::Instance()->Jewel(), jewels - 250);
}

// If a call of a closed screen or a background call fails, no popup appears.
TEST_F(Failures, ListsThatNobodyWaitsForComeWithTheNextCall) {
    const auto manager = ConnectionManager::Instance();
    Finish(manager->Refresh(Kept::All));
    const auto& kept = Server().cache;
    // These hold the present replies, so equal pointers later mean that nothing was replaced.
    const auto jewels = kept.getJewelReply;
    const auto items = kept.getItemListReply;
    // One drop is for the lists after the draw, the other for the background refresh.
    ASSERT_TRUE(server->Order("fail MakeCacheBatchRequest drop 2"));
    bool isDrawn = false;
    // The callback runs when the draw has its reply but the new lists are not there yet. Stopping
    // the routine at that moment is what a closing screen does.
    RoutineHandle draw = manager->StartRoutine(manager->Request(Draw, {}, [&](auto&) { isDrawn = true; }));
    for (int i = 0; i < 600 && !isDrawn; ++i) Frames(1);
    draw.Stop();
    Finish(manager->TryRefresh(Kept::ItemList));
    for (int i = 0; i < 600 && Server().IsConnection(); ++i) Frames(1);
    Frames(5);
    EXPECT_TRUE(Scenes::FindAll<CommonPopupWindow>().empty());
    EXPECT_EQ(kept.getJewelReply, jewels);
    EXPECT_EQ(kept.getItemListReply, items);

    // The next call brings the missing lists, even while a background call waits for a list of its own.
    ASSERT_TRUE(server->Order("fail MakeCacheBatchRequest silent"));
    // This background call meets the silent fault and gets no answer, so the request below has to
    // fetch the two missing lists in a batch of its own.
    manager->StartRoutine(manager->TryRefresh(Kept::BannerList));
    Finish(manager->Request(&ServerCalls::GetSelfProfile));
    EXPECT_NE(kept.getJewelReply, jewels);
    EXPECT_NE(kept.getItemListReply, items);
}

// Another call may have taken over the request for the missing list, and get no answer. A retry then requests the list again.
TEST_F(Failures, WhoTriesAgainEndsWithHerLists) {
    const auto manager = ConnectionManager::Instance();
    Finish(manager->Refresh(Kept::All));
    const auto items = Server().cache.getItemListReply;
    ASSERT_TRUE(server->Order("fail MakeCacheBatchRequest drop"));
    const RoutineHandle first = manager->StartRoutine(manager->Refresh(Kept::ItemList));
    // The popup of the first refresh stays unanswered until the second call has sent its batch.
    for (int i = 0; i < 600 && Scenes::FindAll<CommonPopupWindow>().empty(); ++i) Frames(1);
    ASSERT_TRUE(server->Order("fail MakeCacheBatchRequest silent"));
    const RoutineHandle second = manager->StartRoutine(manager->Request(&ServerCalls::GetSelfProfile));
    // Once this batch is in the log, the second call has taken over the missing item list, and by
    // the silent order it waits for an answer in vain. Only then is the popup answered with a
    // retry.
    for (int i = 0; i < 600 && !std::ranges::count(server->TakeLog(), "MakeCacheBatchRequest_GetSelfProfile"); ++i) Frames(1);
    for (int i = 0; i < 600 && first.IsRunning(); ++i) {
        AnswerPopups();
        Frames(1);
    }
    EXPECT_TRUE(first.IsDone());
    // The second call is still waiting, so the new item list must have come from the first one's
    // retry.
    EXPECT_TRUE(second.IsRunning());
    EXPECT_NE(Server().cache.getItemListReply, items);
}

TEST_F(Failures, AListAskedForBeforeAChangeDoesNotTakeItBack) {
    const auto manager = ConnectionManager::Instance();
    Finish(manager->Refresh(Kept::All));
    const int jewels = UserData::Instance()->Jewel();
    ASSERT_TRUE(server->Order("fail MakeCacheBatchRequest slow:40000"));
    // This refresh is still under way while the draw takes its 250 jewels. Its late answer belongs
    // to the time before the draw and must not replace the newer count.
    const RoutineHandle early = manager->StartRoutine(manager->Refresh(Kept::CardList | Kept::Jewel));
    Finish(manager->Request(Draw));
    EXPECT_TRUE(early.IsRunning());
    for (int i = 0; i < 6000 && early.IsRunning(); ++i) Frames(1);
    EXPECT_EQ(UserData::Instance()->Jewel(), jewels - 250);
}

TEST_F(Failures, ThePopupLeadsToTheTitleAlsoWhenNobodyWaitsForIt) {
    server->Order("fail UserService.GetSelfProfile -43800");
    const auto manager = ConnectionManager::Instance();
    RoutineHandle run = manager->StartRoutine(manager->Request(&ServerCalls::GetSelfProfile));
    for (int i = 0; i < 600 && Scenes::FindAll<CommonPopupWindow>().empty(); ++i) Frames(1);
    // The popup outlives the routine that caused it, and answering it must still lead to the
    // title.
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
    // Both calls are sent before either is waited for, so both meet their 401. The log must then
    // hold a single login, after which both requests end with 200.
    const RequestHandle first = Server().GetSelfProfile(), second = Server().CancelJob();
    const auto a = Server().StartRoutine(Server().StartConnectionCoroutine(first));
    Finish(Server().StartConnectionCoroutine(second));
    for (int i = 0; i < 600 && a.IsRunning(); ++i) Frames(1);
    EXPECT_EQ(first->Response()->status, 200);
    EXPECT_EQ(second->Response()->status, 200);
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "AuthService.Login"), 1);
    EXPECT_FALSE(Server().IsConnection());
}
