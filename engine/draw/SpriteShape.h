// A sprite in the scene.
#pragma once
#include "engine/draw/Shape.h"
#include "engine/draw/Sprite.h"

class SpriteShape : public Shape {
    COMPONENT(SpriteShape, Shape)
public:
    Asset<::Sprite> sprite;
    Color color{1, 1, 1, 1};
    // These mirror the outline about the pivot, in the bounds as well as in drawing; the sprite
    // itself, which other shapes may share, stays unchanged.
    bool flipsX = false, flipsY = false;

    ::Sprite* Sprite() const { return sprite.Get(); }
    void SetSprite(Asset<::Sprite> value) { sprite = std::move(value); }

    Box WorldBounds() const override;
    void DrawPart(int part, Material& material, int pass) override;
    Material* PlainMaterial() const override;
};
