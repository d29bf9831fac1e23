// Lets the player drag its object, within limits. During a drag, the object takes no touches: the pointer hits what is behind it.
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
    MinMaxVector2 LimitPosition;  // limits the object's position, relative to its anchor

    void RollBackPosition();  // moves the object back to where the latest drag began
    void Refresh();           // logs an error if the anchors stretch the object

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
