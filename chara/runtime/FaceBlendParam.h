// The blend shape weights of each idol's expressions.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

namespace Ovra {

// One expression: weights of the face's blend shapes, in percent. Indices 0 to 13 are for the mouth, 14 to 31 for the eyes. Index 32
// is the size of the textures on the eyes, in percent.
struct MeshBlendParam {
    RECORD(MeshBlendParam)
    static constexpr int MouthShapes = 14, EyeShapes = 18, EyeSize = 32, Count = 33;
    std::array<float, Count> param32open{}, param32close{};  // weights with the mouth or the eyes open, and with them closed
};

// The expressions of one idol.
struct FaceBlendParam {
    RECORD(FaceBlendParam)
    static constexpr int Expressions = 28;
    std::string cid;  // idol code
    std::array<MeshBlendParam, Expressions> expressions;

    // Reads the table from text: [{"id": code, "face": [{"index": 1 to 28, "open": [...], "close": [...]}]}]. Throws if the text is invalid.
    static std::vector<FaceBlendParam> BlendParamLoad(std::string_view json);
};

namespace Live {
// The table, stored as an object in a bundle.
class FaceScrObj : public Object {
    OBJECT(FaceScrObj, void)
public:
    std::vector<FaceBlendParam> charaParams;
};
}  // namespace Live

}  // namespace Ovra
