// Makes belts, and small things on the trunk: bows, buttons, stars and flowers.
#include "tools/figures/clothes/Outfit.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

// high (the height of its middle), width. It lies on whatever is there.
void AddBelt(Outfit& outfit, const Details& piece) {
    const float high = piece.Number("high", 0.99f), half = piece.Number("width", 0.026f) / 2;
    const Dye dye = outfit.DyeOf(piece["color"], "accent");
    constexpr int around = 30;
    std::vector<Vertex> below(around);
    std::vector<float> low(around), top(around);  // its radius at both edges
    for (int i = 0; i < around; ++i) {
        float reach[3];
        for (const int row : {0, 1, 2}) {
            const Vertex found = Found(outfit.Find(Limb::Trunk, 1, 360.0f * i / around, high + (row - 1) * half));
            reach[row] = Maths::Length(Vector2(found.at.x, found.at.z));
            if (row == 0 || reach[row] > reach[row - 1]) below[i] = found;
        }
        const float more = std::max(0.0f, reach[1] - (reach[0] + reach[2]) / 2);  // it's straight from edge to edge
        low[i] = reach[0] + more, top[i] = reach[2] + more;
    }
    constexpr struct {
        int up;
        float out;
    } edges[] = {{-1, -0.003f}, {-1, 0.0030f}, {1, 0.0030f}, {1, -0.003f}};
    Solid belt;
    belt.AddRows(4, around, true, dye.material, [&](int row, int i) {
        const auto& [up, out] = edges[row];
        const std::vector<float>& radius = up < 0 ? low : top;
        const float angle = 2 * Maths::Pi * i / around, sides = (radius[(i + 1) % around] + radius[(i + around - 1) % around]) / 2;
        const float far = std::max(radius[i], sides) + out;
        Vertex v = below[i];
        v.at = {std::sin(angle) * far, high + up * half, std::cos(angle) * far};
        v.normal = {};
        v.Paint(dye.color * (out < 0 ? 0.85f : 1), 0.8f);
        v.place = dye.PatternAt(std::sin(angle), v.at.y * 14);
        return v;
    });
    belt.Face(around, {0, 0, 1});
    outfit.Add(belt);
}

namespace {

// What all small things have in common: high, angle (0 in front, 180 behind), size and color.
struct SmallThing {
    Dye dye;
    float high, angle, size;

    SmallThing(const Outfit& outfit, const Details& piece)
        : dye(outfit.DyeOf(piece["color"], "accent")), high(piece.Number("high", Heights::Chest)), angle(piece.Number("angle", 0)),
          size(piece.Number("size", 0.05f, 0.005f, 0.3f)) {}
};

// out: the direction in which a thing faces that lies on this cloth
Spot SpotOn(Vertex cloth, Vector3 out) {
    cloth.weights.Trim();
    return {cloth.at + out * 0.001f, out, {0, 1, 0}, cloth.weights, cloth.slight, cloth.full};
}
Spot SpotOnTrunk(const Outfit& outfit, float angle, float height) {
    const Vertex cloth = Found(outfit.Find(Limb::Trunk, 1, angle, height));
    return SpotOn(cloth, cloth.normal);
}

// How far the clothes stand out below a knot, at each height.
std::function<float(float height)> ReachBelow(const Outfit& outfit, float angle, float high, float length) {
    constexpr float step = 0.015f;
    std::vector<float> reach;  // from the knot down
    for (float y = high, far = 0; y > high - length - 2 * step; y -= step) {
        for (const float aside : {-18.0f, -9.0f, 0.0f, 9.0f, 18.0f})
            if (const std::optional<Vertex> cloth = outfit.Find(Limb::Trunk, 1, angle + aside, y))
                far = std::max(far, Maths::Length(Vector2(cloth->at.x, cloth->at.z)));
        reach.push_back(far);
    }
    // Ribbons are stretched from hem to hem, instead of falling in between.
    for (size_t i = 0; i < reach.size(); ++i)
        for (size_t j = i + 2; j < reach.size(); ++j)
            for (size_t k = i + 1; k < j; ++k) reach[k] = std::max(reach[k], Maths::Lerp(reach[i], reach[j], float(k - i) / (j - i)));
    return [=](float height) {
        const float row = std::clamp((high - height) / step, 0.0f, float(reach.size()) - 1.001f);
        return Maths::Lerp(reach[size_t(row)], reach[size_t(row) + 1], row - std::floor(row)) + 0.006f;
    };
}

// The ends of a bow lie on the cloth below, and hang straight down from where it is widest. Those over a skirt swing with it; elsewhere only long
// ones swing, on chains of their own.
Hanging LetHang(Outfit& outfit, const Spot& spot, const SmallThing& bow, float length, bool isOnSkirt) {
    const auto reach = ReachBelow(outfit, bow.angle, bow.high, length);
    Hanging ends;
    ends.sunk = [=](Vector3 at) { return reach(at.y) - Maths::Length(Vector2(at.x, at.z)); };
    const auto hangs = [](float t) { return SmoothStep(0, 0.3f, t); };
    if (isOnSkirt) {
        ends.weights = [=, &skirts = outfit.skirts, knot = spot.weights](Vector3 at, float t) {
            return Weights{{knot, 1 - hangs(t)}, {skirts.Swinging(at), hangs(t)}};
        };
    } else if (length > 0.06f) {
        SwayChain& chain = outfit.ribbons.emplace_back();
        int parent = spot.weights.bones[0];
        const auto place = [&](int i) {
            const float height = bow.high - length * 0.5f * i;
            return Vector3(0, height, 0) + spot.out * reach(height);
        };
        for (int i = 0; i <= 2; ++i) {
            const std::string name = "RIBBON_" + std::to_string(outfit.ribbons.size()) + "_" + std::to_string(i + 1);
            parent = outfit.skeleton.Add(name, parent, place(i), UnitVector(place(i + 1) - place(i)), spot.out);
            chain.bones.push_back(parent);
        }
        ends.weights = [=, knot = spot.weights, first = chain.bones[0], second = chain.bones[1]](Vector3, float t) {
            const float low = SmoothStep(0.35f, 0.75f, t);
            return Weights{{knot, 1 - hangs(t)}, {first, hangs(t) * (1 - low)}, {second, hangs(t) * low}};
        };
    }
    return ends;
}

using MakeTied = Solid(const Spot& spot, const Color& color, float size, int material, const Hanging& ends);  // Bow or Knot

// Returns where it is.
Spot AddTied(Outfit& outfit, const Details& piece, const SmallThing& bow, MakeTied make) {
    const auto& [dye, high, angle, size] = bow;
    const Spot spot = SpotOn(Found(outfit.Find(Limb::Trunk, 1, angle, high)), DirectionAt(angle, 0));
    const bool isBehind = std::abs(angle) > 150, isOnSkirt = !outfit.skirts.shapes.empty() && high < outfit.skirts.shapes.back().high + 0.02f;
    const float hanging = piece.Number("hanging", 1, 0.1f, 9);
    Hanging ends = LetHang(outfit, spot, bow, size * hanging * 1.15f, isOnSkirt);
    ends.length = hanging, ends.isFlat = isBehind, ends.isOpen = !isBehind && !isOnSkirt;
    Solid tied = make(spot, dye.color, size, dye.material, ends);
    for (Vertex& v : tied.vertices) {
        const float aside = Maths::Dot(v.at - spot.at, spot.Side());
        if (std::abs(aside) < size * 0.45f) v.color.a *= SmoothStep(size * 0.3f, size * 0.8f, high - v.at.y);  // the knot has no outline of its own
        if (v.at.y > high - size * 0.25f) v.onBody = OnTrunk;  // a star can be put on the knot, but nothing on the ends
        else if (isOnSkirt) v.slight = v.full = {}, Widen(v, std::max(v.at.y, 0.83f));  // as the skirt does
    }
    outfit.Add(tied);
    return spot;
}

// Flat things lie on the highest place below them, such as a belt.
Spot SpotOnHighest(const Outfit& outfit, const SmallThing& thing) {
    const auto& [dye, high, angle, size] = thing;
    Spot spot = SpotOnTrunk(outfit, angle, high);
    std::vector<Vector3> places;
    for (const Vector2 aside : {Vector2(0, size), Vector2(0, -size), Vector2(size, 0), Vector2(-size, 0)}) {
        const Spot there = SpotOnTrunk(outfit, angle + aside.x * 0.7f / 0.1f * Maths::ToDegrees, high + aside.y * 0.7f);
        places.push_back(there.at);
        spot.out += there.out;
    }
    spot.out = Maths::Normalize(spot.out);
    float more = 0;
    for (const Vector3& at : places) more = std::max(more, Maths::Dot(at - spot.at, spot.out));
    const float bends = SmoothStep(1.12f, 1.08f, high) * SmoothStep(1.0f, 1.03f, high);  // the cloth bends there, but a star doesn't
    spot.at += spot.out * (std::min(more, 0.012f) + 0.004f * bends);
    return spot;
}

}  // namespace

// hanging: how long its ends are, relative to its size
void AddBow(Outfit& outfit, const Details& piece) {
    const SmallThing bow(outfit, piece);
    const Spot spot = AddTied(outfit, piece, bow, Bow);
    const float size = bow.size;
    if (std::abs(bow.angle) > 150) outfit.bow = Bump{spot.at + spot.out * (size * 0.1f) + Vector3(0, size * 0.08f, 0), size * 0.75f, size * 0.22f};
}

// A bow without loops, such as a tie.
void AddKnot(Outfit& outfit, const Details& piece) { AddTied(outfit, piece, SmallThing(outfit, piece), Knot); }

void AddStar(Outfit& outfit, const Details& piece) {
    const SmallThing thing(outfit, piece);
    Solid star = Star(SpotOnHighest(outfit, thing), thing.dye.color, thing.size, thing.dye.material);
    for (Vertex& v : star.vertices) v.color.a *= 0.4f;
    outfit.Add(star);
}

void AddFlower(Outfit& outfit, const Details& piece) {
    const SmallThing thing(outfit, piece);
    outfit.Add(Flower(SpotOnHighest(outfit, thing), thing.dye.color, thing.size, thing.dye.material));
}

// count, step (metres from one to the next below), apart (if set, there are two rows, each so many degrees from the middle)
void AddButtons(Outfit& outfit, const Details& piece) {
    const auto& [dye, high, angle, size] = SmallThing(outfit, piece);
    const float apart = piece.Number("apart", 0), step = piece.Number("step", 0.035f);
    for (int i = 0, count = int(piece.Number("count", 3)); i < count; ++i)
        for (const float side : {-1.0f, 1.0f})
            if (apart != 0 || side < 0)
                outfit.Add(Button(SpotOnTrunk(outfit, angle + side * apart, high - i * step), dye.color, size * 0.14f, dye.material));
}

}  // namespace tools::figures
