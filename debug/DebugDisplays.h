// Small displays and marks for developers.
#pragma once
#include "engine/core/SceneObject.h"
#include "story/engine/ADVSingletonSceneBehaviour.h"

class Image;
class Text;

namespace Ovra {

class InfoText : public SceneBehaviour {  // a text that stays empty
    COMPONENT(InfoText, SceneBehaviour)
public:
    Ref<Text> dispText;
    bool ToggleDispText() { return false; }
    void OnStart() override;
};
class BatteryInfoObject : public InfoText {
    COMPONENT(BatteryInfoObject, InfoText)
};
class MemoryInfoObject : public InfoText {
    COMPONENT(MemoryInfoObject, InfoText)
};

class DebugSystemInfo : public ADVSingletonSceneBehaviour<DebugSystemInfo> {  // shows a story's frame rate, background and sounds
    COMPONENT(DebugSystemInfo, SceneBehaviour)
public:
    bool Active = true;       // the text is shown, and updated each second
    float lastCVaultVal = 0;  // always 0: nothing sets it
    Ref<::Image> Image;
    Ref<::Text> Text;

    void PrintFPS();
    void onOpen(bool on);
    void OnStart() override;
    void OnStep() override;

private:
    double next_ = 0;  // the UnscaledTime of the next update
};

class DownloadsText : public SceneBehaviour {  // lists running and failed loads of bundles
    COMPONENT(DownloadsText, SceneBehaviour)
public:
    void OnStep() override;
};

// Shows its object's distance from the camera, and a depth value (dof_z), in the text "DofText".
class DebugDispDof : public SceneBehaviour {
    COMPONENT(DebugDispDof, SceneBehaviour)
public:
    float dof_z = 0, distance_from_camera = 0;
    void OnStep() override;
    void OnDisabled() override;
};

class DrawCameraCenterAxis : public SceneBehaviour {  // sizes for a cross in the middle of the picture; nothing draws it
    COMPONENT(DrawCameraCenterAxis, SceneBehaviour)
public:
    float h_axis_length, v_axis_length, z_from_camera, width;
    Color color;

    DrawCameraCenterAxis() { Init(); }
    void Init();
    void OnStart() override { Init(); }
};

}  // namespace Ovra
