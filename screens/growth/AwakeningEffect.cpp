/*
 * Plays the awakening as a chain of labels on the part "main": start1, then start2 or start3, with
 * a jump to skip2 or skip3 if the player touches early. The animation steers the code through its
 * messages: ReceiveMessage sets flags, and the loops in OnRun poll them once a frame. When the
 * idol's line is due or the label has run out, OnRun calls StartMessageCallback and waits for a
 * last touch.
 */
#include "screens/growth/AwakeningEffect.h"

#include "engine/core/Format.h"

namespace Ovra {

Routine AwakeningEffect::OnRun() {
    const auto root = GetRootInstance(0);
    main_ = GetChild("main");
    // Exactly two icons select item2; any other count, such as 1 or 3, selects item3.
    items_ = main_ ? main_->Item(ItemIconTextures.size() == 2 ? "item2" : "item3") : nullptr;
    // The code below uses items_ unchecked, so the effect ends here without it, and
    // StartMessageCallback isn't called.
    if (!items_) co_return;
    main_->ReceiveMessageEvent = [this](const std::vector<std::string>& arguments) { ReceiveMessage(arguments); };
    // A skip after the flash doesn't repeat its sound.
    main_->PlaySoundEvent = [last = std::string()](const std::string& cue) mutable { return std::exchange(last, cue) != cue; };
    SetDisplaySetting();
    co_await root->Prepare(main_, 0);
    for (const char* group : {"item2", "item3"})
        if (const auto part = main_->Item(group)) part->Stop("off");

    isSkipOK_ = false;
    main_->Play("start1");
    while (main_->IsPlay() && !isSkipOK_) co_await EndOfFrame();
    StartTouchAction();
    while (main_->IsPlay() && !IsTouchAction()) co_await EndOfFrame();
    if (!IsTouchAction()) {
        main_->Play(IsSSR ? "start3" : "start2");
        while (main_->IsPlay() && !isStartMessage_ && !IsTouchAction()) co_await EndOfFrame();
    }
    // If the touch and the message for the line come in the same frame, the message wins: the line
    // is already due, so there is nothing left to skip.
    const bool isSkipped = IsTouchAction() && !isStartMessage_;
    FinishTouchAction();
    if (isSkipped) {
        main_->Play(IsSSR ? "skip3" : "skip2");
        Act("bg2", IsSSR ? "off" : "start", !IsSSR);
        if (IsSSR) Act("eff_ssr", "start", false);
        items_->Stop("off");
        while (main_->IsPlay() && !isStartMessage_) co_await EndOfFrame();
    }
    if (StartMessageCallback) StartMessageCallback();
    co_await WaitTouch(0, true);
}

void AwakeningEffect::SetDisplaySetting() const {
    main_->ReplaceMaterialTextures("rep_card1", BeforeCardTexture);
    if (IsSSR) main_->ReplaceMaterialTextures("rep_card3", AfterCardBgTexture);
    else main_->ReplaceMaterialTextures("rep_card2", AfterCardTexture);
    // Icons count from 0 and the material names from 1, so the first icon replaces rep_item1.
    for (size_t i = 0; i < ItemIconTextures.size(); ++i) items_->ReplaceMaterialTextures(Format("rep_item{0}", i + 1), ItemIconTextures[i]);
}

void AwakeningEffect::Act(std::string_view part, std::string_view label, bool plays) const {
    const auto instance = GetChild(part);
    if (!instance) return;
    if (plays) instance->Play(label);
    else instance->Stop(label);
}

void AwakeningEffect::ReceiveMessage(const std::vector<std::string>& arguments) {
    if (arguments.empty()) return;
    if (arguments[0] == "balloon2_open" || arguments[0] == "balloon3_open") isStartMessage_ = true;
    else if (arguments[0] == "item_show") items_->Play("start");
    else if (arguments[0] == "skip_ok") isSkipOK_ = true;
}

void AwakeningEffect::OnTerminate() {
    TouchedEffect::OnTerminate();
    ItemIconTextures.clear();
}

}  // namespace Ovra
