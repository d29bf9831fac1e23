#include "ui/controls/VyxoButton.h"

#include "engine/core/FrameTime.h"

namespace Vyxo::CustomGUI {
namespace {
constexpr double LongPressGap = 2;
double lastLongPress = -LongPressGap;  // of any button
}  // namespace

void VyxoButton::OnInitialize() {
    mIsSetOnClick = false;
    // A text that was set before the start stays.
    for (size_t i = 0; i < TextSet.Base.size(); ++i)
        if (!TextKey.empty() && TextSet.Base[i].TextKey.empty()) TextSet.SetKey(i, TextKey);
    VyxoButtonToggleGUIBase::OnInitialize();
}

void VyxoButton::ClearOnClickEvent() {
    OnClick.Clear();
    mIsSetOnClick = false;
}

void VyxoButton::ClearOnLongPressEvent() {
    OnLongPress.Clear();
    mIsSetOnLongPress = ValidOnLongPress = false;
}

void VyxoButton::RunClick() {
    // With a long press from the template, only short presses click.
    if (OnLongPress.BindingCount() && ValidOnLongPress && !(mPressTime >= 0 && mPressTime < LongPressTime)) return;
    OnAcceptedClick();
    OnClick();
}

void VyxoButton::OnStep() {
    // Where nobody waits for it, a slow press is no long one: the next button's would have to wait for its gap.
    const bool isHeard = OnLongPress.BindingCount() || (mIsSetOnLongPress && ValidOnLongPress);
    if (Status() == STATUS_INVALID || IgnoreClick || !isHeard) return;
    if (Status() != STATUS_PRESS) {
        mPressTime = 0;
        return;
    }
    if (mPressTime < 0) return;
    mPressTime += FrameTime::Delta();
    if (mPressTime <= LongPressTime || FrameTime::UnscaledTime() - lastLongPress < LongPressGap) return;
    mPressTime = -1;
    OnLongPress();
    lastLongPress = FrameTime::UnscaledTime();
}

ImageInfo* VyxoButton::GetImageInfo(const ::Image* image, StatusType status) { return ImageSet.Find(image, status); }
TextInfo* VyxoButton::GetTextInfo(const ::Text* text, StatusType status) { return TextSet.Find(text, status); }

}  // namespace Vyxo::CustomGUI

DESCRIBE(Vyxo::CustomGUI::VyxoButton, FIELDS(TextKey, ImageSet, TextSet, OnClick, OnLongPress, ValidOnLongPress))
