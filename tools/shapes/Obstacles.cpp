#include "tools/shapes/Obstacles.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>

namespace tools::shapes {

namespace {

constexpr float Endless = 1e30f;

float Of(Vector3 v, int axis) { return axis == 0 ? v.x : axis == 1 ? v.y : v.z; }
Vector3 Least(Vector3 a, Vector3 b) { return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)}; }
Vector3 Most(Vector3 a, Vector3 b) { return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)}; }

// Half the surface area: proportional to the number of rays that hit a box.
float Surface(Vector3 low, Vector3 high) {
    const Vector3 size = high - low;
    return size.x * size.y + size.y * size.z + size.z * size.x;
}

unsigned BitsOf(const auto& truths) {  // a bit for each lane
    using Flags = bool __attribute__((ext_vector_type(8)));
    return unsigned(__builtin_bit_cast(uint8_t, __builtin_convertvector(truths, Flags)));
}

}  // namespace

Vector3 DirectionAbove(int number, int count) {
    const float share = (float(number) + 0.5f) / float(count), angle = float(number) * 2.39996f, side = std::sqrt(share);
    return {side * std::cos(angle), std::sqrt(1 - share), side * std::sin(angle)};
}

Obstacles::Obstacles(std::span<const Triangle> triangles) {
    for (const Triangle& t : triangles) {
        const Vector3 b = t.a + t.ab, c = t.a + t.ac;
        items_.push_back({Least(t.a, Least(b, c)), Most(t.a, Most(b, c)), t.a + (t.ab + t.ac) / 3, t, int(items_.size())});
    }
    root_ = Build(RangeOf(0, int(items_.size())));
    items_ = {};
}

Obstacles::Range Obstacles::RangeOf(int first, int count) const {
    Range range{{Endless, Endless, Endless}, {-Endless, -Endless, -Endless}, first, count};
    for (int i = first; i < first + count; ++i) range.low = Least(range.low, items_[size_t(i)].low), range.high = Most(range.high, items_[size_t(i)].high);
    return range;
}

// Divides the range in two so that rays test few triangles (surface area heuristic). Returns the size of the first part.
int Obstacles::Split(const Range& range) {
    constexpr int Bins = 14;
    struct Part {
        Vector3 low{Endless, Endless, Endless}, high{-Endless, -Endless, -Endless};
        int count = 0;
        void Add(Vector3 otherLow, Vector3 otherHigh, int others) { low = Least(low, otherLow), high = Most(high, otherHigh), count += others; }
        float Cost() const { return count ? Surface(low, high) * float(count) : 0; }
    };
    const auto begin = items_.begin() + range.first, end = begin + range.count;
    float best = Endless, cut = 0;
    int axis = 0;
    for (int k = 0; k < 3; ++k) {
        const float from = Of(range.low, k), width = Of(range.high, k) - from;
        if (width < 1e-5f) continue;
        std::array<Part, Bins> bins;
        for (auto item = begin; item != end; ++item) bins[size_t(std::clamp(int((Of(item->middle, k) - from) / width * Bins), 0, Bins - 1))].Add(item->low, item->high, 1);
        std::array<float, Bins> above{};
        Part sum;
        for (size_t i = Bins; i-- > 1;) sum.Add(bins[i].low, bins[i].high, bins[i].count), above[i] = sum.count ? sum.Cost() : Endless;
        sum = {};
        for (size_t i = 0; i + 1 < Bins; ++i) {
            sum.Add(bins[i].low, bins[i].high, bins[i].count);
            if (const float cost = sum.Cost() + above[i + 1]; sum.count && cost < best) best = cost, axis = k, cut = from + width * float(i + 1) / Bins;
        }
    }
    const int left = int(std::partition(begin, end, [&](const Item& item) { return Of(item.middle, axis) < cut; }) - begin);
    if (left > 0 && left < range.count) return left;
    std::nth_element(begin, begin + range.count / 2, end, [&](const Item& a, const Item& b) { return Of(a.middle, axis) < Of(b.middle, axis); });  // no cut was found, as all middles are close together
    return range.count / 2;
}

int Obstacles::Build(const Range& range) {
    if (range.count <= AtOnce) {
        Leaf& leaf = leaves_.emplace_back();  // unused lanes stay 0: a triangle without a size is never hit
        for (int i = 0; i < range.count; ++i) {
            const Item& item = items_[size_t(range.first + i)];
            const Triangle& t = item.triangle;
            leaf.triangle[i] = item.number;
            for (int k = 0; k < 3; ++k) leaf.a[k][i] = Of(t.a, k), leaf.ab[k][i] = Of(t.ab, k), leaf.ac[k][i] = Of(t.ac, k);
        }
        return -int(leaves_.size());
    }
    std::vector<Range> parts{range};
    while (parts.size() < AtOnce) {
        const auto largest = std::ranges::max_element(parts, {}, [](const Range& part) { return part.count > AtOnce ? Surface(part.low, part.high) * float(part.count) : -1; });
        if (largest->count <= AtOnce) break;
        const Range whole = *largest;
        const int left = Split(whole);
        *largest = RangeOf(whole.first, left);
        parts.push_back(RangeOf(whole.first + left, whole.count - left));
    }
    Boxes boxes;
    for (int k = 0; k < 3; ++k) boxes.low[k] = Lanes{} + Endless, boxes.high[k] = Lanes{} - Endless;
    const size_t place = boxes_.size();
    boxes_.emplace_back();
    for (size_t i = 0; i < parts.size(); ++i) {
        for (int k = 0; k < 3; ++k) boxes.low[k][i] = Of(parts[i].low, k), boxes.high[k][i] = Of(parts[i].high, k);
        boxes.inside[i] = Build(parts[i]);
    }
    boxes_[place] = boxes;
    return int(place);
}

// Replaces the hit if the ray meets one of the triangles before it.
void Obstacles::Test(const Leaf& t, Vector3 from, Vector3 along, Hit& hit) {
    const Lanes px = along.y * t.ac[2] - along.z * t.ac[1], py = along.z * t.ac[0] - along.x * t.ac[2], pz = along.x * t.ac[1] - along.y * t.ac[0];
    const Lanes share = 1 / (t.ab[0] * px + t.ab[1] * py + t.ab[2] * pz);  // infinite if the ray is parallel to the triangle; then it isn't hit
    const Lanes sx = from.x - t.a[0], sy = from.y - t.a[1], sz = from.z - t.a[2];
    const Lanes u = (sx * px + sy * py + sz * pz) * share;
    const Lanes qx = sy * t.ab[2] - sz * t.ab[1], qy = sz * t.ab[0] - sx * t.ab[2], qz = sx * t.ab[1] - sy * t.ab[0];
    const Lanes v = (along.x * qx + along.y * qy + along.z * qz) * share, way = (t.ac[0] * qx + t.ac[1] * qy + t.ac[2] * qz) * share;
    for (unsigned met = BitsOf((u >= 0) & (v >= 0) & (u + v <= 1) & (way > 0) & (way < hit.way)); met; met &= met - 1) {
        const int i = std::countr_zero(met);
        if (way[i] < hit.way) hit = {way[i], t.triangle[i]};
    }
}

template <bool AnyWillDo>
Obstacles::Hit Obstacles::Cast(Vector3 from, Vector3 along, float longest) const {
    const auto inverse = [](float v) { return 1 / (std::abs(v) < 1e-9f ? 1e-9f : v); };
    const Vector3 over(inverse(along.x), inverse(along.y), inverse(along.z));
    Hit hit{longest};
    struct Step {
        int inside;
        float enter;
    } stack[256];
    int depth = 0;
    stack[depth++] = {root_, 0};
    while (depth > 0) {
        const Step step = stack[--depth];
        if (step.enter > hit.way) continue;
        if (step.inside < 0) {
            Test(leaves_[size_t(-step.inside - 1)], from, along, hit);
            if (AnyWillDo && hit.triangle >= 0) break;
            continue;
        }
        const Boxes& boxes = boxes_[size_t(step.inside)];
        Lanes enter{}, leave = Lanes{} + hit.way;
        const auto pass = [&](int axis, float start, float share) {
            const Lanes near = ((share < 0 ? boxes.high : boxes.low)[axis] - start) * share, far = ((share < 0 ? boxes.low : boxes.high)[axis] - start) * share;
            enter = enter > near ? enter : near, leave = leave < far ? leave : far;
        };
        pass(0, from.x, over.x), pass(1, from.y, over.y), pass(2, from.z, over.z);
        const int first = depth;
        for (unsigned open = BitsOf(enter <= leave); open; open &= open - 1) {
            const int i = std::countr_zero(open);
            int at = depth++;
            for (; !AnyWillDo && at > first && stack[at - 1].enter < enter[i]; --at) stack[at] = stack[at - 1];  // the nearest box comes last on the stack, so it is tested first
            stack[at] = {boxes.inside[i], enter[i]};
        }
    }
    return hit;
}

Obstacles::Hit Obstacles::First(Vector3 from, Vector3 along, float longest) const { return Cast<false>(from, along, longest); }
bool Obstacles::Any(Vector3 from, Vector3 along, float longest) const { return Cast<true>(from, along, longest).triangle >= 0; }
bool Obstacles::AnyBetween(Vector3 from, Vector3 to, float margin) const {
    const float way = Maths::Distance(from, to);
    return Any(from, (to - from) / way, way - margin);
}

}  // namespace tools::shapes
