/*
 * Checks the notices that LocalPush schedules when the program pauses, and that none is left when
 * it resumes. A substitute for Notifications keeps the delay of each pending notice by its id.
 * SetUp fills the connection's cache with replies, and PauseAt sets the server's time and the
 * tickets' end before it reports the pause.
 */
#include "title/LocalPush.h"

#include <map>

#include "engine/device/Notifications.h"
#include "frame/data/TimeUtility.h"
#include "frame/data/UserSetting.h"
#include "net/Connection.h"
#include "tests/frame/Tables.h"
#include "wire/Account.h"
#include "wire/Items.h"
#include "wire/Missions.h"

using namespace Ovra;
using ID = LocalPush::ID;

namespace {

struct Waiting : Notifications {
    void Send(const Notification& notification) override { seconds[notification.id] = notification.seconds; }
    void Cancel(int id) override { seconds.erase(id); }
    // Static, because the test gives the object away to Replace() and keeps no pointer to it.
    static inline std::map<int, int> seconds;
};

}  // namespace

struct LocalPushTest : TableTest {
    void SetUp() override {
        TableTest::SetUp();
        Notifications::Replace(std::make_unique<Waiting>());
        Waiting::seconds.clear();
        setenv("TZ", "UTC", 1);
        object = SceneObject::Create("services");
        object->Add<TextManager>();
        connection = object->Add<Connection::Connection>();
        push = object->Add<LocalPush>();
        push->Enable = true;
        connection->cache.getSelfReply = std::make_shared<Connection::GetSelfReply>();
        connection->cache.getSelfReply->full_recover_date = "2021-03-04T09:40:00+0000";
        connection->cache.getGashaMedalReply = std::make_shared<Connection::GetGashaMedalReply>();
        const auto missions = connection->cache.getMissionListReply = std::make_shared<Connection::GetMissionListReply>();
        missions->mission_schedule_list.resize(1);
        missions->mission_schedule_list[0].mst_mission_schedule_id = 1;
        missions->mission_schedule_list[0].mission_list.resize(1);
        missions->mission_schedule_list[0].mission_list[0].mission_state = Connection::MissionState::Progress;
    }
    void TearDown() override {
        Notifications::Replace(nullptr);
        TableTest::TearDown();
    }
    std::map<int, int> PauseAt(const char* time, const char* ticketEnds = "") {
        TimeUtility::SetLastServerTime(*DateTime::Parse(time));
        connection->cache.getGashaMedalReply->gasha_medal.expire_date_list = {ticketEnds};
        push->OnPause(true);
        // This is a copy, so looking up a missing id with [] doesn't add it to the pending
        // notices.
        return Waiting::seconds;
    }

    SceneObject* object = nullptr;
    Connection::Connection* connection = nullptr;
    LocalPush* push = nullptr;
};

TEST_F(LocalPushTest, CallsThePlayerBackForWhatIsDue) {
    constexpr int hour = 3600;
    auto notices = PauseAt("2021-03-04T09:30:00+0000", "2021-03-04T11:00:00+0000");
    // From 9:30 on 4 March this leads to 10:00 on 7 March.
    EXPECT_EQ(notices[int(ID::LOGIN_REMIND_1)], 3 * 24 * hour + hour / 2);
    // Stamina is full at 9:40, 600 seconds after the pause, and the notice comes a minute later.
    EXPECT_EQ(notices[int(ID::STAMINA_FULL)], 600 + 60);
    // The notice comes at 10:00, an hour before the ticket ends at 11:00.
    EXPECT_EQ(notices[int(ID::GASHATICKET_EXPIRE)], hour / 2);
    // This is 21:00 on the same day.
    EXPECT_EQ(notices[int(ID::DAILYMISSION_REMIND)], 11 * hour + hour / 2);

    notices = PauseAt("2021-03-04T23:00:00+0000", "2021-03-05T10:00:00+0000");  // no notice of stamina, tickets or missions
    // The first pause hasn't been ended, so its notices would still count here if the second pause
    // didn't drop them. The size is checked before the lookup below, as [] would add a missing id.
    EXPECT_EQ(notices.size(), 5u);
    // The pause is at 23:00 now, but the notice still comes at 10:00 on 7 March: the delay leads
    // to a time of day and isn't a fixed span.
    EXPECT_EQ(notices[int(ID::LOGIN_REMIND_1)], 2 * 24 * hour + 11 * hour);

    push->OnPause(false);
    EXPECT_TRUE(Waiting::seconds.empty());
}
