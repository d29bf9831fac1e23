/*
 * Follows the transition table from a start id to the scene where the way ends, and compares the
 * route and the reports it leaves behind. SceneTransitionManager takes each step, while GameData
 * holds the switches that change the route and collects the reports in apiRequest. The test Way
 * writes both into one short string, so that a whole route fits in one line. The last two tests
 * cover what must be forgotten after a reset or a change of account.
 */
#include "frame/data/TimeUtility.h"
#include "session/GameData.h"
#include "shell/scenes/SceneTransitionManager.h"
#include "tests/scenes/MainScene.h"
#include "tests/support/Content.h"

using namespace Ovra;
using TID = SceneTransitionTable::TID;
using Goal = SceneTransitionTable::TargetScene;

// Has only SceneTransitionManager and what it uses: no story, live or screen is loaded.
struct Transitions : World0 {
    void SetUp() override {
        World0::SetUp();
        UseContent({});  // there are no scenes to load
        SceneObject* host = SceneObject::Create("kept");
        data = host->Add<GameData>();
        host->Add<SceneTransitionManager>();
        host->Add<Lumeth::ViewConnecter>();
        Frames(1);
    }
    // Follows the steps that begin with `start`. Returns the letters of their scenes, then the calls that wait to be sent.
    std::string Way(TID start) {
        std::string way;
        // Only the first step is set here. Each LoadScene after it has to find the next id by
        // itself.
        SceneTransitionManager::SetStartTransitionId(start);
        // The longest route expected here has four scenes, so a table that runs in a circle ends
        // the loop too.
        for (int i = 0; i < 4; ++i) {
            SceneTransitionManager::LoadScene();
            Frames(4);
            EXPECT_EQ(Lumeth::ViewConnecter::Instance()->InitView, ViewType::SceneTransition);
            const auto target = SceneTransitionManager::Instance()->GetTargetScene();
            // The number picks a letter of the string: 0 is H, 1 is S, 2 is L and 3 is A. Any
            // target not named here gives E.
            way += "HSLAE"[target == Goal::Home ? 0 : target == Goal::StorySelect ? 3 : target == Goal::Live ? 2 : target == Goal::ADV ? 1 : 4];
            // Stories and lives lead on to another step. Any other scene is where the way ends.
            if (target != Goal::ADV && target != Goal::Live) break;
        }
        const auto& pending = data->apiRequest;
        if (pending.finishContactArgs) way += " contact" + std::to_string(int(pending.finishContactArgs->lumeth_contact_category_type));
        if (pending.finishMainStoryArgs) way += " main" + std::to_string(int(pending.finishMainStoryArgs->chapter));
        if (pending.finishMainStoryArgs && pending.finishMainStoryArgs->is_live_skip) way += "skipped";
        if (pending.finishEventStoryArgs) way += " event";
        if (pending.finishCostumeAdvArgs) way += " costume";
        // Emptied so that the next call of Way doesn't list these reports again.
        data->apiRequest = {};
        return way;
    }
    GameData* data = nullptr;
};

// S stands for a story, L for a live, H for the home, A for the archive, E for the event.
TEST_F(Transitions, LeadThroughStoriesAndLivesAndNoteWhatHasEnded) {
    EXPECT_EQ(Way(TID::MainIntro), "SH main1");
    EXPECT_EQ(Way(TID::MainBeforeLive), "SLSH contact2 main2");
    // The skip removes the live and the story before or after it is still shown: SLSH becomes SSH.
    // The report for the chapter then carries is_live_skip.
    data->skipMainStoryLive = true;
    EXPECT_EQ(Way(TID::MainBeforeLive), "SSH contact2 main2skipped");
    // The switch is used up by one route, so the next live is not skipped by accident.
    EXPECT_FALSE(data->skipMainStoryLive);
    EXPECT_EQ(Way(TID::MainBlogAdv), "SH contact5 main3");
    EXPECT_EQ(Way(TID::SsrGetAdv), "SH contact4 costume");
    // The same scenes as from MainBeforeLive, but started from the archive: the way ends there,
    // and nothing is reported.
    EXPECT_EQ(Way(TID::MainBeforeLiveForStorySelect), "SLSA");
    EXPECT_EQ(Way(TID::EventAdv), "SE contact3 event");
    EXPECT_FALSE(data->isExpireEventDate);
    const DateTime now = TimeUtility::GetNowTime();
    data->contactInfo.eventBeginDate = TimeUtility::GetJsonTime(now.AddDays(-3));
    data->contactInfo.eventEndDate = TimeUtility::GetJsonTime(now.AddDays(-1));
    // The event ended a day ago, so its scene is no longer a goal and the way leads home. The
    // story was still read, so both reports remain.
    EXPECT_EQ(Way(TID::EventAdv), "SH contact3 event");
    EXPECT_TRUE(data->isExpireEventDate);
    data->contactInfo.eventBeginDate = "";  // an event with only one date never ends
    EXPECT_EQ(Way(TID::EventAdv), "SE contact3 event");
}

TEST_F(Transitions, AResetForgetsTheStart) {
    SceneTransitionManager::SetStartTransitionId(TID::MainIntro);
    SceneTransitionManager::Reset();
    SceneTransitionManager::LoadScene();
    Frames(4);
    // With the start forgotten, LoadScene falls back to the way home instead of the main story.
    EXPECT_EQ(SceneTransitionManager::GetCurrentTransitionId(), TID::LumethHome);
}

TEST_F(Transitions, AnotherAccountInheritsNothing) {
    const auto fill = [&] {
        data->apiRequest.finishMainStoryArgs = Connection::FinishMainStoryArgs{1};
        data->rewardList.emplace_back();
    };
    data->SetUser("a");
    fill();
    // Logging in again with the same id must keep what is still to be reported.
    data->SetUser("a");
    EXPECT_TRUE(data->apiRequest.finishMainStoryArgs);
    // A different id must drop both, or the second account would report the first one's story and
    // receive its rewards.
    data->SetUser("b");
    EXPECT_FALSE(data->apiRequest.finishMainStoryArgs);
    EXPECT_TRUE(data->rewardList.empty());
}
