#include "net/ErrorPopup.h"

#include "frame/data/TextManager.h"

namespace Ovra {

Routine ShowMessagePopupWaitDestroy(MessagePopupParam iParam) {
    const auto popup = PopupManager::Instance()->ShowMessagePopup(std::move(iParam));
    co_await While([popup] { return bool(popup); });
}

MessagePopupParam ErrorPopupParam(std::string message, std::vector<PopupButtonInfo> buttons) {
    return {.ButtonType = MessagePopupButtonType::Custom,
            .CustomButtonList = std::move(buttons),
            .Title = TextOf("common_popup_error_title"),
            .Message = std::move(message)};
}

}  // namespace Ovra
