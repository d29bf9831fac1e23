// One pass of a shader with one set of keywords, compiled for the device.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/NameId.h"
#include "engine/core/Vector.h"

class Shader;

struct ShaderProgram {
    struct TextureSlot {
        int property;  // index in Shader::Properties()
        int info;      // location of the uniform with 1 / width, 1 / height, and 1 if the texture's colours are multiplied by alpha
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
    uint32_t name = 0;  // 0 if it didn't compile
    int toWorld = -1, tint = -1;
    bool hasValues = false, readsTime = false;
    Matrix sentToWorld;
    Color sentTint{-1, 0, 0, 0};
    bool isWorldSent = false;
    std::vector<TextureSlot> textures;  // in the order of their texture units
    std::vector<GlobalSlot> globals;
};

// The binding points of the uniform blocks.
enum UniformBlock : uint8_t { ViewBlock, ValuesBlock };

namespace ShaderGlobals {
uint32_t Version();  // grows with every change
}
