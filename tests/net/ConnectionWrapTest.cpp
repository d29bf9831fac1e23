#include "net/ConnectionWrap.h"

#include "net/wire/Social.h"
#include "tests/scenes/ServerScene.h"

using namespace Ovra;
using namespace Ovra::Connection;
using Lumeth::ConnectionWrap;

struct SocialCalls : ServerScene {
    template <class Reply>
    static Routine Call(ConnectionManager::RequestFunc send, bool showsAll = false) {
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
    const auto get = [](auto& connection) { return connection.GetLounge({}); };
    const auto first = ConnectionWrap::Instance()->StartRoutine(Call<GetLoungeReply>(get));
    const auto second = ConnectionWrap::Instance()->StartRoutine(Call<GetLoungeReply>([](auto& connection) {
        trace.push_back("next");
        return connection.GetLounge({});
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
    EXPECT_EQ(Current(), ViewType::Title);

    trace.clear();
    ViewManager::Instance()->JumpView(ViewType::Friend);
    Settle();
    server->Order("fail LoungeService.SendLoungeChat -41115");
    trace.clear();
    EXPECT_TRUE(Play(Call<SendLoungeChatReply>([](auto& connection) { return connection.SendLoungeChat({}); })));
    EXPECT_EQ(Current(), ViewType::Title);
    EXPECT_EQ(trace.empty() ? "" : trace[0], "none-41115");
}
