/*
 * Copies the shared texture to the camera's destination; on destruction it clears both statics and
 * disables the camera.
 */
#include "live/stage/BlitCamCtrl.h"

#include "engine/draw/Copy.h"

DESCRIBE(Ovra::Live::BlitCamCtrl)

namespace Ovra::Live {

void BlitCamCtrl::OnPicture(Camera&, Target&, Target* destination) {
    if (screenRT) CopyPicture(screenRT, destination);
}

void BlitCamCtrl::OnDestroyed() {
    screenRT = nullptr;
    if (cam) cam->SetEnabled(false);
    cam = nullptr;
}

}  // namespace Ovra::Live
