#include "ui/controls/VyxoScrollText.h"

#include <algorithm>

#include "engine/core/FrameTime.h"
#include "engine/core/Strings.h"
#include "engine/toolkit/Text.h"

namespace Vyxo::Components {

void VyxoScrollText::OnStart() {
    text_ = Host();
    Reset();
}

void VyxoScrollText::Reset() {
    currentText_.clear();
    length_ = 0;
    Begin();
}

void VyxoScrollText::Begin() {
    currentTime_ = 0;
    shown_ = 0;
    currentTotalTime_ = float(length_) * CharScrollSpeed;
    if (text_) text_.ClearText();
}

void VyxoScrollText::OnStep() {
    if (currentText_ != DisplayText) {
        currentText_ = DisplayText;
        length_ = Strings::Length(currentText_);
        Begin();
    }
    if (!IsPlay || currentText_.empty()) return;
    if (currentTime_ < currentTotalTime_) {
        currentTime_ = std::min(currentTime_ + FrameTime::Delta(), currentTotalTime_);
        const int shown = currentTime_ < currentTotalTime_ ? int(float(length_) * currentTime_ / currentTotalTime_) : length_;
        if (shown != std::exchange(shown_, shown)) text_.SetText(Strings::Cut(currentText_, 0, shown));
    } else if (Loop) {
        currentTime_ += FrameTime::Delta();
        if (currentTime_ > currentTotalTime_ + LoopWaitTime) Begin();
    }
}

}  // namespace Vyxo::Components

DESCRIBE(Vyxo::Components::VyxoScrollText, FIELDS(IsPlay, DisplayText, CharScrollSpeed, Loop, LoopWaitTime))
