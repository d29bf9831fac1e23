// Draws marks over an edited text: the caret, the selection, and a line below what an input method is composing.
#pragma once
#include "engine/toolkit/Element.h"

class Text;

class EditMarks : public Element {
    COMPONENT(EditMarks, Element)
public:
    struct Places {  // offsets in the shown text, in bytes
        size_t caret = 0, selectionStart = 0, selectionEnd = 0, compositionStart = 0, compositionEnd = 0;
        bool operator==(const Places&) const = default;
    };
    // The marks of a text. The first call creates them.
    static EditMarks& Over(Text& text);

    void Show(const Places& places);

protected:
    bool HasChanged(float pixels) override;
    Texture* Build(ElementMesh& mesh, float pixels) override;

private:
    bool IsCaretLit() const;

    Ref<Text> text_;
    Places places_;
    double since_ = 0;  // when Show was last called; the caret blinks from then on
    bool isLit_ = false;
};
