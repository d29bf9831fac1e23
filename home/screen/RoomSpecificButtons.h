// Buttons of the home, each of which belongs to a single room.
#pragma once
#include <array>

#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth::Home {

class RoomSpecificButtons : public SceneBehaviour {
    COMPONENT(RoomSpecificButtons, SceneBehaviour)
public:
    enum class ButtonId { Schedule, SoundCheck, Gallery, Costume, Num };

    void DeactivateAll();
    void SetActive(int room_id);

    void OnWake() override;

private:
    std::array<Ref<SceneObject>, size_t(ButtonId::Num)> buttonList_;
};
ENUM_NAMES(RoomSpecificButtons::ButtonId)

}  // namespace Ovra::Lumeth::Home
