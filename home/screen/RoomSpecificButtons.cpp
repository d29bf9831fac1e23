#include "home/screen/RoomSpecificButtons.h"

#include "ui/controls/VyxoButton.h"

namespace Ovra::Lumeth::Home {

void RoomSpecificButtons::OnWake() {
    for (size_t id = 0; id < buttonList.size(); ++id)
        buttonList[id] = Host()->Find("VyxoButton_" + std::string(DescribeEnum(ButtonId()).NameOf(int64_t(id))));
    DeactivateAll();
}

void RoomSpecificButtons::DeactivateAll() {
    for (const Ref<SceneObject>& button : buttonList)
        if (button) button->SetActive(false);
}

void RoomSpecificButtons::SetActive(int room_id) {
    constexpr int soundRoom = 1, galleryRoom = 4;
    DeactivateAll();
    if (room_id == soundRoom) buttonList[size_t(ButtonId::SoundCheck)]->SetActive(true);
    if (room_id == galleryRoom) buttonList[size_t(ButtonId::Gallery)]->SetActive(true);
}

void RoomSpecificButtons::SetEnableAll(bool val) {
    for (const Ref<SceneObject>& object : buttonList)
        if (auto* button = object ? object->Get<Vyxo::CustomGUI::VyxoButton>() : nullptr) button->SetEnable(val);
}

DESCRIBE_ENUM(RoomSpecificButtons::ButtonId, Schedule, SoundCheck, Gallery, Costume, Num)

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::RoomSpecificButtons)
