/*
 * Describes the look records of controls and changes a text's key for all states in one step.
 */
#include "ui/controls/ControlLooks.h"

#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"

namespace Vyxo::CustomGUI {

void TextSetInfo::SetKey(size_t index, const std::string& textKey) {
    Base.at(index).TextKey = textKey;
    // Once cleared, these states fall back to the key in Base. Their lists may be shorter than
    // Base and are then skipped, but an index beyond Base throws.
    for (std::vector<TextInfo>* list : {&MouseEnter, &Press, &Invalid})
        if (index < list->size()) (*list)[index].TextKey.clear();
}

DESCRIBE_ENUM(StatusType, STATUS_NONE, STATUS_ENTER, STATUS_PRESS, STATUS_INVALID)

}  // namespace Vyxo::CustomGUI

DESCRIBE(Vyxo::CustomGUI::ImageInfo, FIELDS(Target, Sprite, Color))
DESCRIBE(Vyxo::CustomGUI::TextInfo, FIELDS(Target, TextKey, Color))
DESCRIBE(Vyxo::CustomGUI::ImageSetInfo, FIELDS(Base, MouseEnter, Press, Invalid))
DESCRIBE(Vyxo::CustomGUI::TextSetInfo, FIELDS(Base, MouseEnter, Press, Invalid))
