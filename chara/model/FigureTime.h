// The time that figures swing and bend by. A live holds it whenever its own stands still.
#pragma once

namespace Ovra::FigureTime {

inline bool isHeld = false;

}  // namespace Ovra::FigureTime
