// Turns placed characters into quads of the glyph texture.
#pragma once
#include "engine/toolkit/Element.h"
#include "engine/toolkit/TextLayout.h"

struct TextMesh {
    const TextLayout& layout;
    size_t lines;         // so many from the first are shown
    TextAnchor anchor;
    Rect area;            // the text stands in it or, where it has no size, around it
    Color32 color;
    float pixels;         // real pixels in a unit
    int characters = -1;  // so many from the first are shown; -1: all

    // The upper left corner from which a line's places count.
    Vector2 Origin(const TextLine& line) const;
    // The answer is the texture of the quads.
    Texture* AddTo(ElementMesh& mesh) const;
};
