/*
 * At each step, one point of a character is tested against the view of the camera that shows the
 * stage, and her shapes are switched on or off together. Without a camera or baseObj she is
 * hidden.
 */
#include "live/direction/CharacterCulling.h"

#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/draw/SkinnedShape.h"
#include "live/direction/CameraCtrl.h"

DESCRIBE(CharacterCulling, FIELDS(radius, baseObj, offset, rends))

bool CharacterCulling::IsInSight() const {
    const auto controller = Ovra::Live::CameraCtrl::camCtrl;
    Camera* camera = controller ? controller->curCam() : nullptr;
    if (!camera || !baseObj) return false;
    const Vector3 seen = camera->WorldToView(baseObj->place.PointToWorld(offset));
    return std::abs(seen.x) < 1 && std::abs(seen.y) < 1 && seen.z > 0;
}

void CharacterCulling::OnStep() {
    isVisible_ = IsInSight();
    for (const Ref<SkinnedShape>& shape : rends)
        if (shape) shape->SetEnabled(isVisible_);
}
