// A text in the 3D scene, for cameras that look along its z axis.
#pragma once
#include <string>

#include "engine/draw/Shape.h"
#include "engine/toolkit/Element.h"
#include "engine/toolkit/TextLayout.h"

class TextShape : public Shape {
    COMPONENT(TextShape, Shape)
public:
    std::string text;
    Asset<Font> font;   // none: Font::Default()
    float size = 0.1f;  // height of a full-width character, in its object's units
    FontStyle style = FontStyle::Normal;
    TextAnchor anchor = TextAnchor::MiddleCentre;  // the point of the text that lies at its object's position
    float lineFactor = 1;
    bool hasMarkup = true;
    Color color{1, 1, 1, 1};

    Box WorldBounds() const override;
    void DrawPart(int part, Material& material, int pass) override;
    Material* PlainMaterial() const override;

    static void PrepareAll();  // called before drawing: builds changed texts

    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Look {
        std::string text;
        TextFormat format;
        TextAnchor anchor{};
        Color color;
        float pixels = 0;
        uint32_t glyphs = 0;
        bool operator==(const Look&) const = default;
    };
    TextFormat Format() const { return {font.Get(), size, style, lineFactor, hasMarkup}; }
    void Prepare();

    Look built_;
    TextLayout layout_;
    ElementMesh mesh_;
    float pixels_ = 0;  // real pixels per unit of the object, as of the latest drawing, rounded up in steps
};
