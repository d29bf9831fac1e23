// Interface of VisualManager2d and VisualManager3d, which show the stage. The live's clock and main loop call it. Times are seconds of the song.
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

    // InitializeOne queues the stage's downloads, InitializeTwo builds the stage. If one of them fails, GetLastError tells why.
    virtual Routine InitializeOne(SceneBehaviour& caller, LiveSceneParameterData& param, AssetBundleDownloader& downloader) = 0;
    virtual Routine InitializeTwo(SceneBehaviour& caller, AssetBundleDownloader& downloader) = 0;
    virtual void Prepare() = 0;  // called when the chart and the direction are loaded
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
    virtual void SetColorFilter(float colorFactor, float sec) {}  // fades the stage's brightness to colorFactor in `sec` seconds; 1: normal
    virtual void OnDestroy() = 0;
    virtual LoadError GetLastError() = 0;
};

}  // namespace Ovra::Live
