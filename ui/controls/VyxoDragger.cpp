#include "ui/controls/VyxoDragger.h"

#include "engine/core/Log.h"
#include "ui/core/Extensions.h"

namespace Vyxo::Components {

void VyxoDragger::Refresh() {
    const Rectangle* rectangle = Place().Rect();
    if (rectangle && rectangle->AnchorMin() != rectangle->AnchorMax())
        Log::Error(Format("VyxoDraggerに指定されたSceneObjectのAnchor値が不正です\n{0}", GetGUI(this).GetHierarcyPath()));
}

void VyxoDragger::RollBackPosition() { GetGUI(this).SetPosition(beginDragObjectPosition_); }

void VyxoDragger::OnBeginDrag(const PointerEvent& event) {
    beginDragPosition_ = event.position;
    beginDragObjectPosition_ = GetGUI(this).GetPosition();
    dragging_ = true;
    BeginDragEvent();
}

void VyxoDragger::OnDrag(const PointerEvent& event) {
    GetGUI(this).SetPosition(LimitPosition.Clamp(beginDragObjectPosition_ + event.position - beginDragPosition_));
    DraggingEvent();
}

void VyxoDragger::OnEndDrag(const PointerEvent&) {
    EndDragEvent();
    dragging_ = false;
}

}  // namespace Vyxo::Components

DESCRIBE(Vyxo::Components::VyxoDragger, FIELDS(BeginDragEvent, DraggingEvent, EndDragEvent, LimitPosition))
