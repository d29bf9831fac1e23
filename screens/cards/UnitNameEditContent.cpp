/*
 * Puts the present name into the input field and refuses to confirm an empty one.
 */
#include "screens/cards/UnitNameEditContent.h"

#include "frame/popups/KeyPopup.h"
#include "ui/controls/InputFieldWrap.h"

namespace Ovra {

Lumeth::InputFieldWrap& UnitNameEditContent::Field() const { return *NameInputField; }

void UnitNameEditContent::Initialize() {
    ViewPopupContentBase::Initialize();
    NameInputField->SetText(UnitName);
}

void UnitNameEditContent::OnClickButton(PopupAnswer answer) {
    // Ok with an empty field opens an error message and skips the base class; Cancel reaches it
    // even then.
    if (answer == PopupAnswer::Ok && NameInputField->text().empty())
        KeyPopup::Show("common_popup_error_title", "idol_unit_stg_pop_msg_2", MessagePopupButtonType::Close);
    else TextSettingContent::OnClickButton(answer);
}

}  // namespace Ovra

DESCRIBE(Ovra::UnitNameEditContent, FIELDS(NameInputField))
