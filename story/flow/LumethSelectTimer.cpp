/*
 * Counts down frame by frame for as long as onExpire_ holds a callback. setup stores it and resets
 * the number and dots, OnStep advances them, and expiry or breakOff empties it again. Only
 * breakOff hides the display; after expiry it stays visible.
 */
#include "story/flow/LumethSelectTimer.h"

#include <algorithm>

#include "engine/core/Application.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Image.h"
#include "story/flow/ADVUIResourceManager.h"

namespace Ovra {

constexpr int dotCount = 12;

void LumethSelectTimer::setup(std::function<void()> onExpire, float seconds) {
    onExpire_ = std::move(onExpire);
    time_ = seconds > 0 ? seconds : 6;
    sumDeltaTime_ = 0;
    shownDigit_ = -1;
    dotCurrentIndex_ = 0;
    for (int dot = 0; dot < dotCount; ++dot) Light(dot, dot == 0);
    display->SetActive(true);
}

void LumethSelectTimer::breakOff() {
    onExpire_ = nullptr;
    display->SetActive(false);
}

void LumethSelectTimer::OnStep() {
    if (!onExpire_ || !Application::HasFocus()) return;
    // The callback is taken out before it is called, so it runs once and may itself call setup for
    // a new countdown.
    if (time_ < 0) return std::exchange(onExpire_, nullptr)();
    const float delta = float(FrameTime::Delta());
    time_ -= delta;
    sumDeltaTime_ += delta;
    // The fraction is cut off, so 5.9 seconds show 5; 12 seconds show 9 until fewer than 9 are
    // left.
    if (const int digit = std::clamp(int(time_), 0, 9); digit != shownDigit_) ShowDigit(digit);

    constexpr float secondsOfDot = 0.083f;
    if (sumDeltaTime_ <= secondsOfDot) return;
    sumDeltaTime_ = 0;
    Light(dotCurrentIndex_, false);
    dotCurrentIndex_ = (dotCurrentIndex_ + 1) % dotCount;
    Light(dotCurrentIndex_, true);
}

void LumethSelectTimer::ShowDigit(int digit) {
    shownDigit_ = digit;
    // For 3, LumethSelect3Timer gets "p03" and the base class "s03".
    display->Find("countImg")->Get<Image>()->sprite =
        ADVUIResourceManager::Instance()->GetADVUISprite(Format(IsUrgent(digit) ? "p{0:D2}" : "s{0:D2}", digit));
}

void LumethSelectTimer::Light(int dot, bool isOn) {
    display->Find("dot" + std::to_string(dot))->Get<Image>()->sprite = ADVUIResourceManager::Instance()->GetADVUISprite(isOn ? "wdot" : "bdot");
}

}  // namespace Ovra

DESCRIBE(Ovra::LumethSelectTimer, FIELDS(display))
DESCRIBE(Ovra::LumethSelect3Timer)
