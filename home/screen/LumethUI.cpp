/*
 * Finds the controls over the 3D home and shows or hides them to fit the mode. The HUD buttons
 * change nothing themselves: they ask LumethManager for another mode, and OnChangeLumethMode then
 * sets header, footer, buttons, gauge and banners for the mode it is given. Moving to another room
 * has its own pair of calls, which take the move button away and bring it back. Init has to run
 * first, since it fills the references that the others use.
 */
#include "home/screen/LumethUI.h"

#include "engine/toolkit/Button.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "home/scene/LumethTouch.h"
#include "home/screen/ProduceGauge.h"
#include "home/screen/RoomSpecificButtons.h"
#include "screens/songs/SoundPlayerButton.h"
#include "shell/views/UIFooter.h"
#include "shell/views/UIHeader.h"
#include "shell/views/UIManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SoftShow.h"

namespace Ovra::Lumeth::Home {

using Vyxo::CustomGUI::VyxoButton;

namespace {

constexpr float SlideTime = 0.4f;

// Gives 0 if there is no LumethManager. OnChangeLumethMode takes 0 as no room and then activates
// no room buttons.
int CurrentRoom() {
    const auto manager = LumethManager::Instance();
    return manager ? manager->GetCurrentRoomId() : 0;
}

void Show(const Ref<SceneObject>& object, bool shows) { ShowSoftly(object, shows, SlideTime); }

}  // namespace

Routine LumethUI::Init() {
    produceGauge_ = ProduceGauge::Instance();
    SceneObject* screen = Host();
    hudOutButton_ = screen->Find("HudOutButton")->Get<Button>();
    hudOutButton_->onClick.Add(this, [this] { OnClickHudOutButton(); });
    hudInButton_ = screen->Find("HudInButton")->Get<VyxoButton>();
    hudInButton_->OnClick.Add(this, [this] { OnClickHudInButton(); });
    hudInButton_->Host()->SetActive(false);
    moveRoomButton_ = screen->Find("MoveRoomButton")->Get<VyxoButton>();
    // Like hudInButton_, this button belongs to Lumeth mode, and the home opens in HUD mode.
    moveRoomButton_->Host()->SetActive(false);
    rightSidePanel_ = screen->Find("RightSidePanel");
    roomSpecificButtons_ = screen->Find("RoomSpecificButtons")->Get<RoomSpecificButtons>();
    soundPlayerButton_ = screen->Find("SoundPlayerButton")->Get<SoundPlayerButton>();

    // Must follow the lookups above, because soundPlayerButton_ is used there without a test for
    // null, and must precede isInitialized_, which the buttons in LumethButtonBase wait for.
    OnChangeLumethMode(Mode::HUD, Mode::HUD);
    isInitialized_ = true;
    co_await NextFrame();
}

// ---- modes ----

void LumethUI::OnClickHudOutButton() {
    if (const auto touch = LumethTouch::Instance(); touch && touch->touches[0].isDragging) return;  // this drag turned the camera
    if (UIManager::Instance()->IsAnimUI()) return;  // this tap was meant for a button that still slides in
    const auto manager = LumethManager::Instance();
    // Asks only when the mode is still HUD, so a second tap after the change does nothing.
    if (manager && manager->GetCurrentMode() == Mode::HUD) manager->ChangeModeRequest(Mode::Lumeth);
}

void LumethUI::OnClickHudInButton() {
    const auto manager = LumethManager::Instance();
    if (manager && manager->GetCurrentMode() == Mode::Lumeth) manager->ChangeModeRequest(Mode::HUD);
}

// Brings each control into the state for new_mode, whatever it was before. In Lumeth mode the side
// panel, gauge and banners go, while the music button stays and the two Lumeth buttons appear. In
// Contact mode those two and the music button are hidden as well. None leaves the screen as it is.
void LumethUI::OnChangeLumethMode(Mode org_mode, Mode new_mode) {
    if (new_mode == Mode::None) return;
    const bool isScreen = new_mode == Mode::HUD;
    const auto frame = UIManager::Instance();
    if (isScreen && org_mode != Mode::HUD) {  // both modes are HUD when the home opens: then ViewManager shows header and footer
        frame->Header->SetType(HeaderGroupType::Global);
        frame->Header->Show(SlideTime, true);
        frame->Footer->Show(SlideTime, true);
    } else if (!isScreen) {
        frame->Header->Hidden(SlideTime, false);
        frame->Footer->Hidden(SlideTime, false);
    }
    if (hudInButton_) Show(hudInButton_->Host(), new_mode == Mode::Lumeth);
    if (moveRoomButton_) Show(moveRoomButton_->Host(), new_mode == Mode::Lumeth);
    Show(rightSidePanel_, isScreen);
    Show(soundPlayerButton_->Host(), new_mode != Mode::Contact);
    if (roomSpecificButtons_) {
        // The room is asked for on each return to the HUD, since the player may have moved while
        // in Lumeth mode.
        if (!isScreen) roomSpecificButtons_->DeactivateAll();
        else if (const int room = CurrentRoom()) roomSpecificButtons_->SetActive(room);
    }
    if (produceGauge_) isScreen ? produceGauge_->Show() : produceGauge_->Hide();
    BannerSetActive(isScreen);
}

void LumethUI::BannerSetActive(bool value) {
    // Init gets here through OnChangeLumethMode, possibly before there are banners, so ShowSoftly
    // has to cope with null pivots.
    for (const Ref<SceneObject>& pivot : {bannerPivotTrans_, bannerPivotTrans2_}) Show(pivot, value);
}

void LumethUI::OnStartMoveRoom() {
    if (!moveRoomButton_) return;
    // Disabled as well as hidden, so that the button can't start another move during this one.
    // OnFinishMoveRoom undoes both.
    moveRoomButton_->SetEnabled(false);
    moveRoomButton_->Host()->SetActive(false);
}

void LumethUI::OnFinishMoveRoom() {
    const auto manager = LumethManager::Instance();
    // The mode is read now because it may have changed during the move.
    const Mode mode = manager ? manager->GetCurrentMode() : Mode::HUD;
    if (mode == Mode::HUD && roomSpecificButtons_) roomSpecificButtons_->SetActive(CurrentRoom());
    if (!moveRoomButton_) return;
    Show(moveRoomButton_->Host(), mode == Mode::Lumeth);
    // Enabled in each mode, even where the button stays hidden, because OnChangeLumethMode later
    // only shows it and doesn't enable it.
    moveRoomButton_->SetEnabled(true);
}

// ---- popups ----

void LumethUI::OpenGoToMainStoryPanel() {
    KeyPopup::Show("home_story_00", "home_story_01", MessagePopupButtonType::YesNo, {}, [](PopupAnswer answer) {
        // The manager is looked up when the answer comes, as the home may be gone by then.
        if (const auto manager = LumethManager::Instance(); answer == PopupAnswer::Ok && manager) manager->GotoMainStory();
        return true;
    });
}

void LumethUI::OpenExpireEventPopup(bool jump_title) {
    MessagePopupParam popup;
    popup.ButtonType = MessagePopupButtonType::Ok;
    if (jump_title) {
        popup.ButtonType = MessagePopupButtonType::Custom;
        popup.CustomButtonList = {{.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = "common_popup_btn_title"}};
    }
    popup.Title = TextOf("home_eventstory_00");
    popup.Message = TextOf(jump_title ? "home_eventstory_02" : "home_eventstory_01");
    // The callback ignores which answer was given: with jump_title, closing the popup leads to the
    // title in each case, and without it nothing more happens.
    PopupManager::Instance()->ShowMessagePopup(std::move(popup), {}, [jump_title](PopupAnswer) {
        if (jump_title) GeneralUtility::JumpTitle();
    });
}

// ---- the player's music ----

void LumethUI::OpenSoundPlayerButton(int iSongId) { soundPlayerButton_->Open(iSongId); }
// Needs Init to have run, as does OpenSoundPlayerButton: neither tests the reference.
void LumethUI::StopSoundPlayerButton() { soundPlayerButton_->OnStop(); }

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethUI)
