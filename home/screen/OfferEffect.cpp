/*
 * Shows the old map, changes it to the new one, plays the recognition animation and fades out
 * after a touch. OnRun is a loop over enStep_ that lasts until END, while ReceiveMessage, GoNext
 * and Skip steer it from outside by changing the step or the skip flags. SetParameter must be
 * called before the run, because the levels are read at its start.
 */
#include "home/screen/OfferEffect.h"

namespace Ovra {

Routine OfferEffect::OnRun() {
    rootInstance_ = GetRootInstance(0);
    mainInstance_ = GetChild("main");
    mapInstance_ = mainInstance_ ? mainInstance_->Item("map") : nullptr;
    if (!mapInstance_) {
        // Without a map the effect ends at once, so a caller that polls IsEnd isn't left waiting.
        enStep_ = enSTEP::END;
        co_return;
    }
    co_await rootInstance_->Prepare(mainInstance_, 0);
    mainInstance_->ReceiveMessageEvent = [this](const std::vector<std::string>& arguments) { ReceiveMessage(arguments); };
    // The new level alone picks the set: growth from 10 to 11 plays start4, skip4 and start5,
    // although level 10 belongs to the first set.
    const Labels labels = LabelsOf(tagParameter_.nAfterMapLevel);
    ShowMap(tagParameter_.nBeforeMapLevel);
    enStep_ = enSTEP::APPEAR_MAP_START;

    while (enStep_ != enSTEP::END) {
        switch (enStep_) {
            case enSTEP::APPEAR_MAP_START:
                mainInstance_->Play("start1");
                // The step changes before the wait, so a new_map message that arrives during this
                // frame is already accepted.
                enStep_ = enSTEP::APPEAR_MAP;
                co_await NextFrame();
                break;
            case enSTEP::APPEAR_MAP:
                // A skip or the end of the animation leads on from here. The message new_map does
                // the same through ReceiveMessage.
                if (bSkip_ || !mainInstance_->IsPlay()) enStep_ = enSTEP::CHANGE_MAP_START;
                else co_await NextFrame();
                break;
            case enSTEP::CHANGE_MAP_START:
                ShowMap(tagParameter_.nAfterMapLevel);
                enStep_ = enSTEP::CHANGE_MAP;
                break;
            case enSTEP::CHANGE_MAP:
                co_await mainInstance_->WaitAnimation(true);
                enStep_ = enSTEP::RECOGNITION_START;
                break;
            case enSTEP::RECOGNITION_START:
                mainInstance_->Play(labels.recognition);
                enStep_ = enSTEP::RECOGNITION;
                break;
            case enSTEP::RECOGNITION:
                // bSkip_ stays set once the player has skipped, so a skip made during the map
                // steps also cuts this part short as soon as it begins.
                if (bSkip_) {
                    mainInstance_->Play(labels.skip);
                    // A separate step is needed because bSkip_ is still set: staying in
                    // RECOGNITION would start the skip animation again on each pass.
                    enStep_ = enSTEP::RECOGNITION_SKIP;
                    if (const auto extra = rootInstance_->Item(labels.extra)) extra->Play("start");
                } else if (!mainInstance_->IsPlay()) enStep_ = enSTEP::TOUCH_WAIT;
                else co_await NextFrame();
                break;
            case enSTEP::RECOGNITION_SKIP:
                if (!mainInstance_->IsPlay()) enStep_ = enSTEP::TOUCH_WAIT;
                else co_await NextFrame();
                break;
            case enSTEP::FADE_OUT:
                // Takes back the first flag that Skip has set, before the fade-out is awaited.
                mainInstance_->SetWaitSkip(false, true);
                mainInstance_->Play(labels.fadeOut);
                co_await mainInstance_->WaitAnimation(true);
                enStep_ = enSTEP::END;
                break;
            default: co_await NextFrame();  // waits for a touch
        }
    }
}

void OfferEffect::ShowMap(int level) const { mapInstance_->Stop("lv" + std::to_string(level)); }

void OfferEffect::ReceiveMessage(const std::vector<std::string>& iArgs) {
    if (iArgs.empty()) return;
    // The check of the step makes a late new_map harmless: without it, the loop would go back and
    // change the map again.
    if (iArgs[0] == "new_map" && enStep_ == enSTEP::APPEAR_MAP) enStep_ = enSTEP::CHANGE_MAP_START;
    if (iArgs[0] == "skip_ok") bEnableSkip_ = true;
    if (iArgs[0] == "touch_send" && (enStep_ == enSTEP::RECOGNITION || enStep_ == enSTEP::RECOGNITION_SKIP)) enStep_ = enSTEP::TOUCH_WAIT;
}

// Returns true if the touch ended the wait. On false, StepTouch goes on to try Skip.
bool OfferEffect::GoNext() {
    if (enStep_ == enSTEP::TOUCH_WAIT) {
        enStep_ = enSTEP::FADE_OUT;
        return true;
    }
    if (enStep_ == enSTEP::RECOGNITION && !bEnableSkip_) enStep_ = enSTEP::FADE_OUT;
    return false;
}

bool OfferEffect::Skip() {
    // Skipping is refused until the animation has sent skip_ok.
    if (!bEnableSkip_) return false;
    bSkip_ = true;
    mainInstance_->SetWaitSkip(true, true);
    return true;
}

}  // namespace Ovra
