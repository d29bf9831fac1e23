/*
 * Blends skinned vertices and works on meshes whose polygons refer to them by index. The order of
 * a polygon's corners decides which way it faces, and bridges, caps and rims run through a shared
 * edge in the opposite direction to their neighbour. Welds matches vertices at the same position:
 * SurfaceNormals needs that to shade smoothly across seams, and AddRims to tell a seam from an
 * open edge. Inflate and AddRims then move vertices along the result of Normals.
 */
#include "tools/figures/form/Solid.h"

#include <bit>

namespace tools::figures {

// Adds to the bone's slot if it has one, else takes the slot with the smallest share, which is an
// empty one while there are any. With all eight in use, the smaller of the old and the new share
// is lost, so the sum can fall until Trim scales it again.
void Weights::Add(int bone, float share) {
    if (share <= 0) return;
    int smallest = 0;
    for (int i = 0; i < 8; ++i) {
        // An empty slot also holds bone 0, so the share has to be tested too.
        if (shares[i] > 0 && bones[i] == bone) {
            shares[i] += share;
            return;
        }
        if (shares[i] < shares[smallest]) smallest = i;
    }
    if (shares[smallest] >= share) return;
    bones[smallest] = uint8_t(bone);
    shares[smallest] = share;
}

void Weights::Add(const Weights& other, float share) {
    for (int i = 0; i < 8; ++i)
        if (other.shares[i] > 0) Add(other.bones[i], other.shares[i] * share);
}

// Shares of 0.5, 0.3, 0.1, 0.06 and 0.04 trimmed to four are divided by 0.96, which makes the
// first 0.521. If all are zero, they stay zero. `count` may be 8 at most.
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
    uv += other.uv * share;
    normal += other.normal * share;
    across += other.across * share;
    onBody += other.onBody * share;
    inside += other.inside * share;
    // Layers and linings can't be averaged: the highest layer wins, and one vertex on a lining is
    // enough, however small its share.
    layer = std::max(layer, other.layer);
    isLining |= other.isLining;
    weights.Add(other.weights, share);
}

Vertex Vertex::None() {
    Vertex none;
    // A new vertex is opaque white, which would be added to every sum of colours.
    none.Paint({}, 0);
    return none;
}

Vertex Mix(const Vertex& a, const Vertex& b, float t) {
    Vertex mixed = Vertex::None();
    mixed.Add(a, 1 - t);
    mixed.Add(b, t);
    return mixed;
}

size_t Solid::Bridge(const std::vector<int>& lower, const std::vector<int>& upper, Rows kind, int material) {
    const size_t count = lower.size(), first = polygons.size();
    // Four columns give three quads if open and four if closed, where the last one returns to
    // column 0. `upper` needs at least as many vertices as `lower`.
    for (size_t i = 0; i + (kind == Open) < count; ++i) {
        const size_t next = (i + 1) % count;
        Quad(lower[i], lower[next], upper[next], upper[i], material);
    }
    return first;
}

void Solid::Cap(const std::vector<int>& ring, End end, int material) {
    Vertex middle = Vertex::None();
    for (int corner : ring) middle.Add(vertices[corner], 1.0f / ring.size());
    const int centre = Add(middle);
    for (size_t i = 0; i < ring.size(); ++i) {
        const int a = ring[i], b = ring[(i + 1) % ring.size()];
        // Bridge's quads run forward along their lower row and backward along the upper one. The
        // cap runs against them, so that it faces the same way as the tube: backward on the first
        // ring, forward on the last.
        Triangle(end == First ? b : a, end == First ? a : b, centre, material);
    }
}

void Solid::Append(const Solid& other) {
    CheckSize();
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
        // Just reversing a triangle's four corners would put the repeated one first, and
        // IsTriangle would take it for a quad.
        c = polygon.IsTriangle() ? std::array{c[1], c[0], c[2], c[2]} : std::array{c[3], c[2], c[1], c[0]};
    }
}

// Adds up over all vertices how far the surface faces along `out`, so longer vectors count for
// more. A sum of exactly zero changes nothing.
void Solid::Face(const std::function<Vector3(size_t corner)>& out) {
    const std::vector<Vector3> normals = SurfaceNormals();
    float sum = 0;
    for (size_t i = 0; i < normals.size(); ++i) sum += Maths::Dot(normals[i], out(i));
    if (sum < 0) Flip();
}

void Solid::Inflate(const std::function<float(const Vertex&)>& by) {
    // Computed before anything moves, so that no vertex is affected by its neighbours' new
    // positions.
    const std::vector<Vector3> normals = Normals();
    for (size_t i = 0; i < vertices.size(); ++i) vertices[i].at += normals[i] * by(vertices[i]);
}

void Solid::AddRims(float depth, const std::function<bool(int corner)>& where) {
    const std::vector<Vector3> normals = Normals();
    const std::vector<int> same = Welds();  // a seam isn't open: its vertices have the same positions
    struct Edge {
        std::pair<int, int> ends;
        int from, to, material;
    };
    // Collected before the rim is built, since that adds polygons. The ends are welded numbers for
    // comparing, while `from` and `to` keep the real corners for the new quads.
    std::vector<Edge> edges;
    for (const Polygon& polygon : polygons)
        for (int i = 0, count = polygon.Count(); i < count; ++i) {
            const int from = polygon.corners[i], to = polygon.corners[(i + 1) % count];
            edges.push_back({{same[from], same[to]}, from, to, polygon.material});
        }
    std::ranges::stable_sort(edges, {}, &Edge::ends);
    std::vector<int> inner(vertices.size(), -1);
    // Makes the inner copy of a corner the first time it is asked for, so that neighbouring quads
    // of the rim share it. Its own normal is cleared, so that it is computed from the rim's
    // polygons.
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
        const auto& [ends, from, to, material] = edges[i];
        // Of several polygons that run through an edge in the same direction, only the last gets a
        // rim.
        if (i + 1 < edges.size() && edges[i + 1].ends == ends) continue;
        // A neighbour runs through the same edge the other way, so an edge with a reversed partner
        // is closed. An edge between two welded corners is its own partner, and gets no rim
        // either.
        if (std::ranges::binary_search(edges, std::pair(ends.second, ends.first), {}, &Edge::ends)) continue;
        if (where && !where(from) && !where(to)) continue;
        const int a = inside(from), b = inside(to);
        Quad(to, from, a, b, material);
    }
}

// Numbers the vertices anew, in the order in which polygons first use them. Indices kept from
// before, such as those from AddRows, no longer fit.
void Solid::DropUnused() {
    std::vector<int> indices(vertices.size(), -1);
    std::vector<Vertex> kept;
    for (Polygon& polygon : polygons)
        for (int& corner : polygon.corners) {
            if (indices[corner] < 0) {
                indices[corner] = int(kept.size());
                kept.push_back(vertices[corner]);
            }
            corner = indices[corner];
        }
    vertices = std::move(kept);
}

std::vector<int> Solid::Welds() const {
    struct Spot {
        int x, y, z;
        bool operator==(const Spot&) const = default;
    };
    std::vector<Spot> spots(vertices.size());
    // The table has more than twice as many slots as there are vertices, so the search below
    // always reaches an empty one.
    std::vector<int> first(std::bit_ceil(vertices.size() * 2 + 1), -1), same(vertices.size());  // first: hash table of the spots
    for (size_t i = 0; i < vertices.size(); ++i) {
        // Rounds to steps of 5 micrometres: x = 0.1 and 0.100001 both become 20000, but 0.10001
        // becomes 20002. Two points closer than a step can still be rounded apart.
        const Vector3 at = vertices[i].at * 2e5f;
        const Spot spot = spots[i] = {int(std::lround(at.x)), int(std::lround(at.y)), int(std::lround(at.z))};
        size_t slot = (size_t(spot.x) * 73856093 ^ size_t(spot.y) * 19349663 ^ size_t(spot.z) * 83492791) % first.size();
        while (first[slot] >= 0 && spots[first[slot]] != spot) slot = (slot + 1) % first.size();
        // Vertices come in rising order, so a spot keeps its lowest index, and that vertex is its
        // own weld.
        if (first[slot] < 0) first[slot] = int(i);
        same[i] = first[slot];
    }
    return same;
}

std::vector<Vector3> Solid::SurfaceNormals() const {
    std::vector<Vector3> sums(vertices.size());
    for (const Polygon& polygon : polygons) {
        const int count = polygon.Count();
        const auto& c = polygon.corners;
        // The diagonals of a quad give one normal for all four corners, even if it is bent or two
        // neighbouring corners coincide.
        const Vector3 across = count == 4 ? Maths::Cross(vertices[c[2]].at - vertices[c[0]].at, vertices[c[3]].at - vertices[c[1]].at)
                                          : Maths::Cross(vertices[c[1]].at - vertices[c[0]].at, vertices[c[2]].at - vertices[c[0]].at);
        const float size = std::sqrt(Maths::Dot(across, across));
        if (size <= 0) continue;
        const Vector3 normal = across / size;
        // Weighted by the angle at each corner, so that long thin triangles don't dominate.
        for (int i = 0; i < count; ++i) {
            const Vector3 to = vertices[c[(i + 1) % count]].at - vertices[c[i]].at,
                          from = vertices[c[(i + count - 1) % count]].at - vertices[c[i]].at;
            const float lengths = std::sqrt(Maths::Dot(to, to) * Maths::Dot(from, from));
            // A flat square's corner counts 90 degrees as a quad, and 45 + 45 if its diagonal
            // splits it there. The clamp keeps rounding errors out of acos, which would return NaN
            // beyond 1.
            if (lengths > 0) sums[c[i]] += normal * std::acos(std::clamp(Maths::Dot(to, from) / lengths, -1.0f, 1.0f));
        }
    }
    const std::vector<int> same = Welds();
    // Gathers the sums of welded vertices in the first one, which all of them read below.
    for (size_t i = 0; i < vertices.size(); ++i)
        if (same[i] != int(i)) sums[same[i]] += sums[i];
    std::vector<Vector3> normals(vertices.size());
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Vector3 sum = sums[same[i]];
        const float size = std::sqrt(Maths::Dot(sum, sum));
        // Vertices without a usable polygon get +z, so that callers needn't expect a zero normal.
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
