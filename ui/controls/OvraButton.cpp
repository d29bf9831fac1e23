/*
 * Plays the button's click sound and swaps its images.
 */
#include "ui/controls/OvraButton.h"

namespace Ovra {

void OvraButton::OnAcceptedClick() { SystemSounds::PlayOneShot(ClickSEType); }

void OvraButton::SetImage(const Asset<Sprite>& sprite, int index) {
    // The cast makes a negative index huge, so it changes nothing, like one past a list's end.
    for (auto* list : {&ImageSet.Base, &ImageSet.MouseEnter, &ImageSet.Press, &ImageSet.Invalid})
        if (size_t(index) < list->size()) (*list)[index].Sprite = sprite;
    Refresh();
}

}  // namespace Ovra

DESCRIBE(Ovra::OvraButton, FIELDS(ClickSEType))
