/*
 * Takes a new lounge from its name to the server in two popups. The first collects the name and
 * the approval setting and hands them to the second, which shows them again and sends them on OK.
 * The first stays open meanwhile; once the second has closed with OK, it hides itself and the
 * player goes to the lounge's chat.
 */
#include "screens/lounges/LoungeCreateContent.h"

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/community/InputChecks.h"
#include "screens/lounges/LoungeConditions.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/InputFieldWrap.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/core/Extensions.h"

namespace Ovra {

// ---- the name ----

Ref<LoungeCreateContent> LoungeCreateContent::ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    return PopupManager::Instance()->ShowContent<LoungeCreateContent>("Lounge/LoungeCreateContent", std::move(iOnHiddenCallback),
                                                                      std::move(iOnDestroyCallback));
}

void LoungeCreateContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // Sets the OK button for the text the field starts with, before the player has typed.
    ChangeString();
}

// The input field itself replaces invalid characters and limits the length.
void LoungeCreateContent::ChangeString() { Window->SetButtonEnable(PopupAnswer::Ok, !irName->text().empty()); }

void LoungeCreateContent::OnClickButton(PopupAnswer answer) {
    // OK doesn't close this popup; it stays open under the confirmation.
    if (answer == PopupAnswer::Ok) OnClickCreate();
    else if (answer == PopupAnswer::Cancel) Hidden(answer);
}

void LoungeCreateContent::OnClickCreate() {
    using namespace Connection;
    // The OK button only requires some text; IsWritten decides whether the confirmation may open.
    if (!InputChecks::IsWritten(irName->text())) return;
    // Only the name and the approval type come from the player. The other settings start with
    // fixed values.
    CreateLoungeArgs args{.name = irName->text(),
                          .play_style_type = LoungePlayStyleType::Freedom,
                          .mood_type = LoungeMoodType::Freedom,
                          .approval_type = irCheck->IsOn ? LoungeApprovalType::Approval : LoungeApprovalType::Free,
                          .comment = TextOf("lounge_comment_default")};
    // Holds a Ref and tests it, as this popup may be gone when the confirmation ends. The jump to
    // the chat happens either way.
    LoungeCreateConfirmContent::ShowPopup(std::move(args), [self = Ref(this)] {
        if (self) self->Hidden(PopupAnswer::Cancel);
        ViewManager::Instance()->JumpView(ViewType::LoungeChatTop);
    });
}

// ---- the confirmation ----

Ref<LoungeCreateConfirmContent> LoungeCreateConfirmContent::ShowPopup(Connection::CreateLoungeArgs arg, std::function<void()> onCreated) {
    const auto content = PopupManager::Instance()->ShowContent<LoungeCreateConfirmContent>("Lounge/LoungeCreateConfirmContent");
    if (!content) return nullptr;
    content->paramCreateLoungeArgs_ = std::move(arg);
    // onCreated runs when the popup is destroyed, not when OK is pressed. This class closes with
    // Ok only after StartApi has received a reply, so a refused or cancelled creation doesn't
    // trigger it.
    content->Window->OnDestroyCallback = [onCreated = std::move(onCreated)](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) onCreated();
    };
    return content;
}

void LoungeCreateConfirmContent::Initialize() {
    Vyxo::GetGUI(irName).SetPlainText(paramCreateLoungeArgs_.name);
    Vyxo::GetGUI(irSetting).SetText(TextOf(Lumeth::KeyOf(paramCreateLoungeArgs_.approval_type)));
    ViewPopupContentBase::Initialize();
}

void LoungeCreateConfirmContent::OnClickButton(PopupAnswer answer) {
    // OK only starts the request; StartApi closes the popup when the outcome is known.
    if (answer == PopupAnswer::Ok) StartRoutine(StartApi());
    else if (answer == PopupAnswer::Cancel) Hidden(answer);
}

Routine LoungeCreateConfirmContent::StartApi() {
    // Lives in the coroutine's frame, so the lock lasts through the wait for the server.
    const WindowLock lock(Window);
    const auto reply =
        co_await ConnectionManager::Instance()->Request([this](auto& connection) { return connection.CreateLounge(paramCreateLoungeArgs_); });
    // Cancel: the popup with the input is still open, so the player can correct a refused name
    Hidden(reply ? PopupAnswer::Ok : PopupAnswer::Cancel);
}

}  // namespace Ovra

DESCRIBE(Ovra::LoungeCreateContent, FIELDS(irName, irCheck), HANDLERS(ChangeString))
DESCRIBE(Ovra::LoungeCreateConfirmContent, FIELDS(irName, irSetting))
