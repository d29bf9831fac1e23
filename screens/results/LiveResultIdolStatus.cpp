/*
 * Shows one idol's awakening gauge, affection and fans, and counts them up in that order.
 * Initialize stores the result and loads the voices and pictures, so that Play can use them
 * without waiting. On the way, GaugeUp stops the count for a spoken line at a quarter mark and for
 * a full-screen animation when the gauge becomes full. OnSkip either ends the line being spoken or
 * makes the counts jump to their ends, depending on isStanzaVoice_. The text window, effect and
 * effect layer are shared with the other idols, so only one idol may play at a time.
 */
#include "screens/results/LiveResultIdolStatus.h"

#include "assets/FlipstageEffectUtility.h"
#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/LumethSoundManager.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/data/UserSetting.h"
#include "screens/cards/CardIconL.h"
#include "screens/cards/CardIcons.h"
#include "screens/gasha/GashaTextWindow.h"
#include "screens/growth/AwakeningGaugeMaxEffect.h"
#include "screens/results/CountUp.h"
#include "sound/SoundManager.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth::LiveResult {

using Connection::Rarity;

namespace {

constexpr double QuietAfter = 1;  // seconds from the start of an idol's line until the sound effects pause, so that she is heard

template <class Number>
std::string Gain(Number before, Number after) {
    return TextOf("live_setting_popup_msg_32", after - before);
}

}  // namespace

Routine LiveResultIdolStatus::Initialize(Connection::ResultIdol iResult, Connection::CardStatus iCard, EffectCreator setAwakeAnimCreator,
                                         Gasha::GashaTextWindow* setTextWindow, std::shared_ptr<FlipstageEffectLayer> animationLayer, int Index,
                                         bool isSolo) {
    idolResult_ = iResult;
    targetCardStatus_ = iCard;
    awakeAnimationCreator_ = std::move(setAwakeAnimCreator);
    textWindow_ = setTextWindow;
    awakeAnimationLayer_ = std::move(animationLayer);
    positionIndex_ = Index;

    irName_->text = IdolUtility::GetFullName(iResult.mst_idol_id);
    co_await CardUtility::LoadCardIconSprite(std::vector{iCard.mst_card_id}, "m");
    // An SSR card has voices of its own; the others use the idol's live voices. CheerAt and
    // AnimationCallBack choose by the same rule, so the three must stay in step.
    if (iCard.rarity == Rarity::SSR) co_await LumethSoundManager::Instance()->LoadCardVoice(iCard.resource_id, true);
    else co_await LumethSoundManager::Instance()->LoadIdolVoice(iCard.mst_idol_id, IdolVoiceType::Live);

    if (const auto card = Vyxo::GetGUI(this, "Idol/Icon/CardIcon")) {
        if (const auto icon = card.GetComponent<CardIconL>()) {
            icon->Initialize();
            icon->Option->Awakening = true;
        }
        CardUtility::SetIconL(card.GO, iCard, false);
    }
    if (isSolo)
        for (const auto& filter : {filterUpper, filterLower})
            if (filter) filter->Host()->SetActive(true);
    // Shows the values from before the live, from which Play starts to count; the gains beside
    // them are final at once.
    ShowGauge(iResult.before_awake_gauge);
    irAddAwakeGauge_->text = Gain(iResult.before_awake_gauge, iResult.after_awake_gauge);
    irAffection_->text = TextOf("common_value_0", iResult.before_affection);
    irAddAffection_->text = Gain(iResult.before_affection, iResult.after_affection);
    irMemorial_->SetActive(false);
    irFan_->text = ProfileUtility::GetFanText(iResult.before_fan);
    irAddFan_->text = Gain(iResult.before_fan, iResult.after_fan);
    // AwakeGaugeMaxAnimation fetches these pictures without loading them, so they must be ready by
    // then.
    co_await CardUtility::LoadCardSprite(std::vector{iCard});
    co_await NextFrame();
}

void LiveResultIdolStatus::ShowGauge(int value) const {
    const int max = idolResult_.max_awake_gauge;
    irAwakeGauge_->text = TextOf("common_value_0s1", value, max);
    // A maximum of 0 gives an empty bar instead of a division by zero.
    Vyxo::GetGUI(irAwakeGaugeBarRect_).SetShare(max > 0 ? float(value) / float(max) : 0);
}

// ---- the count ----

Routine LiveResultIdolStatus::Play() {
    const double ratio = CountUpRatio();
    const Connection::ResultIdol& idol = idolResult_;
    // Lines and animation belong to the gauge, so the other two counts start only after she has
    // finished.
    co_await GaugeUp();
    co_await CountUp(idol.before_affection, idol.after_affection, (idol.after_affection - idol.before_affection) * ratio, &isSkip_,
                     [this](int64_t value) { irAffection_->text = TextOf("common_value_0", value); });
    irMemorial_->SetActive(idol.mst_memorial_id > 0);
    if (idol.mst_memorial_id > 0) irFukidashi_->SetActive(false);  // the balloon has the same place
    co_await CountUp(idol.before_fan, idol.after_fan, double(idol.after_fan - idol.before_fan) * ratio, &isSkip_,
                     [this](int64_t fans) { irFan_->text = ProfileUtility::GetFanText(fans); });
    co_await NextFrame();
}

// Returns the highest quarter mark that the gauge reaches from below, or 0. With a maximum of 80,
// going from 20 to 60 gives 75, because 6000 >= 80 * 75. Going from 20 to 30 gives 0: it starts
// exactly on 25 percent, which does not count as passing it.
int LiveResultIdolStatus::PassedQuarter(int begin, int end, int max) {
    for (const int percent : {75, 50, 25})
        if (int64_t(begin) * 100 < int64_t(max) * percent && int64_t(end) * 100 >= int64_t(max) * percent) return percent;
    return 0;
}

// The idol speaks once if the gauge passes 25, 50 or 75 percent, about the highest of them, and again when it is full.
Routine LiveResultIdolStatus::GaugeUp() {
    const int begin = idolResult_.before_awake_gauge, end = idolResult_.after_awake_gauge, max = idolResult_.max_awake_gauge;
    // Taken from the whole gain, so both parts of the count run at the same speed. From 10 to 60
    // of 100 with a ratio of 0.1 the step is 5: eight frames to 50, her line, then two frames to
    // 60.
    const double step = (end - begin) * CountUpRatio();
    const auto show = [this](int64_t value) { ShowGauge(int(value)); };
    int from = begin;
    if (const int percent = PassedQuarter(begin, end, max)) {
        // Rounds up to the first whole value that has reached the mark: 25 percent of 150 is 37.5,
        // so the count stops at 38. This is never beyond end, as PassedQuarter has checked that
        // end reaches the mark.
        from = (max * percent + 99) / 100;
        co_await CountUp(begin, from, step, &isSkip_, show);
        // Also comes after a skip, which shortens the counts but leaves out neither this line nor
        // the animation below.
        co_await CheerAt(percent);
    }
    co_await CountUp(from, end, step, &isSkip_, show);
    // A gauge that was already full before the live gains nothing and does not play the animation
    // again.
    if (end != begin && end == max) co_await AwakeGaugeMaxAnimation();
}

Routine LiveResultIdolStatus::CheerAt(int percent) {
    static constexpr CardVoiceType voices[] = {CardVoiceType::AwakeGauge25, CardVoiceType::AwakeGauge50, CardVoiceType::AwakeGauge75};
    irFukidashi_->SetActive(true);
    irFukidashiText_->text = TextOf("live_result_35", idolResult_.max_awake_gauge * percent / 100);
    SystemSounds::Play("work_item_get");
    const auto sounds = LumethSoundManager::Instance();
    const Rarity rarity = targetCardStatus_.rarity;
    // Percent 25, 50 and 75 become the indexes 0, 1 and 2; another value would miss the table.
    if (rarity == Rarity::SSR) sounds->PlayCardVoice(targetCardStatus_.resource_id, voices[percent / 25 - 1], false);
    else if (rarity != Rarity::None)
        sounds->PlayIdolVoice(targetCardStatus_.mst_idol_id, IdolVoiceType::Live,
                              Format("result_{0}_awake_gauge{1}", rarity == Rarity::SR ? "sr" : "nr", percent));
    {
        // While this flag is held, OnSkip ends the line instead of the counts. The block releases
        // it before the last frame is awaited.
        const FlagLock speaking(isStanzaVoice_);
        // Gives the voice a frame to start before WaitVoice asks whether it is playing.
        co_await NextFrame();
        co_await WaitVoice();
    }
    co_await NextFrame();
}

// Waits until the voice ends, the time limit passes or OnSkip asks for the end. If the player has
// voices turned off, it does not wait at all.
Routine LiveResultIdolStatus::WaitVoice() {
    if (!UserSetting::LoadSystemSetting().HearsVoices()) co_return;
    struct Quiet {  // resumes the sound effects at the end, also if the routine is stopped
        bool is = false;
        ~Quiet() {
            // Resumes only what this routine has paused, and checks the manager again because it
            // may be gone when a stopped routine is destroyed.
            if (const auto sounds = Sonex::SoundManager::Instance(); is && sounds) sounds->pauseSE(false);
        }
    } quiet;
    const double begin = FrameTime::RealTime(), limit = LocalData::Instance()->GetFloat("param_awakening_stanza_voice_timelimit", 4);
    const auto sounds = Sonex::SoundManager::Instance();
    do {
        co_await NextFrame();
        // A line shorter than QuietAfter never pauses the effects.
        if (!quiet.is && FrameTime::RealTime() - begin >= QuietAfter) {
            sounds->pauseSE(true);
            quiet.is = true;
        }
    } while (FrameTime::RealTime() - begin <= limit && sounds->isPlayVoice() && !isForceStanzaVoiceEnd_);
    // Cleared for the next line, which would otherwise end after its first frame.
    isForceStanzaVoiceEnd_ = false;
}

void LiveResultIdolStatus::OnSkip() {
    if (isStanzaVoice_) {
        // Stopping the voice ends the sound; the flag makes WaitVoice leave its loop without
        // relying on that.
        isForceStanzaVoiceEnd_ = true;
        Sonex::SoundManager::Instance()->stopVoice();
    } else {
        // Stays set, so the counts that follow jump to their ends as well.
        isSkip_ = true;
    }
}

// ---- the gauge is full ----

Routine LiveResultIdolStatus::AwakeGaugeMaxAnimation() {
    using namespace FlipstageEffectUtility;
    // The first member stands in the middle: index 0 gives place 2, index 3 the far left, index 4
    // the far right. positionIndex_ must be from 0 to 4.
    static constexpr int places[] = {2, 1, 3, 0, 4};  // the place of each member's card, counted from the left
    SetLayerActive(OverView, false);
    SetLayerActive(awakeAnimationLayer_, true);
    co_await NextFrame();
    // May return null if the effect was not loaded; then the layers are just switched there and
    // back.
    awakeAnimation_ = awakeAnimationCreator_();
    if (awakeAnimation_) {
        const auto pictures = CardUtility::GetCardSprite(targetCardStatus_, false);
        // Without pictures the effect runs with no card texture.
        awakeAnimation_->CardTexture = pictures.empty() ? nullptr : CreateCardTexture(pictures, 0, 1);
        awakeAnimation_->IsSRorSSR = targetCardStatus_.rarity > Rarity::R;
        awakeAnimation_->CardPosition = places[positionIndex_];
        awakeAnimation_->StartMessageCallback = [this](int number) { AnimationCallBack(number); };
        awakeAnimation_->touchedCallback = [this] { textWindow_->SetDisappear(); };
        co_await awakeAnimation_->Run();
        textWindow_->SetDisappear();
        // The next idol gets this same effect object, so it must be back at its start.
        awakeAnimation_->Rewind();
    }
    SetLayerActive(awakeAnimationLayer_, false);
    SetLayerActive(OverView, true);
}

// Called by the effect with the number of the message to speak, which must be from 0 to 3 for the
// table; 0 and 1 share a voice. Plays the voice and shows its text in the window.
void LiveResultIdolStatus::AnimationCallBack(int number) {
    static constexpr CardVoiceType voices[] = {CardVoiceType::AwakeGaugeMax1, CardVoiceType::AwakeGaugeMax1, CardVoiceType::AwakeGaugeMax2,
                                               CardVoiceType::AwakeGaugeMax3};
    // The effect may report the same number repeatedly; only a change starts a new message.
    if (number == animationCallbackIndex_) return;
    animationCallbackIndex_ = number;
    const auto sounds = LumethSoundManager::Instance();
    const Connection::CardStatus& card = targetCardStatus_;
    std::string cue;
    if (card.rarity == Rarity::SSR) {
        sounds->PlayCardVoice(card.resource_id, voices[number], false);
        cue = sounds->GetCardVoiceCueName(card.resource_id, voices[number]);
    } else {
        // SR has a line for each number, as in "result_sr_awake_gauge100_2"; the lower rarities
        // use one line for all numbers.
        const std::string label = card.rarity == Rarity::SR ? Format("result_sr_awake_gauge100_{0}", number) : "result_nr_awake_gauge100";
        sounds->PlayIdolVoice(card.mst_idol_id, IdolVoiceType::Live, label);
        cue = sounds->GetIdolVoiceCueName(card.mst_idol_id, IdolVoiceType::Live, label);
    }
    // The cue name of the voice is also the key of its text, so the words match what is heard.
    textWindow_->SetSetting(card.mst_idol_id, TextOf(cue));
    textWindow_->SetAppear();
}

void LiveResultIdolStatus::OnStep() {
    // awakeAnimation_ stays set after the run, so the window is still updated while it disappears.
    if (awakeAnimation_) textWindow_->Update(FrameTime::Delta());
}

}  // namespace Ovra::Lumeth::LiveResult

DESCRIBE(Ovra::Lumeth::LiveResult::LiveResultIdolStatus,
         FIELDS(irName_, irAwakeGauge_, irAddAwakeGauge_, irAffection_, irAddAffection_, irFan_, irAddFan_, irFukidashiText_, irAwakeGaugeBarRect_,
                irMemorial_, irFukidashi_, filterUpper, filterLower))
