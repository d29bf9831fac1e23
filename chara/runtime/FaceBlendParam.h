// The blend shape weights of each idol's expressions.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

namespace Ovra {

// One expression: weights of the face's blend shapes in percent. 0 to 13 shape the mouth, 14 to 31 the eyes; 32 is the size
// of the eyes' pictures in percent.
struct MeshBlendParam {
    RECORD(MeshBlendParam)
    static constexpr int MouthShapes = 14, EyeShapes = 18, EyeSize = 32, Count = 33;
    std::array<float, Count> param32open{}, param32close{};  // with the mouth or the eyes open, and closed
};

// One idol.
struct FaceBlendParam {
    RECORD(FaceBlendParam)
    static constexpr int Expressions = 28;
    std::string cid;  // idol code
    std::array<MeshBlendParam, Expressions> expressions;

    // The table as text: [{"id": code, "face": [{"index": 1 to 28, "open": [...], "close": [...]}]}].
    // Raises an error when anything in it is wrong.
    static std::vector<FaceBlendParam> BlendParamLoad(std::string_view json);
};

namespace Live {
// The table of a data bundle.
class FaceScrObj : public Object {
    OBJECT(FaceScrObj, void)
public:
    std::vector<FaceBlendParam> charaParams;
};
}  // namespace Live

}  // namespace Ovra
