/*
 * Scales an area down on screens narrower than 16:9 and narrows it on wider ones.
 */
#include "frame/views/FitWidth.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/draw/Screen.h"

namespace Ovra {

void FitWidth(SceneObject& area) {
    constexpr float width = Screen::UnitsHigh * 16 / 9;
    const float scale = std::min(Screen::Width() / width, 1.0f);
    const float beside = std::max(Screen::Width() - width, 0.0f);
    Rectangle& rect = *area.place.Rect();
    // At 4:3 the scale is 0.75, so the area grows by 1 / 0.75 - 1, a third, and covers the same
    // space once scaled.
    rect.SetSizeDelta(rect.SizeDelta() + Vector2(rect.Width(), rect.Height()) * (1 / scale - 1) - Vector2(beside, 0));
    area.place.SetLocalScale({scale, scale, 1});
}

}  // namespace Ovra
