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

int CurrentRoom() {
    const auto manager = LumethManager::Instance();
    return manager ? manager->GetCurrentRoomId() : 0;
}

void Show(const Ref<SceneObject>& object, bool shows) { ShowSoftly(object, shows, SlideTime); }

}  // namespace

Routine LumethUI::Init() {
    produceGauge = ProduceGauge::Instance();
    SceneObject* screen = Host();
    hudOutButton = screen->Find("HudOutButton")->Get<Button>();
    hudOutButton->onClick.Add(this, [this] { OnClickHudOutButton(); });
    hudInButton = screen->Find("HudInButton")->Get<VyxoButton>();
    hudInButton->OnClick.Add(this, [this] { OnClickHudInButton(); });
    hudInButton->Host()->SetActive(false);
    moveRoomButton = screen->Find("MoveRoomButton")->Get<VyxoButton>();
    moveRoomButton->Host()->SetActive(false);
    rightSidePanel = screen->Find("RightSidePanel");
    const auto button = [this](const char* name) {
        const SceneObject* object = rightSidePanel->Find(name);
        return object ? object->Get<VyxoButton>() : nullptr;
    };
    friendButton = button("VyxoButton_Friend");
    missionButton = button("VyxoButton_Mission");
    infomationButton = button("VyxoButton_Infomation");
    presentButton = button("VyxoButton_Present");
    mailBlogButton = button("VyxoButton_MailBlog");
    roomSpecificButtons = screen->Find("RoomSpecificButtons")->Get<RoomSpecificButtons>();
    soundPlayerButton = screen->Find("SoundPlayerButton")->Get<SoundPlayerButton>();

    SetAllButtonEnable(true);
    OnChangeLumethMode(Mode::HUD, Mode::HUD);
    isInitialized = true;
    co_await NextFrame();
}

// ---- modes ----

void LumethUI::OnClickHudOutButton() {
    if (const auto touch = LumethTouch::Instance(); touch && touch->touches[0].isDragging) return;  // it has turned the camera
    const auto manager = LumethManager::Instance();
    if (manager && manager->GetCurrentMode() == Mode::HUD) manager->ChangeModeRequest(Mode::Lumeth);
}

void LumethUI::OnClickHudInButton() {
    const auto manager = LumethManager::Instance();
    if (manager && manager->GetCurrentMode() == Mode::Lumeth) manager->ChangeModeRequest(Mode::HUD);
}

void LumethUI::OnChangeLumethMode(Mode org_mode, Mode new_mode) {
    if (new_mode == Mode::None) return;
    const bool isScreen = new_mode == Mode::HUD;
    const auto frame = UIManager::Instance();
    if (isScreen && org_mode != Mode::HUD) {  // else the view manager shows what isn't there
        frame->Header->SetType(HeaderGroupType::Global);
        frame->Header->Show(SlideTime, true);
        frame->Footer->Show(SlideTime, true);
    } else if (!isScreen) {
        frame->Header->Hidden(SlideTime, false);
        frame->Footer->Hidden(SlideTime, false);
    }
    if (hudInButton) Show(hudInButton->Host(), new_mode == Mode::Lumeth);
    if (moveRoomButton) Show(moveRoomButton->Host(), new_mode == Mode::Lumeth);
    Show(rightSidePanel, isScreen);
    if (roomSpecificButtons) {
        if (!isScreen) roomSpecificButtons->DeactivateAll();
        else if (const int room = CurrentRoom()) roomSpecificButtons->SetActive(room);
    }
    if (produceGauge) isScreen ? produceGauge->Show() : produceGauge->Hide();
    BannerSetActive(isScreen);
}

void LumethUI::BannerSetActive(bool value) {
    for (const Ref<SceneObject>& pivot : {bannerPivotTrans, bannerPivotTrans2}) Show(pivot, value);
}

void LumethUI::OnStartMoveRoom() {
    if (!moveRoomButton) return;
    moveRoomButton->SetEnabled(false);
    moveRoomButton->Host()->SetActive(false);
}

void LumethUI::OnFinishMoveRoom() {
    const auto manager = LumethManager::Instance();
    const Mode mode = manager ? manager->GetCurrentMode() : Mode::HUD;
    if (mode == Mode::HUD && roomSpecificButtons) roomSpecificButtons->SetActive(CurrentRoom());
    if (!moveRoomButton) return;
    Show(moveRoomButton->Host(), mode == Mode::Lumeth);
    moveRoomButton->SetEnabled(true);
}

void LumethUI::SetAllButtonEnable(bool val) {
    for (const Ref<VyxoButton>& button : {moveRoomButton, friendButton, missionButton, infomationButton, presentButton, mailBlogButton})
        if (button) button->SetEnable(val);
    if (roomSpecificButtons) roomSpecificButtons->SetEnableAll(val);
    if (const auto frame = UIManager::Instance()) frame->Header->SetGlobalHeaderButtonEnable(val);
}

// ---- popups ----

void LumethUI::OpenGoToMainStoryPanel() {
    KeyPopup::Show("home_story_00", "home_story_01", MessagePopupButtonType::YesNo, {}, [](int id) {
        if (const auto manager = LumethManager::Instance(); id == 0 && manager) manager->GotoMainStory();
        return true;
    });
}

void LumethUI::OpenExpireEventPopup(bool jump_title) {
    MessagePopupParam popup;
    popup.ButtonType = MessagePopupButtonType::Ok;
    if (jump_title) {
        popup.ButtonType = MessagePopupButtonType::Custom;
        popup.CustomButtonList = {{.ID = 0, .Type = PopupButtonType::Red, .TextKey = "common_popup_btn_title"}};
    }
    popup.Title = TextOf("home_eventstory_00");
    popup.Message = TextOf(jump_title ? "home_eventstory_02" : "home_eventstory_01");
    PopupManager::Instance()->ShowMessagePopup(std::move(popup), {}, [jump_title](int) {
        if (jump_title) GeneralUtility::JumpTitle();
    });
}

// ---- the player's music ----

void LumethUI::OpenSoundPlayerButton(int iSongId) { soundPlayerButton->Open(iSongId); }
void LumethUI::StopSoundPlayerButton() { soundPlayerButton->OnStop(); }

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethUI)
