// While isHeld is true, hair, cloth and helper bones aren't updated automatically. A live sets it while its song isn't running.
#pragma once

namespace Ovra::FigureTime {

inline bool isHeld = false;

}  // namespace Ovra::FigureTime
