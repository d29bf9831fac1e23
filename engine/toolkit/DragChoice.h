// Lets a component refuse a drag that begins, for example because of its direction. The nearest ancestor that handles drags then gets it.
#pragma once
#include "engine/toolkit/PointerEvents.h"

struct IDragChoice {
    virtual ~IDragChoice() = default;
    virtual bool TakesDrag(const PointerEvent& event) = 0;
};
