#include "tools/figures/form/Solid.h"

#include <bit>
#include <unordered_map>

namespace tools::figures {

void Weights::Add(int bone, float share) {
    if (share <= 0) return;
    int smallest = 0;
    for (int i = 0; i < 8; ++i) {
        if (shares[i] > 0 && bones[i] == bone) {
            shares[i] += share;
            return;
        }
        if (shares[i] < shares[smallest]) smallest = i;
    }
    if (shares[smallest] < share) bones[smallest] = uint8_t(bone), shares[smallest] = share;
}

void Weights::Add(const Weights& other, float share) {
    for (int i = 0; i < 8; ++i)
        if (other.shares[i] > 0) Add(other.bones[i], other.shares[i] * share);
}

void Weights::Trim(size_t count) {
    std::array<int, 8> order{0, 1, 2, 3, 4, 5, 6, 7};
    std::stable_sort(order.begin(), order.end(), [&](int a, int b) { return shares[a] > shares[b]; });
    Weights kept;
    float total = 0;
    for (size_t i = 0; i < count; ++i) total += shares[order[i]];
    for (size_t i = 0; i < count && total > 0; ++i) {
        kept.bones[i] = shares[order[i]] > 0 ? bones[order[i]] : 0;
        kept.shares[i] = shares[order[i]] / total;
    }
    *this = kept;
}

void Vertex::Add(const Vertex& other, float share) {
    at += other.at * share;
    slight += other.slight * share;
    full += other.full * share;
    color = color + other.color * share;
    bare += other.bare * share;
    place += other.place * share;
    normal += other.normal * share;
    across += other.across * share;
    along += other.along * share;
    inside += other.inside * share;
    weights.Add(other.weights, share);
}

Vertex Vertex::None() {
    Vertex none;
    none.Paint({}, 0);
    return none;
}

Vertex Mix(const Vertex& a, const Vertex& b, float t) {
    Vertex mixed = Vertex::None();
    mixed.Add(a, 1 - t);
    mixed.Add(b, t);
    return mixed;
}

void Solid::Bridge(const std::vector<int>& lower, const std::vector<int>& upper, bool isClosed, int material) {
    const size_t count = lower.size();
    for (size_t i = 0; i + !isClosed < count; ++i) {
        const size_t next = (i + 1) % count;
        Quad(lower[i], lower[next], upper[next], upper[i], material);
    }
}

void Solid::Cap(const std::vector<int>& ring, bool isFlipped, int material) {
    Vertex middle = Vertex::None();
    for (int corner : ring) middle.Add(vertices[corner], 1.0f / ring.size());
    const int centre = Add(middle);
    for (size_t i = 0; i < ring.size(); ++i) {
        const int a = ring[i], b = ring[(i + 1) % ring.size()];
        isFlipped ? Triangle(b, a, centre, material) : Triangle(a, b, centre, material);
    }
}

void Solid::Append(const Solid& other) {
    const int first = int(vertices.size());
    vertices.insert(vertices.end(), other.vertices.begin(), other.vertices.end());
    for (Polygon polygon : other.polygons) {
        for (int& corner : polygon.corners) corner += first;
        polygons.push_back(polygon);
    }
}

void Solid::Flip() {
    for (Polygon& polygon : polygons) {
        auto& c = polygon.corners;
        c = polygon.IsTriangle() ? std::array{c[1], c[0], c[2], c[2]} : std::array{c[3], c[2], c[1], c[0]};
    }
}

void Solid::Face(const std::function<Vector3(size_t corner)>& out) {
    const std::vector<Vector3> normals = SurfaceNormals();
    float sum = 0;
    for (size_t i = 0; i < normals.size(); ++i) sum += Maths::Dot(normals[i], out(i));
    if (sum < 0) Flip();
}

namespace {
uint64_t Key(int a, int b) { return a < b ? uint64_t(a) << 32 | uint32_t(b) : uint64_t(b) << 32 | uint32_t(a); }
int Corners(const Polygon& polygon) { return polygon.IsTriangle() ? 3 : 4; }

// Fills a polygon with quads and triangles that all share its first corner.
void Fan(Solid& solid, const std::vector<int>& rim, int material) {
    for (size_t i = 1; i + 1 < rim.size(); i += 2)
        i + 2 < rim.size() ? solid.Quad(rim[0], rim[i], rim[i + 1], rim[i + 2], material) : solid.Triangle(rim[0], rim[i], rim[i + 1], material);
}

// Fills a polygon. `rim` has the indices of its corners and of the middles of its divided edges; those from `middles` on are middles.
void Fill(Solid& solid, std::vector<int> rim, int middles, const Vertex& centre, int material) {
    const auto isMiddle = [&](size_t i) { return rim[i % rim.size()] >= middles; };
    if (size_t(std::ranges::count_if(rim, [&](int corner) { return corner >= middles; })) * 2 == rim.size()) {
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
}  // namespace

// Catmull-Clark subdivision.
Solid Solid::Subdivided(const Bends& bends) const {
    struct Edge {
        int a, b, middle = -1, faces = 0;
        int around[2];
        bool isDone = false;
    };
    Solid result;
    std::vector<Edge> edges;
    std::unordered_map<uint64_t, size_t> places;  // of edges; the order of a hash map isn't defined, so nothing goes through it
    edges.reserve(polygons.size() * 3), places.reserve(polygons.size() * 3);
    std::vector<Vertex> centres(polygons.size());
    for (size_t f = 0; f < polygons.size(); ++f) {
        const Polygon& polygon = polygons[f];
        const int count = Corners(polygon);
        Vertex centre = Vertex::None();
        for (int i = 0; i < count; ++i) {
            const int a = polygon.corners[i], b = polygon.corners[(i + 1) % count];
            centre.Add(vertices[a], 1.0f / count);
            const auto [place, isNew] = places.try_emplace(Key(a, b), edges.size());
            if (isNew) edges.push_back({a, b});
            Edge& edge = edges[place->second];
            if (edge.faces < 2) edge.around[edge.faces] = int(f);
            ++edge.faces;
        }
        centres[f] = centre;
    }
    // Old corners move toward what surrounds them.
    struct Ring {
        int faces = 0, edges = 0, open = 0;
    };
    std::vector<Ring> rings(vertices.size());
    std::vector<Vector3> faceSums(vertices.size()), edgeSums(vertices.size()), openSums(vertices.size());
    for (size_t f = 0; f < polygons.size(); ++f)
        for (int i = 0; i < Corners(polygons[f]); ++i) {
            const int corner = polygons[f].corners[i];
            ++rings[corner].faces;
            faceSums[corner] += centres[f].at;
        }
    for (const Edge& edge : edges)
        for (const auto& [from, to] : {std::pair(edge.a, edge.b), std::pair(edge.b, edge.a)}) {
            ++rings[from].edges;
            edgeSums[from] += (vertices[from].at + vertices[to].at) * 0.5f;
            if (edge.faces == 1) {
                ++rings[from].open;
                openSums[from] += vertices[to].at;
            }
        }
    result.vertices = vertices;
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Ring& ring = rings[i];
        Vector3& at = result.vertices[i].at;
        if (ring.open == 2) at = at * 0.75f + openSums[i] * 0.125f;
        else if (ring.open == 0 && ring.faces > 0) {
            const float n = float(ring.faces);
            at = (faceSums[i] / n + edgeSums[i] * (2.0f / ring.edges) + at * (n - 3)) / n;
        }
    }
    for (size_t f = 0; f < polygons.size(); ++f) {
        const Polygon& polygon = polygons[f];
        const int count = Corners(polygon);
        std::vector<int> rim;
        for (int i = 0; i < count; ++i) {
            Edge& edge = edges[places.find(Key(polygon.corners[i], polygon.corners[(i + 1) % count]))->second];
            if (!edge.isDone) {
                Vertex middle = Mix(vertices[edge.a], vertices[edge.b], 0.5f);
                if (edge.faces == 2) middle.at = (middle.at * 2 + centres[edge.around[0]].at + centres[edge.around[1]].at) * 0.25f;
                if (bends(result.vertices[edge.a], middle, result.vertices[edge.b])) edge.middle = result.Add(middle);
                edge.isDone = true;
            }
            rim.push_back(polygon.corners[i]);
            if (edge.middle >= 0) rim.push_back(edge.middle);
        }
        Fill(result, std::move(rim), int(vertices.size()), centres[f], polygon.material);
    }
    return result;
}

// Only what a field may use, because most are computed to find a border.
static Vertex Between(const Vertex& a, const Vertex& b, float t) {
    Vertex v(a.at * (1 - t) + b.at * t);
    v.bare = a.bare * (1 - t) + b.bare * t;
    v.along = a.along * (1 - t) + b.along * t, v.inside = a.inside * (1 - t) + b.inside * t;
    return v;
}

Solid Solid::Cut(const std::function<float(const Vertex&)>& field) const {
    Solid result;
    std::vector<int> places(vertices.size(), -1);  // in the result
    const auto kept = [&](int corner) { return places[corner] < 0 ? places[corner] = result.Add(vertices[corner]) : places[corner]; };
    // Moves the cut to corners that are very near to it: otherwise there would be tiny triangles with useless normals.
    constexpr float OnCut = -1e-6f;
    std::vector<float> values(vertices.size());
    for (size_t i = 0; i < vertices.size(); ++i) {
        values[i] = field(vertices[i]);
        if (values[i] > -1e-6f && values[i] < 0.0004f) values[i] = OnCut;
    }
    // Searches for the point between two vertices where the field passes 0. The field is above 0 at the share `in`, below at `out`.
    const auto crossing = [&](const Vertex& a, const Vertex& b, float in, float out) {
        for (int step = 0; step < 8; ++step) {
            const float middle = (in + out) / 2;
            field(Between(a, b, middle)) > 0 ? in = middle : out = middle;
        }
        return Mix(a, b, (in + out) / 2);
    };
    // For each edge, the vertices where the cut crosses it: the beginning and the end of its remaining part; -1: none.
    std::unordered_map<uint64_t, std::array<int, 2>> crossings;
    const auto crossingsOf = [&](int from, int to) {
        auto [found, isNew] = crossings.try_emplace(Key(from, to), std::array{-1, -1});
        std::array<int, 2>& ends = found->second;
        if (isNew) {
            const auto [low, high] = std::minmax(from, to);
            const Vertex &a = vertices[low], &b = vertices[high];
            const bool first = values[low] > 0, last = values[high] > 0;
            constexpr int parts = 8;
            const float far = Maths::Distance(a.at, b.at);
            if (first != last) ends[first] = values[first ? high : low] == OnCut ? kept(first ? high : low) : result.Add(crossing(a, b, last, first));
            else if (!first && -values[low] < far && -values[high] < far)
                for (int i = 1; i < parts && ends[0] < 0; ++i)
                    if (const float t = float(i) / parts; field(Between(a, b, t)) > 0) ends = {result.Add(crossing(a, b, t, 0)), result.Add(crossing(a, b, t, 1))};
        }
        return from > to ? std::array{ends[1], ends[0]} : ends;
    };
    std::vector<int> ring;
    const auto keep = [&](const int* corners, int count, int material) {
        ring.clear();
        size_t leaves = 0, passed = 0;  // leaves: if above 0, ring[leaves - 1] is the vertex where the rim leaves the kept part
        for (int i = 0; i < count; ++i) {
            const int a = corners[i], b = corners[(i + 1) % count];
            if (values[a] > 0) ring.push_back(kept(a));
            if (values[a] > 0 && values[b] > 0) continue;
            for (int end : crossingsOf(a, b))
                if (end >= 0) ring.push_back(end), ++passed;
            if (values[a] > 0) leaves = ring.size();
        }
        // If the cut bends inside the polygon, a vertex is added at the bend.
        if (passed == 2 && leaves) {
            const Vertex middle = Mix(result.vertices[ring[leaves - 1]], result.vertices[ring[leaves % ring.size()]], 0.5f);
            const bool isOutward = field(middle) > 0;
            const auto isBeyond = [&](int corner) { return (values[corner] > 0) != isOutward; };
            const float share = 1.0f / std::count_if(corners, corners + count, isBeyond);
            Vertex beyond = Vertex::None();
            for (int i = 0; i < count; ++i)
                if (isBeyond(corners[i])) beyond.Add(vertices[corners[i]], share);
            const Vertex bend = crossing(middle, beyond, !isOutward, isOutward);
            if (Maths::Distance(bend.at, middle.at) > 0.0015f) {
                ring.insert(ring.begin() + leaves, result.Add(bend));
                std::ranges::rotate(ring, ring.begin() + leaves);
            }
        }
        ring.erase(std::unique(ring.begin(), ring.end()), ring.end());
        if (ring.size() > 1 && ring.front() == ring.back()) ring.pop_back();
        Fan(result, ring, material);
    };
    for (const Polygon& polygon : polygons) keep(polygon.corners.data(), Corners(polygon), polygon.material);
    result.DropUnused();
    return result;
}

void Solid::Inflate(const std::function<float(const Vertex&)>& by) {
    const std::vector<Vector3> normals = Normals();
    for (size_t i = 0; i < vertices.size(); ++i) vertices[i].at += normals[i] * by(vertices[i]);
}

void Solid::AddRims(float depth, const std::function<bool(int corner)>& where) {
    const std::vector<Vector3> normals = Normals();
    const std::vector<int> same = Places();  // a seam isn't open: its vertices lie at the same places
    struct Edge {
        std::pair<int, int> places;
        int from, to, material;
    };
    std::vector<Edge> edges;
    for (const Polygon& polygon : polygons)
        for (int i = 0, count = Corners(polygon); i < count; ++i) {
            const int from = polygon.corners[i], to = polygon.corners[(i + 1) % count];
            edges.push_back({{same[from], same[to]}, from, to, polygon.material});
        }
    std::ranges::stable_sort(edges, {}, &Edge::places);
    std::vector<int> inner(vertices.size(), -1);
    const auto inside = [&](int corner) {
        if (inner[corner] < 0) {
            Vertex vertex = vertices[corner];
            vertex.at += normals[corner] * -depth;
            vertex.normal = {};
            inner[corner] = Add(vertex);
            vertices[corner].normal = normals[corner];  // keeps the surface's normal, so that the rim doesn't change the light at the edge
        }
        return inner[corner];
    };
    for (size_t i = 0; i < edges.size(); ++i) {
        const auto& [places, from, to, material] = edges[i];
        if (i + 1 < edges.size() && edges[i + 1].places == places) continue;
        if (std::ranges::binary_search(edges, std::pair(places.second, places.first), {}, &Edge::places)) continue;
        if (where && !where(from) && !where(to)) continue;
        const int a = inside(from), b = inside(to);
        Quad(to, from, a, b, material);
    }
}

void Solid::DropUnused() {
    std::vector<int> places(vertices.size(), -1);
    std::vector<Vertex> kept;
    for (Polygon& polygon : polygons)
        for (int& corner : polygon.corners) {
            if (places[corner] < 0) {
                places[corner] = int(kept.size());
                kept.push_back(vertices[corner]);
            }
            corner = places[corner];
        }
    vertices = std::move(kept);
}

std::vector<int> Solid::Places() const {
    struct Spot {
        int x, y, z;
        bool operator==(const Spot&) const = default;
    };
    std::vector<Spot> spots(vertices.size());
    std::vector<int> first(std::bit_ceil(vertices.size() * 2 + 1), -1), same(vertices.size());  // first: hash table of the spots
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Vector3 at = vertices[i].at * 2e5f;
        const Spot spot = spots[i] = {int(std::lround(at.x)), int(std::lround(at.y)), int(std::lround(at.z))};
        size_t place = (size_t(spot.x) * 73856093 ^ size_t(spot.y) * 19349663 ^ size_t(spot.z) * 83492791) % first.size();
        while (first[place] >= 0 && spots[first[place]] != spot) place = (place + 1) % first.size();
        if (first[place] < 0) first[place] = int(i);
        same[i] = first[place];
    }
    return same;
}

std::vector<Vector3> Solid::SurfaceNormals() const {
    std::vector<Vector3> sums(vertices.size());
    for (const Polygon& polygon : polygons) {
        const int count = Corners(polygon);
        const auto& c = polygon.corners;
        const Vector3 across = count == 4 ? Maths::Cross(vertices[c[2]].at - vertices[c[0]].at, vertices[c[3]].at - vertices[c[1]].at)
                                          : Maths::Cross(vertices[c[1]].at - vertices[c[0]].at, vertices[c[2]].at - vertices[c[0]].at);
        const float size = std::sqrt(Maths::Dot(across, across));
        if (size <= 0) continue;
        const Vector3 normal = across / size;
        // Weighted by the angle at each corner, so that long thin triangles don't dominate.
        for (int i = 0; i < count; ++i) {
            const Vector3 to = vertices[c[(i + 1) % count]].at - vertices[c[i]].at, from = vertices[c[(i + count - 1) % count]].at - vertices[c[i]].at;
            const float lengths = std::sqrt(Maths::Dot(to, to) * Maths::Dot(from, from));
            if (lengths > 0) sums[c[i]] += normal * std::acos(std::clamp(Maths::Dot(to, from) / lengths, -1.0f, 1.0f));
        }
    }
    const std::vector<int> same = Places();
    for (size_t i = 0; i < vertices.size(); ++i)
        if (same[i] != int(i)) sums[same[i]] += sums[i];
    std::vector<Vector3> normals(vertices.size());
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Vector3 sum = sums[same[i]];
        const float size = std::sqrt(Maths::Dot(sum, sum));
        normals[i] = size > 0 ? sum / size : Vector3(0, 0, 1);
    }
    return normals;
}

std::vector<Vector3> Solid::Normals(std::vector<Vector3> normals) const {
    for (size_t i = 0; i < vertices.size(); ++i)
        if (const Vector3 own = vertices[i].normal; own != Vector3()) normals[i] = own / std::sqrt(Maths::Dot(own, own));
    return normals;
}

}  // namespace tools::figures
