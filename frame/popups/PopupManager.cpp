/*
 * Opens popups by cloning templates and passing the copies to the dialog system. The other
 * functions build on ShowPopup, which also takes the touches from the screens behind; HiddenPopup
 * gives them back after the last dialog has closed. A content gets its data only after its window
 * has been opened, so this relies on the content's Initialize running later than these calls.
 */
#include "frame/popups/PopupManager.h"

#include "engine/core/Format.h"
#include "engine/data/Resources.h"
#include "frame/popups/MessagePopupContent.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/TouchGate.h"

namespace Ovra {

using Vyxo::Dialog::VyxoDialogSystem;

Ref<PopupBase> PopupManager::ShowPopup(const SceneObject* iPopupBlueprint, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback,
                                       uint32_t iPriority) {
    if (!iPopupBlueprint) return nullptr;
    SceneObject* copy = Clone(iPopupBlueprint);
    auto* dialog = VyxoDialogSystem::Instance()->ShowDialog(copy, iPriority);
    if (!dialog) {
        // The dialog system didn't take the copy, so it would otherwise stay in the scene without
        // an owner.
        DestroyNow(copy);
        return nullptr;
    }
    // Touches are blocked only after ShowDialog has succeeded; otherwise they could stay blocked without a popup.
    if (const auto frame = TouchGate::Instance(); frame && !holdsLock_) {
        frame->SetEnableCollisionUIDisplay(false);
        // Remembers that the touches are off, so that further popups don't turn them off again.
        // Without a TouchGate it stays false, and the next popup tries anew.
        holdsLock_ = true;
    }
    auto* popup = Cast<PopupBase>(dialog);
    if (!popup) return nullptr;
    popup->OnHiddenCallback = std::move(iOnHiddenCallback);
    popup->OnDestroyCallback = std::move(iOnDestroyCallback);
    return popup;
}

void PopupManager::HiddenPopup(uint32_t) {
    // With two popups open, closing one leaves a count of 1 and the touches stay off; closing the
    // second gives 0 and turns them on. The count must therefore no longer include the popup that
    // has just closed.
    if (!holdsLock_ || VyxoDialogSystem::Instance()->GetDialogVal() > 0) return;
    holdsLock_ = false;
    if (const auto frame = TouchGate::Instance()) frame->SetEnableCollisionUIDisplay(true);
}

Ref<CommonPopupWindow> PopupManager::ShowCommonPopup(std::string_view iContentPath, HiddenCallback iOnHiddenCallback,
                                                     DestroyCallback iOnDestroyCallback, uint32_t iPriority) {
    const auto content = Resources::Get<SceneObject>(Format("Popup/CommonPopup/Content/{0}", iContentPath));
    const auto window = Resources::Get<SceneObject>("Popup/CommonPopup/CommonPopupWindow");
    // Both templates are checked before anything is opened, so that a wrong path can't leave a
    // window without content on the screen.
    if (!content || !content->Get<PopupContentBase>() || !window || !window->Get<CommonPopupWindow>()) return nullptr;
    const auto popup = ShowPopup(window.Get(), std::move(iOnHiddenCallback), std::move(iOnDestroyCallback), iPriority);
    auto* shown = Cast<CommonPopupWindow>(popup);
    // The copy is created below ContentObject, which is where ContentOf searches for it.
    shown->SetContent(Clone(content.Get(), &*shown->ContentObject)->Get<PopupContentBase>());
    return shown;
}

Ref<CommonPopupWindow> PopupManager::ShowMessagePopup(MessagePopupParam iParam, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback,
                                                      uint32_t iPriority) {
    const auto window = ShowCommonPopup("Common/MessagePopupContent", std::move(iOnHiddenCallback), std::move(iOnDestroyCallback), iPriority);
    // The cast relies on the template at this path having a MessagePopupContent. Param must arrive
    // before Initialize, which reads it once for the layout.
    if (window) Cast<MessagePopupContent>(window->Content)->Param = std::move(iParam);
    return window;
}

Ref<CommonPopupWindow> PopupManager::ShowMessagePopup(MessagePopupSizeType iSizeType, MessagePopupButtonType iButtonType, std::string_view iTitle,
                                                      std::string_view iMessage, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback,
                                                      uint32_t iPriority) {
    MessagePopupParam param;
    param.SizeType = iSizeType;
    param.ButtonType = iButtonType;
    param.Title = iTitle;
    param.Message = iMessage;
    // Without the title bar the message also gains its room, 72 in height. The overload that takes
    // a MessagePopupParam leaves HeaderType as the caller set it.
    if (iTitle.empty()) param.HeaderType = PopupHeaderType::None;
    return ShowMessagePopup(std::move(param), std::move(iOnHiddenCallback), std::move(iOnDestroyCallback), iPriority);
}

}  // namespace Ovra

DESCRIBE(Ovra::PopupManager)
