// Raises an event when it is clicked.
#pragma once
#include "engine/core/Event.h"
#include "engine/toolkit/Control.h"

class Button : public Control, public IPointerClick {
    COMPONENT(Button, Control)
public:
    Event<> onClick;

    void OnPointerClick(const PointerEvent& event) override;
};
