// Shows and measures a text.
#pragma once
#include <string>

#include "engine/toolkit/Element.h"
#include "engine/toolkit/TextLayout.h"

class Text : public Element {
    COMPONENT(Text, Element)
public:
    std::string text;
    Asset<Font> font;                 // none: the interface's own
    float size = 24;
    FontStyle style = FontStyle::Normal;
    TextAnchor anchor = TextAnchor::UpperLeft;
    float lineFactor = 1;
    bool wraps = true;                // or runs out at the sides
    bool cutsOff = false;             // lines that don't fit below; or runs out
    bool hasMarkup = true;
    bool shrinks = false;             // until it fits its rectangle, down to smallestSize
    float smallestSize = 10;
    int shownCharacters = -1;         // only the first so many are drawn; changing it costs no layout. -1: all

    // Exact at once after any write, in any state of activation.
    float PreferredWidth();           // of the longest line, unwrapped
    float PreferredHeight();          // at its present width when it wraps
    Vector2 PreferredSize() override { return {PreferredWidth(), PreferredHeight()}; }
    int CharacterCount();             // visible ones, spaces included
    int LineCount();
    float ShownSize();                // the size it is drawn at, smaller than `size` when it had to shrink

    // For carets and selections, in its object's units: where the character at that byte begins (at the end of the
    // text, where the next one would), and the byte nearest to a point.
    Vector2 CaretAt(size_t byte);     // the baseline's height
    size_t ByteAt(Vector2 local);

protected:
    bool HasChanged(float pixels) override;
    Texture* Build(ElementMesh& mesh, float pixels) override;

private:
    struct Laid {                     // what the present layout was made from
        std::string text;
        TextFormat format;
        float width = 0, height = 0, smallestSize = 0;
        bool shrinks = false;
    };
    const TextLayout& Layout();
    TextFormat Format() const;
    float Left(const TextLine& line, const Rect& area) const;
    float Top(const Rect& area) const;

    Laid laid_;
    TextLayout layout_;
    float laidSize_ = 0;
    bool isLaid_ = false;
    float preferredWidth_ = -1;
    uint32_t layoutNumber_ = 0, builtLayout_ = 0, builtGlyphs_ = 0;
    float builtPixels_ = 0;
    int builtShown_ = -1;
    TextAnchor builtAnchor_{};
    bool builtCut_ = false;
};
