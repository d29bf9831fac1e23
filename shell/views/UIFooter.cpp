/*
 * Runs the footer, whose root buttons either jump to a screen or open a group of sub buttons.
 * Clicks arrive in OnClickButton, and SetButtonStatus redraws the buttons for the screen to mark,
 * which MarkedViewType finds from the view stack. openSubButtonIndex_ is the open group or -1.
 * Reset has to run first, since it fetches animController_, which the other methods use unchecked.
 */
#include "shell/views/UIFooter.h"

#include <algorithm>

#include "catalog/GashaCommon.h"
#include "catalog/JobUtility.h"
#include "catalog/SongUtility.h"
#include "frame/data/TextManager.h"
#include "shell/views/FooterCampaigns.h"
#include "shell/views/FooterFaces.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "ui/anim/VyxoGUIAnimationController.h"
#include "ui/controls/VyxoButtonToggleGUIBase.h"
#include "ui/core/SoftShow.h"
#include "ui/core/VyxoText.h"

namespace Ovra {
namespace {

using Vyxo::GetGUI;

// The values are indices into RootButtonObjectList and RootButtonViewTypeList, so the order must
// match those lists.
enum RootButton { HomeButton, IdolButton, StoryButton, LiveButton, JobButton, GashaButton, MenuButton };
constexpr float OpenTime = 0.12f, CloseTime = 0.1f, SlideHeight = -12;

// Asked only for buttons without a group; a group has its own IsNew.
bool IsNew(int button) {
    switch (button) {
        case LiveButton: return SongUtility::IsNotCleard();
        case JobButton: return Lumeth::JobUtility::IsNewSpecial();
        case GashaButton: return GashaUtility::IsNewGasha();
        default: return false;
    }
}

// The home is opened through the screen SceneTransition.
ViewType OnTheWay(ViewType type) { return type == ViewType::Home ? ViewType::SceneTransition : type; }

ViewType CurrentViewType() {
    const auto view = ViewManager::Instance()->CurrentView();
    return view ? view->ViewType : ViewType::Initialize;
}

}  // namespace

UIFooterButtonGroupBase* UIFooter::Group(int index) const {
    // Gives null for -1 as well, so openSubButtonIndex_ can be passed unchecked while nothing is
    // open.
    return index >= 0 && index < int(ButtonGroupList.size()) ? ButtonGroupList[index].Get() : nullptr;
}

bool UIFooter::Opens(int button, ViewType type) const {
    const auto* group = Group(button);
    return group ? group->Opens(type) : type == RootButtonViewTypeList[button];
}

// The latest screen on the player's way that has a button, also if she didn't come there by it.
ViewType UIFooter::MarkedViewType() const {
    const auto hasButton = [this](ViewType type) {
        for (int i = 0; i < int(RootButtonViewTypeList.size()); ++i)
            if (Opens(i, type)) return true;
        return false;
    };
    std::vector<ViewType> way = ViewManager::Instance()->GetViewStack();
    way.push_back(CurrentViewType());
    // Searches backwards from the current view. If that has no button but the last entry of the
    // stack has one, that entry is marked.
    const auto latest = std::find_if(way.rbegin(), way.rend(), hasButton);
    return latest != way.rend() ? *latest : ViewManager::Instance()->GetRootViewType();
}

void UIFooter::Reset() {
    const auto gui = GetGUI(this);
    gui.DestroyAllAnimationController();
    gui.SetAlpha(1);
    gui.SetEnableCollision(true);
    UIObject->SetActive(false);
    animController_ = GetGUI(SubButtonSceneObject).GetAnimationController("Out");
    VyxoText::ShowKeysBelow(*UIObject);
    for (auto* control : UIObject->GetAllBelow<Vyxo::CustomGUI::VyxoButtonToggleGUIBase>()) control->Refresh();
    // i is captured by value, so each button reports its own index.
    for (int i = 0; i < int(RootButtonObjectList.size()); ++i) FooterFaces::SetClick(RootButtonObjectList[i], [this, i] { OnClickButton(i); });
    for (const auto& group : ButtonGroupList) {
        if (!group) continue;
        group->Reset();
        group->CloseCallback = [this](ViewType type) { OnCloseSubButtonGroup(type); };
    }
}

void UIFooter::Fade(float alpha, float time) {
    const auto gui = GetGUI(this);
    gui.DestroyAllAnimationController();
    if (time > 0) gui.AnimFadeTo(alpha, time);
    else gui.SetAlpha(alpha);
}

// ---- looks ----

void UIFooter::Refresh() {
    if (const auto locked = GetGUI(RootButtonObjectList[JobButton], "Invalid")) {
        locked.SetActive(!Lumeth::JobUtility::IsOpen());
        locked.GetGUI("Text").SetText(TextOf("footer_job_locked", Lumeth::JobUtility::FirstLevel()));
    }
    // Ends an "Out" animation that may still run, so the footer is opaque and takes touches again.
    CancelSubButtonGroupAnimation();
    if (const ViewType root = MarkedViewType(); root != ViewType::Initialize) SetButtonStatus(root, true);
}

void UIFooter::SetButtonStatus(ViewType iRootViewType, bool iNewUpdate) {
    const ViewType root = iRootViewType == ViewType::SceneTransition ? ViewType::Home : iRootViewType;
    // The groups go first, as the loop below reads their IsNew and CampaignText.
    for (const auto& group : ButtonGroupList)
        if (group) group->Refresh(root);

    const FooterCampaigns campaigns;
    const ViewType current = CurrentViewType();
    bool hasSelected = false;
    for (int i = 0; i < int(RootButtonObjectList.size()); ++i) {
        SceneObject* button = RootButtonObjectList[i];
        const auto* group = Group(i);
        const bool isSelected = Opens(i, root);
        // A group's button stays enabled while selected, since it opens and closes the group. A
        // button with a screen of its own is disabled on that screen.
        FooterFaces::Show(button, isSelected, group || RootButtonViewTypeList[i] != current);
        if (iNewUpdate) GetGUI(button, "NewIcon").SetActive(group ? group->IsNew : IsNew(i));
        // Button 0 looks for campaigns with the number 10, button 3 for 40.
        const auto* campaign = group ? nullptr : campaigns.Of(10 * (i + 1));
        FooterCampaigns::Show(button, group ? group->CampaignText : campaign ? FooterCampaigns::TextOf(*campaign) : "");
        hasSelected |= isSelected;
    }
    // If no button opens this screen, the home's button is shown as selected.
    if (!hasSelected) FooterFaces::Show(RootButtonObjectList[HomeButton], true, true);
}

// ---- clicks ----

void UIFooter::OnClickButton(int iButtonIndex) {
    if (Group(iButtonIndex)) {
        const bool wasOpen = openSubButtonIndex_ == iButtonIndex;
        SystemSounds::Play(wasOpen ? SEType::Cancel : SEType::Decide);
        if (wasOpen) CloseSubButton();
        else OpenSubButton(iButtonIndex);
        SetButtonStatus(MarkedViewType(), true);  // the player may have seen what was new
        return;
    }
    const ViewType target = OnTheWay(RootButtonViewTypeList[iButtonIndex]);
    const bool wasOpen = IsShowSubButton();
    if (wasOpen) CloseSubButton();
    // Both sides pass through OnTheWay, so a click on the home's button during SceneTransition
    // counts as being there already. Such a click only closes an open group.
    if (target == OnTheWay(CurrentViewType())) {
        if (wasOpen) SystemSounds::Play(SEType::Cancel);
        return;
    }
    SystemSounds::Play(SEType::Decide);
    // Marks the target directly, because the jump hasn't happened yet. False leaves the "new"
    // icons as they are.
    SetButtonStatus(target, false);
    if (target == ViewType::SceneTransition) UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
    ViewManager::Instance()->JumpView(target);
    ViewManager::Instance()->ClearViewStack();  // the footer starts a new view stack
}

void UIFooter::OnClickCloseSubButton() { CloseSubButton(); }

// ---- groups ----

void UIFooter::OpenSubButton(int index) {
    if (IsShowSubButton()) CloseSubButton();
    // The end of a running "Out" animation would set openSubButtonIndex_ to -1 and so forget the
    // group that opens now.
    CancelSubButtonGroupAnimation();
    const auto gui = GetGUI(Group(index));
    gui.SetActive(true);
    // If this group is still closing, the end of that animation would switch it off again.
    gui.DestroyAllOneshotAnimationController();
    // The group starts at -12 and moves to 0 while it fades in.
    gui.SetPositionY(SlideHeight);
    gui.SetAlpha(0);
    gui.AnimFade(0, 1, OpenTime);
    gui.AnimMoveY(SlideHeight, 0, OpenTime);
    openSubButtonIndex_ = index;
    ShowShade(true);
}

void UIFooter::CloseSubButton() {
    if (auto* group = Group(openSubButtonIndex_)) {
        const auto gui = GetGUI(group);
        gui.SetActive(true);
        gui.DestroyAllOneshotAnimationController();
        gui.SetPositionY(0);
        gui.SetAlpha(1);
        gui.AnimFade(1, 0, CloseTime);
        gui.AnimMoveY(0, SlideHeight, CloseTime, 0, {}, [gui] { gui.SetActive(false); });
    }
    // Set at once, not when the animation ends, so a click during CloseTime already finds the
    // group closed.
    openSubButtonIndex_ = -1;
    ShowShade(false);
}

void UIFooter::ShowShade(bool shows) const { ShowSoftly(SubButtonOpenCancelTouchObject, shows, shows ? OpenTime : CloseTime); }

// One of the group's buttons was clicked: the group closes with the animation "Out", during which the footer takes no touches.
void UIFooter::OnCloseSubButtonGroup(ViewType iJumpViewType) {
    if (auto* group = Group(openSubButtonIndex_)) {
        animController_->Play();
        // Callbacks of earlier closings are dropped, else they would run again and pile up.
        animController_->AnimationEndCallback = {};
        animController_->AnimationEndCallback.Add([this, gui = GetGUI(group)] {
            gui.SetActive(false);
            // Until here the group still counts as open; no click can come between, as the footer
            // takes no touches.
            openSubButtonIndex_ = -1;
            CancelSubButtonGroupAnimation();
        });
        GetGUI(this).SetEnableCollision(false);
        ShowShade(false);
    }
    // Initialize means that there is no screen to mark.
    if (iJumpViewType != ViewType::Initialize) SetButtonStatus(iJumpViewType, true);
}

void UIFooter::CancelSubButtonGroupAnimation() {
    animController_->ResetTime();
    animController_->Pause = true;
    // Sets the alpha directly, so the next group doesn't appear with the one that "Out" left
    // behind.
    GetGUI(SubButtonSceneObject).SetAlpha(1);
    GetGUI(this).SetEnableCollision(true);
}

}  // namespace Ovra

DESCRIBE(Ovra::UIFooter, FIELDS(RootButtonObjectList, SubButtonSceneObject, SubButtonOpenCancelTouchObject, ButtonGroupList),
         HANDLERS(OnClickButton, OnClickCloseSubButton))
