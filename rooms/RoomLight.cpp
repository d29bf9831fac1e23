/*
 * Sends a room's light colour to the shared GlobalColorCtrl, depending on whether the camera found
 * at start is running.
 */
#include "rooms/RoomLight.h"

#include "chara/model/GlobalColorCtrl.h"
#include "engine/draw/Camera.h"

namespace Ovra {

namespace {

void Shine(const Color& color) {
    const auto colors = Live::GlobalColorCtrl::gcol;
    if (!colors) return;
    colors->SetLumethColor(color);
    colors->ApplyColor();
}

}  // namespace

void RoomLight::OnStart() { camera_ = Host()->GetBelow<Camera>(); }

void RoomLight::OnStep() {
    if (std::exchange(shines_, camera_ && camera_->IsRunning()) != shines_ && shines_) Shine(idols);
}

void RoomLight::OnDestroyed() {
    // A light that isn't shining leaves the shared colours alone, because another room's light may
    // have set them.
    if (shines_) Shine(Live::GlobalColorCtrl::Grey);
}

}  // namespace Ovra

DESCRIBE(Ovra::RoomLight, FIELDS(idols))
