// Turns placed characters into quads of the glyph texture.
#pragma once
#include "engine/toolkit/Element.h"
#include "engine/toolkit/TextLayout.h"

struct TextMesh {
    const TextLayout& layout;
    size_t lines;  // how many lines are shown, from the first on
    TextAnchor anchor;
    Rect area;  // the text is aligned in it; if it has no size, the text's anchor point lies there
    Color32 color;
    float pixels;         // real pixels per unit
    int characters = -1;  // how many characters are shown, from the first on; -1: all

    // The point from which a line's coordinates count: its left end, at the text's upper edge.
    Vector2 Origin(const TextLine& line) const;
    // Adds a quad for each visible character. Returns the texture that they share.
    Texture* AddTo(ElementMesh& mesh) const;
};
