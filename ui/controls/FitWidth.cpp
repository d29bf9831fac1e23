/*
 * Scales an area down on screens narrower than Screen::UnitsWide, and repeats this at each change
 * of the screen.
 */
#include "ui/controls/FitWidth.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/draw/Screen.h"

namespace Ovra {
namespace {

enum class Fitted { Width, Screen, Narrow };

void Fit(SceneObject& area, Vector2 margins, Fitted how) {
    const float scale = std::min(Screen::Width() / Screen::UnitsWide, 1.0f);
    const float beside = how == Fitted::Narrow ? 0 : std::max(Screen::Width() - Screen::UnitsWide, 0.0f);
    Rectangle& rect = *area.place.Rect();
    // Undoes the previous correction first, so that Width and Height below are measured with the
    // plain margins.
    rect.SetSizeDelta(margins);
    // At three quarters of the full width, scale is 0.75 and 1 / scale - 1 is a third: the area
    // grows by a third, then shrinks to its old size on the screen.
    const Vector2 more = Vector2(rect.Width(), how == Fitted::Screen ? 0 : rect.Height()) * (1 / scale - 1);
    rect.SetSizeDelta(margins + more - Vector2(beside, 0));
    area.place.SetLocalScale({scale, scale, 1});
}

void KeepFitting(SceneObject& area, Fitted how) {
    // Copies the margins before the first Fit overwrites them; otherwise the corrections would add
    // up.
    const auto fit = [&area, margins = area.place.Rect()->SizeDelta(), how] { Fit(area, margins, how); };
    fit();
    Screen::Changed().Add(&area, fit);
}

}  // namespace

void FitWidth(SceneObject& area) { KeepFitting(area, Fitted::Width); }
void FitScreen(SceneObject& area) { KeepFitting(area, Fitted::Screen); }
void FitNarrow(SceneObject& area) { KeepFitting(area, Fitted::Narrow); }

void KeepScale(SceneObject& object, std::function<float()> scale) {
    const auto set = [&object, scale = std::move(scale)] {
        const float now = scale();
        object.place.SetLocalScale({now, now, 1});
    };
    set();
    Screen::Changed().Add(&object, set);
}

}  // namespace Ovra
