// Shows and measures a text.
#pragma once
#include <string>
#include <vector>

#include "engine/toolkit/Element.h"
#include "engine/toolkit/TextLayout.h"

class Text : public Element {
    COMPONENT(Text, Element)
public:
    std::string text;
    Asset<::Font> font;  // none: Font::Default()
    float size = 24;
    FontStyle style = FontStyle::Normal;
    TextAnchor anchor = TextAnchor::UpperLeft;
    float lineFactor = 1;
    bool wraps = true;     // breaks lines that are wider than the rectangle
    bool cutsOff = false;  // hides the last lines if the text is higher than the rectangle, but never the first line
    bool hasMarkup = true;
    bool shrinks = false;      // reduces the font size until the text fits, but not below smallestSize
    float smallestSize = 10;   // with `shrinks`: if a single line is still too wide in this size and `wraps` is off, it ends in dots
    int shownCharacters = -1;  // how many characters are drawn, from the first on; -1: all. Changing it causes no new layout

    // These values are up to date right after any change, also while the object is inactive.
    float PreferredWidth();   // the width of the longest line if none is wrapped
    float PreferredHeight();  // with `wraps`, the height at the rectangle's present width
    Vector2 PreferredSize() override { return {PreferredWidth(), PreferredHeight()}; }
    int CharacterCount();  // without markup and line ends
    int LineCount();
    float ShownSize();  // smaller than `size` when it had to shrink

    // For carets and selections. Points are in the object's local coordinates. CaretAt: the point on the baseline where the character
    // at this byte begins or, for the text's end, where the last one ends. ByteAt: the byte whose caret is nearest to a point.
    Vector2 CaretAt(size_t byte);
    size_t ByteAt(Vector2 local);
    struct Stretch {  // a part of a line: where it begins on the baseline, and its width
        Vector2 begin;
        float width;
    };
    std::vector<Stretch> LinesBetween(size_t from, size_t to);  // what lies between two bytes, line by line

protected:
    bool HasChanged(float pixels) override;
    Texture* Build(ElementMesh& mesh, float pixels) override;
    bool SnapsToPixels() const override { return true; }

private:
    struct Input {  // what a layout is made from, besides the text
        TextFormat format;
        float width = 0;
        Vector2 room;  // with `shrinks`, the size into which the text must fit
        float smallestSize = 0;
        bool shrinks = false, breaksEvenly = false;
        bool operator==(const Input&) const = default;
    };
    struct Look {  // what a mesh is made from; when any of this changes, the mesh is built anew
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
    uint32_t layoutNumber_ = 0;  // counts the layouts; 0: none yet
    float shownSize_ = 0;
    Look built_;
};
