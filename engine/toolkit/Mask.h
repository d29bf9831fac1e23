// Shows its object's descendants only inside the shape of the element on the same object.
#pragma once
#include "engine/toolkit/Canvas.h"

class Mask : public SceneBehaviour, public TouchFilter {
    COMPONENT(Mask, SceneBehaviour)
public:
    bool showsShape = true;  // draws the element itself, too

    bool TakesPoint(Vector2 screenPoint, Camera* camera) override;  // true inside the object's rectangle
};
