#include "screens/cards/UnitNameEditContent.h"

#include "engine/core/Strings.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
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
            const auto texts = TextManager::Instance();
            PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Close,
                                                       texts->GetText("common_popup_error_title"),
                                                       texts->GetText(name.empty() ? "idol_unit_stg_pop_msg_2" : "idol_unit_stg_pop_msg_1"));
            return;
        }
    }
    TextSettingContent::OnClickButton(iButtonID);
}

}  // namespace Ovra

DESCRIBE(Ovra::UnitNameEditContent, FIELDS(NameInputField), HANDLERS(OnChangeInputField))
