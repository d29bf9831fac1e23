/*
 * Stretches the panel over its parent, clears its placement, and then gives it the size of the
 * canvas.
 */
#include "live/hud/CanvasFitter.h"

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Canvas.h"

namespace Ovra::Live {

void CanvasFitter::UpdateRect() {
    if (!IsRunning()) return;
    Placement& place = Place();
    Rectangle& rect = place.MakeRect();
    rect.SetAnchors({0, 0}, {1, 1});
    rect.SetPivot({0.5f, 0.5f});
    rect.SetAnchoredPosition({0, 0});
    rect.SetSizeDelta({0, 0});
    place.SetLocalRotation({});
    place.SetLocalScale({1, 1, 1});
    // Comes last, because the parent may differ in size from the canvas.
    if (const Canvas* canvas = Canvas::Of(*Host())) rect.SetSize(canvas->Place().Rect()->Size());
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::CanvasFitter)
