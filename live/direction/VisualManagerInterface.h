// Whatever draws the stage of a live, as the clock and the root of the scene drive it. Times are the live's seconds.
#pragma once
#include "engine/core/Routine.h"
#include "session/GameModes.h"

class SceneBehaviour;

namespace Ovra {
class AssetBundleDownloader;
}

namespace Ovra::Live {

class LiveSceneParameterData;
class ScenarioMgr;
struct EventScenarioData;

class VisualManagerInterface {
public:
    virtual ~VisualManagerInterface() = default;

    // Queues what the stage needs; the second one builds the stage of it. Both report failure by GetLastError.
    virtual Routine InitializeOne(SceneBehaviour& caller, LiveSceneParameterData& param, AssetBundleDownloader& downloader) = 0;
    virtual Routine InitializeTwo(SceneBehaviour& caller, AssetBundleDownloader& downloader) = 0;
    virtual void Prepare() = 0;  // chart and scenario are there
    virtual void OnUpdate(double time) = 0;
    virtual void OnPostUpdate(double time) = 0;
    virtual void OnScenarioEvent(const EventScenarioData& ev) = 0;
    virtual void OnTempoChangeEvent(double time, double tempo) = 0;
    virtual void Pause() = 0;
    virtual void Resume() = 0;
    virtual void Seek(double sec, ScenarioMgr& scenarioMgr) = 0;
    virtual void Reset() = 0;
    virtual bool RequestSpecialAppeal(SpecialAppealType type) = 0;
    virtual bool IsOnSpecialAppeal() = 0;
    virtual void SetColorFilter(float colorFactor, float sec) {}  // moves the stage's brightness there; 1 is full
    virtual void OnDestroy() = 0;
    virtual LoadError GetLastError() = 0;
};

}  // namespace Ovra::Live
