// Small parts of the scenes and panels for developers.
#pragma once
#include <string_view>

#include "engine/core/SceneObject.h"

class Text;

namespace Ovra::Live {

class DebugPanelCtrl : public SceneBehaviour {  // a panel that shows and hides what lies on it, and the stage's background
    COMPONENT(DebugPanelCtrl, SceneBehaviour)
public:
    Ref<SceneObject> BGBake, BGCanvas;
    bool enableButtons = true, enableBGBake = true, enableBGCanvas = true;

    void on_click();
    void on_BGBake();
    void on_BGCanvas();
    void PRINT(std::string_view) {}
    void OnStart() override { ShowButtons(); }

private:
    void ShowButtons();
};

class DebugButton : public SceneBehaviour {
    COMPONENT(DebugButton, SceneBehaviour)
public:
    void on_click() {}
};

class DebugStarter : public SceneBehaviour {  // opens the viewer for developers: a live without notes, with the developers' canvas
    COMPONENT(DebugStarter, SceneBehaviour)
public:
    int retryLimit = 10;  // frames in which it looks for the buttons to show

    void OnStart() override { StartRoutine(Load()); }

private:
    Routine Load();
};

class GameInspector : public SceneBehaviour {  // what developers see and change of a running rhythm game
    COMPONENT(GameInspector, SceneBehaviour)
public:
    Ref<Text> voiceDrift;
    Asset<SceneObject> arcMarker;

    void onSparks(bool on);
    void onArcMarkers(bool on);  // of the appeal's arcs
    void OnStep() override;
};

class SongPosition : public SceneBehaviour {  // the running song's bar, beat and seconds, as charts count them
    COMPONENT(SongPosition, SceneBehaviour)
public:
    void OnStep() override;
};

class GCKicker : public SceneBehaviour {  // frees all that is unused in every frame, to see what that costs
    COMPONENT(GCKicker, SceneBehaviour)
public:
    bool GcOn = true;

    void onToggle(bool on) { GcOn = on; }
    void OnStep() override;
};

}  // namespace Ovra::Live
