// Asked when a drag begins, and by its direction. False leaves it to the nearest ancestor that handles drags.
#pragma once
#include "engine/toolkit/PointerEvents.h"

struct IDragChoice {
    virtual ~IDragChoice() = default;
    virtual bool TakesDrag(const PointerEvent& event) = 0;
};
