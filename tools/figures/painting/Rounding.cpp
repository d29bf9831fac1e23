#include "tools/figures/painting/Rounding.h"

#include <algorithm>
#include <numeric>
#include <span>

#include "tools/shared/UnitVector.h"

namespace tools::figures {

namespace {

// One side of a triangle. The same sides of neighbouring triangles follow each other when they are sorted by their places.
struct Side {
    std::pair<int, int> places;          // of its ends
    std::pair<uint32_t, uint32_t> ends;  // corners, in the same order
    uint32_t number;                     // each triangle has three
};

// The lines along which cloth ends, changes its colour or is folded sharply. They are smooth curves, too, unless they have a corner.
class Lines {
public:
    explicit Lines(size_t places) : nearby_(places) {}
    void Add(std::pair<int, int> ends) {
        for (const auto& [from, to] : {ends, std::pair(ends.second, ends.first)}) {
            Near& near = nearby_[size_t(from)];
            if (near.count < 2) near.ends[near.count] = to;
            ++near.count;
        }
    }
    // How far the middle of a part of a line is from the straight one.
    Vector3 BendOf(const std::vector<Vector3>& at, std::pair<int, int> ends) const {
        const auto [a, b] = ends;
        return (DirectionAt(at, a, b) + DirectionAt(at, b, a)) * (Maths::Distance(at[a], at[b]) / 8);
    }

private:
    struct Near {
        int ends[2]{}, count = 0;
    };
    // The direction of the line at `from` on its way to a neighbour.
    Vector3 DirectionAt(const std::vector<Vector3>& at, int from, int to) const {
        constexpr float sharpest = 0.15f;  // the cosine of the angle by which a smooth line may turn
        const Near& near = nearby_[size_t(from)];
        const Vector3 after = at[to] - at[from], onward = UnitVector(after);
        if (near.count != 2) return onward;
        const Vector3 before = at[from] - at[near.ends[near.ends[0] == to]], arriving = UnitVector(before);
        if (Maths::Dot(arriving, onward) < sharpest) return onward;
        return UnitVector(arriving * Maths::Length(after) + onward * Maths::Length(before));  // that of the circle through the three places
    }
    std::vector<Near> nearby_;
};

class Rounder {
public:
    Rounder(Triangles& triangles, std::vector<int>& places) : t_(triangles), places_(places) {}

    void Divide(float least) {
        FindSides();
        Lines lines(t_.at.size());
        ForEachEdge([&](std::span<const Side> same) {
            if (!IsInSurface(same)) lines.Add(same[0].places);
        });
        middles_.assign(sides_.size(), None);
        ForEachEdge([&](std::span<const Side> same) {
            const Vector3 bend = IsInSurface(same) ? BendOfSurface(same) : lines.BendOf(t_.at, same[0].places);
            if (Maths::Dot(bend, bend) > least * least) AddMiddles(same, bend);
        });
        for (size_t surface = 0, first = 0; surface < t_.surfaces.size(); ++surface) {
            std::vector<uint32_t>& indices = t_.surfaces[surface].indices;
            const size_t count = indices.size();
            indices = Divided(indices, first);
            first += count;
        }
    }

private:
    static constexpr uint32_t None = ~0u;

    void FindSides() {
        for (const Surface& surface : t_.surfaces)
            for (size_t i = 0; i + 2 < surface.indices.size(); i += 3) {
                const uint32_t* const corners = &surface.indices[i];
                areas_.push_back(Maths::Cross(t_.at[corners[1]] - t_.at[corners[0]], t_.at[corners[2]] - t_.at[corners[0]]));
                for (int side = 0; side < 3; ++side) {
                    uint32_t a = corners[side], b = corners[(side + 1) % 3];
                    if (places_[a] > places_[b]) std::swap(a, b);
                    sides_.push_back({{places_[a], places_[b]}, {a, b}, uint32_t(sides_.size())});
                }
            }
        SortSides();
    }

    // By their places, then by their ends. Few sides share their first place, so this takes far less time than sorting all at once.
    void SortSides() {
        std::vector<uint32_t> next(t_.at.size() + 1);  // where the next side that begins at a place belongs
        for (const Side& side : sides_) ++next[size_t(side.places.first) + 1];
        std::partial_sum(next.begin(), next.end(), next.begin());
        std::vector<Side> sorted(sides_.size());
        for (const Side& side : sides_) sorted[next[size_t(side.places.first)]++] = side;
        for (auto first = sorted.begin(); const uint32_t end : next) {  // by now, this is where the place's sides end
            const auto last = sorted.begin() + end;
            std::sort(first, last, [](const Side& a, const Side& b) {
                return std::tie(a.places.second, a.ends, a.number) < std::tie(b.places.second, b.ends, b.number);
            });
            first = last;
        }
        sides_ = std::move(sorted);
    }

    void ForEachEdge(const auto& act) {
        for (size_t first = 0, next; first < sides_.size(); first = next) {
            for (next = first + 1; next < sides_.size() && sides_[next].places == sides_[first].places;) ++next;
            act(std::span(sides_).subspan(first, next - first));
        }
    }

    const Vector3& AreaOf(const Side& side) const { return areas_[side.number / 3]; }

    // Whether two triangles meet here as one smooth surface: the same two corners belong to both of them.
    bool IsInSurface(std::span<const Side> same) const {
        constexpr float sharpest = 0.5f;  // the cosine of the angle between them
        if (same.size() != 2 || same[0].ends != same[1].ends) return false;
        const Vector3 &one = AreaOf(same[0]), &other = AreaOf(same[1]);
        return Maths::Dot(one, other) >= sharpest * Maths::Length(one) * Maths::Length(other);
    }

    // How far the middle of an edge is from the straight line if the surface bends as the normals at both ends say.
    Vector3 BendOfSurface(std::span<const Side> same) const {
        constexpr float most = 0.12f;   // of the height of the lower triangle: sticks, which are long and thin, stay straight
        constexpr float least = 0.78f;  // the cosine of the angle between both triangles and a normal that says how they bend
        const auto [a, b] = same[0].ends;
        const Vector3 along = t_.at[b] - t_.at[a], &one = AreaOf(same[0]), &other = AreaOf(same[1]), outward = UnitVector((one + other) * 1e4f);
        Vector3 bend;
        for (const auto& [end, sign] : {std::pair(a, -0.125f), std::pair(b, 0.125f)})
            // The normals at the corners of boxes lie between their sides, which are flat.
            if (const Vector3& normal = t_.normals[end]; Maths::Dot(normal, outward) > least) bend += normal * (sign * Maths::Dot(along, normal));
        const float height = std::min(Maths::Length(one), Maths::Length(other)) / std::max(Maths::Length(along), 1e-6f);
        return bend * std::min(1.0f, most * height / std::max(Maths::Length(bend), 1e-6f));
    }

    void AddMiddles(std::span<const Side> same, Vector3 bend) {
        const int place = int(t_.at.size());
        for (size_t i = 0; i < same.size(); ++i) {
            const bool isNew = i == 0 || same[i].ends != same[i - 1].ends;
            if (isNew) AddMiddle(same[i].ends.first, same[i].ends.second, bend, place);
            middles_[same[i].number] = uint32_t(t_.at.size()) - 1;
        }
    }
    void AddMiddle(uint32_t a, uint32_t b, Vector3 bend, int place) {
        const auto halve = [&](auto& values) { values.push_back((values[a] + values[b]) * 0.5f); };
        halve(t_.at);
        t_.at.back() += bend;
        for (std::vector<Vector3>* directions : {&t_.normals, &t_.smooth}) {
            halve(*directions);
            directions->back() = UnitVector(directions->back());
        }
        halve(t_.colors);
        halve(t_.uvs);
        for (std::vector<float>* depths : {&t_.sunk, &t_.folds})
            if (!depths->empty()) halve(*depths);
        places_.push_back(place);
    }

    // The triangles after the division of their sides. first: the number of their first side
    std::vector<uint32_t> Divided(const std::vector<uint32_t>& indices, size_t first) const {
        std::vector<uint32_t> divided;
        const auto add = [&](uint32_t a, uint32_t b, uint32_t c) { divided.insert(divided.end(), {a, b, c}); };
        for (size_t i = 0; i + 2 < indices.size(); i += 3) {
            const uint32_t* const middles = &middles_[first + i];
            const int count = (middles[0] != None) + (middles[1] != None) + (middles[2] != None);
            // Begins at the side that differs from the two others.
            int begin = 0;
            while (count % 3 && (middles[begin] != None) != (count == 1)) ++begin;
            const uint32_t a = indices[i + begin], b = indices[i + (begin + 1) % 3], c = indices[i + (begin + 2) % 3];
            const uint32_t ab = middles[begin], bc = middles[(begin + 1) % 3], ca = middles[(begin + 2) % 3];
            if (count == 0) add(a, b, c);
            else if (count == 1) add(a, ab, c), add(ab, b, c);
            else if (count == 2) add(a, b, bc), add(a, bc, ca), add(ca, bc, c);
            else add(a, ab, ca), add(ab, b, bc), add(ca, bc, c), add(ab, bc, ca);
        }
        return divided;
    }

    Triangles& t_;
    std::vector<int>& places_;
    std::vector<Side> sides_;
    std::vector<Vector3> areas_;     // of the triangles: twice as long, along their normals
    std::vector<uint32_t> middles_;  // for each side, the corner in its middle
};

}  // namespace

void MakeRound(Triangles& triangles, std::vector<int> places, float least) {
    constexpr int times = 2;  // then the corners can't be seen
    for (int i = 0; i < times; ++i) Rounder(triangles, places).Divide(least);
}

}  // namespace tools::figures
