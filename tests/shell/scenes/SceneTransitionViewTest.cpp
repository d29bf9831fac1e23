/*
 * Checks that the transition screen reports finished content to the server on the way home. What
 * has ended waits in GameData's apiRequest; a successful report clears it and adds a reward, while
 * a failed one must leave it there for the next attempt.
 */
#include "engine/data/Resources.h"
#include "session/GameData.h"
#include "shell/scenes/SceneTransitionManager.h"
#include "tests/scenes/ServerScene.h"

using namespace Ovra;

struct WayHome : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        assets->flags[ViewType::Home] = [](ViewBase& view) { view.IgnoreJumpTitle = true; };
        data = GameData::Instance();
        // Reports or rewards that are already there would change the calls and counts expected
        // below.
        data->apiRequest = {};
        data->rewardList.clear();
        assets->blueprints[ViewType::SceneTransition] = Resources::Get<SceneObject>("Views/SceneTransition");
    }
    // Goes home, and returns the server calls that were made on the way.
    std::string GoHome() {
        ViewManager::Instance()->JumpView(ViewType::SceneTransition);
        Settle();
        EXPECT_EQ(Current(), ViewType::Home);
        std::string calls;
        for (const std::string& call : server->TakeLog()) calls += call + " ";
        return calls;
    }
    Ref<GameData> data;
};

TEST_F(WayHome, TellsTheServerWhatHasEnded) {
    EXPECT_EQ(GoHome(), "");
    data->apiRequest.finishContactArgs = Connection::FinishContactArgs{Connection::LumethContactCategoryType::CostumeBlog};
    const std::string calls = GoHome();
    // The report and the refreshing of the cache go out as one batch. Only the beginning is
    // compared, so further calls may follow.
    EXPECT_TRUE(calls.starts_with("LumethService.FinishContact MakeCacheBatchRequest_ReportEnds ")) << calls;
    EXPECT_FALSE(data->apiRequest.finishContactArgs);
    ASSERT_EQ(data->rewardList.size(), 1u);
    EXPECT_TRUE(data->rewardList[0].contactReply);
    // A second trip sends nothing, so the same ending is not reported twice.
    EXPECT_EQ(GoHome(), "");
}

TEST_F(WayHome, WhoseReportDidNotArriveReportsAfterTheNextLogin) {
    server->Order("fail LumethService.FinishContact -40007");  // after this error, the player can retry
    data->apiRequest.finishContactArgs = Connection::FinishContactArgs{Connection::LumethContactCategoryType::CostumeBlog};
    ViewManager::Instance()->JumpView(ViewType::SceneTransition);
    // Waits for the error popup but does not answer it yet. The limit on the frames keeps a
    // missing popup from hanging the test.
    for (int i = 0; i < 6000 && Scenes::FindAll<CommonPopupWindow>().empty(); ++i) Frames(1);
    // Changed while the popup is still open, so that the retry fails as well and the player ends
    // up at the title.
    server->Order("fail LumethService.FinishContact drop always");
    for (int i = 0; i < 6000 && !(IsAtRest() && Current() == ViewType::Title); ++i) {
        Frames(1);
        AnswerPopups(true);
    }
    EXPECT_TRUE(data->rewardList.empty());
    // From here on the report can succeed. The arguments kept in GameData must now be sent, and
    // bring exactly one reward.
    server->Order("fail nothing");
    server->TakeLog();
    GoHome();
    EXPECT_FALSE(data->apiRequest.finishContactArgs);
    EXPECT_EQ(data->rewardList.size(), 1u);
}
