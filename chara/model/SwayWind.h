// A wind that anyone can ask for at any place. Nothing sways in it by itself.
#pragma once
#include "engine/core/SceneBehaviour.h"

class SwayWind : public SceneBehaviour {
    COMPONENT(SwayWind, SceneBehaviour)
public:
    enum class Type { Direction, Point };

    Type type = Type::Direction;
    float power = 0, decay = 0;  // the second weakens it with the distance from its place
    Vector3 position, direction;
    float waveFreq = 0, waveAmp = 0;  // pulses a second, and how deep they are

    Vector3 GetWind(Vector3 pos) const;
    float Strength() const { return pow_; }

    void OnStart() override { waveTh_ = pow_ = 0; }
    void OnStep() override;

private:
    float waveTh_ = 0, pow_ = 0;
};
ENUM_NAMES(SwayWind::Type)
