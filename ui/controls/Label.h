// The text of a template: that of its key or, without one, what the template or code has written. It begins as most are:
// one line, as small as it must be to fit, that leaves touches to what lies below. UI/Kit/Text... give it a look.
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
