// A text in the 3D scene.
#pragma once
#include "engine/draw/Shape.h"
#include "engine/toolkit/TextLayout.h"

class TextShape : public Shape {
    COMPONENT(TextShape, Shape)
public:
    std::string text;
    Asset<Font> font;
    float size = 24;            // in pixels of a picture 720 high
    float unitsPerPixel = 0.01f;
    FontStyle style = FontStyle::Normal;
    TextAnchor anchor = TextAnchor::MiddleCentre;  // of the text around its object's origin
    Color color{1, 1, 1, 1};

    Box WorldBounds() const override;
    int PartCount() const override { return 1; }
    void DrawPart(int part, Material& material, int pass) override;
};
