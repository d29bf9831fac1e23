// What a widget animation can move: the name that its class and operations are built from, the type of its values, and
// the property of VyxoGUI that it reads and writes.
#pragma once
#include "engine/core/Vector.h"

#define VYXO_ANIMATION_KINDS(EACH)       \
    EACH(Color, Color, ImageColor)       \
    EACH(Fade, float, Alpha)             \
    EACH(Move, Vector2, Position)        \
    EACH(MoveX, float, PositionX)        \
    EACH(MoveY, float, PositionY)        \
    EACH(Rotate, Vector3, Rotate)        \
    EACH(RotateX, float, RotateX)        \
    EACH(RotateY, float, RotateY)        \
    EACH(RotateZ, float, RotateZ)        \
    EACH(Scale, Vector2, Scale)          \
    EACH(ScaleX, float, ScaleX)          \
    EACH(ScaleY, float, ScaleY)          \
    EACH(Size, Vector2, Size)            \
    EACH(Width, float, Width)            \
    EACH(Height, float, Height)
