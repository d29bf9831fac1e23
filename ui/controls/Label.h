// The text of a template: that of its key or, without one, what the template or code has written.
#pragma once
#include "ui/core/VyxoText.h"

namespace Ovra {

//   "Label": { "TextKey": "song_title", "size": "$sizeHeading", "color": "$ink" }
class Label : public VyxoText {
    COMPONENT(Label, VyxoText)
public:
    void ShowKey() override {
        if (!TextKey.empty()) VyxoText::ShowKey();
    }
};

}  // namespace Ovra
