/*
 * Turns directions from the middle of the head into points on the hair, and points into places in
 * the picture of strands. Out() gives the bare surface; Parted() cuts the parting into it, and
 * Over() strings such points into paths for locks. Nothing here changes the shape, so calls may
 * come in any order.
 */
#include "tools/figures/hair/HairShape.h"

#include "tools/figures/hair/HairParts.h"

namespace tools::figures {

Vector3 HairShape::Out(Vector3 direction, float lift) const {
    direction = Maths::Normalize(direction);
    const float v = style.volume;
    // Front and back have different depths. They meet without a step, since the z term is 0 where
    // z is.
    const Vector3 axes{0.0875f + 0.0105f * v, 0.1135f + 0.0190f * v, direction.z > 0 ? 0.087f + 0.0105f * v : 0.093f + 0.013f * v};
    // The form is fuller than an egg, so that no head looks pointed.
    constexpr float full = 2.03f;
    const auto part = [](float direction, float axis) { return std::pow(std::abs(direction) / axis, full); };
    // The distance at which the three parts add up to 1. Straight up at volume 1, it is the axis
    // itself, 0.1325 m.
    const float round = std::pow(part(direction.x, axes.x) + part(direction.y, axes.y) + part(direction.z, axes.z), -1 / full);
    const float skull = Maths::Distance(head.Toward(direction), SkullMiddle) + 0.0085f;
    // Low directions keep to the skull plus 8.5 mm, and the round form takes over fully from y =
    // 0.25 up. It can only add to the skull's distance, never reduce it.
    const float t = SmoothStep(-0.85f, 0.25f, direction.y);
    return SkullMiddle + direction * (skull + (std::max(round, skull) - skull) * t + lift);
}

Vector3 HairShape::On(float around, float up, float lift) const { return Out(DirectionAt(around, up), lift); }

Vector3 HairShape::OnLocks(Vector3 direction, float lift) const { return Out(direction, lift + (style.cut->isWild ? 0.006f : 0)); }

// A parting of 0 degrees is still a parting, so callers must test the optional and not its number.
std::optional<float> HairShape::Parting() const { return style.fringe->parting ? std::optional(*style.fringe->parting * flip) : std::nullopt; }

float HairShape::Furrow(Vector3 direction) const {
    const std::optional<float> parting = Parting();
    if (!parting) return 0;
    const Vector3 ahead = DirectionAt(*parting, 0), across = DirectionAt(*parting + 90, 0);
    // The sine of the angle to the parting's plane: 0 on the line, where hair lies up to 12 mm
    // deeper. The furrow ends at 0.22, about 13 degrees aside, and the hair rises most, by 4.8 mm,
    // around 0.34.
    const float from = std::abs(Maths::Dot(direction, across));
    const float depth = 0.0120f * SmoothStep(0.22f, 0, from) * SmoothStep(0.2f, 0.5f, direction.y);
    const float rise = 0.0048f * SmoothStep(0.08f, 0.32f, from) * SmoothStep(0.72f, 0.36f, from) * SmoothStep(0.45f, 0.75f, direction.y);
    return (depth - rise) * SmoothStep(-0.40f, 0.05f, Maths::Dot(direction, ahead)) * SmoothStep(1, 0.86f, direction.y) *
           (style.ornament->pressesHair ? 0.3f : 1);
}

Vector3 HairShape::Parted(Vector3 direction, float lift) const {
    const Vector3 hair = Out(direction, lift - Furrow(direction)), skull = head.Toward(direction, 0.0025f);
    // Only a furrow is held 2.5 mm above the skull. Elsewhere a negative lift stays as asked.
    return Furrow(direction) > 0 && Maths::Distance(hair, SkullMiddle) < Maths::Distance(skull, SkullMiddle) ? skull : hair;
}

void HairShape::Over(std::vector<Vector3>& path, Vector3 from, Vector3 to, float lift0, float lift1, int steps, float rise) const {
    const Quaternion arc = Maths::Arc(from, to);
    for (int i = 0; i <= steps; ++i) {
        const float t = float(i) / steps;
        const Vector3 direction = Maths::Slerp(Quaternion(), arc, t) * from;
        path.push_back(Parted(direction, lift0 + (lift1 - lift0) * t + rise * std::sin(t * Maths::Pi)));
    }
}

float HairShape::Edge(float from) { return -18 - 50 * SmoothStep(86, 140, from) - (from - 95) * 0.06f; }

// The band follows the crown: it is higher before the middle than at the sides. It slants where the fringe is combed aside, and dips at a parting
// in the middle.
float HairShape::AboveBand(Vector3 at) const {
    const Vector3 direction = at - SkullMiddle;
    // Straight above the middle there is no sideways direction, and dividing by level would fail.
    const float level = Maths::Length(Vector2(direction.x, direction.z)), side = level > 0 ? direction.x / level * flip : 0;
    float middle = style.shine->up + 3 * Random(style.seed) - style.shine->arch * side * side;
    if (const std::optional<float> parting = Parting()) {
        if (*parting != 0) middle += 5 * side;
        else if (direction.z > 0) middle -= 5 * std::max(0.0f, 1 - 2 * std::abs(side));
    }
    const float above = (std::atan2(direction.y, level) * Maths::ToDegrees - middle) / (style.shine->half + Random(style.seed + 1));
    // The last term is outside the clamp, so that the shading goes on changing down long hair:
    // 0.11 m below the middle, it takes off 6.
    return std::clamp(above, -4.5f, 5.0f) - std::max(0.0f, SkullMiddle.y - at.y - 0.01f) * 60;
}

float HairShape::Tousled() const {
    // Comes first, so a blunt fringe stays calm even with a wild cut.
    if (style.fringe->ends == Fringe::Blunt) return 0.05f;
    if (style.fringe->ends == Fringe::Wild || style.cut->isWild) return 0.25f;
    return 0.08f + 0.08f * std::min(style.wave, 1.0f);
}

float HairShape::StrandU(float number) const {
    // Numbers must not be negative: fmod keeps the sign, and the result would fall into the
    // strands of another gloss.
    const float within = std::fmod(number, 2.0f * StrandsOfGloss);  // there and back, so that neighbours match
    return int(style.shine->gloss) * StrandsOfGloss + (within < StrandsOfGloss ? within : 2 * StrandsOfGloss - within);
}

}  // namespace tools::figures
