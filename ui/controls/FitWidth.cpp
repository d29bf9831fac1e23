#include "ui/controls/FitWidth.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/draw/Screen.h"

namespace Ovra {

static void Fit(SceneObject& area, bool isFilled) {
    const float scale = std::min(Screen::Width() / Screen::UnitsWide, 1.0f);
    const float beside = std::max(Screen::Width() - Screen::UnitsWide, 0.0f);
    Rectangle& rect = *area.place.Rect();
    const Vector2 more = Vector2(rect.Width(), isFilled ? rect.Height() : 0) * (1 / scale - 1);
    rect.SetSizeDelta(rect.SizeDelta() + more - Vector2(beside, 0));
    area.place.SetLocalScale({scale, scale, 1});
}

void FitWidth(SceneObject& area) { Fit(area, true); }
void FitScreen(SceneObject& area) { Fit(area, false); }
void FitNarrow(SceneObject& area) {
    if (Screen::Width() < Screen::UnitsWide) FitWidth(area);
}

}  // namespace Ovra
