// Clips its object and the elements below it to the object's rectangle, which may be rotated.
#pragma once
#include "engine/toolkit/Canvas.h"

class ClipBox : public SceneBehaviour, public TouchFilter {
    COMPONENT(ClipBox, SceneBehaviour)
public:
    bool TakesPoint(Vector2 screenPoint, Camera* camera) override;
};
