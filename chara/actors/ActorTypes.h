// Words in which actors are told about faces, eyes and walking.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra {

enum class CharacterExpressionID { Normal = 1, Max = 28 };  // FaceCtrl::facialMenu has the names, from 1 on

enum class CharacterEyeMode { None = -1, Blink, Open, Close, Num };
enum class CharacterLipMode {
    None = -1,
    LipSync,
    Mumble,  // talks by herself
    Open,
    Close,
    Corvault,  // opens as far as SetHoutLip says
    Num,
};
enum class CharacterEyeDirectionMode {
    None = -1,
    Off,       // straight ahead, or wherever the eyes were put last
    Interest,  // follows a thing
    OneShot,   // looks where a thing was
    Rate,      // a fixed direction
    Revert,    // on the way back to straight ahead
    Num,
};
ENUM_NAMES(CharacterEyeMode)
ENUM_NAMES(CharacterLipMode)

struct CharacterMoveOptions {
    enum class Type { None = -1, Walk, Run, Num };
    Type type = Type::Walk;
};

}  // namespace Ovra
