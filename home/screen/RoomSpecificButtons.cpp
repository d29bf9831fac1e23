/*
 * Finds one button per ButtonId by its object name, then fades each in or out to suit the room.
 */
#include "home/screen/RoomSpecificButtons.h"

#include "ui/core/SoftShow.h"

namespace Ovra::Lumeth::Home {

void RoomSpecificButtons::OnWake() {
    for (size_t id = 0; id < buttonList_.size(); ++id) {
        buttonList_[id] = Host()->Find("VyxoButton_" + std::string(DescribeEnum(ButtonId()).NameOf(int64_t(id))));
        if (buttonList_[id]) buttonList_[id]->SetActive(false);
    }
}

void RoomSpecificButtons::DeactivateAll() { SetActive(0); }

// Room 1 shows SoundCheck, room 4 Gallery. Other ids, such as DeactivateAll's 0, hide every
// button.
void RoomSpecificButtons::SetActive(int room_id) {
    constexpr int soundRoom = 1, galleryRoom = 4;
    constexpr float fadeTime = 0.4f;
    for (size_t id = 0; id < buttonList_.size(); ++id)
        ShowSoftly(buttonList_[id],
                   (ButtonId(id) == ButtonId::SoundCheck && room_id == soundRoom) || (ButtonId(id) == ButtonId::Gallery && room_id == galleryRoom),
                   fadeTime);
}

// OnWake builds object names from these, as in VyxoButton_Gallery, so a renamed entry needs a
// renamed object.
DESCRIBE_ENUM(RoomSpecificButtons::ButtonId, Schedule, SoundCheck, Gallery, Costume, Num)

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::RoomSpecificButtons)
