/*
 * Gives a rectangle a size scaled by the length of one chosen side of its canvas, whenever
 * UpdateRect runs.
 */
#include "live/hud/SizeAdjuster.h"

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Canvas.h"

namespace Ovra::Live {

void SizeAdjuster::UpdateRect() {
    const Canvas* canvas = Canvas::Of(*Host());
    if (!IsRunning() || type == AdjustType::None || !canvas) return;
    const Rectangle& whole = *canvas->Place().Rect();
    // One factor serves both sides, so the proportions stay: a canvas 1080 wide with baseSize 720
    // gives 1.5.
    const float factor = (type == AdjustType::Width ? whole.Width() : whole.Height()) / baseSize;
    Place().MakeRect().SetSizeDelta({width * factor, height * factor});
}

DESCRIBE_ENUM(SizeAdjuster::AdjustType, None, Width, Height)

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::SizeAdjuster, FIELDS(type, baseSize, width, height), HANDLERS(UpdateRect))
