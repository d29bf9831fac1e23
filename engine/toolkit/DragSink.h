// Takes drags and ignores them. Without it, a touch that moves far could still end as a click.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/toolkit/PointerEvents.h"

class DragSink : public SceneBehaviour, public IDrag {
    COMPONENT(DragSink, SceneBehaviour)
public:
    void OnDrag(const PointerEvent&) override {}
};
