#include "frame/popups/PopupUtility.h"
#include "net/wire/Account.h"
#include "tests/scenes/ServerScene.h"

using namespace Ovra;
using PopupUtility::How2SlideType;
using Vyxo::Dialog::VyxoDialogSystem;

struct HelpSlides : ServerScene {
    // On something that outlives the screens.
    void Begin(How2SlideType type, bool force = false) {
        ConnectionManager::Instance()->StartRoutine(PopupUtility::CheckAndShowHow2SlidePopup(type, [this] { ++finished; }, force));
        Frames(60);
    }
    static int Popups() { return VyxoDialogSystem::Instance()->GetDialogVal(); }

    int finished = 0;
};

TEST_F(HelpSlides, AppearOnceForAnAccount) {
    Begin(How2SlideType::Lesson);  // nothing is known about it yet
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(PopupUtility::IsCheckHow2SlidePopup(How2SlideType::Lesson));

    Server().cache.getRecordTimeListReply = std::make_shared<Connection::GetRecordTimeListReply>();
    Begin(How2SlideType::Lesson);
    EXPECT_EQ(Popups(), 1);
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(PopupUtility::IsCheckHow2SlidePopup(How2SlideType::Lesson));
    PressBack();
    Settle();
    EXPECT_EQ(finished, 2);

    Begin(How2SlideType::Lesson);
    EXPECT_EQ(Popups(), 0);
    EXPECT_EQ(finished, 3);
    const auto log = server->TakeLog();
    EXPECT_EQ(std::ranges::count(log, "UserService.RecordTime"), 1);
}

TEST_F(HelpSlides, AChangeOfScreensEndsTheWait) {
    Begin(How2SlideType::Friend, true);
    EXPECT_EQ(Popups(), 1);
    ViewManager::Instance()->JumpView(ViewType::Profile);
    Settle();  // no touch lock is left
    EXPECT_EQ(Current(), ViewType::Profile);
    EXPECT_EQ(finished, 1);
}
