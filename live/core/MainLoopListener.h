// What the main loop of a live calls on its game: the rhythm game, or the controls of an MV.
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
    virtual void LoadInit(AssetBundleDownloader& downloader) = 0;           // adds the game's files to the download
    virtual Routine LoadData(const AssetBundleDownloader& downloader) = 0;  // after the download; chart and clock are ready
    virtual bool IsReady() = 0;
    virtual LoadError GetLastError() { return LoadError::None; }

    // ---- playing ----

    virtual void MainUpdate() = 0;  // in each frame, before the clock is updated
    virtual void OnPlayStart() = 0;
    virtual void OnPause() = 0;
    virtual void OnExternalPauseOnPause() {}  // the window loses its focus, or the like, while the live is paused
    virtual void OnResume() = 0;
    virtual bool IsNeedPreResumeCount() = 0;
    virtual void OnPreResumeCount(float count) {}  // seconds left
    virtual void OnRetire() = 0;

protected:
    ~MainLoopListener() = default;
};

}  // namespace Ovra::Live
