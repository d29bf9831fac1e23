// Turns touches into events of the elements, once a frame, after input is read.
#pragma once
#include <vector>

#include "engine/toolkit/PointerEvents.h"

namespace Pointer {

constexpr float DragDistance = 15;

// All objects whose elements take touches at a point, front first, by the same rules as presses.
void Find(Vector2 position, std::vector<SceneObject*>& hits);
SceneObject* Topmost(Vector2 position);

SceneObject* Selected();
void Select(SceneObject* object);  // none selects nothing
SceneObject* FirstSelected();
void SetFirstSelected(SceneObject* object);

// Clicks an object as if it had been touched, whatever lies over it.
void Click(SceneObject& object);

void Update();  // once a frame, after the touches
void Reset();

}  // namespace Pointer
