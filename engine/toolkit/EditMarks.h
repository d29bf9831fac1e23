// Caret, selection and the underline of a composition, drawn over a text that is edited.
#pragma once
#include "engine/toolkit/Element.h"

class Text;

class EditMarks : public Element {
    COMPONENT(EditMarks, Element)
public:
    struct Places {  // in bytes of the shown text
        size_t caret = 0, selectionStart = 0, selectionEnd = 0, compositionStart = 0, compositionEnd = 0;
        bool operator==(const Places&) const = default;
    };
    // Over a text: one is made where there is none yet.
    static EditMarks& Over(Text& text);

    void Show(const Places& places);

protected:
    bool HasChanged(float pixels) override;
    Texture* Build(ElementMesh& mesh, float pixels) override;

private:
    bool IsCaretLit() const;

    Ref<Text> text_;
    Places places_;
    double since_ = 0;  // when the caret last moved; it blinks from then on
    bool isLit_ = false;
};
