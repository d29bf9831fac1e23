#include "ui/controls/VyxoButton.h"

#include "engine/core/FrameTime.h"

namespace Vyxo::CustomGUI {
namespace {
constexpr double LongPressGap = 2;
double lastLongPress = -LongPressGap;  // when any button last reported a long press
}  // namespace

void VyxoButton::OnInitialize() {
    isSetOnClick_ = false;
    // Only texts without a key get TextKey, so a key that was set before the start is kept.
    for (size_t i = 0; i < TextSet.Base.size(); ++i)
        if (!TextKey.empty() && TextSet.Base[i].TextKey.empty()) TextSet.SetKey(i, TextKey);
    VyxoButtonToggleGUIBase::OnInitialize();
}

void VyxoButton::ClearOnClickEvent() {
    OnClick.Clear();
    isSetOnClick_ = false;
}

void VyxoButton::ClearOnLongPressEvent() {
    OnLongPress.Clear();
    isSetOnLongPress_ = ValidOnLongPress = false;
}

void VyxoButton::RunClick() {
    // If the template has a long-press handler and ValidOnLongPress is set, only short presses count as clicks.
    if (OnLongPress.BindingCount() && ValidOnLongPress && !(pressTime_ >= 0 && pressTime_ < LongPressTime)) return;
    OnAcceptedClick();
    OnClick();
}

void VyxoButton::OnStep() {
    // Long presses without a listener aren't reported: a report blocks the long presses of other buttons for LongPressGap.
    const bool isHeard = OnLongPress.BindingCount() || (isSetOnLongPress_ && ValidOnLongPress);
    if (Status() == STATUS_INVALID || IgnoreClick || !isHeard) return;
    if (Status() != STATUS_PRESS) {
        pressTime_ = 0;
        return;
    }
    if (pressTime_ < 0) return;
    pressTime_ += FrameTime::Delta();
    if (pressTime_ <= LongPressTime || FrameTime::UnscaledTime() - lastLongPress < LongPressGap) return;
    pressTime_ = -1;
    OnLongPress();
    lastLongPress = FrameTime::UnscaledTime();
}

ImageInfo* VyxoButton::GetImageInfo(const ::Image* image, StatusType status) { return ImageSet.Find(image, status); }
TextInfo* VyxoButton::GetTextInfo(const ::Text* text, StatusType status) { return TextSet.Find(text, status); }

}  // namespace Vyxo::CustomGUI

DESCRIBE(Vyxo::CustomGUI::VyxoButton, FIELDS(TextKey, ImageSet, TextSet, OnClick, OnLongPress, ValidOnLongPress))
