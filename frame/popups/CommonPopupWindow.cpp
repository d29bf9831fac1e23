/*
 * Fills a popup's window from lists of buttons and tabs, fits its size to the content and passes
 * the player's input on. A click or the back key ends in OnClickButton, which hands the answer to
 * the content or, without one, closes the window with it. The content must be set before
 * Initialize, because Initialize, Appear, OnActiveStep and Terminate pass their calls on to it.
 * Whatever alters the title or the content's size needs a Refresh afterwards.
 */
#include "frame/popups/CommonPopupWindow.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Grid.h"
#include "engine/toolkit/Text.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupContentBase.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {
namespace {

using Vyxo::GetGUI;
using Vyxo::Dialog::DialogStatus;
using Vyxo::Dialog::VyxoDialogSystem;

// Both limits are also the numbers of objects that the loops below look up in the window, so
// raising one needs further buttons or toggles there.
constexpr int MaxButtons = 3, MaxTabs = 4;
constexpr Vector2 EmptySize{300, 300};
constexpr float SmallestMiniTitle = 210;
// Left and right together, not on each side.
constexpr float SideMargins = 32;
// A button's picture extends ButtonEdge beyond it; if there are three buttons, MaxButtonsGap less on the left and right.
constexpr float ButtonEdge = 11, MaxButtonsGap = 10;
constexpr Color DarkText{0.263f, 0.188f, 0.310f, 1}, FaintText{0.725f, 0.671f, 0.769f, 1}, LightText{1, 1, 1, 1};

SEType SoundOf(PopupButtonClickSE clickSE) {
    switch (clickSE) {
        case PopupButtonClickSE::Decide: return SEType::Decide;
        case PopupButtonClickSE::Cancel: return SEType::Cancel;
        default: return SEType::None;
    }
}

// The label's colour depends on which face is active, so the faces must be set before this is
// called.
void EnableButton(Vyxo::CustomGUI::VyxoButton& button, bool isEnabled) {
    button.SetEnable(isEnabled);
    button.Refresh();
    const bool isWhite = GetGUI(button.Host(), "WhiteBG").Active();
    GetGUI(button.Host(), "Text").SetFontColor(!isEnabled ? FaintText : isWhite ? DarkText : LightText);
}

}  // namespace

// Asks about the same object that WindowLock locks, so code holding that lock stops the back key
// as well.
bool CommonPopupWindow::TakesTouches() const { return Group::LetsTouch(*WindowObject); }
bool CommonPopupWindow::IsInFront() const { return VyxoDialogSystem::Instance()->GetForegroundDialog(DialogStatus::Active) == this; }

// ---- what it shows ----

void CommonPopupWindow::SetContent(PopupContentBase* iContent) {
    iContent->Host()->SetParent(&*ContentObject, false);
    // The link goes both ways: AnswerTo, ClickOn and Close find the popup of a content through
    // this field.
    iContent->Window = this;
    Content = iContent;
}

// With PopupHeaderType::None both titles are hidden, the text is not used, and Refresh gives the
// header no height.
void CommonPopupWindow::SetTitle(std::string_view iTitle, PopupHeaderType iType) {
    const auto gold = GetGUI(HeaderObject, "TitleGroup/Gold"), mini = GetGUI(HeaderObject, "TitleGroup/Mini");
    gold.SetActive(iType == PopupHeaderType::Gold);
    mini.SetActive(iType == PopupHeaderType::Mini);
    if (iType != PopupHeaderType::None) (iType == PopupHeaderType::Gold ? gold : mini).GetGUI("Title").SetText(iTitle);
    if (iType == PopupHeaderType::Mini) {
        const auto title = mini.GetGUI("Title");
        // The right offset counts inwards as negative, so the difference is the sum of both
        // margins: 20 and -20 give 40. A text 200 wide then makes the title 240 wide, while one of
        // 100 would need 140 and gets the smallest width, 210.
        const float margins = title.RTF()->OffsetMin().x - title.RTF()->OffsetMax().x;
        mini.SetWidth(std::max(SmallestMiniTitle, margins + title.Text->PreferredWidth()));
    }
    Refresh();
}

void CommonPopupWindow::SetButtonInfoList(std::vector<PopupButtonInfo> iButtonInfoList) {
    buttonInfoList_ = std::move(iButtonInfoList);
    const int count = int(buttonInfoList_.size());
    // A single red button is accepted, since there is no other choice for the back key. The list
    // is used even after an error is logged.
    if (count > 1 && buttonInfoList_[0].Type == PopupButtonType::Red)
        Log::Error("The first button of a popup must cancel or close it, because the back key clicks it: " + buttonInfoList_[0].TextKey);
    for (int i = 0; i < MaxButtons; ++i) {
        const auto gui = GetGUI(FooterObject, "ButtonGroup/Button{0}", i + 1);
        gui.SetActive(i < count);
        if (i >= count) continue;
        const PopupButtonInfo& info = buttonInfoList_[i];
        if (info.ID == PopupAnswer::None) Log::Error("A popup's button has no ID, and would answer as if the screen had changed: " + info.TextKey);
        const bool isWhite = info.Type == PopupButtonType::White;
        // With three buttons the picture extends 11 - 10 = 1 to each side, otherwise 11. Top and
        // bottom keep 11.
        const float edge = count == MaxButtons ? ButtonEdge - MaxButtonsGap : ButtonEdge;
        for (const bool white : {true, false}) {
            const auto face = gui.GetGUI(white ? "WhiteBG" : "RedBG");
            face.SetActive(white == isWhite);
            face.RTF()->SetOffsetMin({-edge, -ButtonEdge});
            face.RTF()->SetOffsetMax({edge, ButtonEdge});
        }
        gui.GetGUI("Text").SetText(TextOf(info.TextKey));
        // Comes after the loop over the faces, because it reads which of them is active.
        EnableButton(*gui.VyxoButton, info.Enable);
    }
    GetGUI(FooterObject, "ButtonGroup").GetComponent<Grid>()->spacing = {count == 2 ? 76.0f : count == 3 ? 5.0f : 0.0f, 0};
}

// The index counts from 0, the objects' names from 1: index 0 is Button1.
Ref<Vyxo::CustomGUI::VyxoButton> CommonPopupWindow::GetButton(int iButtonIndex) const {
    return GetGUI(FooterObject, "ButtonGroup/Button{0}", iButtonIndex + 1).VyxoButton;
}

Ref<Vyxo::CustomGUI::VyxoButton> CommonPopupWindow::GetButton(PopupAnswer answer) const {
    const auto found = std::ranges::find(buttonInfoList_, answer, &PopupButtonInfo::ID);
    return found == buttonInfoList_.end() ? nullptr : GetButton(int(found - buttonInfoList_.begin()));
}

// The answer must belong to a button in the list, as the result of GetButton is used without a
// check for null. Only the button on screen changes, not Enable in the list.
void CommonPopupWindow::SetButtonEnable(PopupAnswer answer, bool iEnable) { EnableButton(*GetButton(answer), iEnable); }

// Replaces the tabs and selects one without a sound. The content is told of the selection at once,
// so it must be ready for OnChangeContentTab by then.
void CommonPopupWindow::SetTabContentInfoList(std::vector<TabContentInfo> iTabContentInfoList, int iInitSelectIndex) {
    tabContentInfoList_ = std::move(iTabContentInfoList);
    const int count = int(tabContentInfoList_.size());
    const auto tabs = GetGUI(HeaderObject, "TabGroup");
    // Four tabs take 4 * 178 = 712, three take 3 * 213 = 639. The plate behind them is 8 narrower
    // than that.
    const float width = count == MaxTabs ? 178 : 213;
    tabs.GetComponent<Grid>()->cellSize = {width, 72};
    if (const auto plate = GetGUI(HeaderObject, "TabPlate")) {
        plate.SetActive(count > 0);
        plate.SetWidth(float(count) * width - 8);
    }
    const auto group = tabs.VyxoToggleGroup;
    for (int i = 0; i < MaxTabs; ++i) {
        const auto tab = GetGUI(group->ToggleList.at(i));
        tab.SetActive(i < count);
        if (i < count) tab.GetGUI("Text").SetText(TextOf(tabContentInfoList_[i].TabTextKey));
    }
    // With three tabs an index of 5 becomes 2 and -1 becomes 0. Without tabs the upper bound is
    // -1, below the lower one, which std::clamp would not allow; here the result is simply -1, no
    // tab.
    group->SelectToggleID = std::min(std::max(iInitSelectIndex, 0), count - 1);
    ChangeSelectTab(group->SelectToggleID);
    group->Refresh();
}

int CommonPopupWindow::GetSelectTabIndex() const { return GetGUI(HeaderObject, "TabGroup").VyxoToggleGroup->SelectToggleID; }

// Tabs may lack an object of their own. The content is told in any case, so it can change what it
// shows by itself.
void CommonPopupWindow::ChangeSelectTab(int id) {
    for (int i = 0; i < int(tabContentInfoList_.size()); ++i)
        if (const auto& object = tabContentInfoList_[i].TabContentObject) object->SetActive(i == id);
    if (Content) Content->OnChangeContentTab(id);
}

// The window's height is the sum of header, content and footer; its width is the content's. A
// content of 500 by 300 with a header of 60 and a footer of 90 gives 500 by 450.
void CommonPopupWindow::Refresh() {
    const auto header = GetGUI(HeaderObject);
    const bool hasTitle = header.GetGUI("TitleGroup/Gold").Active() || header.GetGUI("TitleGroup/Mini").Active();
    const float headerHeight = hasTitle ? header.GetHeight() : 0;
    ContentObject->place.Rect()->SetOffsetMax({0, -headerHeight});
    const Vector2 size = Content ? GetGUI(Content).GetSize() : EmptySize;
    const auto window = GetGUI(WindowObject);
    window.SetSize({size.x, size.y + headerHeight + GetGUI(FooterObject).GetHeight()});
    // On a narrow screen a wide window is shown smaller, not cut off.
    const float scale = std::min((WindowObject->Parent()->place.Rect()->Width() - SideMargins) / size.x, 1.0f);
    // If the parent is 480 wide, a window of 500 is scaled by (480 - 32) / 500 = 0.896. The scale
    // never exceeds 1. A parent no wider than the margins gives no positive scale, and the window
    // keeps its old one.
    if (scale > 0) window.SetScale({scale, scale});
}

// ---- what the player does ----

void CommonPopupWindow::OnClickButton(int iButtonIndex) {
    if (!IsInFront() || iButtonIndex >= int(buttonInfoList_.size())) return;
    // A copy, because the content's handler may replace the button list while the click is still
    // being handled.
    const PopupButtonInfo info = buttonInfoList_[iButtonIndex];
    SystemSounds::Play(SoundOf(info.ClickSE));
    // A window with a content doesn't close by itself on a click; the content decides what the
    // answer leads to.
    if (Content) Content->OnClickButton(info.ID);
    else Hidden(info.ID);
}

// The back key clicks the first button, which is the safe choice. If there is a retry button, it clicks that instead, since the
// first button would give up the failed action.
void CommonPopupWindow::ClickDefaultBackKey() {
    // The button is found by its text key, not its answer. In the popup after a failed download it
    // is the second one, so the back key tries again there instead of cancelling.
    const auto retry = std::ranges::find(buttonInfoList_, "common_popup_error_btn_0", &PopupButtonInfo::TextKey);
    const int button = retry == buttonInfoList_.end() ? 0 : int(retry - buttonInfoList_.begin());
    // A disabled button ignores the back key too. Going through OnClickButton keeps the sound and
    // the check for being in front.
    if (!buttonInfoList_.empty() && GetButton(button)->Enable()) OnClickButton(button);
}

// Only the player's own change of tab comes through here and makes a sound. The previous tab isn't
// needed, since ChangeSelectTab sets every tab's object anew.
void CommonPopupWindow::OnChangeSelectTab(int iSelectTabID, int) {
    SystemSounds::Play(SEType::Decide);
    ChangeSelectTab(iSelectTabID);
}

void CommonPopupWindow::OnActiveStep() {
    // The back key works only when a touch would.
    if (GeneralUtility::IsPressBackKey() && TakesTouches() && VyxoDialogSystem::Instance()->GetForegroundDialog() == this) {
        // A content may give the back key its own meaning. In the step that handles the key,
        // ContentUpdate is not called.
        if (Content) Content->OnClickBackKey();
        else ClickDefaultBackKey();
    } else if (Content) {
        Content->ContentUpdate();
    }
}

// ---- opening and closing ----

void CommonPopupWindow::Initialize() {
    if (Content) Content->Initialize();
    // The scale depends on the parent's width, so it must be worked out again when the screen
    // changes.
    Screen::Changed().Add(this, [this] { Refresh(); });
}

Routine CommonPopupWindow::Appear() {
    co_await PopupBase::Appear();
    // The content starts running only after the base class has finished the window's appearance.
    if (Content) Content->Run();
}

void CommonPopupWindow::Terminate() {
    // The content ends first, while the window it refers to hasn't gone through its own Terminate
    // yet.
    if (Content) Content->Terminate();
    PopupBase::Terminate();
}

DESCRIBE_ENUM(PopupHeaderType, Gold, Mini, None)
DESCRIBE_ENUM(PopupButtonType, White, Red)
DESCRIBE_ENUM(PopupButtonClickSE, None, Decide, Cancel)

}  // namespace Ovra

DESCRIBE(Ovra::PopupButtonInfo, FIELDS(ID, Enable, Type, ClickSE, TextKey))
DESCRIBE(Ovra::TabContentInfo, FIELDS(TabTextKey, TabContentObject))
DESCRIBE(Ovra::CommonPopupWindow, FIELDS(WindowObject, HeaderObject, FooterObject, ContentObject), HANDLERS(OnClickButton, OnChangeSelectTab))
