// Raises an event when an object's children must be placed again. For screens that do this with their own code.
#pragma once
#include "engine/core/Event.h"
#include "engine/toolkit/LayoutGroup.h"

namespace Vyxo::Components {

class VyxoLayoutController : public LayoutGroup {
    COMPONENT(VyxoLayoutController, LayoutGroup)
public:
    Event<> ChangeLayoutEvent;  // at most once a frame, after children or sizes have changed

    void MeasureWidth() override { refreshFlg_ = true; }
    void OnStep() override;

private:
    bool refreshFlg_ = false;
};

}  // namespace Vyxo::Components
