// Makes belts, and small things on the trunk: bows, knots, buttons, stars and flowers. Pieces.cpp lists these pieces.
#include "engine/core/Format.h"
#include "tools/figures/clothes/Outfit.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

static float RadiusOf(Vector3 at) { return Maths::Length(Vector2(at.x, at.z)); }

namespace {

// Where a belt lies at one of its corners: the outermost clothes there, and the radius of its edges
struct BeltCorner {
    Vertex clothes;
    float lowRadius = 0, topRadius = 0;

    BeltCorner(const Outfit& outfit, float degrees, float middle, float half) {
        float radii[3];  // of the clothes at the lower edge, in the middle and at the upper edge
        for (const int row : {0, 1, 2}) {
            const Vertex found = Found(outfit.Find(Limb::Trunk, 1, degrees, middle + (row - 1) * half));
            radii[row] = RadiusOf(found.at);
            if (row == 0 || radii[row] > radii[row - 1]) clothes = found;
        }
        const float bulge = std::max(0.0f, radii[1] - (radii[0] + radii[2]) / 2);  // the belt is straight from edge to edge
        lowRadius = radii[0] + bulge;
        topRadius = radii[2] + bulge;
    }
};

}  // namespace

// A belt lies on whatever is there.
//   color      colour   accent
//   high       metres   0.99   height of its middle
//   width      metres   0.026
void AddBelt(Outfit& outfit, const Details& piece) {
    const float middle = piece.Number("high", 0.99f), half = piece.Number("width", 0.026f) / 2;
    const Dye dye = outfit.DyeOf(piece["color"], "accent");
    constexpr int count = 30;
    std::vector<BeltCorner> corners;
    Weights weights;  // it moves as one ring: parts of the clothes below it may move with a skirt, and others with the trunk
    for (int i = 0; i < count; ++i) {
        corners.emplace_back(outfit, 360.0f * i / count, middle, half);
        weights.Add(corners.back().clothes.weights, 1.0f / count);
    }
    weights.Trim();
    constexpr struct {
        float BeltCorner::* radius;
        int up;
        float outward;
    } edges[] = {{&BeltCorner::lowRadius, -1, -0.003f},
                 {&BeltCorner::lowRadius, -1, 0.0030f},
                 {&BeltCorner::topRadius, 1, 0.0030f},
                 {&BeltCorner::topRadius, 1, -0.003f}};
    Solid belt;
    const auto rows = belt.AddRows(4, count, Solid::Closed, dye.material, [&](int row, int i) {
        const auto& [radiusAt, up, outward] = edges[row];
        const float own = corners[i].*radiusAt, besides = (corners[(i + 1) % count].*radiusAt + corners[(i + count - 1) % count].*radiusAt) / 2;
        const float angle = 2 * Maths::Pi * i / count, radius = std::max(own, besides) + outward;
        Vertex v = corners[i].clothes;
        v.at = {std::sin(angle) * radius, middle + up * half, std::cos(angle) * radius};
        v.normal = {};
        v.weights = weights;
        v.Paint(dye.color * (outward < 0 ? 0.85f : 1), 0.8f);
        v.uv = dye.PatternUv(std::sin(angle), v.at.y * PrintsPerMetre);
        return v;
    });
    belt.Face(rows[1][0], {0, 0, 1});  // the first corner is in front
    outfit.Press(middle - half, middle + half);
    outfit.BeginLayer();
    outfit.Add(belt);
}

namespace {

// The options that all small things have:
//   color      colour   accent
//   high       metres   1.165  height
//   angle      degrees  0      from the front: 90 on her right, 180 behind
//   size       metres   0.05
struct SmallThing {
    Dye dye;
    float height, angle, size;

    SmallThing(const Outfit& outfit, const Details& piece)
        : dye(outfit.DyeOf(piece["color"], "accent")), height(piece.Number("high", Heights::Chest)), angle(piece.Number("angle", 0)),
          size(piece.Number("size", 0.05f, 0.005f, 0.3f)) {}
};

// The spot of a thing that lies on this cloth. out: the direction in which it faces
Spot SpotOn(Vertex cloth, Vector3 out) {
    cloth.weights.Trim();
    return {cloth.at + out * 0.001f, out, {0, 1, 0}, cloth.weights, cloth.slight, cloth.full};
}
Spot SpotOnTrunk(const Outfit& outfit, float angle, float height) {
    const Vertex cloth = Found(outfit.Find(Limb::Trunk, 1, angle, height));
    return SpotOn(cloth, cloth.normal);
}

// Raises radii that lie below a straight line between two others: ribbons are stretched from hem to hem, instead of falling in between.
void Stretch(std::vector<float>& radii) {
    for (size_t from = 0; from < radii.size(); ++from)
        for (size_t to = from + 2; to < radii.size(); ++to)
            for (size_t i = from + 1; i < to; ++i) radii[i] = std::max(radii[i], Maths::Lerp(radii[from], radii[to], float(i - from) / (to - from)));
}

// The radius at which the ends of a bow hang, at each height below the knot: they fall straight down from where the clothes are widest.
std::function<float(float height)> RadiusBelow(const Outfit& outfit, const SmallThing& bow, float length) {
    constexpr float step = 0.015f;
    std::vector<float> radii;  // from the knot down
    for (float height = bow.height, radius = 0; height > bow.height - length - 2 * step; height -= step) {
        for (const float offset : {-18.0f, -9.0f, 0.0f, 9.0f, 18.0f})
            if (const std::optional<Vertex> cloth = outfit.Find(Limb::Trunk, 1, bow.angle + offset, height))
                radius = std::max(radius, RadiusOf(cloth->at));
        radii.push_back(radius);
    }
    Stretch(radii);
    return [=, knot = bow.height](float height) {
        const float row = std::clamp((knot - height) / step, 0.0f, float(radii.size()) - 1.001f);
        return Maths::Lerp(radii[size_t(row)], radii[size_t(row) + 1], row - std::floor(row)) + 0.006f;
    };
}

// Adds a chain of bones for the ends of a bow.
const SwayChain& HangRibbon(Outfit& outfit, const Spot& spot, const SmallThing& bow, float length, const std::function<float(float)>& radiusAt) {
    SwayChain& chain = outfit.ribbons.emplace_back();
    const auto jointAt = [&](int bone) {
        const float height = bow.height - length * 0.5f * bone;
        return Vector3(0, height, 0) + spot.out * radiusAt(height);
    };
    int parent = spot.weights.bones[0];
    for (int i = 0; i <= 2; ++i) {
        const std::string name = Format("RIBBON_{0}_{1}", outfit.ribbons.size(), i + 1);
        parent = outfit.skeleton.Add(name, parent, jointAt(i), UnitVector(jointAt(i + 1) - jointAt(i)), spot.out);
        chain.bones.push_back(parent);
    }
    return chain;
}

// The ends of a bow lie on the cloth below, and hang straight down from where it is widest. Those over a skirt swing with it; elsewhere only long
// ones swing, on chains of their own.
Hanging LetHang(Outfit& outfit, const Spot& spot, const SmallThing& bow, float length, bool isOnSkirt) {
    const auto radiusAt = RadiusBelow(outfit, bow, length);
    const auto swings = [](float along) { return SmoothStep(0, 0.3f, along); };  // how much: 0 at the knot
    Hanging ends;
    ends.sunk = [=](Vector3 at) { return radiusAt(at.y) - RadiusOf(at); };
    if (isOnSkirt) {
        ends.weights = [=, &skirts = outfit.skirts, knot = spot.weights](Vector3 at, float along) {
            return Weights{{knot, 1 - swings(along)}, {skirts.Swinging(at), swings(along)}};
        };
    } else if (length > 0.06f) {
        ends.weights = [=, knot = spot.weights, bones = HangRibbon(outfit, spot, bow, length, radiusAt).bones](Vector3, float along) {
            const float second = SmoothStep(0.35f, 0.75f, along);
            return Weights{{knot, 1 - swings(along)}, {bones[0], swings(along) * (1 - second)}, {bones[1], swings(along) * second}};
        };
    }
    return ends;
}

using MakeTied = Solid(const Spot& spot, const Color& color, float size, int material, const Hanging& ends);  // Bow or Knot

// How far the cloth below a bow stands out, for each metre that it falls.
float SlopeBelow(const Outfit& outfit, const Spot& spot, const SmallThing& bow) {
    const float down = 0.4f * bow.size;
    const std::optional<Vertex> cloth = outfit.Find(Limb::Trunk, 1, bow.angle, bow.height - down);
    return cloth ? std::clamp((RadiusOf(cloth->at) - RadiusOf(spot.at)) / down, 0.0f, 1.0f) : 0;
}

// Adds a bow or a knot, and returns where it is.
Spot AddTied(Outfit& outfit, const Details& piece, const SmallThing& bow, MakeTied make) {
    const auto& [dye, height, angle, size] = bow;
    Spot spot = SpotOn(Found(outfit.Find(Limb::Trunk, 1, angle, height)), DirectionAt(angle, 0));
    const bool isBehind = std::abs(angle) > 150, isOnSkirt = !outfit.skirts.shapes.empty() && height < outfit.skirts.shapes.back().high + 0.02f;
    const float hanging = piece.Number("hanging", 1, 0.1f, 9);
    Hanging ends = LetHang(outfit, spot, bow, size * hanging * 1.15f, isOnSkirt);
    ends.length = hanging;
    ends.isFlat = isBehind;
    ends.isOpen = !isBehind && !isOnSkirt;
    ends.isFine = isOnSkirt && outfit.isForPictures;
    // It lies on her chest, instead of sinking into it.
    if (ends.isOpen) spot.out = Maths::Normalize(spot.out + Vector3(0, SlopeBelow(outfit, spot, bow), 0));
    Solid tied = make(spot, dye.color, size, dye.material, ends);
    for (Vertex& v : tied.vertices) {
        const float side = Maths::Dot(v.at - spot.at, spot.Side());
        if (std::abs(side) < size * 0.45f) v.color.a *= SmoothStep(size * 0.3f, size * 0.8f, height - v.at.y);  // the knot has no outline of its own
        if (v.at.y > height - size * 0.25f) {
            v.onBody = OnTrunk;  // a star can be put on the knot, but nothing on the ends
        } else if (isOnSkirt) {
            v.slight = v.full = {};
            WidenSkirt(v);
        }
    }
    outfit.Add(tied);
    return spot;
}

// The spot of a flat thing, which lies on whatever is highest below it, such as a belt.
Spot SpotOnHighest(const Outfit& outfit, const SmallThing& thing) {
    const auto& [dye, height, angle, size] = thing;
    constexpr float trunk = 0.1f, tips = 0.7f;  // trunk: its radius; tips: how far out the thing touches the clothes, as a share of its size
    Spot spot = SpotOnTrunk(outfit, angle, height);
    std::vector<Vector3> below;
    for (const Vector2 offset : {Vector2(0, size), Vector2(0, -size), Vector2(size, 0), Vector2(-size, 0)}) {
        const Spot there = SpotOnTrunk(outfit, angle + offset.x * tips / trunk * Maths::ToDegrees, height + offset.y * tips);
        below.push_back(there.at);
        spot.out += there.out;
    }
    if (spot.out.y < 0) spot.out.y *= 0.3f;  // it doesn't face the floor, although the cloth below the chest does
    spot.out = Maths::Normalize(spot.out);
    float highest = 0;
    for (const Vector3& at : below) highest = std::max(highest, Maths::Dot(at - spot.at, spot.out));
    const float bends = SmoothStep(1.12f, 1.08f, height) * SmoothStep(1.0f, 1.03f, height);  // the cloth bends there, but a star doesn't
    spot.at += spot.out * (std::min(highest, 0.012f) + 0.004f * bends);
    return spot;
}

}  // namespace

// The options of all small things, and:
//   hanging    factor   1      how long its ends are, compared with its size
void AddBow(Outfit& outfit, const Details& piece) {
    const SmallThing bow(outfit, piece);
    const Spot spot = AddTied(outfit, piece, bow, Bow);
    const float size = bow.size;
    if (std::abs(bow.angle) > 150) outfit.bow = Bump{spot.at + spot.out * (size * 0.1f) + Vector3(0, size * 0.08f, 0), size * 0.75f, size * 0.22f};
}

// A bow without loops, such as a tie. It has the same options.
void AddKnot(Outfit& outfit, const Details& piece) { AddTied(outfit, piece, SmallThing(outfit, piece), Knot); }

// The options of all small things, and:
//   trim       colour   none   of its edge, which it has on cloth of nearly its own colour
void AddStar(Outfit& outfit, const Details& piece) {
    const SmallThing thing(outfit, piece);
    Spot spot = SpotOnHighest(outfit, thing);
    Solid star;
    if (const JsonValue trim = piece["trim"]) {
        const Dye edge = outfit.DyeOf(trim);
        const Vertex cloth = Found(outfit.Find(Limb::Trunk, 1, thing.angle, thing.height));
        if (LookAlike(cloth.color, thing.dye.color)) {
            star = Star(spot, edge.color, thing.size * 1.28f, edge.material);
            // It is flat, so that it doesn't come through the star on it.
            for (Vertex& v : star.vertices) v.at -= spot.out * (0.6f * Maths::Dot(v.at - spot.at, spot.out));
            spot.at += spot.out * (thing.size * 0.1f);
        }
    }
    star.Append(Star(spot, thing.dye.color, thing.size, thing.dye.material));
    for (Vertex& v : star.vertices) v.color.a *= 0.4f;
    outfit.Add(star);
}

void AddFlower(Outfit& outfit, const Details& piece) {
    const SmallThing thing(outfit, piece);
    const Spot spot = SpotOnHighest(outfit, thing);
    Solid flower = Flower(spot, thing.dye.color, thing.size, thing.dye.material);
    for (Vertex& v : flower.vertices) v.across = v.at - spot.at;  // its petals keep their form on a skirt
    outfit.Add(flower);
}

// The options of all small things, and:
//   count      number   3
//   step       metres   0.035  from one to the next below
//   apart      degrees  0      if set, there are two rows, each so far from the middle
void AddButtons(Outfit& outfit, const Details& piece) {
    const SmallThing first(outfit, piece);
    const float apart = piece.Number("apart", 0), step = piece.Number("step", 0.035f);
    for (int i = 0, count = int(piece.Number("count", 3, 0, 100)); i < count; ++i)
        for (const float side : {-1.0f, 1.0f}) {
            if (apart == 0 && side > 0) continue;
            SmallThing button = first;
            button.height -= i * step;
            button.angle += side * apart;
            button.size *= 0.14f;
            outfit.Add(Button(SpotOnHighest(outfit, button), button.dye.color, button.size, button.dye.material));
        }
}

}  // namespace tools::figures
