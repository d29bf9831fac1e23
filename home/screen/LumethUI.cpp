#include "home/screen/LumethUI.h"

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "frame/scenes/GeneralUtility.h"
#include "frame/views/UIFooter.h"
#include "frame/views/UIHeader.h"
#include "frame/views/UIManager.h"
#include "home/scene/RoomManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth::Home {
namespace {
constexpr float SlideTime = 0.4f;
}

Routine LumethUI::Init() {
    Vyxo::GetGUI(this, "HudOutButton").VyxoButton->SetOnClickEvent([this] { OnClickHudOutButton(); });
    Vyxo::GetGUI(this, "HudInButton").VyxoButton->SetOnClickEvent([this] { OnClickHudInButton(); });
    Vyxo::GetGUI(this, "MoveRoomButton").VyxoButton->SetOnClickEvent([] {
        if (const auto manager = LumethManager::Instance()) manager->MoveRoomRequest(manager->GetCurrentRoomId() % RoomManager::GetRoomCount() + 1);
    });
    OnChangeLumethMode(Mode::HUD, Mode::HUD);
    co_await NextFrame();
}

void LumethUI::OnClosePopup() {
    isPopupOpen = false;
    if (const auto manager = LumethManager::Instance()) manager->disableRaycastCounter = 2;
}

void LumethUI::OnClickHudOutButton() {
    const auto manager = LumethManager::Instance();
    if (manager && manager->GetCurrentMode() == Mode::HUD) manager->ChangeModeRequest(Mode::Lumeth);
}

void LumethUI::OnClickHudInButton() {
    const auto manager = LumethManager::Instance();
    if (manager && manager->GetCurrentMode() == Mode::Lumeth) manager->ChangeModeRequest(Mode::HUD);
}

void LumethUI::OnChangeLumethMode(Mode org_mode, Mode new_mode) {
    if (new_mode == Mode::None) return;
    const auto ui = UIManager::Instance();
    if (new_mode == Mode::HUD) {
        ui->Header->Show(SlideTime, true);
        ui->Footer->Show(SlideTime, true);
    } else {
        ui->Header->Hidden(SlideTime, false);
        ui->Footer->Hidden(SlideTime, false);
    }
    for (const char* name : {"SoundCheck", "Presents"}) Host()->Find(name)->SetActive(new_mode == Mode::HUD);
    Host()->Find("HudInButton")->SetActive(new_mode == Mode::Lumeth);
    Host()->Find("MoveRoomButton")->SetActive(new_mode == Mode::Lumeth);
}

void LumethUI::OnStartMoveRoom() { Host()->Find("MoveRoomButton")->SetActive(false); }
void LumethUI::OnFinishMoveRoom() { Host()->Find("MoveRoomButton")->SetActive(LumethManager::Instance()->GetCurrentMode() == Mode::Lumeth); }

void LumethUI::OpenGoToMainStoryPanel() {
    OnOpenPopup();
    const auto texts = TextManager::Instance();
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::YesNo, texts->GetText("home_story_00"), texts->GetText("home_story_01"),
                                               [self = Ref(this)](int id) {
                                                   if (id == 0 && LumethManager::Instance()) LumethManager::Instance()->GotoMainStory();
                                                   if (self) self->OnClosePopup();
                                                   return true;
                                               });
}

void LumethUI::OpenExpireEventPopup(bool jump_title) {
    OnOpenPopup();
    const auto texts = TextManager::Instance();
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Ok, texts->GetText("home_eventstory_00"),
                                               texts->GetText(jump_title ? "home_eventstory_02" : "home_eventstory_01"), {}, [self = Ref(this), jump_title](int) {
                                                   if (self) self->OnClosePopup();
                                                   if (jump_title) GeneralUtility::JumpTitle();
                                               });
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethUI)
