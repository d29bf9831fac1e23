// Polygon meshes from which figures are modelled. Operations keep or interpolate the vertices' skinning weights, colours,
// and offsets for slighter and fuller figures. Dividing.cpp subdivides and cuts them.
#pragma once
#include <array>
#include <functional>
#include <stdexcept>
#include <vector>

#include "tools/shared/UnitVector.h"

namespace tools::figures {

// Skinning weights: how much each bone moves a vertex. After Trim, the largest comes first.
struct Weights {
    std::array<uint8_t, 8> bones{};
    std::array<float, 8> shares{};

    Weights() = default;
    Weights(int bone) { Add(bone, 1); }
    Weights(std::initializer_list<std::pair<Weights, float>> list) {
        for (const auto& [part, share] : list) Add(part, share);
    }
    void Add(int bone, float share);
    void Add(const Weights& other, float share);
    void Trim(size_t count = 4);  // keeps the `count` largest, scaled to a sum of 1
};

struct Vertex {
    Vector3 at;
    Vector3 slight, full;     // offsets that make the figure slighter and fuller
    Color color{1, 1, 1, 1};  // alpha scales the width of the outline
    Vector3 bare;             // its position on the body's surface, if it was cut from there; else zero
    Vector2 uv;               // texture coordinates
    Vector3 normal;           // zero: computed from the polygons
    // On a drawn line, such as a brow: from the line's middle to this vertex, which is on its edge. On a flower: from its middle
    Vector3 across;
    float onBody = 0;       // where on the body it is: see Body.h
    float inside = 0;       // on a piece of clothes: how far it is from the edge
    int layer = 0;          // of clothes, counted from the skin, which is 0: see Outfit::BeginLayer
    bool isLining = false;  // it is on the inner side of cloth
    Weights weights;

    Vertex() = default;
    explicit Vertex(Vector3 at, Weights weights = {}, float onBody = 0) : at(at), onBody(onBody), weights(weights) {}
    Vertex& Paint(const Color& tone, float outline) { return color = tone, color.a = outline, *this; }
    void Add(const Vertex& other, float share);
    static Vertex None();  // all zeros: the start of a sum
};
Vertex Mix(const Vertex& a, const Vertex& b, float t);

// A quad or a triangle. Triangles repeat their last corner.
struct Polygon {
    std::array<int, 4> corners;
    int material = 0;
    bool IsTriangle() const { return corners[2] == corners[3]; }
    int Count() const { return IsTriangle() ? 3 : 4; }
};

class Solid {
public:
    enum Rows { Open, Closed };  // closed rows are rings
    enum End { First, Last };    // which ring of a tube

    std::vector<Vertex> vertices;
    std::vector<Polygon> polygons;

    int Add(const Vertex& vertex) { return CheckSize(), vertices.push_back(vertex), int(vertices.size()) - 1; }
    void Quad(int a, int b, int c, int d, int material = 0) { polygons.push_back({{a, b, c, d}, material}); }
    void Triangle(int a, int b, int c, int material = 0) { polygons.push_back({{a, b, c, c}, material}); }
    // Adds quads between two rows of vertices. Returns the number of the first quad, which lies between the first two vertices of
    // each row: the others follow it in the order of the rows.
    size_t Bridge(const std::vector<int>& lower, const std::vector<int>& upper, Rows kind, int material = 0);
    // Adds rows of vertices with quads between them. Returns the numbers of the vertices: [row][column]
    template <class Make>
    std::vector<std::vector<int>> AddRows(int rows, int columns, Rows kind, int material, const Make& vertexAt) {
        std::vector<std::vector<int>> added(rows, std::vector<int>(columns));
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) added[row][column] = Add(vertexAt(row, column));
            if (row) Bridge(added[row - 1], added[row], kind, material);
        }
        return added;
    }
    void Cap(const std::vector<int>& ring, End end, int material = 0);  // closes it with triangles around its middle
    void Append(const Solid& other);

    void SetMaterial(int material) {
        for (Polygon& polygon : polygons) polygon.material = material;
    }
    void Flip();
    // Turns the surface over if it is inside out: if it faces away from `out` at this corner, or at most corners.
    void Face(size_t corner, Vector3 out) {
        if (Maths::Dot(SurfaceNormals()[corner], out) < 0) Flip();
    }
    void Face(const std::function<Vector3(size_t corner)>& out);

    // Subdivides and smooths once. Open edges are smoothed only along themselves. An edge is only divided if `bends`
    // returns true for its ends and its middle at their new positions.
    using Bends = std::function<bool(const Vertex& from, const Vertex& middle, const Vertex& to)>;
    Solid Subdivided(const Bends& bends) const;
    // Keeps the part where the field is above 0, and cuts polygons along its border. Of a vertex, the field may use `at`, `bare`, `onBody` and
    // `inside`.
    Solid Cut(const std::function<float(const Vertex&)>& field) const;
    // Moves each vertex outward along its normal, by the metres that `by` returns.
    void Inflate(const std::function<float(const Vertex&)>& by);
    // Makes cloth look thick: adds a rim, turned inward, to its open edges. With `where`, only to edges for which it is true at one end or both.
    void AddRims(float depth, const std::function<bool(int corner)>& where = {});
    void DropUnused();

    std::vector<int> Welds() const;  // for each vertex, the index of the first one at the same position
    // Normals computed from the polygons around each vertex. Vertices at the same position have the same normal.
    std::vector<Vector3> SurfaceNormals() const;
    // The vertices' own normals, where they have some, else those of the surface.
    std::vector<Vector3> Normals() const { return Normals(SurfaceNormals()); }
    std::vector<Vector3> Normals(std::vector<Vector3> surface) const;

private:
    void CheckSize() const {  // a mistake in a text, such as a ball with 10000 sides, could fill the memory
        if (vertices.size() > 1'000'000) throw std::runtime_error("this has more than a million corners");
    }
};

}  // namespace tools::figures
