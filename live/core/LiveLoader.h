// The way into every live: a scene of its own, in which what the screens have loaded goes before the live's scene comes.
#pragma once
#include "session/LiveSceneParameter.h"

namespace Ovra::Live {

class LiveLoader : public SceneBehaviour {
    COMPONENT(LiveLoader, SceneBehaviour)
public:
    // ---- what lives without a song select are started with; called before this scene is loaded ----

    enum class TutorialParameterSettingMode { NoteExplain, Song };
    static void SetParameterToCalibrationMode(LiveSceneParameterData& paramData);
    static void SetParameterToTutorialMode(LiveSceneParameterData& paramData, TutorialParameterSettingMode paramMode);
    static void SetParameterToAnalyzeMode(LiveSceneParameterData& paramData);  // six lanes of the first song, without cards and idols

    void OnStart() override { StartRoutine(Launch()); }

private:
    Routine Launch();
};

}  // namespace Ovra::Live
