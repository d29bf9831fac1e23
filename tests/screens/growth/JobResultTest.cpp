#include "catalog/JobUtility.h"
#include "engine/data/Resources.h"
#include "session/CommuSettings.h"
#include "tests/scenes/ServerScene.h"
#include "wire/Cards.h"

using namespace Ovra;

namespace {

// The real screen of a job's result; the others only record their events.
class JobViews : public TraceViews {
    OBJECT(JobViews, TraceViews)
public:
    Asset<SceneObject> GetBlueprint(ViewType type) const override {
        return type == ViewType::JobResult ? Resources::Get<SceneObject>("Views/JobResult") : TraceViews::GetBlueprint(type);
    }
};

struct JobResults : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        TraceView::onInitialize[ViewType::JobSelect] = [](TraceView& view) { view.Given(); };  // reads the argument: an unread one raises an error
        Finish(ConnectionUtility::MakeCache(Connection::Connection::MakeCacheFlag::All, true, true, 3));
        const auto begun = Answer<Connection::StartJobReply>(Server().StartJob({.mst_job_id = 1}));
        const auto ticket = std::make_shared<LumethADVScenario>();
        ticket->token = begun.token;
        Lumeth::JobUtility::SetJobSetting(*ticket);
        CommuSettings::SetStory(ticket, CommuType::jobexec);
        server->TakeLog();
    }
    static int Exp() {
        const auto self = Answer<Connection::GetSelfReply>(Server().GetSelf());
        return self.exp + (self.level > 1 ? 40 : 0);  // the first level takes 40 exp
    }
    // Opens the result, and closes whatever it shows until the next screen comes.
    static void Play(bool givesUp = false) {
        ViewManager::Instance()->mViewAssets = MakeAsset<JobViews>();
        ViewManager::Instance()->JumpView(ViewType::JobResult);
        for (int i = 0; i < 6000; ++i) {
            Frames(1);
            AnswerPopups(givesUp);
            const auto views = ViewManager::Instance();  // there is none while the title loads
            const ViewBase* view = views ? views->CurrentView() : nullptr;
            if (view && (view->ViewType == ViewType::JobSelect || view->ViewType == ViewType::Title)) return Settle();
            if (view && view->ViewType == ViewType::JobResult) PressBack();
        }
        FAIL() << "there is no way out";
    }
};

}  // namespace

DESCRIBE(JobViews)

TEST_F(JobResults, AreNeitherLostNorGivenTwice) {
    const int before = Exp();
    server->Order("fail JobService.FinishJob drop");
    server->Order("fail JobService.FinishJob lost");
    Play();
    EXPECT_EQ(Exp(), before + 40);
    EXPECT_FALSE(Lumeth::JobUtility::GetJobStartData());
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "JobService.FinishJob"), 3);
}

TEST_F(JobResults, StayOnRecordUntilTheServerKnows) {
    const int before = Exp();
    server->Order("fail JobService.FinishJob drop always");
    Play(true);
    EXPECT_EQ(Exp(), before);
    ASSERT_TRUE(Lumeth::JobUtility::GetJobStartData());
    server->Order("fail nothing");
    Play();
    EXPECT_EQ(Exp(), before + 40);

    // If the server has already finished a job, the job's stored data is deleted.
    Lumeth::JobUtility::SetJobSetting({});
    Play();
    EXPECT_EQ(Exp(), before + 40);
    EXPECT_FALSE(Lumeth::JobUtility::GetJobStartData());
}
