// What the root of a live scene tells the game that it carries.
#pragma once
#include "live/core/GameModes.h"

namespace Ovra::Live {

class MainLoopListener {
public:
    virtual bool IsReady() = 0;
    virtual void OnPlayStart() = 0;
    virtual void OnPause() = 0;
    virtual void OnExternalPauseOnPause() = 0;  // a further cause while it is paused
    virtual void OnResume() = 0;
    virtual bool IsNeedPreResumeCount() = 0;
    virtual void OnPreResumeCount(float count) = 0;  // seconds left
    virtual void OnRetire() = 0;
    virtual LoadError GetLastError() = 0;

protected:
    ~MainLoopListener() = default;
};

}  // namespace Ovra::Live
