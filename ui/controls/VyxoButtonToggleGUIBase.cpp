/*
 * Moves a control between its states as pointer events arrive, and shows the new look after each
 * change. The pointer handlers go through ChangeStatus, which never takes a control out of
 * STATUS_INVALID; SetEnable calls SetStatus directly to do so. Subclasses supply the looks through
 * GetImageInfo and GetTextInfo, and act on a click in RunClick.
 */
#include "ui/controls/VyxoButtonToggleGUIBase.h"

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Image.h"
#include "ui/core/VyxoText.h"

namespace Vyxo::CustomGUI {

void VyxoButtonToggleGUIBase::OnInitialize() {
    if (!mEnable) mStatus = STATUS_INVALID;
    // A control that was disabled by code before the start stays so, even if mEnable is true.
    if (mStatus != STATUS_INVALID) mStatus = STATUS_NONE;
    Refresh();
}

void VyxoButtonToggleGUIBase::SetStatus(StatusType status) {
    if (mStatus == status) return;
    mStatus = status;
    Refresh();
}

void VyxoButtonToggleGUIBase::ChangeStatus(StatusType status, bool condition) {
    if (mStatus != STATUS_INVALID && condition) SetStatus(status);
}

void VyxoButtonToggleGUIBase::OnPointerEnter(const PointerEvent&) { ChangeStatus(STATUS_ENTER, mStatus == STATUS_NONE); }
void VyxoButtonToggleGUIBase::OnPointerExit(const PointerEvent&) {
    ChangeStatus(STATUS_NONE);
    onClickFlg_ = false;
}
void VyxoButtonToggleGUIBase::OnPointerDown(const PointerEvent&) {
    ChangeStatus(STATUS_PRESS, mStatus == STATUS_NONE || mStatus == STATUS_ENTER);
    onClickFlg_ = true;
}
// If the pointer left during the press, the state is already STATUS_NONE, and the release must not
// show the control as pointed at.
void VyxoButtonToggleGUIBase::OnPointerUp(const PointerEvent&) { ChangeStatus(STATUS_ENTER, mStatus != STATUS_NONE); }
void VyxoButtonToggleGUIBase::OnPointerClick(const PointerEvent&) {
    if (!IsInitialized || mStatus == STATUS_INVALID || IgnoreClick || !onClickFlg_) return;
    RunClick();
    // RunClick may have changed texts or flags without a change of state, which alone wouldn't
    // redraw the control.
    Refresh();
    onClickFlg_ = false;
}

void VyxoButtonToggleGUIBase::Refresh() {
    const StatusType shown = IgnoreClick && mStatus != STATUS_INVALID ? STATUS_NONE : mStatus;
    for (const Ref<::Image>& image : ImageList) {
        const ImageInfo* info = image ? GetImageInfo(image, shown) : nullptr;
        if (!info) continue;
        image->sprite = info->Sprite;
        image->color = info->Color;
    }
    for (const Ref<::Text>& text : TextList) {
        const TextInfo* info = text ? GetTextInfo(text, shown) : nullptr;
        if (!info) continue;
        text->color = info->Color;

        // The colour comes from the shown state even when the key has to come from the normal one.
        const TextInfo* keyed = info->TextKey.empty() ? GetTextInfo(text, STATUS_NONE) : info;
        if (!keyed || keyed->TextKey.empty()) continue;
        if (!TextSource::current) text->text = "<color=green>" + keyed->TextKey + "</color>";
        else if (!Cast<Ovra::VyxoText>(text)) text->text = TextSource::current->GetGUIText(keyed->TextKey);  // a VyxoText shows its own key
    }
}

}  // namespace Vyxo::CustomGUI

DESCRIBE(Vyxo::CustomGUI::VyxoButtonToggleGUIBase, FIELDS(mEnable, ImageList, TextList, IgnoreClick), UNSTORED(mStatus))
