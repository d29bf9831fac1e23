/*
 * Drives three states of the story graph: one waits for a tap or for time to pass, the other two
 * move the range of the mask image. OnEnter notes the real time and OnStep measures from it, so a
 * state must be entered before it is stepped. Both fades get their progress from one helper, which
 * also finishes their state.
 */
#include "story/flow/TapActions.h"

#include "engine/core/FrameTime.h"
#include "engine/draw/Afterimage.h"
#include "session/CommuSettings.h"
#include "sound/SoundManager.h"
#include "story/engine/CommuCommandSequence.h"
#include "story/engine/Cut.h"
#include "story/flow/ADVManager.h"
#include "story/flow/ADVTapLogic.h"
#include "story/flow/FadeImage.h"

namespace Flowmark::Actions {

using namespace Ovra;

void ADVTapAction::OnEnter(StateEntry) { entered_ = FrameTime::RealTime(); }

void ADVTapAction::OnStep() {
    constexpr double patience = 3;
    if (CommuSettings::CinemaMode) {
        // Cinema mode returns before taps are looked at. Without isOnlyWay this action then sends
        // nothing, and something else must move the story on.
        if (isOnlyWay && FrameTime::RealTime() - entered_ > patience) Send(fsmevent);
        return;
    }
    if (!ADVTapLogic::IsTapped()) return;
    // With no current cut, nothing forbids the skip: the event is sent, but without the sound.
    if (const Cut* cut = CutManager::CurrentCut()) {
        if (!cut->enableSkip && !isOnlyWay) return;
        using Sonex::SoundManager;
        if (isSound) SoundManager::Instance()->playBack(SoundManager::SE, "se_system", "skip", 0, false, true);
    }
    Send(fsmevent);
}

// Returns which share of the fade's time has passed, and ends the action when all of it has.
static float Share(double since, float seconds, const StateEntry& entry) {
    const double passed = FrameTime::RealTime() - since;
    if (passed > seconds) entry.Finish();
    // Zero seconds count as complete, which avoids a division by zero. The last share can pass 1:
    // after 3.03 of 3 seconds it is about 1.01.
    return seconds > 0 ? float(passed / seconds) : 1;
}

void ADVFadeAction::OnEnter(StateEntry) {
    if (const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<FadeCommand>()) {
        time = row->fade_time;
        all = row->isAll;
        fadeout = row->isFadeout;
    }
    const auto manager = ADVManager::Instance();
    // Sets the starting value at once, so that the mask doesn't keep what an earlier fade left
    // until the first step.
    manager->MaskImage->SetRange(fadeout ? 0 : 1);
    if (all) manager->SetUIAsIncludeMessageFade();
    else manager->SetUIAsExcludeMessageFade();
    startTime_ = FrameTime::RealTime();
}
void ADVFadeAction::OnStep() {
    const float share = Share(startTime_, time, Entry());
    ADVManager::Instance()->MaskImage->SetRange(fadeout ? share : 1 - share);
}

void ADVCommuEndFadeoutAction::OnEnter(StateEntry) {
    Afterimage::Keep(0, 0.2f);  // fades out the message window, too
    ADVManager::Instance()->SetUIAtEnd();
    ADVManager::Instance()->MaskImage->SetRange(0);
    startTime_ = FrameTime::RealTime();
}
void ADVCommuEndFadeoutAction::OnStep() { ADVManager::Instance()->MaskImage->SetRange(Share(startTime_, time, Entry())); }

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::ADVTapAction, FIELDS(fsmevent, isSound, isOnlyWay))
DESCRIBE(Flowmark::Actions::ADVFadeAction, FIELDS(time, all, fadeout))
DESCRIBE(Flowmark::Actions::ADVCommuEndFadeoutAction, FIELDS(time))
