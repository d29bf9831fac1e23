// Finds what a test script touches: objects by their name or text, their places on the screen, and what covers them.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"

namespace TouchTargets {

using Filter = std::function<bool(SceneObject&)>;

// Each returns the first active object that the filter accepts.
SceneObject* FindNamed(std::string_view path, const Filter& filter = nullptr);
SceneObject* FindText(std::string_view part, const Filter& filter = nullptr);  // an object whose text contains this part

Vector2 MiddleOf(SceneObject& object);  // on the logical screen
void ScrollTo(SceneObject& object);     // scrolls all scroll views that contain the object, so that its middle can be seen

std::string PathOf(const SceneObject& object);
std::string TextOf(Vector2 place);  // as scripts write it: "640 360"

// Why a touch at this place doesn't reach the object or its parents; empty if it does.
std::string Obstacle(SceneObject& object, Vector2 place);

// Lists clickable objects that are partly covered by others of the same canvas. Not listed: buttons that cover objects larger
// than half the screen, and things outside a scroll view that cover objects in it.
std::string CoveredButtons();

}  // namespace TouchTargets
