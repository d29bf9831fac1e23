// Opens popups. While any is open, the screens behind them take no touches. KeyPopup.h is shorter to use if title and
// message have text keys.
#pragma once
#include "frame/popups/CommonPopupWindow.h"
#include "frame/popups/MessagePopupParam.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

// The functions return null if the popup couldn't be opened. Then no callback is called.
//
//   PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::YesNo, title, message,
//                                              nullptr, [this](PopupAnswer answer) { if (answer == PopupAnswer::Ok) Buy(); });
class PopupManager : public Vyxo::SceneBehaviourSingleton<PopupManager> {
    COMPONENT(PopupManager, SceneBehaviour)
public:
    static constexpr uint32_t Priority = 100;  // the default; a popup waits while one with a higher priority is open

    // Opens a template whose root object has a PopupBase.
    Ref<PopupBase> ShowPopup(const SceneObject* iPopupBlueprint, HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {},
                             uint32_t iPriority = Priority);
    // Opens a CommonPopupWindow with a content from Popup/CommonPopup/Content. The content's fields can be set after the call.
    Ref<CommonPopupWindow> ShowCommonPopup(std::string_view iContentPath, HiddenCallback iOnHiddenCallback = {},
                                           DestroyCallback iOnDestroyCallback = {}, uint32_t iPriority = Priority);
    Ref<CommonPopupWindow> ShowMessagePopup(MessagePopupParam iParam, HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {},
                                            uint32_t iPriority = Priority);
    Ref<CommonPopupWindow> ShowMessagePopup(MessagePopupSizeType iSizeType, MessagePopupButtonType iButtonType, std::string_view iTitle,
                                            std::string_view iMessage, HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {},
                                            uint32_t iPriority = Priority);
    // Like ShowCommonPopup, but returns the content, which must be of the given class.
    template <class Content>
    Ref<Content> ShowContent(std::string_view iContentPath, HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {},
                             uint32_t iPriority = Priority) {
        const auto window = ShowCommonPopup(iContentPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback), iPriority);
        return window ? ContentOf<Content>(*window) : nullptr;
    }

    void HiddenPopup(uint32_t iPopupID);  // called by the dialog system when a popup has closed

private:
    template <class Content> static Ref<Content> ContentOf(CommonPopupWindow& window) { return window.ContentObject->GetBelow<Content>(); }
    bool holdsLock_ = false;
};

}  // namespace Ovra
