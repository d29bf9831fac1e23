// The picture that the window shows, left over what is drawn next: for so many frames in full, then fading. What changes
// behind it at once is a soft change to the eye.
#pragma once

namespace Afterimage {

void Keep(int frames, float fadeSeconds);

}  // namespace Afterimage
