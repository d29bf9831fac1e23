// The part of Tailor that makes belts, bows, buttons and the like.
#include "tools/figures/clothes/Outfit.h"

#include <stdexcept>

#include "tools/shared/Curve.h"

namespace tools::figures {

// high (the height of its middle), width. It lies on whatever is there.
void Tailor::Belt(const Details& piece) {
    const float high = piece.Number("high", 0.99f), half = piece.Number("width", 0.026f) / 2;
    const Dye dye = DyeOf(piece["color"], "accent");
    constexpr int around = 30;
    std::vector<Vertex> below(around);
    std::vector<float> low(around), top(around);  // its radius at both edges
    for (int i = 0; i < around; ++i) {
        float reach[3];
        for (const int row : {0, 1, 2}) {
            const std::optional<Found> found = At(Limb::Trunk, 1, 360.0f * i / around, high + (row - 1) * half);
            if (!found) throw std::runtime_error("there is no body at this height");
            reach[row] = Maths::Length(Vector2(found->at.at.x, found->at.at.z));
            if (row == 0 || reach[row] > reach[row - 1]) below[i] = found->at;
        }
        const float more = std::max(0.0f, reach[1] - (reach[0] + reach[2]) / 2);  // it's straight from edge to edge
        low[i] = reach[0] + more, top[i] = reach[2] + more;
    }
    Solid belt;
    std::vector<int> last;
    for (const auto& [up, out] : {std::pair(-half, -0.003f), std::pair(-half, 0.0030f), std::pair(half, 0.0030f), std::pair(half, -0.003f)}) {
        const std::vector<float>& radius = up < 0 ? low : top;
        std::vector<int> next;
        for (int i = 0; i < around; ++i) {
            const float angle = 2 * Maths::Pi * i / around, sides = (radius[(i + 1) % around] + radius[(i + around - 1) % around]) / 2;
            const float far = std::max(radius[i], sides) + out;
            Vertex v = below[i];
            v.at = {std::sin(angle) * far, high + up, std::cos(angle) * far};
            v.normal = v.bare = {};
            v.color = dye.color * (out < 0 ? 0.85f : 1);
            v.color.a = 0.8f;
            v.place = HasFolds(dye.material) ? Vector2() : Vector2(std::sin(angle), v.at.y * 14);
            next.push_back(belt.Add(v));
        }
        if (!last.empty()) belt.Bridge(last, next, true, dye.material);
        last = next;
    }
    belt.Face(around, {0, 0, 1});
    clothes_.Append(belt);
}

// The ends of a bow lie on the cloth below, and hang straight down from where it is widest. Those over a skirt swing with it; elsewhere only long
// ones swing, on chains of their own.
Hanging Tailor::LetHang(const Spot& spot, float angle, float high, float length, bool isOnSkirt) {
    constexpr float step = 0.015f;
    std::vector<float> reach;  // how far the cloth stands out, from the knot down
    for (float y = high, far = 0; y > high - length - 2 * step; y -= step) {
        for (const float aside : {-18.0f, -9.0f, 0.0f, 9.0f, 18.0f})
            if (const std::optional<Found> cloth = At(Limb::Trunk, 1, angle + aside, y))
                far = std::max(far, Maths::Length(Vector2(cloth->at.at.x, cloth->at.at.z)));
        reach.push_back(far);
    }
    // They are stretched from hem to hem, instead of falling in between.
    for (size_t i = 0; i < reach.size(); ++i)
        for (size_t j = i + 2; j < reach.size(); ++j)
            for (size_t k = i + 1; k < j; ++k) reach[k] = std::max(reach[k], Maths::Lerp(reach[i], reach[j], float(k - i) / (j - i)));
    const auto reachAt = [=](float y) {
        const float row = std::clamp((high - y) / step, 0.0f, float(reach.size()) - 1.001f);
        return Maths::Lerp(reach[size_t(row)], reach[size_t(row) + 1], row - std::floor(row)) + 0.006f;
    };
    Hanging ends;
    ends.sunk = [=](Vector3 at) { return reachAt(at.y) - Maths::Length(Vector2(at.x, at.z)); };
    const auto hangs = [](float t) { return SmoothStep(0, 0.3f, t); };
    if (isOnSkirt) {
        ends.weights = [=, this, knot = spot.weights](Vector3 at, float t) {
            Weights weights;
            weights.Add(knot, 1 - hangs(t));
            weights.Add(Swinging(at), hangs(t));
            return weights;
        };
    } else if (length > 0.06f) {
        SwayChain& chain = ribbons.emplace_back();
        int parent = spot.weights.bones[0];
        for (int i = 0; i <= 2; ++i) {
            const std::string name = "RIBBON_" + std::to_string(ribbons.size()) + "_" + std::to_string(i + 1);
            const auto place = [&](int at) { return Vector3(0, high - length * 0.5f * at, 0) + spot.out * reachAt(high - length * 0.5f * at); };
            parent = skeleton_.Add(name, parent, place(i), Maths::Normalize((place(i + 1) - place(i)) * 100), spot.out);
            chain.bones.push_back(parent);
        }
        ends.weights = [=, knot = spot.weights, first = chain.bones[0], second = chain.bones[1]](Vector3, float t) {
            const float low = SmoothStep(0.35f, 0.75f, t);
            Weights weights;
            weights.Add(knot, 1 - hangs(t));
            weights.Add(first, hangs(t) * (1 - low));
            weights.Add(second, hangs(t) * low);
            return weights;
        };
    }
    return ends;
}

// Small things on the trunk, on top of what is there. All have high, angle (0 in front, 180 behind) and size.
// bow, and knot (a bow without loops): hanging (how long the ends are); buttons: count, step (metres from one to the next below), apart (if set, there are
// two rows, each so many degrees from the middle)
void Tailor::Tie(const Details& piece) {
    const std::string_view kind = piece["piece"].Text();
    const Dye dye = DyeOf(piece["color"], "accent");
    const float high = piece.Number("high", Heights::Chest), angle = piece.Number("angle", 0), size = piece.Number("size", 0.05f);
    const bool isBow = kind == "bow" || kind == "knot";
    Spot spot = SpotOnTrunk(angle, high, !isBow);
    if (kind == "star" || kind == "flower") {  // it lies on the highest place below it, such as a belt
        std::vector<Vector3> places;
        for (const Vector2 aside : {Vector2(0, size), Vector2(0, -size), Vector2(size, 0), Vector2(-size, 0)}) {
            const Spot there = SpotOnTrunk(angle + aside.x * 0.7f / 0.1f * Maths::ToDegrees, high + aside.y * 0.7f, true);
            places.push_back(there.at);
            spot.out += there.out;
        }
        spot.out = Maths::Normalize(spot.out);
        float more = 0;
        for (const Vector3& at : places) more = std::max(more, Maths::Dot(at - spot.at, spot.out));
        const float bends = SmoothStep(1.12f, 1.08f, high) * SmoothStep(1.0f, 1.03f, high);  // the cloth bends there, but a star doesn't
        spot.at += spot.out * (std::min(more, 0.012f) + 0.004f * bends);
    }
    if (isBow) {
        const bool isBehind = std::abs(angle) > 150;
        const bool isOnSkirt = !skirts_.empty() && high < skirts_.back().high + 0.02f;
        const float hanging = piece.Number("hanging", 1);
        Hanging ends = LetHang(spot, angle, high, size * hanging * 1.15f, isOnSkirt);
        ends.length = hanging, ends.isFlat = isBehind, ends.isOpen = !isBehind && !isOnSkirt;
        if (kind == "bow" && isBehind) bow = Bump{spot.at + spot.out * (size * 0.1f) + Vector3(0, size * 0.08f, 0), size * 0.75f, size * 0.22f};
        Solid tied = kind == "bow" ? Bow(spot, dye.color, size, dye.material, ends) : Knot(spot, dye.color, size, dye.material, ends);
        for (Vertex& v : tied.vertices) {
            const float aside = Maths::Dot(v.at - spot.at, spot.Side());
            if (std::abs(aside) < size * 0.45f) v.color.a *= SmoothStep(size * 0.3f, size * 0.8f, high - v.at.y);  // the knot has no outline of its own
            if (v.at.y > high - size * 0.25f) v.along = OnTrunk;  // a star can be put on the knot, but nothing on the ends
            else if (isOnSkirt) v.slight = v.full = {}, Widen(v, std::max(v.at.y, 0.83f));  // as the skirt does
        }
        clothes_.Append(tied);
    } else if (kind == "star") {
        Solid star = Star(spot, dye.color, size, dye.material);
        star.Each([](Vertex& v) { v.color.a *= 0.4f; });
        clothes_.Append(star);
    }
    else if (kind == "flower") clothes_.Append(Flower(spot, dye.color, size, dye.material));
    else if (kind == "buttons") {
        const int count = int(piece.Number("count", 3));
        for (int i = 0; i < count; ++i)
            for (float side : {-1.0f, 1.0f}) {
                const float apart = piece.Number("apart", 0);
                if (apart == 0 && side > 0) continue;
                clothes_.Append(Button(SpotOnTrunk(angle + side * apart, high - i * piece.Number("step", 0.035f), true), dye.color, size * 0.14f, dye.material));
            }
    } else throw std::runtime_error("there is no piece \"" + std::string(kind) + "\"");
}

}  // namespace tools::figures
