#include "story/flow/MessageWindowActions.h"

#include "engine/motion/Tween.h"
#include "engine/toolkit/Group.h"
#include "session/CommuSettings.h"
#include "story/actors/FaceSymbolActor.h"
#include "story/actors/NVTextActor.h"
#include "story/actors/TextActor.h"
#include "story/actors/VoiceActor.h"
#include "story/engine/Cut.h"
#include "story/flow/CommuMessageWindowCtrl.h"

namespace Flowmark::Actions {

using namespace Ovra;

void CommuMessageWindowAction::OnEnter(StateEntry) {
    const Cut* cut = CutManager::CurrentCut();
    const auto window = CommuMessageWindowCtrl::Instance();
    const TextActor* line = cut ? cut->mADVActorList.First<TextActor>() : nullptr;
    if (line) window->SetNameWindow(line->MessagerName);
    if (line && !line->isEnter) window->SetLine("");  // so that the previous line doesn't reappear

    bool isShown = cut && cut->IsMessageWindow;
    if (CommuSettings::CinemaMode) isShown &= line && (!line->Voice() || cut->mADVActorList.First<FaceSymbolActor>());
    window->SetActive(isShown);
    window->NextButtonSetActive(false);
}

void MessageWindowAction::OnEnter(StateEntry entry) {
    const Cut* cut = CutManager::CurrentCut();
    if (!cut || !cut->IsMessageWindow || CommuSettings::CinemaMode || !cut->isMessageWindowShake) return entry.Finish();

    constexpr float dip = 25, seconds = 0.25f;
    const auto window = CommuMessageWindowCtrl::Instance();
    SceneObject* box = window->window;
    Group* looks = box->GetOrAdd<Group>();
    window->NextButtonSetActive(false);
    Sequence()
        .At(0, Tween::AnchoredY(box, window->restY - dip, seconds))
        .At(0, Tween::Alpha(looks, 0, seconds))
        .At(seconds,
            [window, next = cut->nextTalkerName] {
                window->SetNameWindow(next);
                window->SetLine("");
            })
        .At(seconds, Tween::AnchoredY(box, window->restY, seconds))
        .At(seconds, Tween::Alpha(looks, 1, seconds))
        .OnEnd([entry] { entry.Finish(); });
}

// Shows the whole line. False if there is none, or it was complete already.
template <class Line>
static bool Complete(const Cut& cut) {
    Line* line = cut.mADVActorList.First<Line>();
    if (!line || line->isExit) return false;
    line->DispName();
    CallActor(*line, &ICutActorInterface::onBreak);
    line->isEnter = line->isExit = true;
    return true;
}

void DispTextAction::OnEnter(StateEntry entry) {
    const Cut* cut = CutManager::CurrentCut();
    const bool spoken = cut && Complete<TextActor>(*cut), unspoken = cut && Complete<NVTextActor>(*cut);
    if (!spoken && !unspoken) return Send("next");
    if (VoiceActor* voice = cut->mADVActorList.First<VoiceActor>(); voice && !voice->isExit && !voice->IsVoice()) {
        CallActor(*voice, &ICutActorInterface::onBreak);
        voice->isEnter = voice->isExit = true;
    }
    entry.Finish();
}

void WaitNextAction::OnEnter(StateEntry entry) {
    CommuMessageWindowCtrl::Instance()->NextButtonSetActive(true);
    entry.Finish();
}

void ClearTextAction::OnEnter(StateEntry entry) {
    CommuMessageWindowCtrl::Instance()->SetNameWindow("");
    CommuMessageWindowCtrl::Instance()->SetLine("");
    entry.Finish();
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::CommuMessageWindowAction)
DESCRIBE(Flowmark::Actions::MessageWindowAction)
DESCRIBE(Flowmark::Actions::DispTextAction)
DESCRIBE(Flowmark::Actions::WaitNextAction)
DESCRIBE(Flowmark::Actions::ClearTextAction)
