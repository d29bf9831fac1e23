// Merges the elements of a canvas (class Element) into few draw calls. The canvas refills its batch only after a change.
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

// Four corners in order around a rectangle, in the canvas's space.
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

    // Adds an element in front of the earlier ones. It shares the draw call of a recent one with the same texture and material,
    // if no shape, no mask and no overlapping element comes between them. Without a texture it uses a white one, without a material
    // the shader Engine/Element. The texture replaces the material's "_MainTex". `triangles` are indices into `vertices`.
    void Add(std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles, Texture* texture, Material* material = nullptr);
    // Adds quads. Each has four vertices, in order around its edge.
    void AddQuads(std::span<const BatchVertex> vertices, Texture* texture, Material* material = nullptr);
    // Adds a shape of the canvas's tree, such as a sprite or particles. Each Draw shows its state at that time.
    void AddShape(Shape& shape);

    // Elements added between these two calls are cut off outside the rectangle. Nested rectangles all apply.
    void PushClip(const ClipRectangle& rectangle);
    void PopClip();

    // What is added between these two calls is drawn only inside the mask. The mask's edges are soft, but hard in targets with
    // several samples per pixel. The mask itself isn't drawn. A mask inside four others has no effect.
    void PushMask(std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles, Texture* texture);
    void PopMask();

    // Uses the current view. `testsDepth` is for canvases that cameras draw, since other objects can hide these.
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
        bool Meets(const Area& o) const { return (min.x < o.max.x) & (o.min.x < max.x) & (min.y < o.max.y) & (o.min.y < max.y); }
    };
    struct Areas {  // the areas of up to 16 elements of an Item; `next` is the index of the Areas with its earlier elements
        Area areas[16];
        uint32_t count, next;
    };
    enum class Kind : uint8_t { Elements, Shape, Mark, Unmark };
    struct Item {  // merged elements, a shape, or the start or end of a mask
        Kind kind;
        uint8_t masks;  // number of masks around it
        Ref<Texture> texture;
        Ref<Material> material;
        bool hasMaterial;  // whether merged elements have their own material; if not, the shader Engine/Element draws them
        Ref<Shape> shape;
        Area area;              // around all its elements
        uint32_t areas;         // index of its latest Areas
        uint32_t first, count;  // its range in the index buffer; for Unmark, see PopMask
    };
    struct Piece {
        uint32_t item, first, count;  // `first` and `count` are a range in triangles_
    };

    struct Opaque {  // an opaque rectangle, which hides what lies behind it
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
    std::vector<uint32_t> masks_;  // indices of the open masks' items
    int ignoredMasks_ = 0;
    bool isSent_ = false;
    uint32_t vertexBuffer_ = 0, indexBuffer_ = 0, array_ = 0;
};
