/*
 * Opens message popups and holds the calling routine until they close, dropping the player's
 * answer; the error variant fixes the title and leaves text and buttons to the caller.
 */
#include "net/ErrorPopup.h"

#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"

namespace Ovra {

Routine ShowMessagePopupWaitDestroy(MessagePopupParam iParam) { co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(std::move(iParam))); }

MessagePopupParam ErrorPopupParam(std::string message, std::vector<PopupButtonInfo> buttons) {
    return {.ButtonType = MessagePopupButtonType::Custom,
            .CustomButtonList = std::move(buttons),
            .Title = TextOf("common_popup_error_title"),
            .Message = std::move(message)};
}

}  // namespace Ovra
