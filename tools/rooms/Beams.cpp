#include "tools/rooms/Beams.h"

#include "tools/rooms/Tone.h"
#include "tools/shared/Curve.h"

namespace tools::rooms {
namespace {

constexpr int Square = 4;  // beams are smooth, so they are computed at the corners of squares of so many pixels

// Where a line of sight passes a beam.
struct Passage {
    float light, distance, radius;  // light: 0 beside the beam
};

// A beam is brightest along its axis and near its lamp.
Passage PassageOf(const Beam& beam, Vector3 eye, Vector3 sight) {
    const Vector3 axis = beam.to - beam.from, between = eye - beam.from;
    const float a = Maths::Dot(sight, sight), b = Maths::Dot(sight, axis), c = Maths::Dot(axis, axis);
    const float d = Maths::Dot(sight, between), e = Maths::Dot(axis, between);
    const float along = Maths::Clamp01((a * e - b * d) / std::max(a * c - b * b, 1e-6f));  // where the axis is nearest to the line of sight
    const float distance = std::max(0.0f, (b * along - d) / a);                            // and this line to the axis
    const float aside = Maths::Distance(eye + sight * distance, beam.from + axis * along);
    const bool isGlow = c == 0;  // all around one place
    const float radius = isGlow ? beam.radius : Maths::Lerp(beam.radius * 0.12f, beam.radius, along);
    return {beam.strength * Smooth(1 - Maths::Clamp01(aside / radius)) * (1 - along), distance, radius};
}

void AddBeam(const Beam& beam, Photo& photo) {
    Picture& picture = photo.picture;
    const int columns = picture.width / Square + 2, rows = picture.height / Square + 2;
    std::vector<Passage> corners;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            corners.push_back(PassageOf(beam, photo.lines.eye, photo.lines.At(float(column * Square), float(row * Square))));
    const Tone color = ToneOf(beam.color);
    for (int y = 0; y < picture.height; ++y)
        for (int column = 0; column * Square < picture.width; ++column) {
            const Passage *upper = &corners[size_t(y / Square) * size_t(columns) + size_t(column)], *lower = upper + columns;
            if (upper[0].light + upper[1].light + lower[0].light + lower[1].light == 0) continue;
            const float below = (float(y % Square) + 0.5f) / Square;
            const auto between = [&](const Passage* corner, float Passage::* part) {
                return Maths::Lerp(corner[0].*part, corner[columns].*part, below);
            };
            const float left = between(upper, &Passage::light), toRight = between(upper + 1, &Passage::light) - left;
            const float distance = between(upper, &Passage::distance);
            for (int x = column * Square; x < std::min((column + 1) * Square, picture.width); ++x) {
                const float end = photo.distances[size_t(y) * size_t(picture.width) + size_t(x)];
                // A wall may cut through the beam.
                const float seen = end == 0 ? 1 : Maths::Clamp01((end - distance) / upper->radius + 0.5f);
                const float light = (left + toRight * (float(x % Square) + 0.5f) / Square) * seen;
                Color32& pixel = picture.At(x, y);
                const uint8_t alpha = pixel.a;
                pixel = ToPixel(Screen(ToneOf(pixel), color * light));
                pixel.a = alpha;
            }
        }
}

}  // namespace

void AddBeams(const std::vector<Beam>& beams, Photo& photo) {
    for (const Beam& beam : beams) AddBeam(beam, photo);
}

}  // namespace tools::rooms
