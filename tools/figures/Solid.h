// Polygon meshes from which figures are modelled. All data of a vertex are kept or interpolated by every operation: skinning
// weights, colours, and the moves to slighter and fuller figures.
#pragma once
#include <array>
#include <functional>
#include <vector>

#include "engine/core/Maths.h"

namespace Figures {

// Shares of bones, largest first after Trim.
struct Weights {
    std::array<uint8_t, 8> bones{};
    std::array<float, 8> shares{};

    Weights() = default;
    Weights(int bone) { Add(bone, 1); }
    Weights(std::initializer_list<std::pair<int, float>> list) {
        for (auto [bone, share] : list) Add(bone, share);
    }
    void Add(int bone, float share);
    void Add(const Weights& other, float share);
    void Trim(size_t count = 4);  // drops the smallest, the rest sums to 1
};

struct Vertex {
    Vector3 at;
    Vector3 slight, full;        // moves toward a slighter and a fuller figure
    Color color{1, 1, 1, 1};     // alpha scales the outline
    Vector3 bare;                // on the body that it was cut from; zero: on none
    Vector2 place;               // on the texture
    Vector3 normal;              // zero: as the surface lies
    Vector3 across;              // on the edge of a drawn line: from its middle to here
    float along = 0;             // down the limb that it belongs to, in metres; the body has negative numbers
    float round = 0;             // 0..1 around it
    Weights weights;

    Vertex() = default;
    explicit Vertex(Vector3 at, Weights weights = {}) : at(at), weights(weights) {}
    void Add(const Vertex& other, float share);
    static Vertex None();        // all zeros, to add to
};
Vertex Mix(const Vertex& a, const Vertex& b, float t);

// Triangles repeat their last corner.
struct Polygon {
    std::array<int, 4> corners;
    int material = 0;
    bool IsTriangle() const { return corners[2] == corners[3]; }
};

class Solid {
public:
    std::vector<Vertex> vertices;
    std::vector<Polygon> polygons;

    int Add(const Vertex& vertex) { return vertices.push_back(vertex), int(vertices.size()) - 1; }
    void Quad(int a, int b, int c, int d, int material = 0) { polygons.push_back({{a, b, c, d}, material}); }
    void Triangle(int a, int b, int c, int material = 0) { polygons.push_back({{a, b, c, c}, material}); }
    // Quads between two rows of vertices; closed rows meet their own start.
    void Bridge(const std::vector<int>& lower, const std::vector<int>& upper, bool isClosed, int material = 0);
    void Cap(const std::vector<int>& ring, bool isFlipped, int material = 0);  // a fan around its middle
    void Append(const Solid& other);

    void Each(const std::function<void(Vertex&)>& change) { for (Vertex& vertex : vertices) change(vertex); }
    void SetMaterial(int material) { for (Polygon& polygon : polygons) polygon.material = material; }
    void Flip();

    // Subdivides and smooths once. Open edges keep their height and are smoothed along themselves. An edge is only divided if it
    // bends; `bends` gets its ends and its middle at their new places.
    using Bends = std::function<bool(const Vertex& from, const Vertex& middle, const Vertex& to)>;
    Solid Subdivided(const Bends& bends) const;
    // Keeps the part where the field is above 0, cut exactly along its border.
    Solid Cut(const std::function<float(const Vertex&)>& field) const;
    // Moves all vertices outward along their normals.
    void Inflate(const std::function<float(const Vertex&)>& by);
    // Gives open edges a thickness: a rim that turns inward. If told where, only there.
    void AddRims(float depth, const std::function<bool(int corner)>& where = {});
    void DropUnused();

    std::vector<int> Places() const;  // for each vertex the first one at its place
    // As the surface lies; corners at one place share theirs.
    std::vector<Vector3> SurfaceNormals() const;
    // The vertices' own, where they have some.
    std::vector<Vector3> Normals() const { return Normals(SurfaceNormals()); }
    std::vector<Vector3> Normals(std::vector<Vector3> surface) const;
};

}  // namespace Figures
