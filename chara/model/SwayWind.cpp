/*
 * Advances a gust wave once a step and derives from it the strength that GetWind then weakens with
 * distance.
 */
#include "chara/model/SwayWind.h"

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"

DESCRIBE_ENUM(SwayWind::Type, Direction, Point)

void SwayWind::OnStep() {
    waveTh_ += waveFreq * FrameTime::Delta();
    // Keeps only the fraction of a wave, so the phase stays small and precise.
    waveTh_ -= std::trunc(waveTh_);
    pow_ = power;
    // With power 2 and waveAmp 0.5, the strength swings from 1 at phase 0 to 3 at phase 0.5.
    if (waveAmp > 0) pow_ *= 1 - std::cos(2 * Maths::Pi * waveTh_) * waveAmp;
}

Vector3 SwayWind::GetWind(Vector3 pos) const {
    const Vector3 way = pos - position;
    const float distance = Maths::Length(way);
    const float strength = decay > 0 ? pow_ / (distance * decay + 1) : pow_;
    if (type != Type::Point) return direction * strength;
    // Dividing by the distance makes `way` a unit vector; at the centre there is no direction, so
    // no wind.
    return distance < 0.001f ? Vector3() : way * (strength / distance);
}

DESCRIBE(SwayWind, FIELDS(type, power, decay, position, direction, waveFreq, waveAmp))
