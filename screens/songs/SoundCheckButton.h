// The home's way to the songs that the player has cleared.
#pragma once
#include "engine/core/Event.h"
#include "screens/songs/SoundPlayerButton.h"

namespace Ovra::Lumeth::Home {

class SoundCheckButton : public SceneBehaviour {
    COMPONENT(SoundCheckButton, SceneBehaviour)
public:
    Ref<SceneObject> newBadge;
    Ref<SoundPlayerButton> irPlayer_;
    Event<> OnOpenPopup, OnClosePopup;  // for the home, which takes no touches meanwhile

    void OnClick();
    void OnStart() override;

private:
    void OnHidden();
};

}  // namespace Ovra::Lumeth::Home
