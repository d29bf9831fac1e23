// Small displays and marks for developers.
#pragma once
#include "engine/core/SceneObject.h"
#include "story/engine/ADVSingletonSceneBehaviour.h"

class Image;
class Text;

namespace Ovra {

class InfoText : public SceneBehaviour {  // a text that stays empty in this build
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

class DebugSystemInfo : public ADVSingletonSceneBehaviour<DebugSystemInfo> {  // the performance of a story
    COMPONENT(DebugSystemInfo, SceneBehaviour)
public:
    bool Active = true;  // shown, and written anew each second
    float lastCVaultVal = 0;  // of the lips
    Ref<::Image> Image;
    Ref<::Text> Text;

    void PrintFPS();
    void onOpen(bool on);
    void OnStart() override;
    void OnStep() override;

private:
    double next_ = 0;  // seconds since the program's start
};

class DownloadsText : public SceneBehaviour {  // what is on its way from the content server, and what has failed
    COMPONENT(DownloadsText, SceneBehaviour)
public:
    void OnStep() override;
};

// How far away its object is from the camera, as the focus sees it. The live's canvas for developers tells it in "DofText".
class DebugDispDof : public SceneBehaviour {
    COMPONENT(DebugDispDof, SceneBehaviour)
public:
    float dof_z = 0, distance_from_camera = 0;
    void OnStep() override;
    void OnDisabled() override;
};

class DrawCameraCenterAxis : public SceneBehaviour {  // the measures of a cross in the picture's middle; it isn't drawn
    COMPONENT(DrawCameraCenterAxis, SceneBehaviour)
public:
    float h_axis_length, v_axis_length, z_from_camera, width;
    Color color;

    DrawCameraCenterAxis() { Init(); }
    void Init();
    void OnStart() override { Init(); }
};

}  // namespace Ovra
