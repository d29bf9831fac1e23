// Subdivides and cuts meshes. Solid.h declares these functions.
#include "tools/figures/form/Solid.h"

#include <span>
#include <unordered_map>

namespace tools::figures {

namespace {

// The key of the edge between two corners, whatever their order.
uint64_t KeyOf(int a, int b) { return a < b ? uint64_t(a) << 32 | uint32_t(b) : uint64_t(b) << 32 | uint32_t(a); }

// Fills a polygon with quads, and perhaps a triangle, that all share its first corner.
void Fan(Solid& solid, const std::vector<int>& rim, int material) {
    for (size_t i = 1; i + 1 < rim.size(); i += 2) solid.Quad(rim[0], rim[i], rim[i + 1], rim[std::min(i + 2, rim.size() - 1)], material);
}

// Fills a polygon. `rim` has the indices of its corners and of the middles of its divided edges; those from `middles` on are middles.
void Fill(Solid& solid, std::vector<int> rim, int middles, const Vertex& centre, int material) {
    const auto isMiddle = [&](size_t i) { return rim[i % rim.size()] >= middles; };
    const bool areAllDivided = size_t(std::ranges::count_if(rim, [&](int corner) { return corner >= middles; })) * 2 == rim.size();
    if (areAllDivided) {  // a quad for each corner
        const int inside = solid.Add(centre);
        for (size_t i = 0; i < rim.size(); i += 2) solid.Quad(rim[i], rim[i + 1], inside, rim[(i + rim.size() - 1) % rim.size()], material);
        return;
    }
    // First cuts off each corner between two middles, then fills the rest, starting at a middle if there is one.
    for (size_t i = 0; i < rim.size(); ++i)
        if (!isMiddle(i) && isMiddle(i + 1) && isMiddle(i + rim.size() - 1)) {
            solid.Triangle(rim[(i + rim.size() - 1) % rim.size()], rim[i], rim[(i + 1) % rim.size()], material);
            rim.erase(rim.begin() + i--);
        }
    std::ranges::rotate(rim, std::ranges::find_if(rim, [&](int corner) { return corner >= middles; }));
    Fan(solid, rim, material);
}
struct Edges {
    struct Edge {
        int a, b, middle = -1, faces = 0;
        int around[2];  // the first two of these faces
        bool isDone = false;
    };
    std::vector<Edge> all;
    std::unordered_map<uint64_t, size_t> byKey;  // only to search in: the order of a hash map isn't defined

    explicit Edges(const std::vector<Polygon>& polygons) {
        all.reserve(polygons.size() * 3);
        byKey.reserve(polygons.size() * 3);
        for (size_t face = 0; face < polygons.size(); ++face)
            for (int i = 0, count = polygons[face].Count(); i < count; ++i) {
                const int a = polygons[face].corners[i], b = polygons[face].corners[(i + 1) % count];
                const auto [entry, isNew] = byKey.try_emplace(KeyOf(a, b), all.size());
                if (isNew) all.push_back({a, b});
                Edge& edge = all[entry->second];
                if (edge.faces < 2) edge.around[edge.faces] = int(face);
                ++edge.faces;
            }
    }
    Edge& Between(int a, int b) { return all[byKey.find(KeyOf(a, b))->second]; }
};

// Where the corners are after a subdivision: nearer to what surrounds them. centres: of the faces
std::vector<Vertex> MovedCorners(const Solid& solid, const Edges& edges, const std::vector<Vertex>& centres) {
    struct Ring {
        int faces = 0, edges = 0, open = 0;
        Vector3 faceSum, edgeSum, openSum;
    };
    std::vector<Ring> rings(solid.vertices.size());
    for (size_t face = 0; face < centres.size(); ++face)
        for (int i = 0; i < solid.polygons[face].Count(); ++i) {
            Ring& ring = rings[solid.polygons[face].corners[i]];
            ++ring.faces;
            ring.faceSum += centres[face].at;
        }
    for (const auto& edge : edges.all)
        for (const auto& [from, to] : {std::pair(edge.a, edge.b), std::pair(edge.b, edge.a)}) {
            Ring& ring = rings[from];
            ++ring.edges;
            ring.edgeSum += (solid.vertices[from].at + solid.vertices[to].at) * 0.5f;
            if (edge.faces > 1) continue;
            ++ring.open;
            ring.openSum += solid.vertices[to].at;
        }
    std::vector<Vertex> moved = solid.vertices;
    for (size_t i = 0; i < moved.size(); ++i) {
        const Ring& ring = rings[i];
        const float n = float(ring.faces);
        Vector3& at = moved[i].at;
        if (ring.open == 2) at = at * 0.75f + ring.openSum * 0.125f;
        else if (ring.open == 0 && ring.faces > 0) at = (ring.faceSum / n + ring.edgeSum * (2.0f / ring.edges) + at * (n - 3)) / n;
    }
    return moved;
}

// A vertex between two others, with only the values that a field may use: most are needed just to find a border.
Vertex Between(const Vertex& a, const Vertex& b, float t) {
    Vertex v(a.at * (1 - t) + b.at * t);
    v.bare = a.bare * (1 - t) + b.bare * t;
    v.onBody = a.onBody * (1 - t) + b.onBody * t;
    v.inside = a.inside * (1 - t) + b.inside * t;
    return v;
}

// Keeps the part of a solid where a field is above 0.
class Cutter {
public:
    Cutter(const Solid& solid, const std::function<float(const Vertex&)>& field) : from_(solid.vertices), field_(field), kept_(from_.size(), -1) {
        // The cut moves to corners that are very near to it: otherwise there would be tiny triangles with useless normals.
        for (const Vertex& vertex : from_) {
            const float value = field(vertex);
            values_.push_back(std::abs(value) < 0.0004f ? OnCut : value);
        }
    }

    void Keep(const Polygon& polygon) {
        const int count = polygon.Count();
        rim_.clear();
        size_t leaves = 0, crossings = 0;  // leaves: if above 0, rim_[leaves - 1] is the vertex where the rim leaves the kept part
        for (int i = 0; i < count; ++i) {
            const int a = polygon.corners[i], b = polygon.corners[(i + 1) % count];
            if (values_[a] > 0) rim_.push_back(Kept(a));
            if (values_[a] > 0 && values_[b] > 0) continue;
            for (int end : CrossingsOf(a, b)) {
                if (end < 0) continue;
                rim_.push_back(end);
                ++crossings;
            }
            if (values_[a] > 0) leaves = rim_.size();
        }
        if (crossings == 2 && leaves) AddBend(polygon, leaves);
        rim_.erase(std::unique(rim_.begin(), rim_.end()), rim_.end());
        if (rim_.size() > 1 && rim_.front() == rim_.back()) rim_.pop_back();
        Fan(result, rim_, polygon.material);
    }

    Solid result;

private:
    static constexpr float OnCut = -1e-6f;

    int Kept(int corner) { return kept_[corner] < 0 ? kept_[corner] = result.Add(from_[corner]) : kept_[corner]; }

    // Searches for the point between two vertices where the field passes 0. The field is above 0 at the share `above`, and below 0 at `below`.
    Vertex Crossing(const Vertex& a, const Vertex& b, float above, float below) const {
        for (int step = 0; step < 8; ++step) {
            const float middle = (above + below) / 2;
            if (field_(Between(a, b, middle)) > 0) above = middle;
            else below = middle;
        }
        return Mix(a, b, (above + below) / 2);
    }

    // The vertices where the cut crosses an edge: the beginning and the end of its remaining part; -1: none.
    std::array<int, 2> CrossingsOf(int from, int to) {
        const auto [found, isNew] = crossings_.try_emplace(KeyOf(from, to));
        if (isNew) found->second = Cross(std::min(from, to), std::max(from, to));
        const auto [begin, end] = found->second;
        return from < to ? std::array{begin, end} : std::array{end, begin};
    }
    std::array<int, 2> Cross(int from, int to) {
        const Vertex &a = from_[from], &b = from_[to];
        const bool isFromKept = values_[from] > 0, isToKept = values_[to] > 0;
        if (isFromKept && isToKept) return {-1, -1};
        if (isFromKept || isToKept) {
            const int outside = isFromKept ? to : from,
                      end = values_[outside] == OnCut ? Kept(outside) : result.Add(Crossing(a, b, isToKept, isFromKept));
            return isFromKept ? std::array{-1, end} : std::array{end, -1};
        }
        // The middle of the edge may remain.
        const float length = Maths::Distance(a.at, b.at);
        constexpr int parts = 8;
        for (int i = 1; i < parts && -values_[from] < length && -values_[to] < length; ++i)
            if (const float t = float(i) / parts; field_(Between(a, b, t)) > 0)
                return {result.Add(Crossing(a, b, t, 0)), result.Add(Crossing(a, b, t, 1))};
        return {-1, -1};
    }

    // If the cut bends inside the polygon, a vertex is added at the bend. It is searched from the middle of the straight cut toward the corners on
    // that side.
    void AddBend(const Polygon& polygon, size_t leaves) {
        const Vertex middle = Mix(result.vertices[rim_[leaves - 1]], result.vertices[rim_[leaves % rim_.size()]], 0.5f);
        const bool isOutward = field_(middle) > 0;
        const auto isBeyond = [&](int corner) { return (values_[corner] > 0) != isOutward; };
        const auto corners = std::span(polygon.corners).first(polygon.Count());
        const float share = 1.0f / std::ranges::count_if(corners, isBeyond);
        Vertex beyond = Vertex::None();
        for (const int corner : corners)
            if (isBeyond(corner)) beyond.Add(from_[corner], share);
        const Vertex bend = Crossing(middle, beyond, !isOutward, isOutward);
        if (Maths::Distance(bend.at, middle.at) <= 0.0015f) return;
        rim_.insert(rim_.begin() + leaves, result.Add(bend));
        std::ranges::rotate(rim_, rim_.begin() + leaves);
    }

    const std::vector<Vertex>& from_;
    const std::function<float(const Vertex&)>& field_;
    std::vector<float> values_;  // of the field
    std::vector<int> kept_;      // for each vertex, its place in the result
    std::vector<int> rim_;       // of the polygon that is being cut
    std::unordered_map<uint64_t, std::array<int, 2>> crossings_;
};

}  // namespace

// Catmull-Clark subdivision.
Solid Solid::Subdivided(const Bends& bends) const {
    std::vector<Vertex> centres;
    for (const Polygon& polygon : polygons) {
        Vertex& centre = centres.emplace_back(Vertex::None());
        for (int i = 0; i < polygon.Count(); ++i) centre.Add(vertices[polygon.corners[i]], 1.0f / polygon.Count());
    }
    Edges edges(polygons);
    Solid result{MovedCorners(*this, edges, centres), {}};
    for (size_t face = 0; face < polygons.size(); ++face) {
        const Polygon& polygon = polygons[face];
        std::vector<int> rim;
        for (int i = 0; i < polygon.Count(); ++i) {
            auto& edge = edges.Between(polygon.corners[i], polygon.corners[(i + 1) % polygon.Count()]);
            if (!edge.isDone) {
                Vertex middle = Mix(vertices[edge.a], vertices[edge.b], 0.5f);
                if (edge.faces == 2) middle.at = (middle.at * 2 + centres[edge.around[0]].at + centres[edge.around[1]].at) * 0.25f;
                if (bends(result.vertices[edge.a], middle, result.vertices[edge.b])) edge.middle = result.Add(middle);
                edge.isDone = true;
            }
            rim.push_back(polygon.corners[i]);
            if (edge.middle >= 0) rim.push_back(edge.middle);
        }
        Fill(result, std::move(rim), int(vertices.size()), centres[face], polygon.material);
    }
    return result;
}

Solid Solid::Cut(const std::function<float(const Vertex&)>& field) const {
    Cutter cutter(*this, field);
    for (const Polygon& polygon : polygons) cutter.Keep(polygon);
    cutter.result.DropUnused();
    return std::move(cutter.result);
}

}  // namespace tools::figures
