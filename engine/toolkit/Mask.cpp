/*
 * Tests a touch against the object's rectangle, whatever showsShape is.
 */
#include "engine/toolkit/Mask.h"

DESCRIBE(Mask, FIELDS(showsShape))

bool Mask::TakesPoint(Vector2 screenPoint, Camera* camera) { return Canvases::Covers(*Host(), screenPoint, camera); }
