/*
 * Plays the effect as a state machine: OnRun loops over enStep_, and the owner moves it on through
 * GoNext or GoStep. In PT_MAX_END and TICKET_GET_END the loop just lets frames pass until enStep_
 * changes from outside.
 */
#include "screens/gasha/TicketGetEffect.h"

#include "engine/core/Format.h"
#include "sound/SoundManager.h"

namespace Ovra {

bool TicketGetEffect::GoStep(enSTEP in_enStep) {
    if (in_enStep != enSTEP::PT_MAX && in_enStep != enSTEP::TICKET_GET && in_enStep != enSTEP::TICKET_DISAPPEAR) return false;
    enStep_ = in_enStep;
    return true;
}

bool TicketGetEffect::GoNext() {
    if (enStep_ == enSTEP::PT_MAX_END) return GoStep(enSTEP::TICKET_GET);
    if (enStep_ == enSTEP::TICKET_GET_END) return GoStep(enSTEP::TICKET_DISAPPEAR);
    return false;
}

Routine TicketGetEffect::OnRun() {
    const auto main = GetChild("main");
    if (!main) co_return;
    mAnimation[0]->mIsDisableAutoSE = true;
    // enNumber starts at 0 but the labels at 1, so THREE, which is 2, stops at num_3. MAX is a
    // bound, not a number, and is skipped.
    if (const auto number = main->Item("num"); number && tagParameter_.enNumber < enNUMBER::MAX)
        number->Stop(Format("num_{0}", int(tagParameter_.enNumber) + 1));
    const auto play = [&main](const char* label, const char* cue) {
        main->Play(label);
        if (const auto sounds = Sonex::SoundManager::Instance(); sounds && cue) sounds->playDirectSE("se_result", cue);
    };
    enStep_ = enSTEP::PT_MAX;
    while (enStep_ != enSTEP::END) switch (enStep_) {
            case enSTEP::PT_MAX:
                play("start1", "ticket_gauge_max");
                co_await main->WaitAnimation(true);
                enStep_ = enSTEP::PT_MAX_END;
                break;
            case enSTEP::TICKET_GET:
                play("start2", "ticket_get");
                // This step doesn't wait for its animation, so GoNext can hide the ticket while
                // start2 is still playing.
                enStep_ = enSTEP::TICKET_GET_END;
                break;
            case enSTEP::TICKET_DISAPPEAR:
                play("start3", nullptr);
                co_await main->WaitAnimation(true);
                enStep_ = enSTEP::END;
                break;
            default: co_await NextFrame();
        }
}

}  // namespace Ovra
