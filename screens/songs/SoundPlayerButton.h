// Shows the name of the song that plays at home in place of the usual music, and a button to stop it.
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
    void OnStop();  // if a song plays, restarts the home's usual music in its place
};

}  // namespace Ovra::Lumeth::Home
