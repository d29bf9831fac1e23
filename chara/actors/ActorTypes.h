// Enumerations for faces, eyes and walking of actors.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra {

enum class CharacterExpressionID { Normal = 1, Max = 28 };  // names are in FaceCtrl::facialMenu, counted from 1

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
    Off,       // straight ahead, or at the last point set
    Interest,  // follows a thing
    OneShot,   // looks where a thing was
    Rate,      // a fixed direction
    Revert,    // returning to straight ahead
    Num,
};
ENUM_NAMES(CharacterEyeMode)
ENUM_NAMES(CharacterLipMode)

struct CharacterMoveOptions {
    enum class Type { None = -1, Walk, Run, Num };
    Type type = Type::Walk;
};

}  // namespace Ovra
