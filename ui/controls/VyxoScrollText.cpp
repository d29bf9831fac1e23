#include "ui/controls/VyxoScrollText.h"

#include <algorithm>

#include "engine/core/FrameTime.h"
#include "engine/core/Strings.h"
#include "engine/toolkit/Text.h"

namespace Vyxo::Components {

void VyxoScrollText::OnStart() {
    mText = Host();
    Reset();
}

void VyxoScrollText::Reset() {
    mCurrentText.clear();
    mLength = 0;
    Begin();
}

void VyxoScrollText::Begin() {
    mCurrentTime = 0;
    mShown = 0;
    mCurrentTotalTime = float(mLength) * CharScrollSpeed;
    if (mText) mText.ClearText();
}

void VyxoScrollText::OnStep() {
    if (mCurrentText != DisplayText) {
        mCurrentText = DisplayText;
        mLength = Strings::Length(mCurrentText);
        Begin();
    }
    if (!IsPlay || mCurrentText.empty()) return;
    if (mCurrentTime < mCurrentTotalTime) {
        mCurrentTime = std::min(mCurrentTime + FrameTime::Delta(), mCurrentTotalTime);
        const int shown = int(float(mLength) * mCurrentTime / mCurrentTotalTime);
        if (shown != std::exchange(mShown, shown)) mText.SetText(Strings::Cut(mCurrentText, 0, shown));
    } else if (Loop) {
        mCurrentTime += FrameTime::Delta();
        if (mCurrentTime > mCurrentTotalTime + LoopWaitTime) Begin();
    }
}

}  // namespace Vyxo::Components

DESCRIBE(Vyxo::Components::VyxoScrollText, FIELDS(IsPlay, DisplayText, CharScrollSpeed, Loop, LoopWaitTime))
