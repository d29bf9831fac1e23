// Computes the wind at any place. Sway bones don't use it yet.
#pragma once
#include "engine/core/SceneBehaviour.h"

class SwayWind : public SceneBehaviour {
    COMPONENT(SwayWind, SceneBehaviour)
public:
    enum class Type { Direction, Point };

    Type type = Type::Direction;
    float power = 0, decay = 0;  // decay: at the distance d from `position`, the wind is divided by 1 + d * decay
    Vector3 position, direction;
    float waveFreq = 0, waveAmp = 0;  // gusts per second, and their strength as a share of `power`

    Vector3 GetWind(Vector3 pos) const;
    float Strength() const { return pow_; }

    void OnStart() override { waveTh_ = pow_ = 0; }
    void OnStep() override;

private:
    float waveTh_ = 0, pow_ = 0;
};
ENUM_NAMES(SwayWind::Type)
