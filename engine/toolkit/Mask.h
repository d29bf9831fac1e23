// Shows what lies below its object only where the element beside it is drawn.
#pragma once
#include "engine/toolkit/Canvas.h"

class Mask : public SceneBehaviour, public TouchFilter {
    COMPONENT(Mask, SceneBehaviour)
public:
    bool showsShape = true;  // the element itself, too

    bool TakesPoint(Vector2 screenPoint, Camera* camera) override;  // its rectangle
};
