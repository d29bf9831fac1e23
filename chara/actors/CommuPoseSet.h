// Which variation of each story pose an idol takes.
#pragma once
#include <string>

#include "engine/core/OrderedMap.h"

namespace Ovra {

enum class CharacterCommuMotionCategory : int;

struct CommuPoseSet {
    CharacterCommuMotionCategory category = CharacterCommuMotionCategory(-1);
    std::string name;
    OrderedMap<std::string, std::string> variations;  // by pose
};

}  // namespace Ovra
