// Starts every live: a small scene that frees the assets of the screens, then loads the live's scene.
#pragma once
#include "session/LiveSceneParameter.h"

namespace Ovra::Live {

class LiveLoader : public SceneBehaviour {
    COMPONENT(LiveLoader, SceneBehaviour)
public:
    // ---- parameters for calibration, the tutorial and trials; set them before this scene is loaded ----

    enum class TutorialParameterSettingMode { NoteExplain, Song };
    static void SetParameterToCalibrationMode(LiveSceneParameterData& paramData);
    static void SetParameterToTutorialMode(LiveSceneParameterData& paramData, TutorialParameterSettingMode paramMode);
    static void SetParameterToAnalyzeMode(LiveSceneParameterData& paramData);  // the player's first song, on six lanes, without cards or idols

    void OnStart() override { StartRoutine(Launch()); }

private:
    Routine Launch();
};

}  // namespace Ovra::Live
