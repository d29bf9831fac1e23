// For what is laid out for a screen of 16:9: a narrower one shows it smaller, in the same area.
#pragma once

class SceneObject;

namespace Ovra {

void FitWidth(SceneObject& area);  // before its content is laid out; the area stretches with the screen

}  // namespace Ovra
