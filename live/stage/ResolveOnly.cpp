/*
 * Keeps a flag of DofLx set while enabled, and copies its ScreenRT to the screen after the camera.
 */
#include "live/stage/ResolveOnly.h"

#include "engine/draw/Copy.h"
#include "live/stage/DofLx.h"

DESCRIBE(Ovra::Live::ResolveOnly)

namespace Ovra::Live {

void ResolveOnly::OnEnabled() { DofLx::isActiveResolveCamera = true; }
void ResolveOnly::OnDisabled() { DofLx::isActiveResolveCamera = false; }
void ResolveOnly::AfterCamera(Camera&) { CopyPicture(DofLx::ScreenRT(), nullptr); }

}  // namespace Ovra::Live
