// Draws the heads of a live's notes, the lines between them, the ribbons of holds, and sparks. They have no scene objects: the game
// lists them between Begin and End. Until the next Begin, the same list is drawn in each frame.
#pragma once
#include <array>
#include <vector>

#include "engine/draw/Batch.h"
#include "engine/draw/Shape.h"
#include "session/GameModes.h"
#include "wire/Enums.h"

class Sprite;

namespace Ovra::Live {

class SpritePool;

// The outline of a head, or of its inside, which is opaque. Both have the same number of corners, in the same order.
class NoteOutline : public Object {
    OBJECT(NoteOutline, void)
public:
    std::vector<Vector2> corners;  // relative to the head's middle
};

class NoteDrawMgr : public Shape {
    COMPONENT(NoteDrawMgr, Shape)
public:
    enum class Type {
        None,
        Small,
        Large,
        FlickUp,
        FlickLeft,
        FlickRight,
        Special,
        TimingLine,
        BoundEffect0,
        BoundEffect1,
        BoundEffect2,
        BoundEffect3,
        BoundEffect4,
        BoundEffect5,
        Hold,
        NUM
    };
    static Type ConvertNoteTypeToDrawType(int noteType);  // None for holds: their heads are notes of other types
    // The suffix of the names of a design's pictures in the sprite pool, such as "3Pr" in "Target3Pr".
    static std::string_view DesignSuffix(NoteDesignType noteDesign, Connection::IdolType songType);

    // In opaque mode, the insides of heads are drawn without blending where that looks the same. It is faster.
    void Initialize(const SpritePool& sprites, NoteDesignType noteDesign, Connection::IdolType songType, bool opaqueMode = false);

    void Begin();
    // Positions are on the note layer. A larger z is farther back. Sparks are drawn first, then ribbons, then heads and the lines between them.
    void Put(Type type, Vector3 pos, float xScale, float yScale, float alpha = 1);
    // Adds the ribbon of a hold. Its texture coordinates go from 0 to 1 across it, from left to right, and from 0 to 1 along it.
    void PutMesh(std::span<const BatchVertex> vertices, std::span<const uint32_t> triangles);
    void End();

    Box WorldBounds() const override;
    void DrawPart(int part, Material& material, int pass) override;
    Material* PlainMaterial() const override;

private:
    struct Picture {  // how a Type is drawn
        Asset<Sprite> sprite;
        Rect place;  // the sprite's rectangle, relative to its pivot
        Rect coordinates;
        std::vector<Vector2> corners, inside;  // `inside`: only for heads that have outlines
        Vector2 reach;                         // largest distance of a corner from the middle, on each axis
    };
    struct Request {
        Type type;
        float alpha;
        Vector3 pos;
        Vector2 scale;
        int order;
    };
    struct Run {  // triangles with the same texture, which begin at `index`
        Texture* texture;
        size_t index;
    };
    struct Triangles {
        std::vector<BatchVertex> vertices;
        std::vector<uint32_t> indices;
        std::vector<Run> runs;

        void Reserve();
        void Clear();
        uint32_t AddCorners(const Request& request, const Picture& picture, std::span<const Vector2> corners);  // returns the first one's index
        void Fill(uint32_t first, size_t count);  // fills the polygon whose `count` corners begin at index `first`
    };
    struct List : Triangles {
        std::vector<Request> requests;
    };
    void Build(List& list);
    bool IsAlone(const Request& head) const;
    void Draw(const Triangles& triangles, Material& material, int pass) const;

    std::array<Picture, size_t(Type::NUM)> pictures_;
    List sparks_, heads_;
    Triangles insides_;  // the insides of heads for which IsAlone is true
    bool opaqueMode_ = false;
    int trials_ = 3;  // number of frames left in which an invisibly small head and spark are drawn, since a device draws its first ones slowly
    std::vector<BatchVertex> ribbonVertices_;
    std::vector<uint32_t> ribbonTriangles_;
};

}  // namespace Ovra::Live
