// Flat pictures in their order, merged into few draws. A canvas fills one when something in it has changed,
// and draws it in every frame.
#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Vector.h"

class Material;
class Shape;
class Target;
class Texture;

struct BatchVertex {
    Vector3 position;  // in the canvas's space
    Color32 color{255, 255, 255, 255};
    Vector2 coordinate;
};

// Four corners in order around a rectangle, in the canvas's space; what lies outside its sides is cut off.
struct ClipRectangle {
    Vector3 corners[4];
};

class Batch {
public:
    Batch() = default;
    ~Batch();
    Batch(const Batch&) = delete;
    Batch& operator=(const Batch&) = delete;

    void Clear();

    // Later ones lie over earlier ones. Those with one texture and material that don't overlap what lies between
    // them go out together. Without texture, white; without material, the plain one for elements, and "_MainTex"
    // of any other shows the texture. Triangles index into these vertices.
    void Add(std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles, Texture* texture, Material* material = nullptr);
    // Four vertices each, in order around.
    void AddQuads(std::span<const BatchVertex> vertices, Texture* texture, Material* material = nullptr);
    // A sprite, particles or a mesh that stands in the canvas's tree. It is drawn as it is by then.
    void AddShape(Shape& shape);

    // Between these two calls only what lies inside is kept. Nested ones cut together.
    void PushClip(const ClipRectangle& rectangle);
    void PopClip();

    // Between these two calls only what lies inside the shape is drawn, with its soft edges (of pictures with several
    // samples: where it is at least half covered). The shape itself is not shown: add it as an element too if it should be. Four levels at most; deeper ones don't cut.
    void PushMask(std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles, Texture* texture);
    void PopMask();

    // With the view that is set. Elements of a canvas in the 3D world are tested against depth.
    void Draw(const Matrix& toWorld, bool testsDepth = false);

    size_t DrawCount() const { return draws_.size(); }
    size_t VertexCount() const { return vertices_.size(); }

private:
    struct Plane {
        Vector3 normal;
        float distance;
    };
    struct Area {
        Vector2 min, max;
        bool Meets(const Area& o) const {
            return (min.x < o.max.x) & (o.min.x < max.x) & (min.y < o.max.y) & (o.min.y < max.y);
        }
    };
    struct Areas {  // of some elements of an item
        Area areas[16];
        uint32_t count, next;
    };
    enum class Kind : uint8_t { Elements, Shape, Mark, Unmark };
    struct Item {
        Kind kind;
        uint8_t masks;             // how many it lies in
        Ref<Texture> texture;
        Ref<Material> material;    // none: the plain one
        bool hasMaterial;
        Ref<Shape> shape;
        Area area;                 // around all of it
        uint32_t areas;            // the last of its chain
        uint32_t first, count;     // of the ordered triangles
    };
    struct Piece {
        uint32_t item, first, count;  // of the triangles as they came
    };

    struct Opaque {  // a rectangle that nothing shines through
        Area area;
        uint32_t item;
    };

    static Area AreaOf(std::span<const BatchVertex> vertices, bool& isFlat);
    bool Meets(const Item& item, const Area& area) const;
    void Cover(Item& item, const Area& area);
    uint32_t ItemFor(Kind kind, Texture* texture, Material* material, const Area& area);
    void Append(uint32_t item, std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles);
    bool Cut(std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles);
    void AddItem(Kind kind, std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles, Texture* texture, Material* material);
    void Send();
    size_t FirstSeen(const Matrix& toWorld) const;
    void DrawItem(const Item& triangles, Material& material, const Matrix& toWorld);
    Target* CopyBehind(const Item& mask, const Matrix& toWorld) const;

    std::vector<BatchVertex> vertices_, cutVertices_;
    std::vector<uint32_t> triangles_, ordered_;
    std::vector<uint16_t> cutTriangles_, quadTriangles_;
    std::vector<Item> draws_;
    std::vector<Areas> areas_;
    std::vector<Opaque> opaque_;
    std::vector<Piece> pieces_;
    std::vector<Plane> planes_;
    std::vector<uint32_t> masks_;  // the items that opened them
    int ignoredMasks_ = 0;
    bool isSent_ = false;
    uint32_t vertexBuffer_ = 0, indexBuffer_ = 0, array_ = 0;
};
