// A sprite in the scene.
#pragma once
#include "engine/draw/Shape.h"
#include "engine/draw/Sprite.h"

class SpriteShape : public Shape {
    COMPONENT(SpriteShape, Shape)
public:
    Asset<::Sprite> sprite;
    Color color{1, 1, 1, 1};
    bool flipsX = false, flipsY = false;

    Box WorldBounds() const override;
    int PartCount() const override { return 1; }
    void DrawPart(int part, Material& material, int pass) override;
};
