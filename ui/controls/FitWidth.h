// For layouts that are made for a screen of 16:9: on a narrower screen they are shown smaller.
#pragma once
#include <functional>

class SceneObject;

namespace Ovra {

// Call these before the content is laid out. The area must stretch with the screen; it adapts when the screen changes its shape.
void FitWidth(SceneObject& area);   // the area keeps its height on the screen, so lists show more rows
void FitScreen(SceneObject& area);  // the area's height shrinks with its content
void FitNarrow(SceneObject& area);  // as FitWidth, but fills the whole width of a wider screen

void KeepScale(SceneObject& object, std::function<float()> scale);  // sets the scale now, and whenever the screen changes its shape

}  // namespace Ovra
