/*
 * Turns the sprite to the drawing camera's rotation, then by zrot about its own z axis.
 */
#include "live/stage/BillboardForSprite.h"

#include "engine/core/Maths.h"

DESCRIBE(Ovra::Live::BillboardForSprite, FIELDS(zrot))

namespace Ovra::Live {

void BillboardForSprite::BeforeDrawnBy(Camera& camera) { Place().SetRotation(camera.Place().Rotation() * Maths::AngleAxis(zrot, {0, 0, 1})); }

}  // namespace Ovra::Live
