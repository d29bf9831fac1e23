#pragma once
#include "engine/core/Fields.h"

namespace Ovra {

enum class CharacterExpressionID { Normal = 1, Max = 28 };  // an id's name is FaceCtrl::facialMenu[id - 1]

enum class CharacterEyeMode { None = -1, Blink, Open, Close, Num };
enum class CharacterLipMode {
    None = -1,
    LipSync,
    Mumble,  // the lips move as if she talked
    Open,
    Close,
    Corvault,  // the mouth opens as far as SetHoutLip says
    Num,
};
enum class CharacterEyeDirectionMode {
    None = -1,
    Off,       // no target: straight ahead, apart from random glances
    Interest,  // follows a target
    OneShot,   // looks in the direction where the target was when SetEyeTargetOneShot was called
    Rate,      // a fixed direction, apart from random glances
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
