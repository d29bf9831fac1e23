// Call this before all rows of a list change: the screen then fades from the old rows to the new ones.
#pragma once
#include "engine/draw/Afterimage.h"

namespace Ovra {

inline void FadeFromLastList() { Afterimage::Keep(0, 0.15f); }

}  // namespace Ovra
