// A text in a template. It shows the text of its key; without a key, what the template or code has set. By default it shrinks
// to fit instead of wrapping, and takes no touches. The templates UI/Kit/Text... set its style.
#pragma once
#include "ui/core/VyxoText.h"

namespace Ovra {

//   { "name": "Title", "use": "UI/Kit/TextHeading", "Label": { "TextKey": "song_title" } }
class Label : public VyxoText {
    COMPONENT(Label, VyxoText)
public:
    Label() {
        anchor = TextAnchor::MiddleLeft;
        shrinks = true;
        wraps = takesTouches = false;
    }

    void ShowKey() override {
        if (!TextKey.empty()) VyxoText::ShowKey();
    }
};

}  // namespace Ovra
