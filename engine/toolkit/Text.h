// Shows and measures a text.
#pragma once
#include <string>

#include "engine/toolkit/Element.h"
#include "engine/toolkit/TextLayout.h"

class Text : public Element {
    COMPONENT(Text, Element)
public:
    std::string text;
    Asset<::Font> font;               // none: the interface's own
    float size = 24;
    FontStyle style = FontStyle::Normal;
    TextAnchor anchor = TextAnchor::UpperLeft;
    float lineFactor = 1;
    bool wraps = true;                // or runs out at the sides
    bool cutsOff = false;             // lines that don't fit below; or runs out
    bool hasMarkup = true;
    bool shrinks = false;             // until it fits its rectangle, down to smallestSize; a line that is still too long is cut short
    float smallestSize = 10;
    int shownCharacters = -1;         // only the first so many are drawn; changing it costs no layout. -1: all

    // Exact at once after any write, in any state of activation.
    float PreferredWidth();           // of the longest line, unwrapped
    float PreferredHeight();          // at its present width when it wraps
    Vector2 PreferredSize() override { return {PreferredWidth(), PreferredHeight()}; }
    int CharacterCount();             // without markup and line ends
    int LineCount();
    float ShownSize();                // smaller than `size` when it had to shrink

    // For carets and selections, in its object's units: where on the baseline the character at that byte begins (behind
    // the last one for the text's end), and the byte nearest to a point.
    Vector2 CaretAt(size_t byte);
    size_t ByteAt(Vector2 local);

protected:
    bool HasChanged(float pixels) override;
    Texture* Build(ElementMesh& mesh, float pixels) override;
    bool SnapsToPixels() const override { return true; }

private:
    struct Input {                    // what a layout is made from, besides the text
        TextFormat format;
        float width = 0;
        Vector2 room;                 // that it shrinks for
        float smallestSize = 0;
        bool shrinks = false, breaksEvenly = false;
        bool operator==(const Input&) const = default;
    };
    struct Look {                     // what else a mesh is made from
        uint32_t layout = 0, glyphs = 0;
        float pixels = 0;
        int shown = 0;
        TextAnchor anchor{};
        bool cutsOff = false;
        bool operator==(const Look&) const = default;
    };
    TextFormat Format() const;
    const TextLayout& Layout();
    Look NowLook(float pixels);
    size_t ShownLines(float height);
    struct TextMesh Shown(float pixels = 1);

    TextLayout layout_;
    std::string laidText_;
    Input laid_;
    uint32_t layoutNumber_ = 0;       // 0: none yet
    float shownSize_ = 0;
    Look built_;
};
