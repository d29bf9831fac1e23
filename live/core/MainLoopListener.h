// The game that the root of a live's scene carries, as the root drives it.
#pragma once
#include "engine/core/Routine.h"
#include "live/core/RhythmGameResult.h"
#include "session/GameModes.h"
#include "session/LiveSceneParameter.h"

namespace Ovra {
class AssetBundleDownloader;
}

namespace Ovra::Live {

class MainLoopListener {
public:
    // ---- loading, in this order ----

    virtual void SetInitializeParameter(Asset<LiveSceneParameterData> param, Asset<RhythmGameResultData> result) = 0;
    virtual void LoadInit(AssetBundleDownloader& downloader) = 0;  // adds its pictures
    virtual Routine LoadData(const AssetBundleDownloader& downloader) = 0;  // with those that have come; chart and clock are there
    virtual bool IsReady() = 0;
    virtual LoadError GetLastError() { return LoadError::None; }

    // ---- playing ----

    virtual void MainUpdate() = 0;  // every frame, before the clock
    virtual void OnPlayStart() = 0;
    virtual void OnPause() = 0;
    virtual void OnExternalPauseOnPause() {}  // a further cause while it is paused
    virtual void OnResume() = 0;
    virtual bool IsNeedPreResumeCount() = 0;
    virtual void OnPreResumeCount(float count) {}  // seconds left
    virtual void OnRetire() = 0;

protected:
    ~MainLoopListener() = default;
};

}  // namespace Ovra::Live
