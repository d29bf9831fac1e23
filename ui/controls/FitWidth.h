// For what is laid out for a screen of 16:9: a narrower one shows it smaller.
#pragma once
#include <functional>

class SceneObject;

namespace Ovra {

// Before its content is laid out; the area stretches with the screen, and follows when that changes its shape.
void FitWidth(SceneObject& area);   // in the same area: lists show more rows
void FitScreen(SceneObject& area);  // in the middle of it
void FitNarrow(SceneObject& area);  // as FitWidth, but its pictures fill a wider screen

void KeepScale(SceneObject& object, std::function<float()> scale);  // whatever shape the screen takes

}  // namespace Ovra
