/*
 * Checks popups from their opening to their answer: the touch lock, the back key, the time before
 * touches count, the order of callbacks and the fit of windows to their content. Ask opens a popup
 * whose callback writes its name and the number of the answer to the trace, so "a1" means that
 * popup a was answered with OK. Traced returns these entries and empties the trace. Frames brings
 * popups to a certain state, and Settle lets closing popups finish before the result is read.
 */
#include <algorithm>

#include "engine/data/Template.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Grid.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Touches.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/CommonSelectDisplay.h"
#include "frame/popups/PopupContentBase.h"
#include "frame/popups/SimpleToggleGroupContent.h"
#include "tests/scenes/MainScene.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

using namespace Ovra;
using Vyxo::Dialog::DialogStatus;
using Vyxo::Dialog::VyxoDialogSystem;

struct Popups : MainScene {
    void SetUp() override {
        MainScene::SetUp();
        Open(ViewType::Friend);
    }
    static PopupManager& Manager() { return *PopupManager::Instance(); }
    static int Locks() { return UIManager::Instance()->TouchLockCount(); }
    static DestroyCallback Tell(const std::string& name) {
        // The callback runs long after this call, so it holds its own copy of the name.
        return [name](PopupAnswer answer) { trace.push_back(name + std::to_string(int(answer))); };
    }
    static Ref<CommonPopupWindow> Ask(const std::string& name, HiddenCallback onHidden = {}) {
        return Manager().ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::OkCancel, "Title", name, std::move(onHidden),
                                          Tell(name));
    }
};

TEST_F(Popups, HoldTheScreenUntilTheLastHasGone) {
    const auto first = Ask("a");
    EXPECT_EQ(Locks(), 1);
    Frames(60);
    // Popups share one lock: the second doesn't raise the count, and its closing doesn't free the
    // screen while the first remains.
    const auto second = Ask("b");
    EXPECT_EQ(Locks(), 1);
    Frames(60);
    first->OnClickButton(1);  // takes no clicks, as the second popup covers it
    PressBack();              // clicks the first button of the popup in front
    Frames(60);
    EXPECT_EQ(Traced(), "b0");
    EXPECT_EQ(Locks(), 1);
    first->OnClickButton(1);
    Frames(60);
    EXPECT_EQ(Traced(), "a1");
    EXPECT_EQ(Locks(), 0);
    // A Ref turns false once its object is destroyed.
    EXPECT_FALSE(first);
    EXPECT_FALSE(second);
}

TEST_F(Popups, StayOpenWhenAskedTo) {
    bool mayClose = false;
    const auto popup = Ask("a", [&](PopupAnswer) { return mayClose; });
    Frames(60);
    // The callback returns false, so the popup stays open and the answer 3 is dropped without a
    // trace.
    popup->Hidden(PopupAnswer{3});
    Frames(60);
    EXPECT_EQ(popup->Status, DialogStatus::Active);
    mayClose = true;
    popup->Hidden(PopupAnswer{4});
    Ask("b");
    // Popup a is already closing and keeps its answer 4. Popup b is closed without a choice and
    // reports -1.
    VyxoDialogSystem::Instance()->HiddenAllDialog();
    Settle();
    EXPECT_EQ(Traced(), "a4 b-1");
}

TEST_F(Popups, AnswerEverybodyWhoAsked) {
    const auto popup = Ask("a");
    // The routine gets the popup and the name as parameters, because the lambda is gone once the
    // statement ends and captures would go with it. The popup's own callback runs before the
    // waiting routines, which then go on in the order in which they began.
    for (const char* name : {"b", "c"})
        Manager().StartRoutine([](Ref<CommonPopupWindow> popup, const char* name) -> Routine { Tell(name)(co_await AnswerTo(popup)); }(popup, name));
    Frames(60);
    popup->Hidden(PopupAnswer::Ok);
    Settle();
    EXPECT_EQ(Traced(), "a1 b1 c1");
}

TEST_F(Popups, TheBackKeyDoesWhatATouchCould) {
    const auto popup = Ask("a");
    Frames(60);
    {
        // The lock lasts until the end of this block. A back key pressed meanwhile is dropped, not
        // kept for later.
        const WindowLock lock(popup);  // as during a call to the server
        PressBack();
    }
    // While the Cancel button is disabled, the back key does nothing. It doesn't move on to OK.
    popup->SetButtonEnable(PopupAnswer::Cancel, false);
    PressBack();
    Frames(60);
    EXPECT_EQ(popup->Status, DialogStatus::Active);
    popup->SetButtonEnable(PopupAnswer::Cancel, true);
    PressBack();
    Settle();
    EXPECT_EQ(Traced(), "a0");

    Manager().ShowMessagePopup({.ButtonType = MessagePopupButtonType::Custom,
                                .CustomButtonList = {{.ID = PopupAnswer{5}, .TextKey = "common_popup_btn_title"},
                                                     {.ID = PopupAnswer{6}, .Type = PopupButtonType::Red, .TextKey = "common_popup_error_btn_0"}}},
                               {}, Tell("b"));
    Frames(60);
    PressBack();  // the back key chooses the retry, not the title screen
    Settle();
    EXPECT_EQ(Traced(), "b6");
}

TEST_F(Popups, TakeTouchesOnceThereWasTimeToSeeThem) {
    const auto unhurried = Ask("a");
    Frames(30);
    EXPECT_EQ(unhurried->Status, DialogStatus::Appear);
    Frames(15);
    EXPECT_EQ(unhurried->Status, DialogStatus::Active);
    unhurried->Hidden(PopupAnswer{7});
    Settle();

    const auto popup = Ask("b");
    Frames(3);  // the popup is still appearing when the player begins to tap
    // The OK button's place in screen coordinates, so that the taps below take the same way as
    // touches of a player.
    const Vector2 button = Canvases::ToScreen(popup->GetButton(1)->Host()->place.Position(), nullptr);
    const auto tap = [&] {
        TouchSource::Press(1, button);
        Frames(2);
        TouchSource::Lift(1);
        Frames(2);
    };
    // A tap takes 4 frames, so 3 + 10 * 4 = 43 frames have passed when the status is read. The 15
    // taps further down add 60 frames, in which one of them reaches the button.
    for (int i = 0; i < 10; ++i) tap();
    // This would answer 0 if the popup took input already. The trace shows that the answer was 1.
    PressBack();
    EXPECT_EQ(popup->Status, DialogStatus::Appear);
    for (int i = 0; i < 15; ++i) tap();  // repeated taps can't delay the popup for ever
    Settle();
    EXPECT_EQ(Traced(), "a7 b1");
}

TEST_F(Popups, OneThatHasAskedStaysUntilTheAnswer) {
    const auto list = Ask("list");
    Frames(60);
    // The callback's Ref doesn't keep the list alive. The callback adds "heard" because a popup
    // that was closed under a question is kept until the question is answered.
    const auto question = Manager().ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::OkCancel, "", "?", {},
                                                     [list](PopupAnswer) { trace.push_back(list ? "heard" : "lost"); });
    Frames(60);
    list->Hidden(PopupAnswer::Cancel);
    Frames(60);
    // The list has given its answer and counts as closed, but its object is still there to be
    // asked for its ID.
    EXPECT_FALSE(VyxoDialogSystem::Instance()->IsShowDialog(list->DialogID));
    question->OnClickButton(1);
    Settle();
    EXPECT_EQ(Traced(), "list0 heard");
    EXPECT_FALSE(list);
}

TEST_F(Popups, ACallbackMayCloseThemAll) {
    const auto popup = Manager().ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Ok, "", "?",
                                                  [text = std::string("a text that takes memory of its own")](PopupAnswer) {
                                                      // Closes the popup while its own callback is
                                                      // running. The text is read after that, so a
                                                      // callback destroyed too early would show here.
                                                      ViewManager::Instance()->JumpView(ViewType::Profile);
                                                      trace.push_back(text.substr(0, 6));
                                                      return true;
                                                  });
    Frames(60);
    popup->OnClickButton(0);
    Settle();
    // Both the click and the change of screens close the popup, but the callback may run just
    // once.
    EXPECT_EQ(std::ranges::count(trace, "a text"), 1);
    EXPECT_EQ(Current(), ViewType::Profile);
}

TEST_F(Popups, WhatCannotBeShownLeavesNothingBehind) {
    EXPECT_FALSE(Manager().ShowPopup(nullptr));
    const auto plain = SceneObject::CreateTemplate("no dialog");
    EXPECT_FALSE(Manager().ShowPopup(plain.Get()));
    // A refused template must not leave an object in the scene.
    EXPECT_FALSE(Scenes::FindObject("no dialog"));
    EXPECT_FALSE(Manager().ShowCommonPopup("Common/Missing"));
    EXPECT_EQ(Locks(), 0);

    // ShowPopup also shows a dialog that isn't a popup. When the dialog closes, the screen takes touches again.
    const auto dialog = SceneObject::CreateTemplate("dialog");
    dialog->place.MakeRect();
    dialog->Add<Vyxo::Dialog::VyxoDialogBase>();
    EXPECT_FALSE(Manager().ShowPopup(dialog.Get()));
    // The result is empty because the dialog isn't a popup, yet the screen is locked for it.
    EXPECT_EQ(Locks(), 1);
    Frames(10);
    VyxoDialogSystem::Instance()->HiddenAllDialog();
    Settle();
    EXPECT_EQ(Locks(), 0);
}

TEST_F(Popups, MessagesTakeTheRoomTheyNeedAndScrollBeyondIt) {
    const std::string line = "All the stage is a world.\n";
    const auto lines = [&](int count) {
        std::string text;
        while (count-- > 0) text += line;
        return text;
    };
    // A small popup is 200 high for one line and grows to at most 504, while a large one has 504
    // even for one line. Without a header the text gets 72 more, hence 576. Scrolling is on just
    // where the text is higher than this room.
    const struct {
        MessagePopupSizeType size;
        std::string title, message, warning;
        float height;
        bool scrolls;
    } cases[] = {{MessagePopupSizeType::Small, "Title", lines(1), "", 200, false},
                 {MessagePopupSizeType::Small, "Title", lines(60), "", 504, true},
                 {MessagePopupSizeType::Small, "", lines(60), "", 576, true},
                 {MessagePopupSizeType::Large, "Title", lines(1), "", 504, false},
                 {MessagePopupSizeType::Large, "Title", lines(60), "", 504, true},
                 {MessagePopupSizeType::Small, "Title", lines(14), lines(6), 504, true}};  // only both texts together are too high
    for (const auto& [size, title, message, warning, height, scrolls] : cases) {
        MessagePopupParam param;
        param.SizeType = size;
        param.Title = title;
        param.Message = message;
        param.WarningMessage = warning;
        if (title.empty()) param.HeaderType = PopupHeaderType::None;
        const auto popup = Manager().ShowMessagePopup(param);
        Frames(60);
        EXPECT_EQ(Vyxo::GetGUI(popup->Content).GetHeight(), height) << title << size_t(size) << message.size();
        EXPECT_EQ(popup->Content->Host()->Get<ScrollView>()->IsEnabled(), scrolls) << message.size();
        popup->Hidden(PopupAnswer::Cancel);
        Settle();
    }
}

TEST_F(Popups, WindowsFitTheirButtonsAndTabs) {
    const auto window = Ask("a");
    Frames(60);
    const auto spacing = [&] { return Vyxo::GetGUI(window->FooterObject, "ButtonGroup").GetComponent<Grid>()->spacing.x; };
    const struct {
        size_t buttons;
        float spacing;
    } cases[] = {{1, 0}, {2, 76}, {3, 5}, {4, 0}};
    for (const auto& [buttons, expected] : cases) {
        // Replaces the whole list with the given number of equal buttons. The last round leaves
        // four, so the button with index 2 has to be visible afterwards.
        window->SetButtonInfoList(std::vector<PopupButtonInfo>(buttons, {.ID = PopupAnswer::Cancel}));
        EXPECT_EQ(spacing(), expected);
    }
    EXPECT_TRUE(window->GetButton(2)->Host()->IsActive());

    // An index beyond the tabs is limited to the last one, so 9 becomes 1 with two tabs. Without
    // tabs the index is -1.
    window->SetTabContentInfoList({{"common_popup_btn_ok"}, {"common_popup_btn_close"}}, 9);
    EXPECT_EQ(window->GetSelectTabIndex(), 1);
    window->SetTabContentInfoList({}, 0);
    EXPECT_EQ(window->GetSelectTabIndex(), -1);
    window->Hidden(PopupAnswer::Cancel);
    Settle();
}

TEST_F(Popups, WindowsFitANarrowScreen) {
    const auto popup = Ask("a");
    Rectangle& window = *popup->WindowObject->place.Rect();
    Rectangle& screen = *popup->WindowObject->Parent()->place.Rect();
    const float wide = window.Width();
    EXPECT_EQ(popup->WindowObject->place.LocalScale().x, 1);
    // A size delta is added to the size that the anchors give, so this difference makes the screen
    // half as wide as the window.
    screen.SetSizeDelta({wide / 2 - screen.Width(), 0});
    // The window keeps its width and gets a smaller scale instead, so the layout inside it stays
    // as it was.
    popup->Refresh();
    EXPECT_EQ(window.Width(), wide);
    EXPECT_LT(wide * popup->WindowObject->place.LocalScale().x, screen.Width());
}

TEST_F(Popups, ChoicesBeginWithOneThatIsThere) {
    const std::string names[] = {"common_popup_btn_ok", "common_popup_btn_close", "common_popup_btn_no"};
    // Three names make the choices 0 to 2, so the wanted 5 falls back to 0 and the fourth toggle
    // is hidden.
    const auto content = SimpleToggleGroupContent::ShowPopup("", "", names, {}, 5);
    EXPECT_EQ(content->GetSelectToggleId(), 0);
    EXPECT_FALSE(Vyxo::GetGUI(content, "VyxoToggleGroup/VyxoToggle3").Active());
    content->Hidden(PopupAnswer::Cancel);
    Settle();
}

TEST_F(Popups, PagesGoRound) {
    const auto blueprint = Template::FromText(R"({"size": [300, 60], "CommonSelectDisplay": {"PageValue": 3}, "children": [
        {"name": "LeftArrow", "VyxoButton": {}}, {"name": "RightArrow", "VyxoButton": {}},
        {"name": "PageIndexGroup", "children": [{"name": "Text", "Text": {}}]}]})");
    const auto pages = Clone(blueprint.Get())->Get<CommonSelectDisplay>();
    // The callback counts pages from 0, the text from 1. It is added before Initialize, which
    // reports no page: the trace begins with the 2 of the first move.
    pages->OnChangePageCallback.Add([](int page) { trace.push_back(std::to_string(page)); });
    pages->Initialize();
    const auto text = Vyxo::GetGUI(pages, "PageIndexGroup/Text");
    EXPECT_EQ(text.GetText(), "1/3");
    // Left of page 0 comes the last page, 2, and right of that comes page 0 again.
    pages->OnClickMove(false);
    EXPECT_EQ(text.GetText(), "3/3");
    pages->OnClickMove(true);
    // With a single page the arrows are hidden and a move reports nothing, so the trace ends with
    // the 0 from before.
    pages->PageValue = 1;
    pages->Refresh();
    pages->OnClickMove(true);
    EXPECT_FALSE(Vyxo::GetGUI(pages, "LeftArrow").Active());
    EXPECT_EQ(Traced(), "2 0");
}
