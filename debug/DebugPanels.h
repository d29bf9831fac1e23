// Small parts of the scenes and panels for developers.
#pragma once

#include "engine/core/SceneObject.h"

class Text;

namespace Ovra::Live {

class DebugPanelCtrl : public SceneBehaviour {  // shows and hides a panel's buttons, a live's hall and a story's background
    COMPONENT(DebugPanelCtrl, SceneBehaviour)
public:
    Ref<SceneObject> BGBake, BGCanvas;
    bool enableButtons = true, enableBGBake = true, enableBGCanvas = true;

    void on_click();
    void on_BGBake();
    void on_BGCanvas();
    void OnStart() override { ShowButtons(); }

private:
    void ShowButtons();
};

class DebugButton : public SceneBehaviour {
    COMPONENT(DebugButton, SceneBehaviour)
public:
    void on_click() {}
};

class DebugStarter : public SceneBehaviour {  // opens the developers' viewer: a live without the rhythm game, with the developers' canvas
    COMPONENT(DebugStarter, SceneBehaviour)
public:
    int retryLimit = 10;  // Load waits at most this many frames for the two buttons that it shows

    void OnStart() override { StartRoutine(Load()); }

private:
    Routine Load();
};

class GameInspector : public SceneBehaviour {  // displays and options for a running rhythm game
    COMPONENT(GameInspector, SceneBehaviour)
public:
    Ref<Text> voiceDrift;
    Asset<SceneObject> arcMarker;

    void onSparks(bool on);
    void onArcMarkers(bool on);  // shows or hides markers on the arcs of the special appeal
    void OnStep() override;
};

class SongPosition : public SceneBehaviour {  // shows the song's position as BAR:BEAT:TICKS and in seconds
    COMPONENT(SongPosition, SceneBehaviour)
public:
    void OnStep() override;
};

class GCKicker : public SceneBehaviour {  // while GcOn is set, frees unused assets in every frame, to measure how long that takes
    COMPONENT(GCKicker, SceneBehaviour)
public:
    bool GcOn = true;

    void onToggle(bool on) { GcOn = on; }
    void OnStep() override;
};

}  // namespace Ovra::Live
