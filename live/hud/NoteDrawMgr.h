// Draws all that moves on the lanes of a live: heads, lines between them, hold ribbons and the sparks of hits. There are no scene
// objects for it: each frame of the game requests the drawing again, and the last request stays on the screen.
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

// Outlines of a head: all that is visible of it, and its inside, which covers what lies behind. Both have the same number of
// corners, in pairs.
class NoteOutline : public Object {
    OBJECT(NoteOutline, void)
public:
    std::vector<Vector2> corners;  // from the head's middle
};

class NoteDrawMgr : public Shape {
    COMPONENT(NoteDrawMgr, Shape)
public:
    enum class Type {
        None, Small, Large, FlickUp, FlickLeft, FlickRight, Special, TimingLine,
        BoundEffect0, BoundEffect1, BoundEffect2, BoundEffect3, BoundEffect4, BoundEffect5, Hold, NUM
    };
    static Type ConvertNoteTypeToDrawType(int noteType);  // None for holds: their heads are notes of other types
    // Each design of the notes has its own pictures; their names end with this.
    static std::string_view DesignSuffix(NoteDesignType noteDesign, Connection::IdolType songType);

    // In opaque mode, heads are drawn without blending inside. It looks the same and is faster.
    void Initialize(const SpritePool& sprites, NoteDesignType noteDesign, Connection::IdolType songType, bool opaqueMode = false);

    void Begin();
    // Places are on the note layer. A larger z lies farther back, sparks lie behind the ribbons and these behind the heads.
    void Put(Type type, Vector3 pos, float xScale, float yScale, float alpha = 1);
    // A ribbon; across its texture go 0 to 1 from its left to its right, and along it 0 to 1.
    void PutMesh(std::span<const BatchVertex> vertices, std::span<const uint32_t> triangles);
    void End();

    Box WorldBounds() const override;
    void DrawPart(int part, Material& material, int pass) override;
    Material* PlainMaterial() const override;

private:
    struct Picture {  // a type's
        Asset<Sprite> sprite;
        Rect place;  // around its middle
        Rect coordinates;
        std::vector<Vector2> corners, inside;  // the latter of heads only
        Vector2 reach;  // of the corners
    };
    struct Request {
        Type type;
        float alpha;
        Vector3 pos;
        Vector2 scale;
        int order;
    };
    struct Run {  // with one texture, from that index on
        Texture* texture;
        size_t index;
    };
    struct Triangles {
        std::vector<BatchVertex> vertices;
        std::vector<uint32_t> indices;
        std::vector<Run> runs;

        void Reserve();
        void Clear();
        uint32_t AddCorners(const Request& request, const Picture& picture, std::span<const Vector2> corners);  // tells the first one's index
        void Fill(uint32_t first, size_t count);  // what lies between these corners
    };
    struct List : Triangles {
        std::vector<Request> requests;
    };
    void Build(List& list);
    bool IsAlone(const Request& head) const;
    void Draw(const Triangles& triangles, Material& material, int pass) const;

    std::array<Picture, size_t(Type::NUM)> pictures_;
    List sparks_, heads_;
    Triangles insides_;  // of heads that touch nothing else
    bool opaqueMode_ = false;
    int trials_ = 3;  // frames in which a head and a spark are drawn too small to be seen, as a device needs more time for the first ones
    std::vector<BatchVertex> ribbonVertices_;
    std::vector<uint32_t> ribbonTriangles_;
};

}  // namespace Ovra::Live
