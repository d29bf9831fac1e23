#include "engine/device/GameService.h"
#include "screens/missions/Performance.h"
#include "tests/scenes/ServerScene.h"

using namespace Ovra;

namespace {

// With Silence the answer is never called, as if the service hung.
enum Reply { Yes, No, Silence };

struct Platform final : GameService {
    Platform(Reply signIn, Reply report, bool* isShown) : signIn(signIn), report(report), isShown(isShown) {}
    void Give(Reply reply, Answer answer) {
        // Passes the answer to Later instead of calling it here, so the caller isn't answered in
        // the middle of its own request.
        if (reply != Silence) Later([reply, answer] { answer(reply == Yes); });
    }
    bool IsAvailable() const override { return true; }
    void Activate() override {}
    void SignIn(Answer answer) override { Give(signIn, std::move(answer)); }
    void SignOut() override {}
    bool IsSignedIn() const override { return signIn == Yes; }
    void LoadDescriptions(std::function<void(std::vector<Description>)>) override {}
    void LoadAchievements(std::function<void(std::vector<Achievement>)>) override {}
    void ReportProgress(const std::string&, double, Answer answer) override { Give(report, std::move(answer)); }
    void ShowAchievements() override { *isShown = true; }

    Reply signIn, report;
    // Points to a variable of the current case, so each case needs a Platform of its own.
    bool* isShown;
};

struct PlatformAchievements : ServerScene {
    void TearDown() override {
        ServerScene::TearDown();
        GameService::Replace(nullptr);
    }
};

}  // namespace

TEST_F(PlatformAchievements, AreShownOnceAllHasBeenReported) {
    Finish(ConnectionUtility::MakeCache(Ovra::Connection::Connection::MakeCacheFlag::All, true, true, 3));
    // isTold depends on the sign-in alone: the server hears of it even if the report fails or
    // stays unanswered. The achievements open only when both succeed.
    for (const auto& [signIn, report, isTold, isShown] : {
             std::tuple(Yes, Yes, true, true),
             {Yes, No, true, false},
             {Yes, Silence, true, false},
             {No, Yes, false, false},
             {Silence, Yes, false, false},
         }) {
        SCOPED_TRACE(testing::Message() << signIn << report);
        bool hasShown = false;
        GameService::Replace(std::make_unique<Platform>(signIn, report, &hasShown));
        SceneObject* button = SceneObject::Create("Performance", &*ViewManager::Instance()->CurrentView()->Host());
        button->place.MakeRect();
        auto* pressed = button->Add<Vyxo::CustomGUI::VyxoButton>();
        button->Add<Lumeth::Performance>();
        Frames(2);
        // Drops the calls made so far, so that the count below covers just this press.
        server->TakeLog();
        pressed->OnClick();
        int errors = 0;
        // Stops at the first outcome. Where the service is silent, the error has to come by itself
        // within 600 frames.
        for (int i = 0; i < 600 && !hasShown && !errors; ++i) {
            Frames(1);
            errors = int(Scenes::FindAll<CommonPopupWindow>().size());
        }
        EXPECT_EQ(hasShown, isShown);
        // The bools count as 0 or 1: exactly one popup if nothing was shown, and otherwise none.
        EXPECT_EQ(errors, !isShown);
        EXPECT_EQ(std::ranges::count(server->TakeLog(), "VarniskService.CompletePerformance"), isTold);
        // Closes the error and lets the screen settle, or its popup would be counted in the next
        // case.
        for (int i = 0; i < 120; ++i) {
            AnswerPopups();
            Frames(1);
        }
        Destroy(button);
    }
}
