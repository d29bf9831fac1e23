/*
 * Shows the receiver above a text field, sends the text to the server and closes with Ok only when
 * the request succeeded. CheckInput enables the Ok button while there is text, and OnClickButton
 * checks the text once more before it starts SendComment.
 */
#include "screens/community/SendCommentContent.h"

#include "frame/popups/KeyPopup.h"
#include "net/ConnectionManager.h"
#include "screens/community/InputChecks.h"
#include "screens/community/ProducerRow.h"
#include "shell/popups/MessagePopupUtility.h"
#include "ui/controls/InputFieldWrap.h"
#include "ui/core/Extensions.h"
#include "wire/ErrorCodes.h"

namespace Ovra {

void SendCommentContent::ShowPopup(const Lumeth::FriendParameter& receiver, std::function<void()> onClosed) {
    // onClosed runs after a cancel too, but the message about the sent comment follows only Ok.
    const auto content = PopupManager::Instance()->ShowContent<SendCommentContent>("Friend/SendCommentContent", {}, [onClosed](PopupAnswer answer) {
        if (onClosed) onClosed();
        if (answer == PopupAnswer::Ok) KeyPopup::Show("community_f_popup_205", "community_f_popup_206", MessagePopupButtonType::Ok);
    });
    if (content) content->SetFriendData(receiver);
}

void SendCommentContent::Initialize() {
    ViewPopupContentBase::Initialize();
    const auto who = Vyxo::GetGUI(goProFile);
    Lumeth::ProducerRow::ShowWho(who, friendParameter_, *SpritePack::Load("PRankSpritePack"), false);
    who.GetGUI("PLv/Num").SetText("{0}", friendParameter_.level);
    Window->SetButtonEnable(PopupAnswer::Ok, false);
}

void SendCommentContent::CheckInput() { Window->SetButtonEnable(PopupAnswer::Ok, !inputField->text().empty()); }

void SendCommentContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Cancel) Hidden(answer);
    else if (answer == PopupAnswer::Ok && InputChecks::IsWritten(inputField->text())) StartRoutine(SendComment());
}

Routine SendCommentContent::SendComment() {
    // Lives until the coroutine ends, so it covers the whole request.
    const WindowLock lock(Window);
    const Connection::SendCommentArgs args{friendParameter_.user_id, inputField->text()};
    // False means that the error was already shown here, as for a forbidden word; true leaves it
    // to ConnectionManager.
    const auto isShown = [](int code) {
        if (code != Connection::Error::CommonNGWord) return true;
        MessagePopupUtility::ShowNgWordPopup();
        return false;
    };
    // After an error the popup stays open with its text, so the player can change it and try
    // again.
    if (co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.SendComment(args); }, isShown))
        Hidden(PopupAnswer::Ok);
}

}  // namespace Ovra

DESCRIBE(Ovra::SendCommentContent, FIELDS(goProFile, inputField), HANDLERS(CheckInput))
