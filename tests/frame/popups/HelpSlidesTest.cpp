/*
 * Checks the help slides: when they appear, how they are paged and what they report at their end.
 * Begin starts the routine that decides whether to show slides, and `finished` counts how often
 * its callback ran, with or without slides. The test of the paging starts the popup's own routine
 * instead and watches its answer.
 */
#include "debug/LiveTrial.h"
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/How2SlidePopup.h"
#include "shell/popups/PopupUtility.h"
#include "tests/scenes/ServerScene.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"

using namespace Ovra;
using PopupUtility::How2SlideType;
using Vyxo::Dialog::VyxoDialogSystem;

struct HelpSlides : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        Finish(LiveTrial::Login());  // the pictures come from the server
        // Drops the calls made by the login, so that the log holds those of the test alone.
        server->TakeLog();
    }
    // Starts a routine that shows slides and survives changes of screens. Waits until the slides appear or the routine ends.
    void Begin(How2SlideType type, bool force = false) {
        ConnectionManager::Instance()->StartRoutine(PopupUtility::CheckAndShowHow2SlidePopup(type, [this] { ++finished; }, force));
        Wait([this, begun = finished] { return Popups() > 0 || finished > begun; });
    }
    static void Wait(const std::function<bool()>& until) {
        // The limit keeps a test from hanging. A wait that fails shows in the expectations after
        // it.
        for (int i = 0; i < 1000 && !until(); ++i) Frames(1);
        Frames(90);  // until the popup takes touches
    }
    static int Popups() { return VyxoDialogSystem::Instance()->GetDialogVal(); }
    static How2SlidePopup& Slides() { return *Scenes::FindFirst<How2SlidePopup>(); }
    static void Click(int force) {
        Slides().OnClick(force);
        Frames(60);
    }

    int finished = 0;
};

TEST_F(HelpSlides, AppearOnceForAnAccount) {
    // Without the server's record no slides are shown or marked as seen, so they can still appear
    // later. The callback runs all the same.
    Server().cache.getRecordTimeListReply = nullptr;
    Begin(How2SlideType::Tutorial01);  // it isn't known yet which slides were shown before
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(PopupUtility::IsCheckHow2SlidePopup(How2SlideType::Tutorial01));

    Server().cache.getRecordTimeListReply = std::make_shared<Connection::GetRecordTimeListReply>();
    Begin(How2SlideType::Tutorial01);
    EXPECT_EQ(Popups(), 1);
    EXPECT_EQ(finished, 1);
    // The slides count as seen once they are open, before the player has paged through them.
    EXPECT_TRUE(PopupUtility::IsCheckHow2SlidePopup(How2SlideType::Tutorial01));
    Click(1);
    Click(1);
    Settle();
    EXPECT_EQ(finished, 2);

    Begin(How2SlideType::Tutorial01);
    EXPECT_EQ(Popups(), 0);
    EXPECT_EQ(finished, 3);
    const auto log = server->TakeLog();
    // Of the three attempts, one sends a record.
    EXPECT_EQ(std::ranges::count(log, "UserService.RecordTime"), 1);
}

TEST_F(HelpSlides, AChangeOfScreensEndsTheWait) {
    Begin(How2SlideType::Tutorial02, true);
    EXPECT_EQ(Popups(), 1);
    ViewManager::Instance()->JumpView(ViewType::Profile);
    Settle();  // fails if a touch lock is left
    EXPECT_EQ(Current(), ViewType::Profile);
    EXPECT_EQ(finished, 1);
}

TEST_F(HelpSlides, DontCoverTheNextScreen) {
    ViewManager::Instance()->JumpView(ViewType::Profile);
    // Starts while the screens are still changing. The slides give way and stay unmarked, so they
    // can appear another time.
    Begin(How2SlideType::StoryTopics);
    EXPECT_FALSE(PopupUtility::IsCheckHow2SlidePopup(How2SlideType::StoryTopics));
    Settle();
    EXPECT_EQ(Popups(), 0);
    EXPECT_EQ(finished, 1);
}

TEST_F(HelpSlides, ArePagedThrough) {
    // An answer that the slides don't give here, which marks that none has come yet.
    constexpr PopupAnswer open{7};
    PopupAnswer result = open;
    const auto show = [&](const char* bundle, int from, int to) {
        result = open;
        ConnectionManager::Instance()->StartRoutine(
            How2SlidePopup::ShowPopup(bundle, "tutorial_", {}, [&](PopupAnswer answer) { result = answer; }, from, to));
        Wait([&] { return Popups() > 0 || result != open; });
    };
    const auto title = [] {
        const Ref<Text> shown = Slides().irTitle_;
        // A title counts when it is fully visible. During a fade the result is an empty text.
        return shown->color.a * Vyxo::GetGUI(shown).GetAlpha() == 1 ? shown->text : "";
    };
    FrameTime::SetScale(0);  // as in a live, which is paused behind the slides
    // An end of -1 stands for the last slide, here number 2.
    show("tutorial_info03", 0, -1);
    EXPECT_EQ(title(), "Holds");
    EXPECT_FALSE(Slides().irPrevBtn_->IsActive());
    Click(-1);
    EXPECT_EQ(title(), "Holds");
    Click(1);
    Click(1);
    EXPECT_EQ(title(), "Winding holds");
    EXPECT_EQ(Slides().irNextBtnText_->text, "OK");
    // On slide 2 the back key returns to slide 1. On the first of the slides shown it asks whether
    // to close them, as below.
    PressBack();
    Frames(60);
    EXPECT_EQ(title(), "Holds that end in a flick");
    Click(1);
    Click(1);
    EXPECT_EQ(result, PopupAnswer::None);

    show("tutorial_info03", 5, 1);  // if `from` is greater than `to`, only slide `to` is shown
    EXPECT_EQ(title(), "Holds that end in a flick");
    PressBack();
    Frames(60);
    EXPECT_EQ(Popups(), 2);  // the second one asks whether to close the slides
    AnswerPopups();
    Settle();
    EXPECT_EQ(result, PopupAnswer::None);

    // A bundle that can't be shown opens no popup and answers Cancel, so the caller isn't left
    // waiting.
    show("tutorial_info99", 0, -1);
    EXPECT_EQ(result, PopupAnswer::Cancel);
    EXPECT_EQ(Popups(), 0);
}
