/*
 * Plays a card's arrival, then the idol's lines, each with a balloon that stays until a touch.
 * Messages from the animation decide when a touch counts: ReceiveMessage sets the Enable flags,
 * OnTouch turns them into Action flags, and the loops in Message and LastMessage poll these once a
 * frame. Forget clears the flags before each line, so that a touch isn't used twice. StartMessage
 * and FinishMessage keep the caller's two callbacks in pairs.
 */
#include "screens/growth/AwakeningGaugeMaxEffect.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Afterimage.h"
#include "engine/draw/Screen.h"
#include "engine/motion/Tween.h"

namespace Ovra {

static constexpr float ArrivalSeconds = 0.75f;

Routine AwakeningGaugeMaxEffect::OnRun() {
    // Positions count from 0 and the parts from 1: position 2 uses card_appear_3.
    const auto root = GetRootInstance(0), card = GetChild(Format("card_appear_{0}", CardPosition + 1));
    main_ = GetChild("main");
    if (!root || !main_ || !card) co_return;
    main_->ReceiveMessageEvent = [this](const std::vector<std::string>& arguments) { ReceiveMessage(arguments); };
    for (const auto& part : {main_, card}) part->ReplaceMaterialTextures("rep_card1", CardTexture);
    co_await root->Prepare();

    Forget(true);
    // The effect can run again for another card, so a listener that is still held is kept instead
    // of adding a second one.
    if (!effectListener_) effectListener_ = AddTouchListener([this] { OnTouch(); }, 0);
    // On narrow screens the cards of the unit are smaller. The card starts at their size and grows to the normal one.
    card->SceneObject()->place.SetLocalScale(Vector3(1, 1, 1) * std::min(Screen::Width() / Screen::UnitsWide, 1.0f));
    // On a screen 0.75 times UnitsWide, the card grows from 0.75 to 1. From UnitsWide up it starts
    // at 1, and the tween changes nothing.
    Tween::Scale(card->SceneObject().Get(), {1, 1, 1}, ArrivalSeconds, EaseType::InCubic);
    card->Play("start");
    co_await card->WaitAnimation(true);
    if (IsSRorSSR) {
        co_await Message(1);
        co_await Message(2);
        isSkipAction_ = false;
    } else {
        // Here a skip touch stays recorded on purpose: LastMessage reads it and goes straight to
        // the balloon.
        isBalloon_ = false;
        main_->Play("start1");
        while (!isBalloon_ && !isSkipAction_) co_await EndOfFrame();
    }
    co_await LastMessage();
}

Routine AwakeningGaugeMaxEffect::Message(int number) {
    Forget(true);
    main_->Play(number == 2 ? "start2" : "start1");
    for (bool isTold = false;; co_await EndOfFrame()) {
        if (!isBalloon_ && isSkipAction_) {
            main_->Play(number == 2 ? "balloon2" : "balloon1");
            if (number == 2) {
                Act("scene_change", "off", false);
                Act("eff_p2", "start", true);
            }
        }
        // isBalloon_ stays true while the line is shown, so isTold limits the callback to one call
        // per line.
        if (isBalloon_ && !isTold) {
            StartMessage(number);
            isTold = true;
        }
        if (isTouchAction_) break;
    }
    FinishMessage();
}

Routine AwakeningGaugeMaxEffect::LastMessage() {
    Forget(false);
    bool hasJumped = isSkipAction_;
    if (hasJumped) JumpToLast();
    else main_->Play("start3");
    for (bool isTold = false;; co_await EndOfFrame()) {
        // hasJumped allows one jump at most, and it is also set once the line is shown, so a late
        // touch can't restart the balloon.
        if (!isBalloon_ && !hasJumped && isSkipAction_) JumpToLast();
        if (isBalloon_ && !isTold) {
            // The label is the same for all cards, but the caller's number differs: SR and SSR are
            // at their third line, the others at their first.
            StartMessage(IsSRorSSR ? 3 : 1);
            isTold = hasJumped = true;
        }
        if (isTouchAction_) break;
    }
    FinishMessage();
    isTouchEnable_ = false;
}

void AwakeningGaugeMaxEffect::JumpToLast() const {
    Afterimage::Keep(0, 0.2f);
    main_->Play("balloon3");
    for (const char* part : {"scene_change", "bg1", "eff_p2"}) Act(part, "off", false);
    for (const char* part : {"bg2", "kirakira"}) Act(part, "start", false);
}

void AwakeningGaugeMaxEffect::Act(std::string_view part, std::string_view label, bool plays) const {
    const auto instance = GetChild(part);
    if (!instance) return;
    if (plays) instance->Play(label);
    else instance->Stop(label);
}

// Stops the parts for all five positions, because CardPosition may have changed since the last
// run.
void AwakeningGaugeMaxEffect::Rewind() {
    for (const char* part : {"bg1", "bg2", "card_appear_1", "card_appear_2", "card_appear_3", "card_appear_4", "card_appear_5", "eff_p2", "kirakira",
                             "fade_white", "main"})
        Act(part, "off", false);
}

void AwakeningGaugeMaxEffect::OnTerminate() {
    effectListener_ = nullptr;  // the base class has removed the listener
    CardTexture = nullptr;
    // If the effect ends while a line is shown, the caller still gets touchedCallback and can hide
    // it. Otherwise activeMessage_ is -1 and this does nothing.
    FinishMessage();
}

// ---- messages and touches ----

void AwakeningGaugeMaxEffect::Forget(bool alsoSkip) {
    isTouchEnable_ = isTouchAction_ = isBalloon_ = false;
    if (alsoSkip) isSkipEnable_ = isSkipAction_ = false;
    activeMessage_ = -1;
}

void AwakeningGaugeMaxEffect::ReceiveMessage(const std::vector<std::string>& arguments) {
    if (arguments.empty()) return;
    const std::string& message = arguments[0];
    if (message == "balloon1" || message == "balloon2" || message == "balloon3") isBalloon_ = true;
    else if (message == "touch_send") isTouchEnable_ = true;
    else if (message == "skip_ok" || message == "skip_ok1" || message == "skip_ok2" || message == "skip_ok3") isSkipEnable_ = true;
}

void AwakeningGaugeMaxEffect::OnTouch() {
    // The flags are only ever raised here. A touch before its Enable flag is set leaves no trace,
    // and one touch can raise both.
    isTouchAction_ |= isTouchEnable_;
    isSkipAction_ |= isSkipEnable_;
}

void AwakeningGaugeMaxEffect::StartMessage(int number) {
    if (StartMessageCallback) StartMessageCallback(number);
    activeMessage_ = number;
}

void AwakeningGaugeMaxEffect::FinishMessage() {
    // The number is reset before the callback runs, so a line can't be finished twice.
    if (std::exchange(activeMessage_, -1) >= 0 && touchedCallback) touchedCallback();
}

}  // namespace Ovra
