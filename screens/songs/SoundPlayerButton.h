// On the home's screen, which of the player's songs is its music, and a way to end that.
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
    void OnStop();  // the home's own music comes back
};

}  // namespace Ovra::Lumeth::Home
