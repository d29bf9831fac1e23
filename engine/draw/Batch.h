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
    Batch();
    ~Batch();
    Batch(const Batch&) = delete;
    Batch& operator=(const Batch&) = delete;

    void Clear();

    // Later ones lie over earlier ones. Those with one texture and material that don't overlap what lies between
    // them go out together. Without material the plain one for elements; its "_MainTex" shows the texture.
    // Triangles index into these vertices.
    void Add(std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles, Texture* texture,
             Material* material = nullptr);
    // Quads: four vertices each, in order around.
    void AddQuads(std::span<const BatchVertex> vertices, Texture* texture, Material* material = nullptr);
    // A sprite, particles or a mesh that stands in the canvas's tree.
    void AddShape(Shape& shape);

    // Between these two calls only what lies inside is kept. Nested ones cut together.
    void PushClip(const ClipRectangle& rectangle);
    void PopClip();

    // Between these two calls only what lies where the shape is at least half covered is drawn. The shape itself
    // is not shown: add it as an element too if it should be.
    void PushMask(std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles, Texture* texture);
    void PopMask();

    // With the view that is set. Depth is tested, not written, when asked for.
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
    };
    struct Draw_ {
        enum class Kind : uint8_t { Elements, Shape, MaskOn, MaskOff } kind;
        uint8_t masks;  // nesting depth
        Ref<Texture> texture;
        Ref<Material> material;
        Ref<Shape> shape;
        Area area;
        uint32_t first = 0, count = 0;  // of the merged triangles
        uint32_t chain = 0, chainEnd = 0;
        const void* textureKey = nullptr;
        const void* materialKey = nullptr;
    };
    std::vector<BatchVertex> vertices_;
    std::vector<Draw_> draws_;
    std::vector<Plane> planes_;
    struct Device;
    Device* device_ = nullptr;
};
