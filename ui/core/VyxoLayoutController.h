// Tells a screen that places the children of an object itself when to do so.
#pragma once
#include "engine/core/Event.h"
#include "engine/toolkit/LayoutGroup.h"

namespace Vyxo::Components {

class VyxoLayoutController : public LayoutGroup {
    COMPONENT(VyxoLayoutController, LayoutGroup)
public:
    Event<> ChangeLayoutEvent;  // once a frame, after something has changed

    void MeasureWidth() override { refreshFlg_ = true; }
    void OnStep() override;

private:
    bool refreshFlg_ = false;
};

}  // namespace Vyxo::Components
