// Opens the list of songs to listen to (SoundCheckContent).
#pragma once
#include "screens/songs/SoundPlayerButton.h"

namespace Ovra::Lumeth::Home {

class SoundCheckButton : public SceneBehaviour {
    COMPONENT(SoundCheckButton, SceneBehaviour)
public:
    Ref<SceneObject> newBadge;
    Ref<SoundPlayerButton> irPlayer_;

    void OnClick();
    void OnStart() override;

private:
    void OnHidden();
};

}  // namespace Ovra::Lumeth::Home
