// Which variation of each story pose an idol uses.
#pragma once
#include <string>

#include "engine/core/OrderedMap.h"

namespace Ovra {

enum class CharacterCommuMotionCategory : int;

struct CommuPoseSet {
    CharacterCommuMotionCategory category = CharacterCommuMotionCategory(-1);
    std::string name;
    OrderedMap<std::string, std::string> variations;  // the keys are poses, such as "p05"
};

}  // namespace Ovra
