// From where and how a picture is seen: all that drawing needs of a camera.
#pragma once
#include "engine/core/Vector.h"

struct View {
    Matrix toView;      // world to view; z ahead
    Matrix projection;  // view to the device's clip space
    Vector3 position;   // of the eye
    Vector3 ahead{0, 0, 1};
    Vector2 size;       // of its picture, in units on the screen, in the target's measure otherwise
    float pixelsPerUnit = 1;  // of that size
    float near = 0.3f, far = 1000;
    bool isOrthographic = false;

    // The screen's own: world (0, 0) at the lower left, one unit a unit.
    static View OfScreen();
};
