// Makes hats, glasses and other ornaments. HairParts.h declares these functions.
#include "tools/figures/hair/HairParts.h"

namespace tools::figures {

// The function returns how much farther out the hair's surface is than a point, measured
// horizontally from the head's middle. A point at 0.10 m under a surface at 0.12 m gives 0.02; one
// that is already outside gives a negative number. It holds shape by reference, so the HairShape
// must outlive the result.
Hanging OnHair(const HairShape& shape, float length, float lift) {
    return {length, {0, -1, 0}, {}, [&shape, lift](Vector3 at) {
                const Vector3 direction = at - SkullMiddle;
                const float fromFront = std::atan2(std::abs(direction.x), direction.z) * Maths::ToDegrees;
                // 0 degrees is the front, 90 the side. On loose hair, OverLooseHair replaces the
                // given lift from 80 degrees to the back.
                const float overEar = IsLoose(shape) ? SmoothStep(70, 80, fromFront) : 0;
                const Vector3 surface = shape.OnLocks(direction, Maths::Lerp(lift, OverLooseHair, overEar)) - SkullMiddle;
                return Maths::Length(Vector2(surface.x, surface.z)) - Maths::Length(Vector2(direction.x, direction.z));
            }};
}

namespace {

// lift: above the surface of all hair. Most locks lie 0.009 to 0.014 above it, those of wild hair a little higher.
Spot SpotOn(const HairMaker& hair, float around, float up, float lift) {
    return {hair.shape.On(around, up, lift + (hair.style.cut->isWild ? 0.003f : 0)), DirectionAt(around, up), {0, 1, 0}, Bones::Head};
}

// Bends what is flat, such as a flower, so that it lies on the round head.
Solid Laid(const HairMaker& hair, Solid flat, const Spot& spot) {
    constexpr float bent = 0.65f, thick = 0.8f;
    // The height is measured back from the spot, so it includes what SpotOn adds for wild hair.
    const float lift = Maths::Distance(spot.at, hair.shape.Out(spot.out, 0));
    for (Vertex& v : flat.vertices) {
        const float above = Maths::Dot(v.at - spot.at, spot.out);
        // A point's foot on the flat plane gives the direction, and its height adds to the lift.
        // With a lift of 0.020, a petal 0.010 above the plane aims for 0.028 and goes 65% of the
        // way there.
        v.at = Maths::Lerp(v.at, hair.shape.Out(v.at - spot.out * above - SkullMiddle, lift + thick * above), bent);
    }
    return flat;
}

void AddClip(HairMaker& hair, const Color& color, float sign) {
    for (int i = 0; i < 2; ++i) {
        std::vector<Vector3> path;
        for (int k = 0; k <= 3; ++k) path.push_back(hair.shape.On(sign * (37 + k * 5.0f), 24 - i * 7.5f - k * 2.0f, 0.0135f));
        hair.solid.Append(Cord(path, 0.0026f, Bones::Head, color, Ornaments, 6));
    }
}

void AddFlower(HairMaker& hair, const Color& color, float sign) {
    const Spot spot = SpotOn(hair, sign * 66, 32, 0.013f);
    hair.solid.Append(Laid(hair, Flower(spot, color, 0.030f, Ornaments), spot));
}

void AddStar(HairMaker& hair, const Color& color, float sign) {
    const auto addStar = [&](const Spot& spot, float size) { hair.solid.Append(Laid(hair, Star(spot, color, size, Ornaments), spot)); };
    addStar(SpotOn(hair, sign * 56, 30, 0.014f), 0.021f);
    addStar(SpotOn(hair, sign * 69, 17, 0.016f), 0.012f);
}

void AddRose(HairMaker& hair, const Color& color, float sign) {
    const Spot bow = SpotOn(hair, sign * 74, 30, 0.011f);
    hair.solid.Append(Laid(hair, Bow(bow, color * 0.82f, 0.046f, Ornaments, 0), bow));
    hair.solid.Append(Knot(bow, color * 0.82f, 0.046f, Ornaments, OnHair(hair.shape, 1.7f, 0.0145f)));
    const auto addFlower = [&](const Spot& spot, float light, float size) {
        hair.solid.Append(Laid(hair, Flower(spot, Maths::Lerp(color, Color(1, 1, 1), light), size, Ornaments), spot));
    };
    addFlower(SpotOn(hair, sign * 64, 33, 0.019f), 0.18f, 0.031f);
    // At 82 around, it is past the angles at which OnHair changes to OverLooseHair, so on loose
    // hair it needs that lift, too.
    addFlower(SpotOn(hair, sign * 82, 21, IsLoose(hair.shape) ? OverLooseHair : 0.017f), 0.6f, 0.018f);
}

void AddLeaf(HairMaker& hair, const Color& color, float sign) {
    for (int i = 0; i < 2; ++i) {
        Spot s = SpotOn(hair, sign * (58 + i * 9), 34 - i * 8, 0.019f);
        s.up = Maths::Normalize(Vector3(sign * (i ? 0.9f : -0.3f), 1, 0));
        Solid leaf = Ball({}, {0.0105f, 0.026f, 0.003f}, Bones::Head, color * (i ? 0.9f : 1), Ornaments, 12);
        for (Vertex& v : leaf.vertices) {
            const float up = v.at.y + 0.014f;
            // The leaf narrows toward its tip: at y = 0.02 its width is scaled by 0.8, at -0.02 by
            // 1.2. The square lowers the far end most: up = 0.034 sinks by 3.5 mm.
            v.at = s.On(v.at.x * (1 - v.at.y * 20 * 0.5f), up, v.at.z - 3 * up * up);  // it follows the head
        }
        hair.solid.Append(leaf);
    }
}

void PutBand(HairMaker& hair, const Color& color, float width) {
    Solid band;
    constexpr int steps = 40;
    const auto rows = band.AddRows(steps + 1, 6, Solid::Closed, Ornaments, [&](int i, int k) {
        const float angle = -104 + 208.0f * i / steps;                   // from ear to ear over the top
        // In radians. The fourth power keeps the band forward over most of its course: 0.62 on
        // top, still 0.58 at 52 degrees, and 0 at 104.
        const float lean = 0.62f - 0.62f * std::pow(angle / 104, 4.0f);  // its ends go behind the ears, below the hair
        // Locks would bite into a broad one.
        const float lift = 0.0162f + 0.33f * width - 0.033f * SmoothStep(62, 94, std::abs(angle));
        const Vector3 direction = Maths::AngleAxis(-angle, {0, 0, 1}) * Vector3(0, std::cos(lean), std::sin(lean));
        const Vector3 ahead = Maths::Normalize(Vector3(0, -direction.z, direction.y));
        constexpr float across[] = {-1, -0.5f, 0.5f, 1, 0.5f, -0.5f}, up[] = {0, 1, 1, 0, -3, -3};  // its inner side is below the locks
        // On a head of 0.1 m radius, a width of 0.006 puts each edge about 6 mm from the middle
        // line, so the band is about twice as broad as its width says.
        const Vector3 at = hair.shape.OnLocks(direction + ahead * (across[k] * width / 0.1f), lift + up[k] * 0.0022f);
        return Vertex(at, Bones::Head).Paint(color, 0);  // without an outline, because locks would cover parts of it
    });
    // Corner 1 of the middle row is on the outer side at the very top, so it has to face up. This
    // needs an even number of steps.
    band.Face(rows[steps / 2][1], {0, 1, 0});
    hair.solid.Append(band);
}

void AddBand(HairMaker& hair, const Color& color, float) { PutBand(hair, color, 0.006f); }
void AddBandana(HairMaker& hair, const Color& color, float sign) {
    PutBand(hair, color, 0.020f);
    hair.solid.Append(Bow(SpotOn(hair, sign * 70, 40, 0.018f), color, 0.030f, Ornaments, OnHair(hair.shape, 0.8f)));
}

// A cap or hat of eight rings, from its lower edge to its top, which faces `direction`. positionOf gets a ring and an angle in radians.
void PutRings(HairMaker& hair, int columns, Vector3 direction, const std::function<Vector3(int, float)>& positionOf,
              const std::function<Color(int)>& colorOf) {
    Solid hat;
    const std::vector<int> top =
        hat.AddRows(8, columns, Solid::Closed, Ornaments,
                    [&](int ring, int i) { return Vertex(positionOf(ring, 2 * Maths::Pi * i / columns), Bones::Head).Paint(colorOf(ring), 0.8f); })
            .back();
    hat.Cap(top, Solid::Last, Ornaments);
    // After Cap, the last vertex belongs to the top, so it can show whether the solid faces
    // outward.
    hat.Face(hat.vertices.size() - 1, direction);
    hair.solid.Append(hat);
}

// A soft cap that lies on the crown and hangs over to one side.
void AddBeret(HairMaker& hair, const Color& color, float sign) {
    const Vector3 direction = Maths::Normalize(Vector3(sign * 0.36f, 1, -0.16f)), side = Maths::Normalize(Maths::Cross(direction, {0, 0, 1}));
    const Vector3 ahead = Maths::Cross(side, direction);
    // widths: degrees from its middle; lifts: metres above the hair
    constexpr float widths[] = {46, 47, 54, 57.5f, 56, 49, 36, 18}, lifts[] = {0.004f, 0.012f, 0.015f, 0.023f, 0.031f, 0.038f, 0.041f, 0.039f};
    // The widths grow from 46 to 57.5 degrees before they shrink, so the cap bulges over its rim.
    // Both arrays need a value for each of the eight rings.
    PutRings(
        hair, 36, direction,
        [&](int ring, float angle) {
            // From the third ring on, the lift is a quarter greater on the side of sign and a
            // quarter less on the other: 0.038 becomes 0.0475 and 0.0285. The first two rings keep
            // theirs, so the rim stays close to the hair all around.
            const float from = widths[ring] * Maths::ToRadians, hangs = ring > 1 ? 1 + 0.25f * std::cos(angle) * sign : 1;
            const Vector3 at = (side * std::cos(angle) + ahead * std::sin(angle)) * std::sin(from) + direction * std::cos(from);
            return hair.shape.OnLocks(at, lifts[ring] * hangs);
        },
        [&](int ring) { return ring < 2 ? color * 0.82f : color; });
    hair.solid.Append(Ball(hair.shape.OnLocks(direction, 0.034f), {0.004f, 0.009f, 0.004f}, Bones::Head, color * 0.8f, Ornaments, 6));
}

void AddHat(HairMaker& hair, const Color& color, float sign) {
    const Vector3 direction = Maths::Normalize(Vector3(sign * 0.55f, 1, 0.25f)), at = hair.shape.OnLocks(direction, 0.004f);
    const Vector3 side = Maths::Normalize(Maths::Cross(direction, {0, 0, 1})), ahead = Maths::Cross(side, direction);
    constexpr float radii[] = {0.040f, 0.041f, 0.0262f, 0.0264f, 0.0258f, 0.0256f, 0.0275f, 0.025f};
    // Rings 3 and 4 carry the ribbon. Ring 2 is only 0.5 mm below it and ring 5 only 0.5 mm above,
    // so the colours hardly blend into each other.
    constexpr float heights[] = {0, 0.003f, 0.005f, 0.0055f, 0.0155f, 0.016f, 0.041f, 0.043f};
    PutRings(
        hair, 20, direction,
        [&](int ring, float angle) { return at + (side * std::cos(angle) + ahead * std::sin(angle)) * radii[ring] + direction * heights[ring]; },
        [&](int ring) { return ring == 3 || ring == 4 ? Color(0.36f, 0.52f, 0.95f) : color; });
}

// Rims around the eyes. Their upper edges and the side pieces go below the hair.
void AddGlasses(HairMaker& hair, const Color& color, float) {
    // x, up: in millimetres
    const auto before = [&](float x, float up, float lift) { return hair.shape.head.OnFront(x * 0.001f, up * 0.001f, lift); };
    const auto cord = [&](const std::vector<Vector3>& path, int steps) {
        Solid wire = Cord(path, 0.0012f, Bones::Head, color, Ornaments, steps, 5);
        for (Vertex& vertex : wire.vertices) vertex.color.a = 0.3f;  // a wider outline would hide the wire's colour
        hair.solid.Append(wire);
    };
    const Vector2 eye = hair.shape.eye * 1000;
    const float inner = eye.x - 28.5f;  // where the rims are nearest to each other
    for (float sign : {-1.0f, 1.0f}) {
        std::vector<Vector3> rim;
        for (int i = 0; i <= 16; ++i) {
            // 16 steps of 22.5 degrees lead back to the first point and close the rim. It starts
            // at 15 degrees, on the outer side just above the middle, where the side piece begins.
            const float angle = (15 - i * 22.5f) * Maths::ToRadians, c = std::cos(angle), d = std::sin(angle);
            // A power below 1 makes the oval more angular: at 45 degrees, 0.707 becomes 0.753. It
            // is taken of the absolute value, because a fractional power of a negative number is
            // NaN; copysign restores the sign.
            rim.push_back(before(sign * (eye.x + 0.5f + 29 * std::copysign(std::pow(std::abs(c), 0.82f), c)),
                                 eye.y + 2.5f + 27 * std::copysign(std::pow(std::abs(d), 0.82f), d), 0.0125f - 0.0035f * std::max(d, 0.0f)));
        }
        cord(rim, 20);
        cord({rim.front(), hair.shape.head.At(sign * 74 * Maths::ToRadians, 0.088f) + Vector3(sign * 0.002f, 0, 0),
              hair.shape.head.At(sign * 98 * Maths::ToRadians, 0.084f) + Vector3(sign * 0.002f, 0, 0)},
             6);
    }
    cord({before(-inner, eye.y + 7, 0.0125f), before(0, eye.y + 9.5f, 0.0135f), before(inner, eye.y + 7, 0.0125f)}, 6);
}

}  // namespace

const std::vector<HeadwearKind> HeadwearKinds{
    {.name = ""},
    {.name = "band", .add = AddBand, .isOnTop = true, .pressesHair = true},
    {.name = "clip", .add = AddClip},
    {.name = "flower", .add = AddFlower},
    {.name = "star", .add = AddStar},
    {.name = "leaf", .add = AddLeaf},
    {.name = "beret", .add = AddBeret, .isOnTop = true},
    {.name = "hat", .add = AddHat, .isOnTop = true},
    {.name = "glasses", .add = AddGlasses},
    {.name = "bandana", .add = AddBandana, .isOnTop = true, .pressesHair = true},
};

void AddHeadwear(HairMaker& hair) {
    const HairStyle& style = hair.style;
    const HeadwearKind& usual = *style.ornament;
    if (usual.add && !(usual.isOnTop && (style.hasRose || style.hasCrown))) usual.add(hair, style.ornamentColor, -hair.shape.flip);
    if (style.hasRose) AddRose(hair, style.own, hair.shape.flip);
    if (style.hasCrown) AddCrown(hair);
}

}  // namespace tools::figures
