#include "ui/controls/VyxoToggle.h"

namespace Vyxo::CustomGUI {

void VyxoToggle::OnInitialize() {
    // Gives TextKey only to texts that have no key: SetText may have set keys before the start.
    for (TextSetInfo* set : {&OffTextSet, &OnTextSet})
        for (size_t i = 0; i < set->Base.size(); ++i)
            if (!TextKey.empty() && set->Base[i].TextKey.empty()) set->SetKey(i, TextKey);
    VyxoButtonToggleGUIBase::OnInitialize();
}

void VyxoToggle::RunClick() {
    IsOn = !IsOn;
    OnAcceptedClick();
    OnChangeToggle(ToggleID, IsOn);
}

ImageInfo* VyxoToggle::GetImageInfo(const ::Image* image, StatusType status) { return (IsOn ? OnImageSet : OffImageSet).Find(image, status); }
TextInfo* VyxoToggle::GetTextInfo(const ::Text* text, StatusType status) { return (IsOn ? OnTextSet : OffTextSet).Find(text, status); }

}  // namespace Vyxo::CustomGUI

DESCRIBE(Vyxo::CustomGUI::VyxoToggle, FIELDS(TextKey, OffImageSet, OnImageSet, OffTextSet, OnTextSet, ToggleID, IsOn, OnChangeToggle))
