#include "screens/community/NameSettingContent.h"

#include "screens/community/InputChecks.h"
#include "ui/controls/InputFieldWrap.h"

namespace Ovra::Lumeth {

// The fields clean and cut what is typed by themselves.

void NameSettingContent::Initialize() {
    nameField->SetText(InputName);
    ViewPopupContentBase::Initialize();
}

void NameSettingContent::ChangeString() { Window->SetButtonEnable(1, !nameField->text().empty()); }

void NameSettingContent::OnClickButton(int iButtonID) {
    if (iButtonID == 0) return Hidden(0);
    if (iButtonID != 1 || !InputChecks::IsWritten(nameField->text())) return;
    InputName = nameField->text();
    Hidden(1);
}

void CommentSettingContent::Initialize() {
    ViewPopupContentBase::Initialize();
    commentField->SetText(InputComment);
    CheckInput();
}

void CommentSettingContent::CheckInput() { Window->SetButtonEnable(1, !commentField->text().empty()); }

void CommentSettingContent::OnClickButton(int iButtonID) {
    if (iButtonID == 0) return Hidden(0);
    if (iButtonID != 1 || !InputChecks::IsWritten(commentField->text())) return;
    InputComment = commentField->text();
    bChange = true;
    Hidden(1);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::NameSettingContent, FIELDS(nameField), HANDLERS(ChangeString))
DESCRIBE(Ovra::Lumeth::CommentSettingContent, FIELDS(commentField), HANDLERS(CheckInput))
