// Moves the vertices of skinned shapes on the device. Only engine/draw uses it.
#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/Vector.h"

class SkinnedShape;
struct View;

// What one shape's skinning needs from frame to frame.
struct Skin {
    std::vector<Matrix> poses;
    uint32_t input = 0, output = 0, buffer = 0;  // arrays read and drawn, and the moved vertices
    uint32_t blended = 0;                        // the vertices read, where blend shapes move them first
    uint32_t blendedVersion = 0;                 // of the mesh's data in it
    std::vector<float> blendedBy;                // the blend shapes' weights in it
    size_t vertices = 0;
    bool isCoarse = false;  // only the vertices of the mesh's coarse form are moved
    uint64_t mesh = 0;
    uint32_t meshVersion = 0;
    uint64_t turn = 0;  // in which it was skinned last
    ~Skin();
};

class Skinning {
public:
    static void Begin();  // bones may have moved since
    static void SkinSeen(uint64_t frame, std::span<const View> views);  // all at once
    static bool Ensure(SkinnedShape& shape);

    static void Add(SkinnedShape& shape);
    static void Remove(SkinnedShape& shape);

private:
    static bool Prepare(SkinnedShape& shape, bool isCoarse);
    static void Run();
};
