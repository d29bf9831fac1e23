#include "tools/rooms/Beams.h"

#include "tools/shared/Curve.h"

namespace tools::rooms {
namespace {

// How bright a beam is where a line of sight, which ends at `end`, passes it. It is brightest along its axis and near its lamp.
float BrightnessOf(const Beam& beam, Vector3 eye, Vector3 end) {
    const Vector3 sight = end - eye, axis = beam.to - beam.from, between = eye - beam.from;
    const float a = Maths::Dot(sight, sight), b = Maths::Dot(sight, axis), c = Maths::Dot(axis, axis);
    const float d = Maths::Dot(sight, between), e = Maths::Dot(axis, between);
    const float along = Maths::Clamp01((a * e - b * d) / std::max(a * c - b * b, 1e-4f));  // where the axis is nearest to the line of sight
    const float depth = std::max(0.0f, (b * along - d) / a);                               // and this line to the axis; 1 is its end
    const float aside = Maths::Distance(eye + sight * depth, beam.from + axis * along);
    const bool isGlow = c == 0;  // all around one place
    const float radius = isGlow ? beam.radius : Maths::Lerp(beam.radius * 0.12f, beam.radius, along), inside = 1 - Maths::Clamp01(aside / radius);
    const float seen = Maths::Clamp01((1 - depth) * Maths::Length(sight) / radius + 0.5f);  // a wall may cut through the beam
    return beam.strength * Smooth(inside) * (1 - along) * seen;
}

}  // namespace

void AddBeams(const std::vector<Beam>& beams, Vector3 eye, const std::vector<Vector3>& positions, Picture& picture) {
    for (const Beam& beam : beams)
        for (size_t i = 0; i < positions.size(); ++i) {
            const float light = BrightnessOf(beam, eye, positions[i]);
            if (light == 0) continue;
            const Color color = Maths::ToColor(picture.pixels[i]);
            const auto lit = [&](float Color::*part) { return 1 - (1 - color.*part) * (1 - beam.color.*part * light); };
            picture.pixels[i] = Maths::ToColor32({lit(&Color::r), lit(&Color::g), lit(&Color::b)});
        }
}

}  // namespace tools::rooms
