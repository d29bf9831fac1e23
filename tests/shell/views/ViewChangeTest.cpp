/*
 * Drives the main scene through changes of screens and compares the recorded life of each view
 * with an expected text: leaving, end, term, then init, begin and update of the next. JumpView
 * only requests a change, and the frames run by Settle carry it out, so handlers for a view's init
 * or begin can still be set after the jump but must be there before those frames. Other tests look
 * at what a change carries along or clears away: the stack of earlier views, remembered values,
 * header, popups, loading pictures and touch locks.
 */
#include <random>

#include "engine/data/Preferences.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "frame/data/PlayerPrefsKey.h"
#include "net/Connection.h"
#include "shell/views/UIManager.h"
#include "tests/scenes/MainScene.h"
#include "tests/support/Failures.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"

using namespace Ovra;
using enum ViewType;

struct ViewChange : MainScene {
    static ViewManager& Views() { return *ViewManager::Instance(); }
};

TEST_F(ViewChange, GoesForwardAndBack) {
    const ExpectedFailure unknown("it doesn't know what the jump brought");
    Open(Friend);
    Views().JumpView(Profile, 7);
    // Touches are locked as soon as JumpView returns, before any frame has run.
    EXPECT_FALSE(UIManager::Instance()->IsEnableCollisionUIDisplay());
    Settle();
    EXPECT_EQ(Traced(), "Friend.toProfile Friend.end Friend.term Profile.init Profile.begin Profile.update");
    EXPECT_EQ(*Views().CurrentView()->Given<int>(), 7);
    // The stack holds the views left behind, not the current one.
    EXPECT_EQ(Views().GetViewStack(), std::vector{Friend});
    EXPECT_EQ(Views().GetRootViewType(), Friend);

    PressBack();
    Settle();
    EXPECT_EQ(Traced(), "Profile.toFriend Profile.end Profile.term Friend.init Friend.begin Friend.update");
    PressBack();  // from the first screen, back leads home
    Settle();
    EXPECT_EQ(Current(), SceneTransition);
    EXPECT_EQ(Views().PrevViewType(), Friend);
}

TEST_F(ViewChange, WhatWasChosenIsThereAgainOnTheWayBackOnly) {
    // The view is looked up at each call, so after a change this refers to the new view's value
    // and no longer to the old one's.
    const auto chosen = []() -> int& { return Views().CurrentView()->Remembered<int>(); };
    const auto go = [](auto change) {
        change();
        Settle();
    };
    Open(Friend);
    chosen() = 3;
    go([] { Views().JumpView(Profile); });
    // A jump forward to Friend is a new visit and starts at 0, while the first visit keeps its 3
    // further down the stack.
    go([] { Views().JumpView(Friend); });
    EXPECT_EQ(chosen(), 0);
    chosen() = 5;
    go([] { Views().JumpView(Profile); });
    go([] { PressBack(); });
    EXPECT_EQ(chosen(), 5);
    // The way is now Friend with 3, Profile, Friend with 5. Two more steps back pass Profile and
    // reach the first visit.
    go([] { PressBack(); });
    go([] { PressBack(); });
    EXPECT_EQ(Current(), Friend);
    EXPECT_EQ(chosen(), 3);
}

TEST_F(ViewChange, AHeaderThatTheLastScreenHasHiddenComesBack) {
    // Both views ask for the same header group, so the group doesn't change with the jump, and the
    // header must be shown again all the same.
    for (ViewType type : {Friend, Profile}) assets->flags[type] = [](ViewBase& view) { view.HeaderGroup = HeaderGroupType::Title; };
    Open(Friend);
    UIManager::Instance()->Header->Hidden(0, false);
    Views().JumpView(Profile);
    Settle();
    EXPECT_TRUE(UIManager::Instance()->Header->IsShow());
}

TEST_F(ViewChange, AListKeepsTheRoomOfItsMenuAsAHint) {
    assets->flags[Shop] = [](ViewBase& view) { view.Place = "shop", view.ShowsPlace = true; };
    assets->flags[Friend] = [](ViewBase& view) { view.Place = "roof", view.ShowsPlace = true; };
    Open(Shop);
    const auto frame = UIManager::Instance();
    const auto shows = [frame](const char* place, bool isClear) {
        // Two null pictures would compare equal, so a picture must exist before it is compared.
        return frame->Place->sprite && frame->Place->sprite == UIManager::PictureOf(place, isClear);
    };
    EXPECT_TRUE(shows("shop", true));
    // Item is given no place here. The shop's picture therefore stays, but in the variant that
    // isn't clear.
    Views().JumpView(Item);
    Settle();
    EXPECT_TRUE(shows("shop", false));
    Views().JumpView(Friend);
    Settle();
    EXPECT_TRUE(shows("roof", true));
    // Once the roof has fully replaced the shop, the second image must have let go of the old
    // picture.
    EXPECT_FALSE(frame->LastPlace->sprite);
}

TEST_F(ViewChange, RunsOneAfterTheOther) {
    Open(Friend);
    Views().JumpView(Profile);
    // This jump waits in line, and the two accepted jumps account for the lock count of 2 below.
    Views().JumpView(Gallery);
    Views().JumpViewReturn();  // ignored during a change
    EXPECT_EQ(UIManager::Instance()->TouchLockCount(), 2);
    // A change that is requested during another one comes after those already waiting.
    TraceView::onInitialize[Profile] = [](TraceView& view) { Views().JumpView(Item); };
    Settle();
    // Profile asks for a jump in its own init and therefore never begins. Gallery asks for
    // nothing, so it does begin, but gives way to the waiting Item before its first update. Item
    // comes last because Gallery was requested earlier.
    EXPECT_EQ(Traced(),
              "Friend.toProfile Friend.end Friend.term Profile.init Profile.toGallery Profile.end Profile.term "
              "Gallery.init Gallery.begin Gallery.toItem Gallery.end Gallery.term Item.init Item.begin Item.update");
}

TEST_F(ViewChange, OneThatAsksForAnotherBeforeItIsThereIsNeverShown) {
    assets->flags[Title] = [](ViewBase& view) { view.DisplayLoading = true; };
    Open(Friend);
    TraceView::onInitialize[Profile] = [](TraceView&) { Views().JumpView(Title); };
    Views().JumpView(Profile);
    Settle();
    EXPECT_EQ(Traced(),
              "Friend.toProfile Friend.end Friend.term Profile.init Profile.toTitle Profile.end Profile.term Title.init Title.begin "
              "Title.update");
    EXPECT_TRUE(Views().GetViewStack().empty());  // a change with a loading screen forgets the way back
    // The change began without a loading screen and was continued by one that has it, so both
    // covers must be gone at the end.
    EXPECT_FALSE(UIManager::Instance()->Filter->IsShow());
    EXPECT_FALSE(UIManager::Instance()->NowLoading->IsShow());
}

TEST_F(ViewChange, PicturesThatHideAllGoStraightIntoTheScreen) {
    assets->flags[Profile] = [](ViewBase& view) { view.DisplayLoading = true; };
    Open(Friend);
    const auto frame = UIManager::Instance();
    const auto loading = frame->NowLoading;
    for (const float alpha : {1.0f, 0.0f}) {  // 1: the pictures are already visible; 0: not yet
        frame->Filter->Show(0);
        loading->DisplayLoadingType = LoadingType::IntoLumeth;
        loading->Show(0);
        // Show(0) has just set the pictures up, so their visibility is overwritten afterwards to
        // produce each of the two starting states.
        Vyxo::GetGUI(loading->IntoLumethSceneObjectList[1]).SetAlpha(alpha);
        Views().JumpView(Profile);
        bool isPageSeen = false;
        // Frames are run one at a time because the filter may be uncovered for a moment only,
        // which a look after Settle would miss. The limit of 600 keeps a change that never ends
        // from hanging the test.
        for (int i = 0; i < 600 && !IsAtRest(); ++i) {
            Frames(1);
            isPageSeen |= frame->Filter->IsShow() && !loading->IsShow();
        }
        EXPECT_TRUE(IsAtRest());
        // Pictures that already cover everything stay up until the filter is gone. Otherwise the
        // filter is seen without them at least once. The second round jumps from Profile to
        // Profile, which also runs as a full change.
        EXPECT_EQ(isPageSeen, alpha == 0);
    }
}

TEST_F(ViewChange, OneThatIsMadeAfterTheWindowHasChangedFillsIt) {
    Window::Open({.title = "test", .width = 1280, .height = 720, .offScreen = true});
    Open(Friend);
    // Starts at 0, so the test also fails if Profile is never initialised.
    float wide = 0;
    TraceView::onInitialize[Profile] = [&](TraceView& view) { wide = view.Host()->Parent()->place.Rect()->Width(); };
    Views().JumpView(Profile);
    // Five frames get the change going, so that the window is resized in the middle of it and
    // before Profile is made.
    Frames(5);
    Window::Resize(960, 720);
    Settle();
    EXPECT_EQ(wide, 960);
    Window::Resize(1280, 720);
    // No frame runs after the last resize, so the restored shape is taken over by hand before the
    // window closes.
    Screen::TakeShape();
    Window::Close();
}

TEST_F(ViewChange, OneThatFailsCanBeLeft) {
    // Carries the same text as the exception thrown below, and must exist before the frames in
    // which it is thrown.
    const ExpectedFailure expected("no data");
    Open(Friend);
    TraceView::onInitialize[Profile] = [](TraceView&) { throw std::runtime_error("no data"); };
    Views().JumpView(Profile);
    Settle();
    // A view whose init throws an ordinary exception still becomes the current one, so the back
    // key has something to leave.
    EXPECT_EQ(Current(), Profile);
    PressBack();
    Settle();
    EXPECT_EQ(Current(), Friend);
}

TEST_F(ViewChange, OneThatLacksWhatItNeedsLeadsHome) {
    Open(Friend);
    // Unlike the exception in the previous test, GiveUp is no failure to be expected. It starts a
    // change to SceneTransition, and the abandoned view still gets its end and term.
    TraceView::onInitialize[Profile] = [](TraceView&) { throw GiveUp(); };
    Views().JumpView(Profile);
    Settle();
    EXPECT_EQ(Traced(),
              "Friend.toProfile Friend.end Friend.term Profile.init Profile.toSceneTransition Profile.end Profile.term "
              "SceneTransition.init SceneTransition.begin SceneTransition.update");
    // The same from begin, which is already recorded when the handler throws; only the update is
    // missing from Shop's life.
    TraceView::onBegin[Shop] = [](TraceView&) { throw GiveUp(); };
    Views().JumpView(Shop);
    Settle();
    EXPECT_EQ(Traced(),
              "SceneTransition.toShop SceneTransition.end SceneTransition.term Shop.init Shop.begin Shop.toSceneTransition Shop.end Shop.term "
              "SceneTransition.init SceneTransition.begin SceneTransition.update");
}

TEST_F(ViewChange, ServerNewsLeadToTheTitleOnlyWhereAWayBegins) {
    assets->flags[Home] = [](ViewBase& view) { view.DisplayLoading = true; };
    assets->flags[SongSelect] = [](ViewBase& view) { view.BeginsWay = true; };
    // Shop has a loading screen like Home but ignores the jump to the title, so a loading screen
    // alone isn't enough to trigger it. Title must ignore it too, being the goal itself.
    assets->flags[Shop] = assets->flags[Title] = [](ViewBase& view) { view.DisplayLoading = view.IgnoreJumpTitle = true; };
    Open(Friend);
    for (ViewType begin : {Home, SongSelect}) {
        const auto server = Connection::Connection::Instance();
        server->changeDateFlag = server->updateAssetFlag = true;
        // Any value other than "0" will do, so that the reset checked at the end is visible.
        Preferences::SetString(PlayerPrefsKey::AssetVersion, "12");
        // The news is already there, yet both views open normally: Shop ignores it and Profile
        // doesn't begin a way.
        for (ViewType open : {Shop, Profile}) {
            Views().JumpView(open);
            Settle();
            EXPECT_EQ(Current(), open);
        }
        // Shop's loading screen emptied the stack, then the jump to Profile put Shop on it.
        EXPECT_EQ(Views().GetViewStack(), std::vector{Shop});
        // The way back is forgotten at once, before a frame runs. For SongSelect this comes from
        // BeginsWay, as it has no loading screen here.
        Views().JumpView(begin);
        EXPECT_TRUE(Views().GetViewStack().empty());
        const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
        for (int i = 0; i < 600 && !dialogs->GetForegroundDialog(Vyxo::Dialog::DialogStatus::Active); ++i) Frames(1);
        EXPECT_EQ(Connection::Connection::Instance()->changeDateFlag, false);
        EXPECT_EQ(Connection::Connection::Instance()->updateAssetFlag, true);  // the next login still needs it
        // The back key answers the dialog, and the way to the title goes on from there.
        PressBack();
        // The manager or its view may be absent for some frames on the way, so both are checked
        // before Current() is called.
        for (int i = 0; i < 600 && (!ViewManager::Instance() || !ViewManager::Instance()->CurrentView() || Current() != Title); ++i) Frames(1);
        Settle();
        EXPECT_EQ(Current(), Title);
        EXPECT_EQ(Preferences::GetString(PlayerPrefsKey::AssetVersion), "0");
    }
}

TEST_F(ViewChange, ClosesPopupsWithoutAskingOrTelling) {
    Open(Friend);
    // Passed as the last callback of both popups: being told of an answer makes the test fail.
    const auto never = [](PopupAnswer) { ADD_FAILURE(); };
    PopupManager::Instance()->ShowMessagePopup(
        MessagePopupSizeType::Small, MessagePopupButtonType::Ok, "", "a", [](PopupAnswer) { return false; }, never);
    // The first popup gets 60 frames to open, while the second is requested just before the jump
    // without a frame of its own. The change has to close both, even though the first one's own
    // callback returns false.
    Frames(60);
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Ok, "", "b", nullptr, never);
    Views().JumpView(Profile);
    Settle();
    EXPECT_EQ(Current(), Profile);
}

TEST_F(ViewChange, ForgetsTheWayFromTheLastSuchView) {
    Open(Friend);
    const std::vector way{Home, Gasha, Shop, Item, Shop, Profile};
    const struct {
        ViewType type;
        std::vector<ViewType> left;
    } cases[] = {{Shop, {Home, Gasha, Shop, Item}}, {Home, {}}, {Title, way}};
    for (const auto& [type, left] : cases) {
        // Restored for each case, because ClearViewStack changes the stack in place.
        Views().SetViewStack(way);
        Views().ClearViewStack(type);
        EXPECT_EQ(Views().GetViewStack(), left);
    }
}

TEST_F(ViewChange, TouchLocksAreCountedAndEndWithTheirHolder) {
    Open(Friend);
    UIManager& frame = *UIManager::Instance();
    // Enabling without a lock held must not push the count below 0, or a later lock would have no
    // effect.
    frame.SetEnableCollisionUIDisplay(true);
    EXPECT_EQ(frame.TouchLockCount(), 0);
    const auto hold = []() -> Routine {
        TouchLock lock;
        co_await Seconds(100);
    };
    // The routine runs up to its first co_await at once, so its lock already counts before a frame
    // has passed.
    auto first = frame.StartRoutine(hold());
    {
        TouchLock second;
        EXPECT_EQ(frame.TouchLockCount(), 2);
        // With touches locked, the back key does nothing and no view records anything.
        PressBack();
        EXPECT_EQ(Traced(), "");
    }
    EXPECT_FALSE(frame.IsEnableCollisionUIDisplay());
    // Stopping the routine destroys its local variables and so releases the lock, long before the
    // 100 seconds are over.
    first.Stop();
    EXPECT_TRUE(frame.IsEnableCollisionUIDisplay());
}

// Popups, screens, the footer and the back key in random order, also during changes of screens.
TEST_F(ViewChange, ComesToRestWhateverThePlayerDoes) {
    const std::array screens{ViewType::Friend, ViewType::Profile, ViewType::Gasha, ViewType::SongSelect};
    for (ViewType type : screens) assets->flags[type] = [](ViewBase& view) { view.DisplayFooter = true; };
    // Replaces the flags set by the loop above, so the footer has to be requested again here.
    assets->flags[ViewType::SongSelect] = [](ViewBase& view) { view.DisplayFooter = view.DisplayLoading = true; };
    Open(ViewType::Friend);
    // Fixed seeds repeat the same steps in each run. The scene isn't reopened between them, so
    // what happens under seed 7 may depend on what seeds 1 to 6 left behind.
    for (unsigned seed = 1; seed <= 20; ++seed) {
        std::minstd_rand random(seed);
        // Gives 0 to below - 1; below must not be 0.
        const auto any = [&](int below) { return int(random() % unsigned(below)); };
        for (int step = 0; step < 60; ++step) {
            switch (any(6)) {
                case 0: ViewManager::Instance()->JumpView(screens[size_t(any(4))]); break;
                case 1: ViewManager::Instance()->JumpViewReturn(); break;
                case 2: PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::YesNo, "", "?"); break;
                case 3: UIManager::Instance()->Footer->OnClickButton(std::array{1, 2, 3, 5}[size_t(any(4))]); break;
                case 4: UIManager::Instance()->Footer->OnClickCloseSubButton(); break;
                case 5: PressBack(); break;
            }
            // Three times out of four only 0 to 7 frames pass, so actions meet in the same frame
            // or in the middle of a change. Otherwise 60 frames give things time to finish.
            Frames(any(4) ? any(8) : 60);
        }
        // Popups left open are closed with the back key, with 60 frames after each press. The
        // bound of 100 ends the loop if one refuses to go.
        for (int i = 0; i < 100 && Vyxo::Dialog::VyxoDialogSystem::Instance()->GetDialogVal() > 0; ++i) {
            PressBack();
            Frames(60);
        }
        SCOPED_TRACE(seed);
        Settle(6000);  // all requested screens come, one after the other
        EXPECT_EQ(UIManager::Instance()->TouchLockCount(), 0);
    }
}
