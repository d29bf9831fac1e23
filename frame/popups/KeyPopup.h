// Opens small message popups by the keys of their texts.
#pragma once
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"

namespace Ovra::KeyPopup {

inline PopupButtonInfo White(PopupAnswer id, std::string textKey) {
    return {id, PopupButtonType::White, PopupButtonClickSE::Cancel, std::move(textKey)};
}
inline PopupButtonInfo Red(PopupAnswer id, std::string textKey) { return {id, PopupButtonType::Red, PopupButtonClickSE::Decide, std::move(textKey)}; }

// With an empty title key, the popup has no title bar.
inline Ref<CommonPopupWindow> Show(std::string_view titleKey, std::string_view messageKey, MessagePopupButtonType buttons,
                                   DestroyCallback onDestroyed = {}, HiddenCallback onHidden = {}) {
    return PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, buttons, titleKey.empty() ? "" : TextOf(titleKey),
                                                      TextOf(messageKey), std::move(onHidden), std::move(onDestroyed));
}

// Without buttons the player can't close the popup.
inline Ref<CommonPopupWindow> Show(std::string_view titleKey, std::string_view messageKey, std::vector<PopupButtonInfo> buttons,
                                   DestroyCallback onDestroyed = {}) {
    MessagePopupParam param;
    param.ButtonType = MessagePopupButtonType::Custom;
    param.CustomButtonList = std::move(buttons);
    param.Title = TextOf(titleKey);
    param.Message = TextOf(messageKey);
    if (titleKey.empty()) param.HeaderType = PopupHeaderType::None;
    return PopupManager::Instance()->ShowMessagePopup(std::move(param), {}, std::move(onDestroyed));
}

}  // namespace Ovra::KeyPopup
