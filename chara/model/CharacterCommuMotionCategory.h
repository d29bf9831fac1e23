// The temper in which an idol moves.
#pragma once

namespace Ovra {

enum class CharacterCommuMotionCategory { None = -1, Cute, Cool, Passion, Num };

}  // namespace Ovra
