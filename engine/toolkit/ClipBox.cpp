/*
 * Decides whether a touch counts by testing the point against the host object's area.
 */
#include "engine/toolkit/ClipBox.h"

DESCRIBE(ClipBox)

bool ClipBox::TakesPoint(Vector2 screenPoint, Camera* camera) { return Canvases::Covers(*Host(), screenPoint, camera); }
