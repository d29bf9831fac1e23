// An idol's category, which selects her motions.
#pragma once

namespace Ovra {

enum class CharacterCommuMotionCategory { None = -1, Cute, Cool, Passion, Num };

}  // namespace Ovra
