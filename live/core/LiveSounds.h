// The effect sounds of a live, and the interface through which its rules play them. This base class is silent.
#pragma once
#include "session/GameModes.h"

namespace Ovra::Live {

enum class LiveSE {
    Tap,
    AirTap,
    HoldEnd,
    HoldRub,
    Flick,
    Bomb,
    Special,
    SpecialLoop,
    AppealStart,
    Skill,
    Pause,
    RestartCount,
    FullCombo,
    Clear,
    Failure,
    NumberUp,
    GaugeUp,
    FGus,
    Cannon,
};

class LiveSounds {
public:
    virtual ~LiveSounds() = default;
    virtual void PlaySE(LiveSE) {}
    virtual void PlayEvalSE(Evaluation) {}
};

}  // namespace Ovra::Live
