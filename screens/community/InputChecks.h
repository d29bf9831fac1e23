// Checks for popups with text input.
#pragma once
#include "engine/core/Strings.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"

namespace Ovra::InputChecks {

// If the text is empty or has only blanks, shows an error popup and returns false.
inline bool IsWritten(std::string_view text) {
    if (!Strings::Trim(text).empty()) return true;
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Close, TextOf("common_popup_error_title"),
                                               TextOf("common_popup_only_space"));
    return false;
}

}  // namespace Ovra::InputChecks
