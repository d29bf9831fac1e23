#include "chara/model/SwayWind.h"

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"

DESCRIBE_ENUM(SwayWind::Type, Direction, Point)

void SwayWind::OnStep() {
    m_wave_th += waveFreq * FrameTime::Delta();
    m_wave_th -= std::trunc(m_wave_th);
    m_pow = power;
    if (waveAmp > 0) m_pow *= 1 - std::cos(2 * Maths::Pi * m_wave_th) * waveAmp;
}

Vector3 SwayWind::GetWind(Vector3 pos) const {
    const Vector3 way = pos - position;
    const float distance = Maths::Length(way);
    const float strength = decay > 0 ? m_pow / (distance * decay + 1) : m_pow;
    if (type != Type::Point) return direction * strength;
    return distance < 0.001f ? Vector3() : way * (strength / distance);
}

DESCRIBE(SwayWind, FIELDS(type, power, decay, position, direction, waveFreq, waveAmp))
