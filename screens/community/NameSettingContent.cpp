/*
 * Sends a typed text through the Send callback and closes the popup once Send reports true. The
 * base class holds this path, and the subclasses supply the field and its first text.
 */
#include "screens/community/NameSettingContent.h"

#include "screens/community/InputChecks.h"
#include "ui/controls/InputFieldWrap.h"

namespace Ovra::Lumeth {

void TextSettingContent::CheckText() const { Window->SetButtonEnable(PopupAnswer::Ok, !Field().text().empty()); }

void TextSettingContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Cancel) return Hidden(answer);
    // CheckText rejects only an empty text, so a text of blanks gets as far as this click and is
    // stopped by IsWritten.
    if (const std::string text = Field().text(); answer == PopupAnswer::Ok && InputChecks::IsWritten(text)) StartRoutine(SendAndClose(text));
}

Routine TextSettingContent::SendAndClose(std::string text) {
    // Held across the wait for Send, and released with the popup still open if Send returns false.
    const WindowLock lock(Window);
    if (co_await Send(text)) Hidden(PopupAnswer::Ok);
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
