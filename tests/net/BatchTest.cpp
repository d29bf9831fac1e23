/*
 * Exercises MakeCache, which fetches the lists named by bit flags in one batch request and keeps
 * the replies for the FromCache getters. Refresh runs such a request to its end and returns the
 * error code, and Log shows which calls reached the test server since the log was last read.
 * Faults are ordered from the server, and an order must come before the Refresh that is to meet
 * it. Dates and versions that come with an answer are covered too, through the flags they raise on
 * the connection.
 */
#include "frame/data/TimeUtility.h"
#include "tests/scenes/ServerScene.h"
#include "wire/Account.h"
#include "wire/Items.h"

using namespace Ovra;
using Kept = Ovra::Connection::Connection::MakeCacheFlag;

struct BatchedCalls : ServerScene {
    int Refresh(uint32_t flag, std::string label = "") {
        // Starting at -1 tells a call that never set its result from one that succeeded with 0.
        int errorCode = -1;
        Finish(Server().MakeCache(flag, std::move(label), &errorCode));
        return errorCode;
    }
    // Each name is followed by a space, the last one too, hence the space at the end of the
    // expected texts. Reading empties the log.
    std::string Log() {
        std::string all;
        for (const std::string& call : server->TakeLog()) all += call + " ";
        return all;
    }
};

TEST_F(BatchedCalls, AsksInOneCallForWhatIsWanted) {
    EXPECT_EQ(Refresh(0x22), 0);  // bits without a meaning
    EXPECT_EQ(Log(), "MakeCacheBatchRequest ");
    EXPECT_EQ(Refresh(Kept::Jewel | Kept::Self | Kept::ItemList, "Login"), 0);
    EXPECT_EQ(Log(), "MakeCacheBatchRequest_Login UserService.GetSelf ItemService.GetItemList JewelService.GetJewel ");
    EXPECT_TRUE(Server().GetJewelFromCache());
    EXPECT_FALSE(Server().GetCardListFromCache());
    EXPECT_EQ(Refresh(Kept::All), 0);
    EXPECT_EQ(server->TakeLog().size(), 1u + 24);
    EXPECT_FALSE(Server().GetCardListFromCache()->card_list.empty());
}

// The next call requests a refused list again, as a service that was closed may be open by then.
TEST_F(BatchedCalls, WhatWasRefusedComesWithTheNext) {
    // In the first pass there is no job list yet, so a refusal leaves null. In the second, the
    // list fetched at the end of the first is still there and is kept.
    for (const bool isKept : {false, true}) {
        server->Order("fail JobService.GetJobList -42700");
        EXPECT_EQ(Refresh(Kept::All), 0);
        const auto jobs = Server().GetJobListFromCache();
        EXPECT_EQ(bool(jobs), isKept);
        Log();
        EXPECT_EQ(Refresh(Kept::Jewel), 0);
        EXPECT_EQ(Log(), "MakeCacheBatchRequest JobService.GetJobList JewelService.GetJewel ");
        // A new reply is a new object, so unequal pointers mean that the list was fetched anew,
        // although only the jewels were asked for.
        EXPECT_NE(Server().GetJobListFromCache(), jobs);
        EXPECT_EQ(Refresh(Kept::Jewel), 0);
        EXPECT_EQ(Log(), "MakeCacheBatchRequest JewelService.GetJewel ");
    }
}

TEST_F(BatchedCalls, WhatIsRefusedStaysAsItWas) {
    Refresh(Kept::Self | Kept::Jewel);
    const auto self = Server().GetSelfFromCache();
    const auto jewel = Server().GetJewelFromCache();
    server->Order("fail ItemService.GetItemList -40001");
    // The refused item list sets the result, yet the replies before and after it in the batch are
    // still taken over.
    EXPECT_EQ(Refresh(Kept::Self | Kept::ItemList | Kept::Jewel), -40001);
    EXPECT_NE(Server().GetSelfFromCache(), self);
    EXPECT_FALSE(Server().GetItemListFromCache());
    EXPECT_NE(Server().GetJewelFromCache(), jewel);

    const std::pair<const char*, int> cases[] = {{"drop", -11001}, {"503", -10901}, {"maintenance", -10503}, {"empty", -11003}, {"cut", 0}};
    for (const auto& [how, errorCode] : cases) {
        server->Order(std::string("fail MakeCacheBatchRequest ") + how);
        EXPECT_EQ(Refresh(Kept::Self), errorCode) << how;
    }
    server->Order("fail MakeCacheBatchRequest broken");
    EXPECT_LT(Refresh(Kept::Self), -11000);
}

// The headers of an answer tell what has changed on the server.
TEST_F(BatchedCalls, TheServerTellsOfANewDay) {
    auto& connection = Server();
    // The next login is due tomorrow, so a server clock two days ahead has passed it.
    connection.SetNextLoginDate(TimeUtility::GetJsonTime(TimeUtility::GetNowTime().AddDays(1)));
    Refresh(Kept::Self);
    EXPECT_FALSE(connection.changeDateFlag);
    server->Order("time now+2d");
    Refresh(Kept::Self);
    EXPECT_TRUE(connection.changeDateFlag);
    EXPECT_GT(TimeUtility::GetNowTime(), connection.GetNextLoginDate());

    EXPECT_FALSE(connection.updateMasterDataFlag);
    server->Order("data now+2d");  // this master data is newer than the latest login, but not released yet
    Refresh(Kept::Self);
    EXPECT_FALSE(connection.updateMasterDataFlag);
    server->Order("time now+5d");
    Refresh(Kept::Self);
    EXPECT_TRUE(connection.updateMasterDataFlag);
    Answer<Connection::LoginReply>(connection.Login());
    // Since this login the master data no longer counts as newer, so the flag, once cleared by
    // hand, stays down.
    Refresh(Kept::Self);
    connection.updateMasterDataFlag = false;
    Refresh(Kept::Self);
    EXPECT_FALSE(connection.updateMasterDataFlag);

    EXPECT_FALSE(connection.updateAssetFlag);
    Preferences::SetString("AssetVersion", "old");
    Refresh(Kept::Self);
    EXPECT_TRUE(connection.updateAssetFlag);
}
