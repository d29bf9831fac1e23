#include "net/ConnectionWrap.h"

#include <algorithm>

#include "tests/scenes/ServerScene.h"
#include "wire/Social.h"

using namespace Ovra;
using namespace Ovra::Connection;
using Lumeth::ConnectionWrap;

struct SocialCalls : ServerScene {
    template <class Reply>
    static Routine Call(ConnectionManager::RequestFunc<Reply> send, bool showsAll = false) {
        return ConnectionWrap::Instance()->Request<Reply>(
            std::move(send), 0, [](std::shared_ptr<Reply> reply, int errorCode) { trace.push_back((reply ? "reply" : "none") + std::to_string(errorCode)); },
            showsAll);
    }
    // Whether anything was shown on the way.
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
    const auto first = ConnectionWrap::Instance()->StartRoutine(Call<GetLoungeReply>(get));
    const auto second = ConnectionWrap::Instance()->StartRoutine(Call<GetLoungeReply>([](auto& connection) {
        trace.push_back("next");
        return connection.GetLounge({"lounge-01"});
    }));
    for (int i = 0; i < 600 && second.IsRunning(); ++i) Frames(1);
    EXPECT_EQ(Traced(), "reply0 next reply0");

    auto stopped = ConnectionWrap::Instance()->StartRoutine(Call<GetLoungeReply>(get));
    stopped.Stop();  // its screen has gone
    Play(Call<GetLoungeReply>(get));
    EXPECT_EQ(Traced(), "reply0");
}

TEST_F(SocialCalls, ALoungeThatIsGoneIsNewsOfItsOwn) {
    const auto get = [](auto& connection) { return connection.GetLounge({}); };
    server->Order("fail LoungeService.GetLounge -41112 2");
    EXPECT_FALSE(Play(Call<GetLoungeReply>(get)));
    EXPECT_EQ(Traced(), "none-41112");
    EXPECT_TRUE(Play(Call<GetLoungeReply>(get, true)));  // as any other error
    EXPECT_EQ(Current(), ViewType::Friend);

    server->Order("fail LoungeService.SendLoungeChat -41115");
    trace.clear();
    EXPECT_TRUE(Play(Call<SendLoungeChatReply>([](auto& connection) { return connection.SendLoungeChat({}); })));
    EXPECT_EQ(Current(), ViewType::Title);
    EXPECT_EQ(trace.empty() ? "" : trace[0], "none-41115");
}

TEST_F(SocialCalls, LoungesAskBeforeTheyAct) {
    const auto wrap = ConnectionWrap::Instance();
    const auto tell = [](const char* what) { return [what](auto lounge, int code) { trace.push_back(what + std::string(lounge ? "+" : "-") + std::to_string(code)); }; };
    std::vector<LoungeStatus> lounges;
    Play(wrap->GetRecommendedLoungeList(lounges, [](int) {}));
    ASSERT_FALSE(lounges.empty());
    const auto open = std::ranges::find(lounges, LoungeApprovalType::Free, &LoungeStatus::approval_type);
    const auto asking = wrap->StartRoutine(wrap->JoinToFreeLounge(open->lounge_id, tell("no")));
    for (int i = 0; i < 600 && asking.IsRunning(); ++i) {
        Frames(1);
        for (CommonPopupWindow* popup : Scenes::FindAll<CommonPopupWindow>())
            if (popup->IsInFront()) popup->ClickDefaultBackKey();
    }
    Settle();
    EXPECT_EQ(Traced(), "no-1");
    EXPECT_TRUE(Play(wrap->JoinToFreeLounge(open->lounge_id, tell("join"))));
    EXPECT_FALSE(Play(wrap->SendLoungeChat("", 3, tell("stamp"))));
    EXPECT_EQ(Traced(), "join+0 stamp+0");
    std::vector<LoungeUserStatus> members;
    Play(wrap->GetMemberList(members, open->lounge_id, [](int) {}));
    EXPECT_EQ(int(members.size()), open->lounge_user_count + 1);
}
