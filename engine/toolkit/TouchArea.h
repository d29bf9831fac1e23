// Draws nothing and takes touches.
#pragma once
#include "engine/toolkit/Element.h"

class TouchArea : public Element {
    COMPONENT(TouchArea, Element)
};
