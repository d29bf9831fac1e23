/*
 * Decides which lounge errors Request keeps from the usual message, and shows the popups that lead
 * to the title or turn down a blank text.
 */
#include "net/ConnectionWrap.h"

#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "wire/ErrorCodes.h"

namespace Ovra::Lumeth {

bool ConnectionWrap::IsShown(int errorCode, LoungeErrors errors) {
    return !(errors == LoungeErrors::DeletedLeadsToTitle && errorCode == Connection::Error::LoungeDeleted) &&
           !(errors == LoungeErrors::NotFoundIsAnswer && errorCode == Connection::Error::LoungeNotFound);
}

Routine ConnectionWrap::LeaveForTitle() {
    const std::string message = TextOf("lounge_error_05");
    co_await ShowMessagePopupWaitDestroy(ErrorPopupParam(message, {{.ID = PopupAnswer::Cancel, .TextKey = "common_popup_btn_title"}}));
    // Runs whichever way the popup was closed, since the wait above returns no answer.
    GeneralUtility::JumpTitle();
}

Routine ConnectionWrap::ShowMessagePopup_ErrorOnlySpace() {
    MessagePopupParam popup = ErrorPopupParam(TextOf("common_popup_only_space"), {});
    // Replaces the Custom type that ErrorPopupParam sets, because the button list is empty here.
    popup.ButtonType = MessagePopupButtonType::Ok;
    co_await ShowMessagePopupWaitDestroy(std::move(popup));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::ConnectionWrap)
