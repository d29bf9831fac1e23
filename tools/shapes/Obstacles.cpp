/*
 * Sorts triangles into a tree whose nodes hold up to eight boxes and whose leaves hold up to eight
 * triangles, so that a ray is tested against eight at once. The constructor fills items_, and
 * Build divides them with Split, which reorders items_ in place, and writes boxes_ and leaves_.
 * After that the tree is only read: First, Any and AnyBetween go through Cast, which walks it with
 * a stack of its own and calls Test at the leaves.
 */
#include "tools/shapes/Obstacles.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>

namespace tools::shapes {

namespace {

float Component(Vector3 v, int axis) { return axis == 0 ? v.x : axis == 1 ? v.y : v.z; }

void PutIntoLane(auto& lanes, int lane, Vector3 v) {
    for (int axis = 0; axis < 3; ++axis) lanes[axis][lane] = Component(v, axis);
}

// Most processors compute eight lanes at once (AVX2). So functions marked FAST are compiled twice, and the program chooses when it starts. What they
// call must be inlined into both.
#define FAST __attribute__((target_clones("avx2", "default")))
#define INLINED inline __attribute__((always_inline))

// Lane 0 becomes the lowest bit: if lanes 0 and 3 are true, the result is 9. Callers take the
// lowest bit with countr_zero and clear it with `x &= x - 1`.
INLINED unsigned BitsOf(const auto& truths) {  // a bit for each lane
    using Flags = bool __attribute__((ext_vector_type(8)));
    return unsigned(__builtin_bit_cast(uint8_t, __builtin_convertvector(truths, Flags)));
}

}  // namespace

// Spreads points evenly over a flat disc and lifts them onto the half sphere, which makes steep
// directions more frequent. share is the squared distance from the middle, so the length is 1.
// With a count of 4, number 0 has a height of 0.94 and number 3 one of 0.35. number must be below
// count, or the second root is of a negative number.
Vector3 DirectionAbove(int number, int count) {
    const float share = (float(number) + 0.5f) / float(count), angle = float(number) * 2.39996f, side = std::sqrt(share);
    return {side * std::cos(angle), std::sqrt(1 - share), side * std::sin(angle)};
}

// An empty box has its low corner above its high one, so adding to it gives the other box, and
// adding it changes nothing.
void Obstacles::Box::Add(const Box& other) {
    low = {std::min(low.x, other.low.x), std::min(low.y, other.low.y), std::min(low.z, other.low.z)};
    high = {std::max(high.x, other.high.x), std::max(high.y, other.high.y), std::max(high.z, other.high.z)};
}

float Obstacles::Box::Surface() const {
    const Vector3 size = high - low;
    return size.x * size.y + size.y * size.z + size.z * size.x;
}

Obstacles::Obstacles(std::span<const Triangle> triangles) {
    for (const Triangle& t : triangles) {
        Box box;
        for (const Vector3 corner : {t.a, t.a + t.ab, t.a + t.ac}) box.Add({corner, corner});
        items_.push_back({box, t.a + (t.ab + t.ac) / 3, t, int(items_.size())});
    }
    // Without triangles this makes one leaf with empty lanes, so root_ is -1 and rays find
    // nothing.
    root_ = Build(RangeOf(0, int(items_.size())));
    items_ = {};
}

Obstacles::Range Obstacles::RangeOf(int first, int count) const {
    Range range{{}, first, count};
    for (int i = first; i < first + count; ++i) range.box.Add(items_[size_t(i)].box);
    return range;
}

// Divides the range in two so that rays test few triangles (surface area heuristic). Returns the size of the first part.
int Obstacles::Split(const Range& range) {
    constexpr int Bins = 14;
    struct Part : Box {
        int count = 0;

        void Add(const Part& other) {
            Box::Add(other);
            count += other.count;
        }
        // The check matters: the surface of an empty box overflows to infinity, and infinity times
        // 0 isn't a number.
        float Cost() const { return count ? Surface() * float(count) : 0; }
    };
    struct Cut {
        float cost = Endless, at = 0;
        int axis = 0;
    } best;
    const auto begin = items_.begin() + range.first, end = begin + range.count;
    for (int axis = 0; axis < 3; ++axis) {
        const float from = Component(range.box.low, axis), width = Component(range.box.high, axis) - from;
        if (width < 1e-5f) continue;
        std::array<Part, Bins> bins;
        for (auto item = begin; item != end; ++item) {
            // A middle at the upper end gives bin 14, which doesn't exist, hence the clamp. With a
            // width of 7, a middle 3.2 from the low side falls into bin 6.
            const int bin = int((Component(item->middle, axis) - from) / width * Bins);
            bins[size_t(std::clamp(bin, 0, Bins - 1))].Add({item->box, 1});
        }
        std::array<Part, Bins> above = bins;  // each with all bins after it
        for (size_t i = Bins - 1; i > 0; --i) above[i - 1].Add(above[i]);
        Part below;
        // Cut 5 has bins 0 to 4 below it and 5 to 13 above it. Summing from both ends first makes
        // each cut cheap to judge.
        for (size_t cut = 1; cut < Bins; ++cut) {
            below.Add(bins[cut - 1]);
            const float cost = below.Cost() + above[cut].Cost();
            if (below.count && above[cut].count && cost < best.cost) best = {cost, from + width * float(cut) / Bins, axis};
        }
    }
    const auto isBelow = [&](const Item& item) { return Component(item.middle, best.axis) < best.at; };
    const int below = int(std::partition(begin, end, isBelow) - begin);
    // Checked on the items themselves, as rounding can put one on the other side of the cut than
    // its bin. If no cut was found, best still means x = 0, which counts only if it leaves items
    // on both sides.
    if (below > 0 && below < range.count) return below;
    // All middles are close together, so no cut was found: divide them by number.
    const int half = range.count / 2;
    std::ranges::nth_element(begin, begin + half, end, {}, [&](const Item& item) { return Component(item.middle, best.axis); });
    return half;
}

// Returns what Boxes::inside stores: the index of a node, or -1 - index for a leaf. Split never
// returns an empty part here, so the recursion ends.
int Obstacles::Build(const Range& range) {
    if (range.count <= AtOnce) {
        Leaf& leaf = leaves_.emplace_back();  // unused lanes stay 0: a triangle without a size is never hit
        for (int i = 0; i < range.count; ++i) {
            const Item& item = items_[size_t(range.first + i)];
            PutIntoLane(leaf.a, i, item.triangle.a);
            PutIntoLane(leaf.ab, i, item.triangle.ab);
            PutIntoLane(leaf.ac, i, item.triangle.ac);
            leaf.triangle[i] = item.number;
        }
        return -int(leaves_.size());
    }
    std::vector<Range> parts{range};
    // Divides the most costly part until there are eight or all fit into leaves. Twenty triangles
    // may become 12 and 8, then 6, 6 and 8, and it stops at three parts.
    while (parts.size() < AtOnce) {
        const auto cost = [](const Range& part) { return part.count > AtOnce ? part.box.Surface() * float(part.count) : -1; };
        const auto largest = std::ranges::max_element(parts, {}, cost);
        if (largest->count <= AtOnce) break;
        // A copy, because the part is overwritten before its second half is measured. Both boxes
        // are measured after Split, which has moved the items.
        const Range whole = *largest;
        const int left = Split(whole);
        *largest = RangeOf(whole.first, left);
        parts.push_back(RangeOf(whole.first + left, whole.count - left));
    }
    // The place is taken before the parts are built, as they append to boxes_ too. That can move
    // its contents, so the index is kept, not a reference.
    const size_t number = boxes_.size();
    boxes_.emplace_back();
    Boxes boxes;
    parts.resize(AtOnce);  // no ray meets the boxes of empty parts
    for (int i = 0; i < AtOnce; ++i) {
        const Range& part = parts[size_t(i)];
        PutIntoLane(boxes.low, i, part.box.low);
        PutIntoLane(boxes.high, i, part.box.high);
        if (part.count) boxes.inside[i] = Build(part);
    }
    boxes_[number] = boxes;
    return int(number);
}

// Replaces the hit if the ray meets one of the triangles before it.
INLINED void Obstacles::Test(const Leaf& t, Vector3 from, Vector3 ray, Hit& hit) {
    // Solves from + ray * distance = a + ab * u + ac * v for eight triangles. p is the cross
    // product of ray and ac, and q that of from - a and ab. The sign of share isn't checked, so
    // triangles are hit from both sides.
    const Lanes px = ray.y * t.ac[2] - ray.z * t.ac[1], py = ray.z * t.ac[0] - ray.x * t.ac[2], pz = ray.x * t.ac[1] - ray.y * t.ac[0];
    const Lanes share = 1 / (t.ab[0] * px + t.ab[1] * py + t.ab[2] * pz);  // infinite if the ray is parallel to the triangle; then it isn't hit
    const Lanes sx = from.x - t.a[0], sy = from.y - t.a[1], sz = from.z - t.a[2];
    const Lanes u = (sx * px + sy * py + sz * pz) * share;
    const Lanes qx = sy * t.ab[2] - sz * t.ab[1], qy = sz * t.ab[0] - sx * t.ab[2], qz = sx * t.ab[1] - sy * t.ab[0];
    const Lanes v = (ray.x * qx + ray.y * qy + ray.z * qz) * share;
    const Lanes distance = (t.ac[0] * qx + t.ac[1] * qy + t.ac[2] * qz) * share;
    for (unsigned met = BitsOf((u >= 0) & (v >= 0) & (u + v <= 1) & (distance > 0) & (distance < hit.distance)); met; met &= met - 1) {
        const int i = std::countr_zero(met);
        // Compared again, because an earlier lane may have brought the hit nearer since the mask
        // was made.
        if (distance[i] < hit.distance) hit = {distance[i], t.triangle[i]};
    }
}

template <bool AnyWillDo>
INLINED Obstacles::Hit Obstacles::Cast(Vector3 from, Vector3 direction, float longest) const {
    // Keeps the inverse finite at 1e9, so that a start exactly on a box's side gives 0 and not 0
    // times infinity.
    const auto inverse = [](float v) { return 1 / (std::abs(v) < 1e-9f ? 1e-9f : v); };
    const Vector3 inverted(inverse(direction.x), inverse(direction.y), inverse(direction.z));
    Hit hit{longest};
    // A node takes one step off the stack and adds at most eight, so each level adds at most
    // seven: 256 steps are enough for 36 levels of nodes.
    struct Step {
        int inside;
        float enter;  // the distance at which the ray enters the box
    } stack[256];
    int depth = 0;
    stack[depth++] = {root_, 0};
    while (depth > 0) {
        const Step step = stack[--depth];
        // The hit may have come nearer since this box was put on the stack.
        if (step.enter > hit.distance) continue;
        if (step.inside < 0) {
            Test(leaves_[size_t(-step.inside - 1)], from, direction, hit);
            if (AnyWillDo && hit.triangle >= 0) break;
            continue;
        }
        const Boxes& boxes = boxes_[size_t(step.inside)];
        // Starting at 0 leaves out boxes behind the ray, and lets a ray that starts inside a box
        // enter at once.
        Lanes enter{}, leave = Lanes{} + hit.distance;
        for (int axis = 0; axis < 3; ++axis) {
            const float start = Component(from, axis), share = Component(inverted, axis);
            // A ray that goes down an axis meets the high side first. From 5 with direction -1, a
            // box from 1 to 2 is entered at 3 and left at 4.
            const Lanes first = ((share < 0 ? boxes.high : boxes.low)[axis] - start) * share;
            const Lanes last = ((share < 0 ? boxes.low : boxes.high)[axis] - start) * share;
            enter = enter > first ? enter : first;
            leave = leave < last ? leave : last;
        }
        const int top = depth;
        for (unsigned open = BitsOf(enter <= leave); open; open &= open - 1) {
            const int i = std::countr_zero(open);
            // Shifts only the steps of this node, from top on: entries at 2, 5 and 3 end up as 5,
            // 3, 2. Any does without it, as it doesn't matter which triangle is hit.
            int at = depth++;
            // The nearest box comes last on the stack, so it is tested first.
            for (; !AnyWillDo && at > top && stack[at - 1].enter < enter[i]; --at) stack[at] = stack[at - 1];
            stack[at] = {boxes.inside[i], enter[i]};
        }
    }
    return hit;
}

FAST Obstacles::Hit Obstacles::First(Vector3 from, Vector3 direction, float longest) const { return Cast<false>(from, direction, longest); }
FAST bool Obstacles::Any(Vector3 from, Vector3 direction, float longest) const { return Cast<true>(from, direction, longest).triangle >= 0; }
// The two points must differ, as the direction is divided by their distance. At a distance of 2
// and a margin of 0.01, only hits before 1.99 count, so the surface at `to` doesn't block its own
// light.
bool Obstacles::AnyBetween(Vector3 from, Vector3 to, float margin) const {
    const float distance = Maths::Distance(from, to);
    return Any(from, (to - from) / distance, distance - margin);
}

}  // namespace tools::shapes
