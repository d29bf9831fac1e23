#include "engine/core/DateTime.h"
#include "frame/data/TimeUtility.h"
#include "net/Connection.h"
#include "net/UserData.h"
#include "tests/support/Recorder.h"
#include "wire/Account.h"
#include "wire/Items.h"

using namespace Ovra;

struct Stamina : World0 {
    void SetUp() override {
        World0::SetUp();
        connection = SceneObject::Create()->Add<Ovra::Connection::Connection>();
        user = SceneObject::Create()->Add<UserData>();
        TimeUtility::SetLastServerTime(now);
    }
    void Read(int secondsToFull, int interval = 300) {
        auto self = std::make_shared<Ovra::Connection::GetSelfReply>();
        self->max_vitality = 60;
        self->auto_recover_interval = interval;
        self->full_recover_date = TimeUtility::GetJsonTime(now.AddSeconds(secondsToFull));
        connection->cache.getSelfReply = self;
        user->Refresh();
    }
    std::string Shown() const { return std::to_string(user->Vitality()) + ", next in " + std::to_string(user->RecoverVitalityNextTime()); }

    const DateTime now{2024, 5, 1, 12};
    Ovra::Connection::Connection* connection;
    UserData* user;
};

TEST_F(Stamina, IsCountedFromTheTimeWhenItIsFull) {
    const std::tuple<int, int, const char*> cases[] = {
        {301, 300, "58, next in 2"},    {300, 300, "58, next in 1"},  {299, 300, "59, next in 300"}, {0, 300, "60, next in -1"},
        {-5000, 300, "60, next in -1"}, {90000, 300, "0, next in 1"}, {100, 0, "60, next in -1"},
    };
    for (const auto& [rest, interval, shown] : cases) {
        Read(rest, interval);
        EXPECT_EQ(Shown(), shown) << rest;
    }
}

// The header is redrawn when LastUpdateDateTime() changes, so each refresh must change it, even if the seconds to the next point are the same.
TEST_F(Stamina, ARefreshAlwaysCounts) {
    Read(299);
    const DateTime before = user->LastUpdateDateTime();
    Read(299 + 10 * 300);
    EXPECT_EQ(Shown(), "49, next in 300");
    EXPECT_NE(user->LastUpdateDateTime(), before);  // though the clock hasn't advanced
}

// Listeners redraw their buttons, so they must not be called each second, when the header refreshes.
TEST_F(Stamina, OnlyNewRepliesAreTold) {
    int told = 0;
    user->onChanged.Add([&] { ++told; });
    Read(299);
    user->Refresh();
    EXPECT_EQ(told, 1);
    connection->cache.getJewelReply = std::make_shared<Ovra::Connection::GetJewelReply>();
    user->Refresh();
    EXPECT_EQ(told, 2);
}

TEST_F(Stamina, GrowsWithTheFrames) {
    Read(301);
    Frames(3 * 60);
    EXPECT_EQ(user->Vitality(), 59);
}
