// The kinds of widget animations. Each entry has the kind's name, which is part of the names of its class and functions, the type of its
// values, and the property of VyxoGUI that it changes.
#pragma once
#include "engine/core/Vector.h"

#define VYXO_ANIMATION_KINDS(EACH) \
    EACH(Color, Color, ImageColor) \
    EACH(Fade, float, Alpha)       \
    EACH(Move, Vector2, Position)  \
    EACH(MoveX, float, PositionX)  \
    EACH(MoveY, float, PositionY)  \
    EACH(Rotate, Vector3, Rotate)  \
    EACH(RotateX, float, RotateX)  \
    EACH(RotateY, float, RotateY)  \
    EACH(RotateZ, float, RotateZ)  \
    EACH(Scale, Vector2, Scale)    \
    EACH(ScaleX, float, ScaleX)    \
    EACH(ScaleY, float, ScaleY)    \
    EACH(Size, Vector2, Size)      \
    EACH(Width, float, Width)      \
    EACH(Height, float, Height)
