#include "net/ConnectionWrap.h"

#include "engine/core/AtEnd.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "wire/ErrorCodes.h"

namespace Ovra::Lumeth {

Routine ConnectionWrap::Run(Call call) {
    while (requesting) co_await EndOfFrame();
    const FlagLock turn(requesting);

    int lastError = 0;
    bool isLoungeGone = false;
    co_await call.request([&](int errorCode) {
        lastError = errorCode;
        isLoungeGone = call.errors == LoungeErrors::DeletedLeadsToTitle && errorCode == Connection::Error::LoungeDeleted;
        return !isLoungeGone && !(call.errors == LoungeErrors::NotFoundIsAnswer && errorCode == Connection::Error::LoungeNotFound);
    });
    if (isLoungeGone) {
        const std::string message = TextManager::Instance()->GetText("lounge_error_05");
        co_await ShowMessagePopupWaitDestroy(ErrorPopupParam(message, {{.ID = 0, .TextKey = "common_popup_btn_title"}}));
    }
    call.finish(lastError);
    if (isLoungeGone) GeneralUtility::JumpTitle();
}

Routine ConnectionWrap::ShowMessagePopup_ErrorOnlySpace() {
    MessagePopupParam popup = ErrorPopupParam(TextManager::Instance()->GetText("common_popup_only_space"), {});
    popup.ButtonType = MessagePopupButtonType::Ok;
    co_await ShowMessagePopupWaitDestroy(std::move(popup));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::ConnectionWrap)
