#include "frame/views/FitWidth.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/draw/Screen.h"

namespace Ovra {

void FitWidth(SceneObject& area) {
    const float scale = std::min(Screen::Width() / (Screen::UnitsHigh * 16 / 9), 1.0f);
    Rectangle& rect = *area.place.Rect();
    rect.SetSizeDelta(rect.SizeDelta() + Vector2(rect.Width(), rect.Height()) * (1 / scale - 1));
    area.place.SetLocalScale({scale, scale, 1});
}

}  // namespace Ovra
