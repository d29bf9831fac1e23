// Takes drags and does nothing with them, so that no click follows one.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/toolkit/PointerEvents.h"

class DragSink : public SceneBehaviour, public IDrag {
    COMPONENT(DragSink, SceneBehaviour)
public:
    void OnDrag(const PointerEvent&) override {}
};
