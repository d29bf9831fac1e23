/*
 * Runs the presentation of a draw as one long routine: OnRun prepares the animations, plays the
 * opening in Step1 to Step3 and opens the cards in Step4. Each card is loaded ahead, during the
 * opening or the pause after the card before it. A touch shortens the present wait through
 * TouchOr, while the skip button sets isSkipMode_ for the rest of the run, and the steps check
 * that flag again after their waits. SetGroupActive decides which animations are visible.
 */
#include "screens/gasha/GashaEffect.h"

#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "screens/gasha/GashaCharacter.h"
#include "screens/gasha/GashaLotteryView.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/SoftShow.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

using Connection::Rarity;

namespace {

constexpr int Slots = 10, SlotOfOne = 10;  // several cards use the intros 1 to 10, a single card uses intro 11

}  // namespace

Routine GashaEffect::OnRun() {
    rootInstance_ = GetRootInstance(0);
    mainInstance_ = GetChild("main");
    if (!rootInstance_ || !mainInstance_) co_return;
    co_await rootInstance_->Prepare();
    for (const char* name : {"card_ssr", "card_sr", "card_r", "card_dress"})
        if (const Instance card = GetChild(name)) card->ReceiveMessageEvent = [this](const auto& arguments) { ReceiveMessage(arguments); };
    if (const auto button = SkipButtonObject ? SkipButtonObject->Get<Vyxo::CustomGUI::VyxoButton>() : nullptr)
        button->SetOnClickEvent([this] {
            // The flag decides, not the look of the button, which is shown and hidden softly and
            // may still be visible when skipping is already off.
            if (isSkipEnabled_) SetSkipMode();
        });
    SetEnableSkipButton(false);
    for (const Group group : {Group::Dress, Group::R, Group::SR, Group::SSR}) SetGroupActive(group, false);
    SetGroupActive(Group::Main, true);
    // The backs get their rarity before the opening shows them.
    SetCardAnimation();
    co_await Step1();
    GashaLotteryView->IsCacheFree = false;
    if (GashaCard->Count() == 0) co_return;
    // Requested here so that the first card can load during Step2 and Step3; Step4 waits for it.
    BeginLoading(0);
    co_await Step2();
    co_await Step3();
    co_await Step4();
    SetEnableSkipButton(false);
}

void GashaEffect::OnTerminate() {
    if (const auto button = SkipButtonObject ? SkipButtonObject->Get<Vyxo::CustomGUI::VyxoButton>() : nullptr) button->ClearOnClickEvent();
    effectListener_ = nullptr;  // the base class has removed it
    // Loading is stopped before the resources are released, so that it can't go on to use or add
    // any.
    loading_.Stop();
    ReleaseAllCardResource();
    GashaCharacter = nullptr;
    GashaLotteryView = nullptr;
    rootInstance_ = mainInstance_ = cardInstance_ = nullptr;
}

// ---- the opening ----

Rarity GashaEffect::BestRarity(const GashaEffectCard& cards) {
    // Starting at R means that a draw with nothing but costumes gets the plainest opening.
    Rarity best = Rarity::R;
    for (const GashaEffectCardInfo& card : cards.CardInfoArray)
        if (!card.is_costume) best = std::max(best, card.gasha_card.rarity);
    return best;
}

void GashaEffect::SetCardAnimation() {
    for (int slot = 0; slot < Slots; ++slot) {
        const char* label = "off";
        if (slot < GashaCard->Count()) {
            const GashaEffectCardInfo& card = Card(slot);
            label = card.is_costume ? "dress" : card.IsSSR() ? "ssr" : card.gasha_card.rarity == Rarity::SR ? "sr" : "r";
        }
        // Each slot has two sets of items, ten apart: slot 0 sets numbers 1 and 11, slot 9 sets 10
        // and 20.
        for (const int number : {slot + 1, slot + 1 + SlotOfOne}) {
            const Instance back = mainInstance_->Item(Format("card_bk_{0}", number)), glow = mainInstance_->Item(Format("card_eff_{0}", number));
            if (back) back->Stop(label);
            if (const Instance select = glow ? glow->Item("card_eff_select") : nullptr) select->Stop(label);
        }
        // Hides the unused list places. Place 10 is left out, since the final card of a draw is
        // never put away and so at most nine are used.
        if (slot >= GashaCard->Count() && slot + 1 < Slots) mainInstance_->SetVisible(Format("rep_card{0}", slot + 1), false);
    }
}

Routine GashaEffect::Step1() {
    SystemSounds::Play("gacha_in_01");
    mainInstance_->Play("start1");
    co_await mainInstance_->WaitAnimation(true);
    co_await WaitTouch(0, true);
}

Routine GashaEffect::Step2() {
    const Rarity best = BestRarity(*GashaCard);
    SystemSounds::Play("gacha_in_02");
    mainInstance_->Play(best == Rarity::SSR ? "start2_3" : best == Rarity::SR ? "start2_2" : "start2_1");
    co_await mainInstance_->WaitAnimation(true);
}

Routine GashaEffect::Step3() {
    SystemSounds::Play("gacha_in_03");
    mainInstance_->Play(GashaCard->Count() > 1 ? "start3_2" : "start3_1");
    SetEnableSkipButton(true);
    co_await WaitBeforeOpen(WaitTimeBeforeOpenFirst);
}

Routine GashaEffect::WaitBeforeOpen(float seconds) {
    const double end = FrameTime::Time() + seconds;
    // Only a touch makes the next intro jump to its end; when the time runs out, TouchOr returns
    // false and the intro plays.
    isSkipBeforeOpen_ = co_await TouchOr([this, end] { return isSkipMode_ || FrameTime::Time() >= end; });
}

// ---- the cards ----

Routine GashaEffect::Step4() {
    const int count = GashaCard->Count();
    for (int i = 0; i < count; ++i) {
        const GashaEffectCardInfo& card = Card(i);
        const bool isSSR = card.IsSSR();
        // An SSR card can't be left out with the button; PutAway turns the button on again
        // afterwards.
        if (isSSR) SetEnableSkipButton(false);
        if (!isSkipMode_ || isSSR) {
            // The fourth of ten cards uses intro 3 + 1 = 4, a single card 0 + 1 + 10 = 11.
            co_await ShowIntro(i + 1 + (count > 1 ? 0 : SlotOfOne));
            co_await Frames(2);
            OffCardBackAnimation(i);
        }
        // A card that is left out must not leave the previous instance here, or PutAway would stop
        // that one.
        cardInstance_ = nullptr;
        if (isSSR || !isSkipMode_) co_await WaitForCard();
        if (isSSR) co_await PlayOpenCardSSR(i);
        else if (!isSkipMode_) co_await PlayOpenCardAny(i);
        GashaLotteryView->IsCacheFree = false;

        const bool isLast = i + 1 == count;
        // PutAway also starts loading the next card. In skip mode it runs only after cards with
        // is_need_ssr set.
        if (!isLast && (!isSkipMode_ || card.is_need_ssr)) co_await PutAway(i);
        // GashaCharacter is tested again in each round because OnTerminate sets it to null.
        if (isSSR && GashaCharacter) co_await While([this] { return GashaCharacter && GashaCharacter->IsActive(); });
    }
}

Routine GashaEffect::ShowIntro(int number) {
    const std::string end = Format("end4_{0}", number);
    if (isSkipBeforeOpen_ || isSkipMode_) {
        mainInstance_->Stop(end);
        co_return;
    }
    SystemSounds::Play("gacha_in_04");
    mainInstance_->Play(Format("start4_{0}", number));
    // An intro that ran to its end needs no jump; a touched one is put on its final frame label.
    if (co_await TouchOr([this] { return !mainInstance_->IsPlay(); })) mainInstance_->Stop(end);
}

Routine GashaEffect::PutAway(int index) {
    const GashaEffectCardInfo& card = Card(index);
    SetGroupActive(Group::Main, true);
    // The list is given a frame to appear while the card still covers it.
    co_await NextFrame();
    if (!isSkipMode_) {
        if (card.card_textures[1]) mainInstance_->ReplaceMaterialTextures(Format("rep_card{0}", index + 1), card.card_textures[1]);
        if (card.IsSSR()) SetEnableSkipButton(true);
        mainInstance_->Play("start5");
    }
    if (cardInstance_) cardInstance_->Stop("off");
    // The pause that follows gives the next card time to load.
    BeginLoading(index + 1);
    if (!isSkipMode_) co_await WaitBeforeOpen(WaitTimeBeforeOpenRepeat);
    // The card's group is hidden after the pause and replaced by Idle, whose list is empty, so
    // hiding it again does nothing.
    SetGroupActive(std::exchange(activeCardGroup_, Group::Idle), false);
    co_await NextFrame();
}

void GashaEffect::SetGroupActive(Group group, bool isActive) const {
    // The rows follow the order of the Group enum, which is used as the index; a new group needs
    // its row in the same position.
    static constexpr std::initializer_list<const char*> groups[] = {
        {}, {"main", "bg1"}, {"card_dress", "bg_dress"}, {"card_r", "bg_r"}, {"card_sr", "bg_sr"}, {"card_ssr"}};
    for (const char* name : groups[size_t(group)])
        if (const Instance shown = GetChild(name)) shown->SetRootActive(isActive);
}

// Hides the back of an opened card, except for the final card.
void GashaEffect::OffCardBackAnimation(int cardIndex) const {
    if (cardIndex + 1 >= GashaCard->Count()) return;
    if (const Instance back = mainInstance_->Item(Format("card_bk_{0}", cardIndex + 1))) back->Stop("off");
}

// ---- touches ----

void GashaEffect::SetEnableSkipButton(bool isEnabled) {
    ShowSoftly(SkipButtonObject, isEnabled, 0.2f);
    isSkipEnabled_ = isEnabled;
}

void GashaEffect::SetSkipMode() {
    isSkipMode_ = true;
    SetEnableSkipButton(false);
    SetTouchSkip(true, 0);
    rootInstance_->SetWaitSkip(true, true);
}

void GashaEffect::StartTouchAction() {
    // A touch from before this wait must not count. The listener also ignores touches while the
    // disabled time is still running.
    isTouchAction_ = false;
    if (!effectListener_) effectListener_ = AddTouchListener([this] { isTouchAction_ |= GetDisableTouchTime(0) <= 0; }, 0);
}

void GashaEffect::FinishTouchAction() {
    RemoveTouchListener(effectListener_);
    effectListener_ = nullptr;
}

RoutineOf<bool> GashaEffect::TouchOr(std::function<bool()> isOver) {
    // If isOver is true from the start, this returns false without waiting a frame. When a touch
    // and the end fall together, the touch counts.
    StartTouchAction();
    while (!isTouchAction_ && !isOver()) co_await NextFrame();
    const bool isTouched = isTouchAction_;
    FinishTouchAction();
    co_return isTouched;
}

}  // namespace Ovra
