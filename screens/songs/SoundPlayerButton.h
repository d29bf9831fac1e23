// Shows on the home which of the player's songs is its music, with a button to stop it.
#pragma once
#include "engine/core/SceneObject.h"

class Text;

namespace Ovra::Lumeth::Home {

class SoundPlayerButton : public SceneBehaviour {
    COMPONENT(SoundPlayerButton, SceneBehaviour)
public:
    Ref<SceneObject> irDisplaySwich_;
    Ref<Text> irSongName_;

    void Open(int iSongId);
    void OnStop();  // restarts the home's own music
};

}  // namespace Ovra::Lumeth::Home
