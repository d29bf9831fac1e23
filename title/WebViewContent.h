// Shows a web page in a popup. Pages aren't shown yet: it tells so.
#pragma once
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"

namespace Ovra::WebViewContent {

inline void ShowPopup(std::string_view iTitleKey, std::string_view iURL, HiddenCallback iOnHiddenCallback = {},
                      DestroyCallback iOnDestroyCallback = {}) {
    const auto texts = TextManager::Instance();
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Close, texts->GetText(iTitleKey),
                                               texts->GetText("placeholder_web"), std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}

}  // namespace Ovra::WebViewContent
