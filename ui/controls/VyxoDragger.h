// Lets the player pull its object about, within limits. What lies below it gets the pointer meanwhile.
#pragma once
#include "engine/core/Event.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/PointerEvents.h"
#include "ui/core/Values.h"

namespace Vyxo::Components {

class VyxoDragger : public SceneBehaviour, public IBeginDrag, public IDrag, public IEndDrag, public TouchFilter {
    COMPONENT(VyxoDragger, SceneBehaviour)
public:
    Event<> BeginDragEvent, DraggingEvent, EndDragEvent;
    MinMaxVector2 LimitPosition;  // of the position from the anchor

    void RollBackPosition();  // to where the present or last drag began
    void Refresh();           // reports anchors that stretch: they don't go with dragging

    void OnStart() override { Refresh(); }
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    bool TakesPoint(Vector2, Camera*) override { return !dragging_; }

private:
    bool dragging_ = false;
    Vector2 beginDragPosition_, beginDragObjectPosition_;
};

}  // namespace Vyxo::Components
