// The clock for swaying hair, cloth and helper bones. A live stops it while the live is paused.
#pragma once

namespace Ovra::FigureTime {

inline bool isHeld = false;

}  // namespace Ovra::FigureTime
