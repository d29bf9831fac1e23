#include "screens/cards/UnitNameEditContent.h"

#include "engine/core/Strings.h"
#include "frame/popups/KeyPopup.h"
#include "ui/controls/InputFieldWrap.h"

namespace Ovra {
namespace {
constexpr int NameConfirmID = 1;
}

Lumeth::InputFieldWrap& UnitNameEditContent::Field() const { return *NameInputField; }

void UnitNameEditContent::Initialize() {
    ViewPopupContentBase::Initialize();
    NameInputField->SetText(UnitName);
}

void UnitNameEditContent::OnChangeInputField() {
    const std::string cut = Strings::Cut(NameInputField->text(), 0, LongestName);
    if (cut != NameInputField->text()) NameInputField->SetText(cut);
}

void UnitNameEditContent::OnClickButton(int iButtonID) {
    if (iButtonID == NameConfirmID) {
        const std::string& name = NameInputField->text();
        if (name.empty() || Strings::Cut(name, 0, LongestName) != name) {
            KeyPopup::Show("common_popup_error_title", name.empty() ? "idol_unit_stg_pop_msg_2" : "idol_unit_stg_pop_msg_1", MessagePopupButtonType::Close);
            return;
        }
    }
    TextSettingContent::OnClickButton(iButtonID);
}

}  // namespace Ovra

DESCRIBE(Ovra::UnitNameEditContent, FIELDS(NameInputField), HANDLERS(OnChangeInputField))
