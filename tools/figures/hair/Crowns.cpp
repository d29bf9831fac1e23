// Makes crowns, one for each of the rarest gowns. HairParts.h declares these functions.
#include "tools/figures/hair/HairParts.h"

#include <stdexcept>

namespace tools::figures {

namespace {

// Builds a crown as solids fixed to the head and appends it to the hair. CrownOf() finds a gown's
// row in the table Crowns, and AddCrown() turns the row that the style points to into a wire hoop,
// a middle jewel, pairs of jewels at its sides and, where the row asks for them, small jewels and
// arches between. Each kind of jewel is a function of the same signature, so a row simply names
// the ones it uses. They get a Spot on the hoop as their foot, grow from it along its up
// direction, and are mostly put together from Stone(), Blade() and Cord().
constexpr Color YellowGold{0.98f, 0.78f, 0.36f, 1}, RoseGold{1, 0.80f, 0.70f, 1}, Silver{0.80f, 0.85f, 0.95f, 1}, Brass{0.82f, 0.60f, 0.30f, 1};
constexpr Color Pearls{1, 0.97f, 0.93f, 1}, Glint{1, 1, 1, 1};

// Paints bright and dark places beside each other, as on polished metal.
Solid Polished(Solid piece, const Color& color) {
    const std::vector<Vector3> normals = piece.Normals();
    for (size_t i = 0; i < normals.size(); ++i) {
        // The shade follows the normal alone: a sine turns it into a light between 0 and 1.
        const float light = 0.5f + 0.5f * std::sin(normals[i].y * 5.5f + normals[i].x * 4 + 0.6f);
        Color& own = piece.vertices[i].color;
        // Both branches give the plain colour at a light of 0.6, so no edge shows there. A light
        // of 1 goes 0.8 of the way to Glint, and a light of 0 leaves 0.70 of the colour. Whatever
        // colour the vertex had before is replaced.
        own = light > 0.6f ? Maths::Lerp(color, Glint, (light - 0.6f) * 2) : color * Maths::Lerp(0.70f, 1.0f, light / 0.6f);
        own.a = 0.55f;
    }
    return piece;
}
Solid Facing(Solid piece, const Spot& spot) {
    // Directions are measured from a point 1 mm in front of the spot. It has to lie between the
    // back and the front of the piece: blades reach from -0.6 mm to at least 1.4 mm, and stones
    // from 0 to about a quarter of their size.
    piece.Face([&](size_t corner) { return piece.vertices[corner].at - spot.On(0, 0, 0.001f); });
    return piece;
}
// A cut stone: around its bright middle, each facet has a tone of its own. narrow: its width, as a share of its size
Solid Stone(const Spot& spot, float size, float narrow, const Color& color) {
    const int sides = size > 0.024f ? 8 : 6;
    constexpr float tones[] = {1.25f, 0.72f, 1.0f, 0.58f, 0.80f, 0.52f, 1.1f, 0.9f};
    Solid gem;
    const auto put = [&](float x, float y, float outward, const Color& tone) {
        return gem.Add(Vertex(spot.On(x, y, outward), spot.weights).Paint(tone, 0.5f));
    };
    const auto at = [&](int i, float width) {
        // The half step puts an edge, not a corner, at the top. With 6 sides the corners are at
        // 30, 90, 150 degrees and so on, counted from the top.
        const float angle = 2 * Maths::Pi * (i + 0.5f) / sides, y = std::cos(angle);
        const bool isDrop = narrow < 0.9f;  // it gets narrower toward its top
        // isDrop counts as 0 or 1 here, so only drops taper. At a corner 30 degrees from the top,
        // y is 0.87 and the width shrinks to about 0.70 of what it would be.
        return Vector2(std::sin(angle) * width * narrow * (1 - 0.35f * std::max(0.0f, y) * isDrop), y * width) * (size / 2);
    };
    const Color shine = Maths::Lerp(color, Glint, 0.55f);
    std::vector<int> table, back;
    for (int i = 0; i < sides; ++i) {
        back.push_back(put(at(i, 1).x, at(i, 1).y, 0, color * 0.7f));
        const Vector2 a = at(i, 1), b = at(i + 1, 1), c = at(i + 1, 0.55f), d = at(i, 0.55f);
        // Tones above 1 can't brighten by multiplying, so they blend toward Glint: 1.25 keeps the
        // full colour and goes half the way to white, while 0.72 just darkens.
        const Color tone = Maths::Lerp(color * std::min(tones[i], 1.0f), Glint, std::max(0.0f, tones[i] - 1) * 2);
        // Neighbouring facets share no vertices. Each puts its own four, or their tones would run
        // into each other.
        gem.Quad(put(a.x, a.y, 0, tone), put(b.x, b.y, 0, tone), put(c.x, c.y, size * 0.24f, tone), put(d.x, d.y, size * 0.24f, tone), Metal);
        const bool isLit = i < 3 || i == sides - 1;  // from above and from one side
        table.push_back(put(d.x, d.y, size * 0.245f, isLit ? shine : color));
    }
    gem.Cap(back, Solid::First, Metal);
    // This cap must come last, because the next line takes the last vertex to be the middle of the
    // table.
    gem.Cap(table, Solid::Last, Metal);
    gem.vertices.back().Paint(Maths::Lerp(color, Glint, 0.3f), 0.5f);
    return Facing(std::move(gem), spot);
}
// A flat piece of metal with a ridge along its middle.
Solid Blade(const Spot& spot, const std::vector<Vector2>& rim, const Color& color) {
    Solid blade;
    Vector2 middle;
    // The mean of the rim's points, not the centre of its area: it moves toward the side that has
    // more points.
    for (Vector2 p : rim) middle = middle + p / float(rim.size());
    std::vector<int> front, back;
    for (Vector2 p : rim) {
        back.push_back(blade.Add(Vertex(spot.On(p.x, p.y, -0.0006f), spot.weights)));
        front.push_back(blade.Add(Vertex(spot.On(p.x, p.y, 0.0014f), spot.weights)));
    }
    blade.Cap(back, Solid::First, Metal);
    blade.Bridge(back, front, Solid::Closed, Metal);
    blade.Cap(front, Solid::Last, Metal);
    // Lifting the middle vertex of the front, which the last cap added, makes the ridge: it is at
    // 4.2 mm while the rim is at 1.4 mm. The front must therefore be capped after the back.
    blade.vertices.back().at = spot.On(middle.x, middle.y, 0.0042f);
    return Polished(Facing(std::move(blade), spot), color);
}
Solid Wire(const std::vector<Vector3>& path, float width, int rings, const Color& metal) {
    return Polished(Cord(path, width, Bones::Head, metal, Metal, rings, 4), metal);
}

Spot Leaning(Spot spot, float lean) {  // lean: degrees toward her left
    // Only the up direction turns, and the foot stays where it is. A jewel that is raised
    // afterwards moves along the leaning direction, so it tips around its foot on the hoop.
    spot.up = Maths::AngleAxis(-lean, spot.out) * spot.Top();
    return spot;
}
Spot Raised(Spot spot, float up) {
    spot.at = spot.On(0, up, 0);
    return spot;
}

// ---- what stands on a crown's hoop; sizes are heights in metres ----

struct Colors {
    Color metal, stones;
};
using Jewel = Solid (*)(const Spot& spot, float size, const Colors& colors);

// half: its outline on one side, from the bottom to the top, as shares of its size
Solid Plate(const Spot& spot, float size, const Color& color, std::initializer_list<Vector2> half) {
    std::vector<Vector2> rim(half);
    for (auto p = std::rbegin(half); p != std::rend(half); ++p)
        if (p->x > 0.001f) rim.push_back({-p->x, p->y});
    for (Vector2& p : rim) p = p * size;
    return Blade(spot, rim, color);
}

Solid Gem(const Spot& spot, float size, const Colors& colors) { return Stone(Raised(spot, size * 0.5f), size, 1, colors.stones); }
Solid Drop(const Spot& spot, float size, const Colors& colors) { return Stone(Raised(spot, size * 0.5f), size, 0.66f, colors.stones); }
Solid Pearl(const Spot& spot, float size, const Colors&) {
    return Ball(spot.On(0, size * 0.5f, 0.001f), Vector3(1, 1, 1) * (size / 2), Bones::Head, Pearls, Metal, 6);
}
Solid MetalStar(const Spot& spot, float size, const Colors& colors) {
    return Polished(Star(Raised(spot, size * 0.5f), colors.metal, size * 0.55f, Metal), colors.metal);
}
Solid Blossom(const Spot& spot, float size, const Colors& colors) {
    return Flower(Raised(spot, size * 0.4f), Maths::Lerp(colors.stones, Glint, 0.45f), size * 0.5f, Metal);
}
Solid Ray(const Spot& spot, float size, const Colors& colors) { return Plate(spot, size, colors.metal, {{0.10f, 0}, {0.085f, 0.35f}, {0, 1}}); }
Solid Leaf(const Spot& spot, float size, const Colors& colors) {
    return Plate(spot, size, colors.metal, {{0.02f, 0}, {0.20f, 0.28f}, {0.19f, 0.55f}, {0, 1}});
}
Solid Feather(const Spot& spot, float size, const Colors& colors) {
    return Plate(spot, size, Maths::Lerp(colors.metal, Glint, 0.5f), {{0.05f, 0}, {0.17f, 0.30f}, {0.20f, 0.55f}, {0.13f, 0.80f}, {0, 1}});
}
Solid Heart(const Spot& spot, float size, const Colors& colors) {
    return Plate(spot, size, colors.stones, {{0, 0}, {0.34f, 0.36f}, {0.50f, 0.66f}, {0.40f, 0.92f}, {0.20f, 0.96f}, {0, 0.78f}});
}
Solid Compass(const Spot& spot, float size, const Colors& colors) {
    // This outline is centred on the spot, from -0.5 to 0.5, unlike those of the other plates,
    // which start at 0. Hence the raise by half its size.
    return Plate(Raised(spot, size * 0.5f), size, colors.metal, {{0, -0.5f}, {0.09f, -0.12f}, {0.34f, 0}, {0.09f, 0.12f}, {0, 0.5f}});
}
Solid Moon(const Spot& spot, float size, const Colors& colors) {
    std::vector<Vector3> path;
    for (int i = 0; i <= 8; ++i) {
        // An arc of 300 degrees. Adding 0.9 radians turns its gap from straight up to one side.
        const float angle = (-150 + 300 * i / 8.0f) * Maths::ToRadians;
        path.push_back(spot.On(std::sin(angle + 0.9f) * size * 0.42f, size * 0.46f - std::cos(angle + 0.9f) * size * 0.42f, 0.002f));
    }
    Solid moon = Cord(path, size * 0.10f, Bones::Head, colors.metal, Metal, 12, 5);
    for (size_t i = 0; i < moon.vertices.size(); ++i) {  // thin at both ends
        // The cord has 5 vertices to a ring and 12 steps along the path, so i / 5 is the ring;
        // both numbers must match the call of Cord() above. Vertex 32 is in ring 6, so t is 0.5
        // and it stays in place. Rings at the ends shrink to 0.15 of their thickness. The clamp
        // keeps vertices after the last ring at t = 1.
        const float t = std::clamp(float(int(i) / 5) / 12, 0.0f, 1.0f);
        moon.vertices[i].at = Maths::Lerp(Along(path, t), moon.vertices[i].at, 0.15f + 0.85f * std::sin(t * Maths::Pi));
    }
    return Polished(std::move(moon), colors.metal);
}
Solid Gear(const Spot& spot, float size, const Colors& colors) {
    std::vector<Vector2> rim;
    for (int i = 0; i < 32; ++i) {
        // Two points out and two points in, eight times around, make eight teeth. One of them
        // points straight down and, as the gear is raised by only 0.45 of its size, reaches a
        // little below the foot.
        const float angle = 2 * Maths::Pi * i / 32, r = size * (i % 4 < 2 ? 0.5f : 0.39f);
        rim.push_back({std::sin(angle) * r, std::cos(angle) * r});
    }
    Solid gear = Blade(Raised(spot, size * 0.45f), rim, colors.metal);
    gear.Append(Stone(Raised(spot, size * 0.45f), size * 0.36f, 1, colors.stones));
    return gear;
}

}  // namespace

// One row of the table. between may be null, which leaves the gaps empty; middle and sides are
// called without a check and must be set.
struct Crown {
    std::string_view gown;
    Color metal;
    Jewel middle;
    float height;  // the middle one's size
    Jewel sides;   // they stand on both sides of it, get smaller from the first pair to the last, and lean outward
    int pairs;
    float first, last;  // their sizes
    float lean;         // degrees
    Jewel between;
    bool hasArches;            // wires from one jewel to the next
    // An alpha of 0 is what marks the colour as not set, so a colour given here needs an alpha
    // above 0.
    Color stones{0, 0, 0, 0};  // if this isn't set, stones have the idol's colour
};
// The jewels' functions have to be declared above this table. Names of gowns should differ, since
// the search stops at the first match.
static constexpr Crown Crowns[] = {
    {"princess", YellowGold, Drop, 0.034f, Gem, 2, 0.020f, 0.015f, 6, Pearl, true},
    {"moonlight", Silver, Moon, 0.044f, MetalStar, 3, 0.022f, 0.013f, 8, Pearl, false},
    {"sunrise", YellowGold, Ray, 0.046f, Ray, 5, 0.038f, 0.014f, 7, Gem, false},
    {"rosebud", RoseGold, Blossom, 0.040f, Leaf, 4, 0.031f, 0.022f, 46, Gem, false, {0.95f, 0.42f, 0.56f, 1}},
    {"macaron", RoseGold, Heart, 0.032f, Heart, 2, 0.024f, 0.018f, 10, Pearl, true, {0.93f, 0.30f, 0.46f, 1}},
    {"swan", Silver, Drop, 0.030f, Feather, 5, 0.050f, 0.030f, 62, nullptr, false},
    {"masquerade", YellowGold, Drop, 0.028f, Ray, 3, 0.036f, 0.020f, 4, Gem, true},
    {"carnival", YellowGold, Blossom, 0.040f, Blossom, 2, 0.035f, 0.028f, 8, Leaf, false},
    {"comet", Silver, MetalStar, 0.042f, Gem, 5, 0.018f, 0.008f, 4, nullptr, false},
    {"fountain", Silver, Drop, 0.032f, Drop, 3, 0.024f, 0.014f, 10, Pearl, true},
    {"detective", YellowGold, Gem, 0.026f, Gem, 3, 0.017f, 0.011f, 0, Pearl, false, {0.96f, 0.56f, 0.16f, 1}},
    {"feathers", YellowGold, Gem, 0.020f, Leaf, 6, 0.034f, 0.022f, 50, nullptr, false},
    {"premiere", Silver, Drop, 0.038f, Drop, 4, 0.028f, 0.012f, 10, Pearl, true, {0.72f, 0.84f, 1, 1}},
    {"clockwork", Brass, Gear, 0.040f, Gear, 2, 0.029f, 0.020f, 6, Pearl, false, {0.86f, 0.16f, 0.26f, 1}},
    {"picnic", YellowGold, Blossom, 0.034f, Blossom, 2, 0.031f, 0.024f, 6, Leaf, false, {1, 0.80f, 0.30f, 1}},
    {"journey", YellowGold, Compass, 0.052f, Feather, 4, 0.040f, 0.026f, 62, nullptr, false},
};

// The name must match exactly; an unknown one throws. The reference points into the static table,
// so it stays valid and may be kept.
const Crown& CrownOf(std::string_view gown) {
    const Crown* const crown = std::ranges::find(Crowns, gown, &Crown::gown);
    if (crown == std::end(Crowns)) throw std::runtime_error(NoSuch("crown for the gown", gown, Crowns, &Crown::gown));
    return *crown;
}

constexpr float HoopEnd = 54;  // degrees from a crown's middle to the ends of its hoop

// The following return places on the hoop. angle: degrees to her right

static Vector3 TowardHoop(float angle) {
    constexpr float ahead = 0.62f;  // radians from the top of her head
    // The turn is around the axis from back to front, so z stays at sin(0.62), about 0.58, for
    // every angle: the hoop lies in one upright plane.
    return Maths::AngleAxis(-angle, {0, 0, 1}) * Vector3(0, std::cos(ahead), std::sin(ahead));
}

static Vector3 OnHoop(const HairShape& shape, float angle, float lift) {
    // Hair with a parting gets 3.5 mm more room below the hoop.
    return shape.Out(TowardHoop(angle), lift + (shape.Parting() ? 0.0065f : 0.0030f));
}

// Jewels face ahead, as she does, and a little to their side.
static Spot JewelSpot(const HairShape& shape, float angle) {
    // The added vector makes jewels at the sides stand more upright than the head's surface would
    // have them.
    const Vector3 up = Maths::Normalize(TowardHoop(angle) + Vector3(0, 0.5f, -0.1f)), ahead(std::sin(angle * Maths::ToRadians) * 0.5f, 0, 1);
    // The double cross product leaves the part of ahead that is at right angles to up. The foot is
    // 0.5 mm lower than the middle of the hoop's wire, so that jewels sit in the wire.
    return {OnHoop(shape, angle, 0.0145f), Maths::Normalize(Maths::Cross(Maths::Cross(up, ahead), up)), up, Bones::Head};
}

// A wire from one jewel to another, over the one between them.
static Solid Arch(const Spot& from, const Spot& between, const Spot& to, float height, const Color& metal) {
    // Each bend lies 0.4 of the way from its foot to the place between, lifted by 0.8 of the
    // height, which rounds the wire's shoulders.
    const auto bend = [&](const Spot& foot) { return Maths::Lerp(foot.at, between.at, 0.4f) + between.Top() * height * 0.8f; };
    return Wire({from.On(0, 0.001f, -0.001f), bend(from), between.On(0, height, 0), bend(to), to.On(0, 0.001f, -0.001f)}, 0.0017f, 6, metal);
}

// The style's crown must be set, as it is used without a check.
void AddCrown(HairMaker& hair) {
    const Crown& plan = *hair.style.crown;
    const HairShape& shape = hair.shape;
    const Colors colors{plan.metal, plan.stones.a > 0 ? plan.stones : hair.style.own};
    std::vector<Vector3> hoop;
    for (int i = -6; i <= 6; ++i) hoop.push_back(OnHoop(shape, HoopEnd * i / 6, 0.0150f));
    hair.solid.Append(Wire(hoop, 0.0028f, 16, plan.metal));
    hair.solid.Append(plan.middle(Leaning(JewelSpot(shape, 0), 0), plan.height, colors));
    // The extra 0.6 of a step leaves some bare hoop beyond the last pair. Two pairs give steps of
    // about 20.8 degrees, so the last stands at 41.5 of the 54.
    const float step = HoopEnd / (plan.pairs + 0.6f);
    const bool isLeaf = plan.between == Leaf;
    for (const float sign : {-1.0f, 1.0f})
        for (int i = 1; i <= plan.pairs; ++i) {
            // With a single pair, the guard avoids dividing by 0 and takes the first size. Five
            // pairs from 0.038 to 0.014 give the third 0.026.
            const float size = Maths::Lerp(plan.first, plan.last, plan.pairs > 1 ? float(i - 1) / (plan.pairs - 1) : 0), angle = sign * step * i;
            const Spot spot = JewelSpot(shape, angle), between = JewelSpot(shape, angle - sign * step / 2);
            // The lean carries the sign of the side, so that both sides mirror each other.
            hair.solid.Append(plan.sides(Leaning(spot, sign * plan.lean), size, colors));
            if (plan.between) hair.solid.Append(plan.between(Leaning(between, isLeaf ? sign * 30 : 0), isLeaf ? 0.022f : 0.009f, colors));
            // The first arch starts at the middle jewel and follows its height; the others follow
            // the smaller jewel at their outer end. For a middle of 0.034 that makes 0.0346.
            const float height = (i == 1 ? plan.height : size) * 0.9f + 0.004f;
            if (plan.hasArches) hair.solid.Append(Arch(JewelSpot(shape, angle - sign * step), between, spot, height, plan.metal));
        }
}

}  // namespace tools::figures
