#include "screens/community/NameSettingContent.h"

#include "frame/popups/PopupAnswer.h"
#include "screens/community/InputChecks.h"
#include "ui/controls/InputFieldWrap.h"

namespace Ovra::Lumeth {

void TextSettingContent::CheckText() const { Window->SetButtonEnable(1, !Field().text().empty()); }

void TextSettingContent::OnClickButton(int iButtonID) {
    if (iButtonID == ContentAnswer::Cancel) return Hidden(0);
    if (const std::string text = Field().text(); iButtonID == ContentAnswer::Ok && InputChecks::IsWritten(text)) StartRoutine(SendAndClose(text));
}

Routine TextSettingContent::SendAndClose(std::string text) {
    const WindowLock lock(Window);
    if (co_await Send(text)) Hidden(1);
}

InputFieldWrap& NameSettingContent::Field() const { return *nameField; }
InputFieldWrap& CommentSettingContent::Field() const { return *commentField; }

void NameSettingContent::Initialize() {
    nameField->SetText(InputName);
    ViewPopupContentBase::Initialize();
}

void CommentSettingContent::Initialize() {
    ViewPopupContentBase::Initialize();
    commentField->SetText(InputComment);
    CheckText();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::TextSettingContent)
DESCRIBE(Ovra::Lumeth::NameSettingContent, FIELDS(nameField), HANDLERS(ChangeString))
DESCRIBE(Ovra::Lumeth::CommentSettingContent, FIELDS(commentField), HANDLERS(CheckInput))
