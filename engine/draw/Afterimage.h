// Keeps the window's last picture over what is drawn next: for so many frames in full, then fading. So an abrupt change
// behind it looks soft.
#pragma once

namespace Afterimage {

void Keep(int frames, float fadeSeconds);

}  // namespace Afterimage
