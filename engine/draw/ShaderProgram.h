// One pass of a shader with one choice of keywords, as the device runs it.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/NameId.h"
#include "engine/core/Vector.h"

class Shader;

struct ShaderProgram {
    struct TextureSlot {
        int property;      // its place in the shader's list
        int info;          // location of its size and kind
        Vector4 sentInfo;
    };
    struct GlobalSlot {
        NameId name;
        int location;
        uint32_t sentVersion;
    };

    ShaderProgram(const Shader& shader, int pass, uint32_t keywords);
    ~ShaderProgram();
    ShaderProgram(const ShaderProgram&) = delete;

    int pass;
    uint32_t keywords;
    uint32_t name = 0;  // 0 when the device has refused it
    int toWorld = -1, tint = -1;
    bool hasValues = false, readsTime = false;
    Matrix sentToWorld;
    Color sentTint{-1, 0, 0, 0};
    bool isWorldSent = false;
    std::vector<TextureSlot> textures;  // in the order of their units
    std::vector<GlobalSlot> globals;
};

// The places of blocks of values.
enum UniformBlock : uint8_t { ViewBlock, ValuesBlock };

namespace ShaderGlobals {
uint32_t Version();  // grows with every change
}
