// Shows a copy of the latest picture in front of the next ones: for some frames opaque, then fading out. This hides an
// abrupt change.
#pragma once

namespace Afterimage {

void Keep(int frames, float fadeSeconds);

}  // namespace Afterimage
