// How a camera sees the world, for drawing.
#pragma once
#include "engine/core/Vector.h"

struct View {
    Matrix toView;      // world to view, where z points forward
    Matrix projection;  // view to the device's clip space
    Vector3 position;   // of the camera, in the world
    Vector3 ahead{0, 0, 1};
    Vector2 size;             // the picture's size, as in Camera::PictureSize()
    float pixelsPerUnit = 1;  // real pixels in a unit of `size`; OfScreen leaves it at 1
    float near = 0.3f, far = 1000;
    bool isOrthographic = false;

    // For what is drawn over the cameras' pictures: world (0, 0) is the screen's lower left corner, and a world unit is a screen unit.
    static View OfScreen();
};
