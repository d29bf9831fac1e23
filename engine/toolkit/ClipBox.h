// Shows what lies below its object only inside its rectangle, however it is turned.
#pragma once
#include "engine/toolkit/Canvas.h"

class ClipBox : public SceneBehaviour, public TouchFilter {
    COMPONENT(ClipBox, SceneBehaviour)
public:
    bool TakesPoint(Vector2 screenPoint, Camera* camera) override;
};
