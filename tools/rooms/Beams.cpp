#include "tools/rooms/Beams.h"

#include <cmath>

namespace tools::rooms {
namespace {

struct Sightline {
    Vector3 from, ahead;  // ahead: its length is a metre of the view's depth
    float depth;          // of what it ends at
};

// A beam is brightest along its axis and near its lamp.
float BrightnessOf(const Beam& beam, const Sightline& line) {
    const Vector3 axis = beam.to - beam.from, between = line.from - beam.from;
    const float a = Maths::Dot(line.ahead, line.ahead), b = Maths::Dot(line.ahead, axis), c = Maths::Dot(axis, axis);
    const float d = Maths::Dot(line.ahead, between), e = Maths::Dot(axis, between);
    const float along = Maths::Clamp01((a * e - b * d) / std::max(a * c - b * b, 1e-4f));
    const float depth = std::max(0.0f, (b * along - d) / a);
    const float aside = Maths::Distance(line.from + line.ahead * depth, beam.from + axis * along);
    const float radius = Maths::Lerp(beam.radius * 0.12f, beam.radius, along), share = 1 - Maths::Clamp01(aside / radius);
    const float seen = Maths::Clamp01((line.depth - depth) / radius + 0.5f);  // a wall may cut through the beam
    return beam.strength * share * share * (3 - 2 * share) * (1 - along) * seen;
}

}  // namespace

void AddBeams(const std::vector<Beam>& beams, const View& view, Picture& picture) {
    if (beams.empty()) return;
    const Vector3 ahead = Maths::Normalize(view.camera.look - view.camera.at);
    const Quaternion turn = Maths::AngleAxis(view.camera.tilt, ahead) * Maths::LookRotation(ahead);
    const float height = std::tan(view.camera.field * Maths::Pi / 360), pixel = 2 * height / float(view.height);
    const size_t rays = size_t(view.fineness) * size_t(view.fineness);
    const View::Hit* hit = view.hits.data();
    for (int y = 0; y < view.height; ++y)
        for (int x = 0; x < view.width; ++x, hit += rays) {
            const Vector3 across((float(x) + 0.5f - float(view.width) / 2) * pixel, (float(view.height) / 2 - float(y) - 0.5f) * pixel, 1);
            const Sightline line{view.camera.at, turn * across, hit->mesh < 0 ? 1000 : hit->distance};
            Color color = Maths::ToColor(picture.At(x, y));
            for (const Beam& beam : beams) {
                const float light = BrightnessOf(beam, line);
                const auto lit = [&](float Color::*part) { return 1 - (1 - color.*part) * (1 - beam.color.*part * light); };
                if (light > 0) color = {lit(&Color::r), lit(&Color::g), lit(&Color::b)};
            }
            picture.At(x, y) = Maths::ToColor32(color);
        }
}

}  // namespace tools::rooms
