/*
 * Runs social calls through ConnectionWrap against the test server and checks their order, their
 * popups and the screen they end on. Call hands Request a function that sends, not a finished
 * request, so the moment of sending can be observed. Told writes the outcome to the shared trace,
 * and Play runs frames and answers popups until the routine has ended. Traced reads that trace and
 * empties it, so an expectation covers the calls since the last reading.
 */
#include "net/ConnectionWrap.h"

#include <algorithm>

#include "tests/scenes/ServerScene.h"
#include "wire/Social.h"

using namespace Ovra;
using namespace Ovra::Connection;
using Lumeth::ConnectionWrap;

struct SocialCalls : ServerScene {
    // Writes a sign for whether there is a reply, and then the code: +0 is a reply without an
    // error, and --41112 is no reply with code -41112. Likewise, no-1 further down means no reply
    // and code 1, not minus one.
    template <class T>
    static Routine Told(const char* what, RoutineOf<T> call) {
        const auto [reply, errorCode] = co_await std::move(call);
        trace.push_back(what + std::string(reply ? "+" : "-") + std::to_string(errorCode));
    }
    template <class F>
    static Routine Call(F send, bool showsAll = false) {
        return Told("", ConnectionWrap::Instance()->Request(send, showsAll));
    }
    // Runs the call, and returns whether a popup was shown.
    static bool Play(Routine routine) {
        bool isShown = false;
        const RoutineHandle run = ConnectionWrap::Instance()->StartRoutine(std::move(routine));
        for (int i = 0; i < 3000 && run.IsRunning(); ++i) {
            Frames(1);
            isShown |= !Scenes::FindAll<CommonPopupWindow>().empty();
            AnswerPopups();
        }
        Frames(5);
        Settle();
        return isShown;
    }
};

TEST_F(SocialCalls, GoOneByOne) {
    const auto get = [](auto& connection) { return connection.GetLounge({"lounge-01"}); };
    const auto first = ConnectionWrap::Instance()->StartRoutine(Call(get));
    // The word is traced when the function runs, so its place after the first +0 shows that the
    // second call is sent only once the first has ended.
    const auto second = ConnectionWrap::Instance()->StartRoutine(Call([](auto& connection) {
        trace.push_back("next");
        return connection.GetLounge({"lounge-01"});
    }));
    for (int i = 0; i < 600 && second.IsRunning(); ++i) Frames(1);
    EXPECT_EQ(Traced(), "+0 next +0");

    auto stopped = ConnectionWrap::Instance()->StartRoutine(Call(get));
    // A stopped call must give up its turn; otherwise the one after it would wait until Play runs
    // out of frames.
    stopped.Stop();  // as when its screen closes
    Play(Call(get));
    EXPECT_EQ(Traced(), "+0");
}

TEST_F(SocialCalls, ALoungeThatIsGoneIsNewsOfItsOwn) {
    const auto get = [](auto& connection) { return connection.GetLounge({}); };
    // The fault is ordered twice, once for each of the two calls below.
    server->Order("fail LoungeService.GetLounge -41112 2");
    EXPECT_FALSE(Play(Call(get)));
    EXPECT_EQ(Traced(), "--41112");
    EXPECT_TRUE(Play(Call(get, true)));  // shown like any other error
    EXPECT_EQ(Current(), ViewType::Friend);

    server->Order("fail LoungeService.SendLoungeChat -41115");
    trace.clear();
    EXPECT_TRUE(Play(Call([](auto& connection) { return connection.SendLoungeChat({}); })));
    EXPECT_EQ(Current(), ViewType::Title);
    EXPECT_EQ(trace.empty() ? "" : trace[0], "--41115");
}

TEST_F(SocialCalls, LoungesAskBeforeTheyAct) {
    const auto wrap = ConnectionWrap::Instance();
    ConnectionWrap::Answer<GetLoungeListReply> recommended;
    Play(Into(recommended, wrap->GetRecommendedLoungeList()));
    ASSERT_TRUE(recommended.reply);
    const auto& lounges = recommended.reply->lounge_list;
    ASSERT_FALSE(lounges.empty());
    const auto open = std::ranges::find(lounges, LoungeApprovalType::Free, &LoungeStatus::approval_type);
    // This join is declined by closing its question with the back key, and ends without a reply.
    // The next one accepts.
    const auto asking = wrap->StartRoutine(Told("no", wrap->JoinToFreeLounge(open->lounge_id)));
    for (int i = 0; i < 600 && asking.IsRunning(); ++i) {
        Frames(1);
        for (CommonPopupWindow* popup : Scenes::FindAll<CommonPopupWindow>())
            if (popup->IsInFront()) popup->ClickDefaultBackKey();
    }
    Settle();
    EXPECT_EQ(Traced(), "no-1");
    EXPECT_TRUE(Play(Told("join", wrap->JoinToFreeLounge(open->lounge_id))));
    EXPECT_FALSE(Play(Told("stamp", wrap->SendLoungeChat("", 3))));
    EXPECT_EQ(Traced(), "join+0 stamp+0");
    ConnectionWrap::Answer<GetLoungeUserListReply> members;
    Play(Into(members, wrap->GetMemberList(open->lounge_id)));
    // The lounge's user count was read before joining, so the member list has one more: the
    // player.
    EXPECT_EQ(int(members.reply->lounge_user_list.size()), open->lounge_user_count + 1);
}
