// Small parts of the home: weighted random choice, which idols are where, the navigator's news, sounds of acts, the state machine, and WaitMonitor.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "home/scene/Lottery.h"
#include "home/scene/LumethCharacter.h"
#include "home/scene/LumethCharacterScheduler.h"
#include "home/scene/LumethNavi.h"
#include "home/scene/StateMachine.h"
#include "net/Connection.h"
#include "rooms/WaitMonitor.h"
#include "session/LumethIdolArrangement.h"

namespace Ovra::Lumeth::Home {
namespace {

using Category = Connection::LumethContactCategoryType;

TEST(Lottery, GoesByWeight) {
    Lottery<int> lottery;
    // Nothing can be drawn yet, so Draw returns the value it was given.
    EXPECT_EQ(lottery.Draw(-1), -1);
    // Entries with a weight of zero or less are not taken in, so the lottery still counts as
    // empty.
    lottery.Add(1, 0);
    lottery.Add(2, -3);
    EXPECT_TRUE(lottery.IsEmpty());
    lottery.Add(3, 1);
    lottery.Add(4, 0.5f);
    lottery.Add(5, 2.5f);
    EXPECT_EQ(lottery.Total(), 4);
    // The entries lie side by side, each as wide as its weight: 3 has 0 to 1, 4 has 1 to 1.5, 5
    // has 1.5 to 4. A lower edge belongs to its entry, the upper one to the next. The number 4 is
    // the total, lies past the last entry and gives the fallback.
    const std::pair<float, int> numbers[] = {{0, 3}, {0.99f, 3}, {1, 4}, {1.5f, 5}, {3.99f, 5}, {4, -1}};
    for (const auto& [number, who] : numbers) EXPECT_EQ(lottery.At(number, -1), who) << number;
    // A random draw must never reach the total, or the fallback -1 would appear.
    for (int i = 0; i < 200; ++i) EXPECT_GE(lottery.Draw(-1), 3);
}

TEST(IdolArrangement, FollowsTheServersRooms) {
    Connection::LumethStatus status;
    status.idol_booking_list = {7, 8};
    status.room_list = {{2,
                         {.lumeth_contact_category_type = Category::MainStory,
                          .room_idol_list = {{1, "bench", "read", "hello"}, {2, "null", "null", ""}},
                          .resource_id = "main_012",
                          .mst_lumeth_contact_id = 5}},
                        {3, {}}};
    LumethIdolArrangement plan;
    plan.AddData(std::make_shared<ArrangementData>(9));  // left from earlier: FromLumethStatus removes it
    const auto connection = SceneObject::Create("connection")->Add<Connection::Connection>();
    plan.FromLumethStatus(status);
    // Idols 1 and 2 of room 2 are left; room 3 has no idols and adds nothing.
    ASSERT_EQ(plan.paramList.size(), 2);
    EXPECT_TRUE(plan.IsBooking(8));
    const ArrangementDataPtr first = plan.GetData(1), second = plan.GetData(2);
    // With a second argument, GetData takes a room and a point instead of an idol: "bench" is idol
    // 1's point in room 2.
    EXPECT_EQ(plan.GetData(2, "bench"), first);
    EXPECT_EQ(plan.GetData(3, "bench"), nullptr);
    EXPECT_TRUE(first->isFix);
    EXPECT_EQ(first->contactCategoryType, Category::MainStory);
    // The number comes out of the resource's name: "main_012" gives 12.
    EXPECT_EQ(first->mstMainStoryId, 12);
    EXPECT_EQ(first->mstLumethContactId, 5);
    EXPECT_EQ(second->contactCategoryType, Category::None);  // only the first idol of a room's list has the balloon, which offers the story
    // The server's text "null" becomes an empty string; joining the two checks point and act at
    // once.
    EXPECT_EQ(second->targetActPoint + second->targetActId, "");
    EXPECT_EQ(second->textPriority, TextPriority::MainStory);
    DestroyNow(connection->Host());

    // AddData refuses an idol who is already in the plan, so the size stays 2.
    plan.AddData(std::make_shared<ArrangementData>(1));
    EXPECT_EQ(plan.paramList.size(), 2);
    EXPECT_FALSE(plan.CheckMultipleDefinition());
    // Goes past AddData, which would refuse the second entry for idol 2.
    plan.paramList.push_back(std::make_shared<ArrangementData>(2));
    EXPECT_TRUE(plan.CheckMultipleDefinition());
    // The list is 1, 2, 2 here. One call removes one entry for idol 2, and the unknown idol 44
    // changes nothing, which leaves two.
    plan.RemoveData(2);
    plan.RemoveData(44);
    EXPECT_EQ(plan.paramList.size(), 2);
}

TEST(CharacterScheduler, EachRoomHasAWindowOfIdols) {
    LumethCharacterScheduler::DispatchQueue queue;
    queue.Clear();
    queue.FindChara("030odi")->regident_room = 2;
    queue.FindChara("005rin")->regident_room = 1;
    queue.FindChara("040say")->regident_room = 2;
    // Start moves the idols who live in a room to the front, ordered by room: 005rin of room 1,
    // then 030odi and 040say of room 2. The residents must be set before it.
    queue.Start();
    const int count = queue.GetCharaCount();
    EXPECT_EQ(queue.GetChara(0)->id + queue.GetChara(1)->id + queue.GetChara(2)->id, "005rin030odi040say");
    EXPECT_EQ(queue.FindChara("902saw"), nullptr);

    queue.ChangeRoom(2);
    EXPECT_EQ(queue.GetRegidentCount(), 2);
    // GetResident counts within the current room, so 1 is the second resident of room 2, and 2 is
    // past the end.
    EXPECT_EQ(queue.GetResident(1)->id, "040say");
    EXPECT_EQ(queue.GetResident(2), nullptr);
    std::map<int, int> turns;
    // Progress moves the next idol to the front; sixteen steps go round the eight twice.
    for (int i = 0; i < 16; ++i, queue.Progress()) ++turns[queue.GetFrontIndex()];
    EXPECT_EQ(turns.size(), 8);  // these eight and the room's two residents are ten idols
    for (const auto& [index, times] : turns) EXPECT_EQ(times, 2) << index;

    // Each change of rooms selects the next ten idols, and begins again after the last one. Idols who live in a room are never selected.
    for (int room = 0; room < 40; ++room) {
        const int end = queue.GetActiveEndCharaIndex();
        // Nobody lives in room 5, so all ten places go to selected idols.
        queue.ChangeRoom(5);
        // The window's end is exclusive, so the next one starts right there. Once the end has
        // reached the count, the selection begins again and the start isn't compared.
        if (end < count) EXPECT_EQ(queue.GetActiveStartCharaIndex(), end);
        std::map<int, int> seen;
        for (int i = 0; i < 20; ++i, queue.Progress()) {
            // The indices 0 to 2 are the three residents whom Start put in front.
            ASSERT_TRUE(queue.GetFrontIndex() >= 3 && queue.GetFrontIndex() < count) << queue.GetFrontIndex();
            ++seen[queue.GetFrontIndex()];
        }
        EXPECT_EQ(seen.size(), 10);
    }
}

TEST(Navigator, TellsEachNewsOnce) {
    const auto news = [](int id, const char* begin, const char* end) {
        return Connection::NaviStatus{.mst_navi_id = id, .begin_date = begin, .end_date = end};
    };
    const std::vector<Connection::NaviStatus> list{
        news(4, "2021-05-03T00:00:00+0000", "2021-06-01T00:00:00+0000"), news(3, "2021-05-01T00:00:00+0000", "2021-06-01T00:00:00+0000"),
        news(2, "2021-05-01T00:00:00+0000", "2021-06-01T00:00:00+0000"), news(1, "2021-04-01T00:00:00+0000", "2021-05-01T00:00:00+0000")};
    LumethNavi::NoticeHistory history;
    std::string told;
    for (int i = 0; i < 5; ++i) {
        // Choose itself remembers nothing: news is passed over because the loop adds what was told
        // to the history. 2 and 3 begin on the same day, and 2 is told first although 3 stands
        // before it in the list. 1 ended on 1 May, before the 10th.
        const auto* next = LumethNavi::Choose(list, history, DateTime(2021, 5, 10));
        told += next ? std::to_string(next->mst_navi_id) : "-";
        if (next) history.noticeDataList.push_back({LumethNavi::NoticeType::NaviInfo, *next});
    }
    EXPECT_EQ(told, "234--");  // the earliest news comes first; expired news is left out
}

TEST(LoopSounds, EachRoundIsPlayedWholeOrNotAtAll) {
    // IsPlayed gets a time and no sign that a round begins. With the single time 4.6 the same
    // number comes again and again, and each call is a round of its own.
    for (const std::vector<float>& times : {std::vector{0.14f, 0.59f, 1.34f, 1.79f}, std::vector{4.6f}}) {
        LoopSounds sounds;
        int played = 0;
        constexpr int Rounds = 400;
        for (int round = 0; round < Rounds; ++round) {
            const auto heard = std::ranges::count_if(times, [&](float time) { return sounds.IsPlayed(time); });
            EXPECT_TRUE(heard == 0 || heard == std::ssize(times)) << heard;
            // The first round is heard for certain; chance decides about later ones.
            if (round == 0) EXPECT_GT(heard, 0);
            played += heard > 0;
        }
        // About one round in four is heard: 100 of 400, and 50 more or fewer are accepted because
        // of chance.
        EXPECT_NEAR(played, Rounds / 4, Rounds / 8);
    }
}

TEST(StateMachine, ChangesAtTheNextStep) {
    // Declared before the machine, so it outlives the states, which keep a reference to it.
    std::string log;
    struct Logged : StateBase {
        Logged(std::string& log, char name) : log(log), name(name) {}
        void Start() override { log += name; }
        void Update() override { log += '.'; }
        void End() override { log += '/'; }
        std::string& log;
        char name;
    };
    StateMachine<int> machine;
    machine.Add(1, std::make_unique<Logged>(log, 'a'));
    machine.Add(2, std::make_unique<Logged>(log, 'b'));
    // Without a current state Update does nothing.
    machine.Update();
    machine.RequestChangeState(1);
    EXPECT_EQ(log, "");
    machine.Update();
    machine.Update();
    machine.RequestChangeState(2);
    machine.RequestChangeState(7);  // an unknown state cancels the request
    machine.Update();
    machine.RequestChangeState(2);
    machine.Update();
    // The first step starts a and also updates it: "a.". The second adds a dot. So does the third,
    // because the request for 7 cancelled the one for 2. The last step ends a, starts b and
    // updates it: "/b.".
    EXPECT_EQ(log, "a.../b.");
    EXPECT_EQ(machine.GetCurrentState(), 2);
}

TEST(WaitMonitor, CountsWhoWaits) {
    // Without a monitor the answer is to wait, so those who ask too early don't go on.
    EXPECT_TRUE(WaitMonitor::IsNeedWait());  // there is no monitor yet
    SceneObject* host = SceneObject::Create("monitor");
    host->Add<WaitMonitor>();
    EXPECT_FALSE(WaitMonitor::IsNeedWait());
    SceneObject* one = SceneObject::Create("one");
    WaitMonitor::Add(one);
    // The same object may wait more than once: after two calls of Add one Remove isn't enough.
    WaitMonitor::Add(one);
    WaitMonitor::Remove(one);
    EXPECT_TRUE(WaitMonitor::IsNeedWait());
    DestroyNow(one);
    EXPECT_FALSE(WaitMonitor::IsNeedWait());  // the object that waited is gone
    WaitMonitor::Add(host);
    WaitMonitor::Clear();
    EXPECT_FALSE(WaitMonitor::IsNeedWait());
    DestroyNow(host);
}

}  // namespace
}  // namespace Ovra::Lumeth::Home
