// Opens popups. While any is open, the screens behind them take no touches. KeyPopup.h does it in one line where title and message
// are texts of the table.
#pragma once
#include "frame/popups/CommonPopupWindow.h"
#include "frame/popups/MessagePopupParam.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

// All answer none when nothing was opened; no callback is called then.
//
//   PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::YesNo, title, message,
//                                              nullptr, [this](int id) { if (id == 0) Buy(); });
class PopupManager : public Vyxo::SceneBehaviourSingleton<PopupManager> {
    COMPONENT(PopupManager, SceneBehaviour)
public:
    static constexpr uint32_t Priority = 100;  // of the game's own popups

    // A template whose root has a PopupBase.
    Ref<PopupBase> ShowPopup(const SceneObject* iPopupBlueprint, HiddenCallback iOnHiddenCallback = {},
                             DestroyCallback iOnDestroyCallback = {}, uint32_t iPriority = Priority);
    // A content under Popup/CommonPopup/Content, in the common window. Its fields can be set after the call.
    Ref<CommonPopupWindow> ShowCommonPopup(std::string_view iContentPath, HiddenCallback iOnHiddenCallback = {},
                                           DestroyCallback iOnDestroyCallback = {}, uint32_t iPriority = Priority);
    Ref<CommonPopupWindow> ShowMessagePopup(MessagePopupParam iParam, HiddenCallback iOnHiddenCallback = {},
                                            DestroyCallback iOnDestroyCallback = {}, uint32_t iPriority = Priority);
    Ref<CommonPopupWindow> ShowMessagePopup(MessagePopupSizeType iSizeType, MessagePopupButtonType iButtonType,
                                            std::string_view iTitle, std::string_view iMessage, HiddenCallback iOnHiddenCallback = {},
                                            DestroyCallback iOnDestroyCallback = {}, uint32_t iPriority = Priority);
    // Opens a popup whose content is of a known class, for the static ShowPopup of contents.
    template <class Content>
    Ref<Content> ShowContent(std::string_view iContentPath, HiddenCallback iOnHiddenCallback = {},
                             DestroyCallback iOnDestroyCallback = {}, uint32_t iPriority = Priority) {
        const auto window = ShowCommonPopup(iContentPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback), iPriority);
        return window ? ContentOf<Content>(*window) : nullptr;
    }

    void HiddenPopup(uint32_t iPopupID);  // the dialog system tells that a popup has gone

private:
    template <class Content> static Ref<Content> ContentOf(CommonPopupWindow& window) { return window.ContentObject->GetBelow<Content>(); }
    bool holdsLock_ = false;
};

}  // namespace Ovra
