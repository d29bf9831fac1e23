// Simplifies a mesh for figures that look small on the screen. Model.h declares StandIns.
#include "tools/figures/form/Model.h"

#include <map>
#include <optional>
#include <queue>

namespace tools::figures {

namespace {

// A quadric error: squared distances to planes, weighted by area.
class Quadric {
public:
    void Add(Vector3 normal, Vector3 at, double by) {
        const double plane[] = {normal.x, normal.y, normal.z, -Maths::Dot(normal, at)};
        size_t i = 0;
        for (int row = 0; row < 4; ++row)
            for (int column = row; column < 4; ++column) sums_[i++] += plane[row] * plane[column] * by;
        sums_[i] += by;
    }
    void Add(const Quadric& other) {
        for (size_t i = 0; i < sums_.size(); ++i) sums_[i] += other.sums_[i];
    }
    float Distance(Vector3 p) const {
        const auto& [xx, xy, xz, xw, yy, yz, yw, zz, zw, ww, surface] = sums_;
        const double x = p.x, y = p.y, z = p.z;
        const double sum = xx * x * x + yy * y * y + zz * z * z + 2 * (xy * x * y + xz * x * z + yz * y * z + xw * x + yw * y + zw * z) + ww;
        return surface > 0 ? float(std::sqrt(std::max(sum, 0.0) / surface)) : 0;
    }

private:
    std::array<double, 11> sums_{};  // the upper half of a matrix, and the surface
};

float ShareOf(const Weights& weights, int bone) {
    float share = 0;
    for (int i = 0; i < 8; ++i) share += weights.bones[i] == bone ? weights.shares[i] : 0;
    return share;
}

// Simplifies by edge collapses, smallest error first. Vertices with the same position are one point. On a seam, a point has several.
class Coarser {
public:
    explicit Coarser(const Part& part)
        : part_(part), vertices_(part.solid.vertices), points_(part.solid.Welds()), standIns_(vertices_.size()), triangles_(vertices_.size()),
          errors_(vertices_.size()), changes_(vertices_.size()) {
        for (size_t i = 0; i < standIns_.size(); ++i) standIns_[i] = uint32_t(i);
        for (const Polygon& polygon : part.solid.polygons) {
            const auto& c = polygon.corners;
            Add({c[0], c[1], c[2]}, polygon.material);
            if (!polygon.IsTriangle()) Add({c[0], c[2], c[3]}, polygon.material);
        }
        HoldEdges();
        const bool isFace = part.name == "face" || part.name == "eyes";  // their lines are a millimetre wide
        room_.assign(vertices_.size(), isFace ? MostMissed / 14 : MostMissed);
        if (part.name == "body") HoldLayers();
    }

    std::vector<uint32_t> Run() {
        for (size_t point = 0; point < triangles_.size(); ++point)
            for (int neighbour : Neighbours(int(point))) Offer(int(point), neighbour);
        while (!offers_.empty()) {
            const auto [missed, from, to, changes] = offers_.top();
            offers_.pop();
            if (changes_[from] + changes_[to] != changes || !Merge(from, to)) continue;
            for (int neighbour : Neighbours(to)) {
                Offer(to, neighbour);
                Offer(neighbour, to);
            }
        }
        for (uint32_t& standIn : standIns_)
            while (standIns_[standIn] != standIn) standIn = standIns_[standIn];
        return standIns_;
    }

private:
    struct Triangle {
        std::array<int, 3> corners;
        int material;
    };
    struct Candidate {
        float missed;
        int from, to, changes;
        bool operator<(const Candidate& other) const { return std::tie(other.missed, other.from, other.to) < std::tie(missed, from, to); }
    };

    static constexpr float NearLayers = 0.015f;  // metres between layers that could pass each other

    Vector3 At(int vertex) const { return vertices_[vertex].at; }

    void Add(std::array<int, 3> corners, int material) {
        const Vector3 across = Maths::Cross(At(corners[1]) - At(corners[0]), At(corners[2]) - At(corners[0]));
        const float size = std::sqrt(Maths::Dot(across, across));
        for (int corner : corners) {
            triangles_[points_[corner]].push_back(int(all_.size()));
            if (size > 0) errors_[points_[corner]].Add(across / size, At(corner), size);
        }
        all_.push_back({corners, material});
    }

    std::vector<int> Neighbours(int point) const {
        std::vector<int> found;
        for (int triangle : triangles_[point])
            for (int corner : all_[triangle].corners)
                if (points_[corner] != point) found.push_back(points_[corner]);
        std::ranges::sort(found);
        found.erase(std::unique(found.begin(), found.end()), found.end());
        return found;
    }

    // Keeps the shape of rims and seams by adding planes perpendicular to the surface.
    void HoldEdges() {
        for (const Triangle& triangle : all_)
            for (int i = 0; i < 3; ++i) {
                const int a = triangle.corners[i], b = triangle.corners[(i + 1) % 3];
                const bool isInside = std::ranges::count_if(triangles_[points_[a]], [&](int other) {
                                          const auto& [corners, material] = all_[other];
                                          return material == triangle.material && std::ranges::count(corners, a) && std::ranges::count(corners, b);
                                      }) == 2;
                const Vector3 edge = At(b) - At(a), wall = Maths::Cross(edge, Maths::Cross(edge, At(triangle.corners[(i + 2) % 3]) - At(a)));
                const float size = std::sqrt(Maths::Dot(wall, wall));
                if (isInside || size <= 0) continue;
                for (int end : {a, b}) errors_[points_[end]].Add(wall / size, At(a), 4 * Maths::Dot(edge, edge));
            }
    }

    // For each point, the first one of its piece of cloth.
    std::vector<int> Pieces() const {
        std::vector<int> pieces(triangles_.size(), -1), open;
        for (size_t first = 0; first < pieces.size(); ++first) {
            if (pieces[first] < 0) open.push_back(int(first));
            while (!open.empty()) {
                const int point = open.back();
                open.pop_back();
                pieces[point] = int(first);
                std::ranges::copy_if(Neighbours(point), std::back_inserter(open), [&](int next) { return pieces[next] < 0; });
            }
        }
        return pieces;
    }

    // Keeps the order of layers of cloth: each moves by less than half of the distance between them.
    void HoldLayers() {
        struct InCell {
            int64_t cell;
            int point;
        };
        // The number of a cell of space. Cells above each other have successive numbers.
        const auto cellAt = [](int64_t x, int64_t z, int64_t y) { return (x << 42) + (z << 21) + y; };
        const auto step = [](float at) { return int64_t(std::floor(at / NearLayers)) + 1000; };
        std::vector<InCell> all;
        for (size_t point = 0; point < triangles_.size(); ++point)
            if (const Vector3 at = At(int(point)); !triangles_[point].empty())
                all.push_back({cellAt(step(at.x), step(at.z), step(at.y)), int(point)});
        std::ranges::stable_sort(all, {}, &InCell::cell);
        const std::vector<int> pieces = Pieces();
        for (const auto& [cell, point] : all)
            for (int i = 0; i < 9; ++i) {  // looks at the 27 cells around the point: 9 columns of 3
                const int64_t middle = cell + cellAt(i % 3 - 1, i / 3 - 1, 0);
                for (auto other = std::ranges::lower_bound(all, middle - 1, {}, &InCell::cell); other != all.end() && other->cell <= middle + 1;
                     ++other)
                    if (pieces[other->point] != pieces[point]) HoldBelow(point, other->point);
            }
    }
    void HoldBelow(int point, int other) {
        const Vector3 direction = At(other) - At(point), &normal = part_.smooth[point];
        if (Maths::Dot(direction, direction) > NearLayers * NearLayers || std::abs(Maths::Dot(part_.smooth[other], normal)) < 0.7f) return;
        room_[point] = std::min(room_[point], std::abs(Maths::Dot(direction, normal)) * 0.45f);
    }

    // The visible difference of two vertices: light, bones, expressions, colours and outlines.
    float Apart(int from, int to) const {
        const Vertex &a = vertices_[from], &b = vertices_[to];
        // Weights of limbs count more: elbows and knees bend far, while fingers are small and the rest bends little from bone to bone.
        static const int own = int(Skeleton::Standard().bones.size());
        const auto isLimb = [](int bone) { return (bone > Bones::Hips && bone < Bones::FingersL) || (bone >= Bones::Helpers && bone < own); };
        float turned = 0;
        for (int i = 0; i < 8; ++i)
            if (const int bone = a.weights.bones[i]; a.weights.shares[i] > 0)
                turned += std::abs(a.weights.shares[i] - ShareOf(b.weights, bone)) * (isLimb(bone) ? 0.008f : 0.002f);
        float moved = 0;
        for (const BlendMove& blend : part_.blends) moved = std::max(moved, Maths::Distance(blend.moves[from], blend.moves[to]));
        float painted = 0;
        for (float Color::* tone : {&Color::r, &Color::g, &Color::b, &Color::a}) painted += std::abs(a.color.*tone - b.color.*tone);
        // The highlight around hair is narrow, and its height depends on how far the normals point up.
        const auto height = [&](int vertex) { return std::clamp(part_.normals[vertex].y, 0.1f, 0.7f); };
        const float shone = part_.name == "hair" ? std::abs(height(from) - height(to)) : 0;
        return (1 - Maths::Dot(part_.normals[from], part_.normals[to])) * 0.005f + turned + moved * 0.25f + painted * 0.010f + shone * 0.08f;
    }

    void Offer(int from, int to) {
        Quadric error = errors_[from];
        error.Add(errors_[to]);
        const float room = std::min(room_[from], room_[to]), distance = error.Distance(At(to));
        if (distance > room + 1e-5f) return;  // what else differs only adds to it
        if (const float missed = distance + Apart(from, to); missed < room) offers_.push({missed, from, to, changes_[from] + changes_[to]});
    }

    bool Touches(int triangle, int point) const {
        return std::ranges::any_of(all_[triangle].corners, [&](int corner) { return points_[corner] == point; });
    }

    // For each vertex at `from`, the one at `to` that can replace it. None if this would open a seam.
    std::optional<std::map<int, int>> Replacements(int from, int to) const {
        std::map<int, int> found;
        for (int triangle : triangles_[from])
            for (int a : all_[triangle].corners)
                for (int b : all_[triangle].corners)
                    if (points_[a] == from && points_[b] == to && found.try_emplace(a, b).first->second != b) return {};
        for (int triangle : triangles_[from])
            for (int corner : all_[triangle].corners)
                if (points_[corner] == from && !found.contains(corner)) return {};
        return found;
    }

    // Whether a triangle that remains would turn too far if the point `from` moved to `to`.
    bool WouldTurn(int from, int to) const {
        for (int triangle : triangles_[from]) {
            if (Touches(triangle, to)) continue;  // it vanishes
            std::array<Vector3, 3> before, after;
            for (int i = 0; i < 3; ++i) {
                const int corner = all_[triangle].corners[i];
                before[i] = At(corner);
                after[i] = At(points_[corner] == from ? to : corner);
            }
            const Vector3 was = Maths::Cross(before[1] - before[0], before[2] - before[0]),
                          is = Maths::Cross(after[1] - after[0], after[2] - after[0]);
            if (Maths::Dot(was, is) < 0.5f * std::sqrt(Maths::Dot(was, was) * Maths::Dot(is, is))) return true;
        }
        return false;
    }

    // Moves the vertices of one point to another. Returns false if that can't be done.
    bool Merge(int from, int to) {
        const auto replacements = Replacements(from, to);
        if (!replacements || WouldTurn(from, to)) return false;
        for (int triangle : std::exchange(triangles_[from], {})) {
            const bool isGone = Touches(triangle, to);
            for (int& corner : all_[triangle].corners)
                if (points_[corner] == from) corner = replacements->at(corner);
                else if (isGone) std::erase(triangles_[points_[corner]], triangle);
            if (!isGone) triangles_[to].push_back(triangle);
        }
        for (const auto& [vertex, other] : *replacements) standIns_[vertex] = uint32_t(other);
        errors_[to].Add(errors_[from]);
        ++changes_[from];
        ++changes_[to];
        return true;
    }

    const Part& part_;
    const std::vector<Vertex>& vertices_;
    const std::vector<int> points_;
    std::vector<uint32_t> standIns_;
    std::vector<Triangle> all_;
    std::vector<std::vector<int>> triangles_;  // indices in all_, by point
    std::vector<Quadric> errors_;
    std::vector<int> changes_;
    std::vector<float> room_;  // the largest error allowed at each point, in metres
    std::priority_queue<Candidate> offers_;
};

}  // namespace

std::vector<uint32_t> StandIns(const Part& part) { return Coarser(part).Run(); }

}  // namespace tools::figures
