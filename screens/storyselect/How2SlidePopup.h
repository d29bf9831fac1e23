// The slides that explain a screen. There are none yet: it tells so.
#pragma once
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"

namespace Ovra::How2SlidePopup {

inline Routine ShowPopup(int iNumber, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Close, "",
                                               TextManager::Instance()->GetText("placeholder_slides", iNumber),
                                               std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    co_return;
}

}  // namespace Ovra::How2SlidePopup
