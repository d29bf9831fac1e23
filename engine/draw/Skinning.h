// Moves the vertices of skinned shapes on the device. Only engine/draw uses it.
#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/Vector.h"

class SkinnedShape;
struct View;

// A shape's skinning data, which is kept from frame to frame.
struct Skin {
    std::vector<Matrix> poses;
    uint32_t input = 0, output = 0, buffer = 0;  // input, output: vertex arrays to read from and to draw; buffer: the moved vertices
    uint32_t blended = 0;                        // buffer of the vertices after the blend shapes, before the bones; 0 without blend shapes
    uint32_t blendedVersion = 0;                 // version of the mesh's data in `blended`
    std::vector<float> blendedBy;                // the blend weights for which `blended` was made
    size_t vertices = 0;
    bool isCoarse = false;  // only the vertices of the mesh's coarse form are moved
    uint64_t mesh = 0;
    uint32_t meshVersion = 0;
    uint64_t turn = 0;  // the turn in which it was skinned last; see Skinning::Begin
    ~Skin();
};

class Skinning {
public:
    static void Begin();  // begins a new turn: bones may have moved, so shapes are skinned again
    // Skins the shapes seen in this frame, in coarse form if small in all `views`.
    static void SkinSeen(uint64_t frame, std::span<const View> views);
    static bool Ensure(SkinnedShape& shape);

    static void Add(SkinnedShape& shape);
    static void Remove(SkinnedShape& shape);

private:
    static bool Prepare(SkinnedShape& shape, bool isCoarse);
    static void Run();
};
