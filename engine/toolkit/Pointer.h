// Turns touches into events for components (PointerEvents.h), once a frame.
#pragma once
#include <vector>

#include "engine/toolkit/PointerEvents.h"

namespace Pointer {

constexpr float DragDistance = 15;

// All objects whose elements take touches at a point, front first, by the same rules as presses.
void Find(Vector2 position, std::vector<SceneObject*>& hits);
SceneObject* Topmost(Vector2 position);

SceneObject* Selected();
void Select(SceneObject* object);  // null: nothing is selected

// Sends only OnPointerClick, and only to this object's own components, whatever lies over it.
void Click(SceneObject& object);

void Update();
void Reset();

}  // namespace Pointer
