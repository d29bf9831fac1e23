// The slides that explain a screen. So far they are words: those of the texts "tutorial_help_{number}".
#pragma once
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"

namespace Ovra::How2SlidePopup {

inline Routine ShowPopup(int iNumber, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto texts = TextManager::Instance();
    const std::string key = Format("tutorial_help_{0}", iNumber);
    const bool isThere = texts->IsRegistTextKey(key);
    MessagePopupParam param;
    if (isThere) {
        param.Title = texts->GetText(key + "_title");
        param.MessageTextAnchor = TextAnchor::UpperLeft;
    }
    param.Message = isThere ? texts->GetText(key) : texts->GetText("placeholder_slides", iNumber);
    PopupManager::Instance()->ShowMessagePopup(std::move(param), std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    co_return;
}

}  // namespace Ovra::How2SlidePopup
