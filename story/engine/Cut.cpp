/*
 * Plays the actors of a cut frame by frame and keeps the list of cuts by id. A cut gets its
 * options and length while the story is built; afterwards update starts, runs and ends actors by
 * comparing their frame numbers with the present one. The flags isEnter and isExit on each actor
 * carry its progress from call to call, and ResetActors clears them before a replay.
 */
#include "story/engine/Cut.h"

#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "session/CommuSettings.h"
#include "story/actors/TextActor.h"

namespace Ovra {

void Cut::SetOption() {
    using enum Ovra::CutType;
    const bool isPassing = CutType == AUTO || CutType == LOAD;
    enableSkip = !isPassing;
    isAuto = isPassing || CommuSettings::AutoMessage;
    IsMessageWindow = CutType != LOAD;
}

void Cut::UpdateCutEndFrameCountInitial() {
    constexpr int shortest = 60;
    // Replaces the length read from the create_cut row by the last end among the actors, but at
    // least 60: a last end of 45 gives 60, one of 200 stays 200.
    playFrameCount = std::max(mADVActorList.getMaxTo(), shortest);
    const auto* line = mADVActorList.First<TextActor>();
    if (!line || CutType == Ovra::CutType::AUTO || CutType == Ovra::CutType::LOAD) return;
    // A pause after the line.
    const float seconds = line->IsNovoice() ? CommuSettings::NEXT_SPEED_SECOND_SYSTEM_VOICE_WAIT : CommuSettings::NEXT_SPEED_SECOND_VOICE_WAIT;
    playFrameCount += int(seconds * float(CommuSettings::TARGET_FRAME_RATE));
}

Cut::CUT_RTN Cut::update(int frame) {
    frameCount = frame;
    for (const auto& actor : mADVActorList.Actors) {
        const bool entered = actor->isEnter;
        // Frames are compared for equality, so update must get each frame in turn; if a start
        // frame is passed over, onEnter isn't called. This loop makes one call per actor and frame
        // at most, so an actor with equal from_cut and to would miss its onExit here.
        if (!entered && actor->from_cut == frame) {
            actor->isEnter = true;
            CallActor(*actor, &ICutActorInterface::onEnter);
        } else if (actor->isExit) {
            continue;
        } else if (frame == actor->to) {
            CallActor(*actor, &ICutActorInterface::onExit);
            actor->isExit = true;
        } else if (entered) {
            CallActor(*actor, &ICutActorInterface::update);
        }
    }
    // The end frame still counts as running: with playFrameCount 60, frame 61 is the first to
    // return TIME_OVER.
    if (frame <= playFrameCount) return CUT_RTN::NORMAL;
    for (const auto& actor : mADVActorList.Actors) {
        if (actor->isExit) continue;
        Log::Error(Format("maybe wrong scenario file. cutid:{0} from:{1} to:{2} name:{3} playFrameCount:{4}", actor->cutId, actor->from_cut,
                          actor->to, ClassName(*actor), playFrameCount));
        // An actor that never began is only marked as ended, without onExit.
        if (actor->isEnter) CallActor(*actor, &ICutActorInterface::onExit);
        actor->isExit = true;
    }
    return CUT_RTN::TIME_OVER;
}

void Cut::ResetActors() {
    for (const auto& actor : mADVActorList.Actors) actor->isEnter = actor->isExit = false;
}

LogContent Cut::CreateComment() const {
    const auto* line = mADVActorList.First<TextActor>();
    if (!line) return {.bDontshowLog = true};
    return {line->MessagerName, line->FullTextWithoutTag, line->cuesheet, line->cuename, line->characterId};
}

Cut& CutManager::Add(const std::string& id) {
    if (cuts_.Contains(id)) throw std::invalid_argument("the cut \"" + id + "\" is there twice");
    return *(cuts_[id] = std::make_shared<Cut>(id));
}

Cut* CutManager::FindCut(const std::string& id) {
    const auto* cut = cuts_.Find(id);
    return cut ? cut->get() : nullptr;
}

template <class Call>
static void ForRunning(Call call) {
    Cut* cut = CutManager::CurrentCut();
    if (!cut) return;
    for (const auto& actor : cut->mADVActorList.Actors)
        if (actor->isEnter && !actor->isExit) call(*actor);
}
void CutManager::OnPause() {
    ForRunning([](ICutActorInterface& actor) { actor.OnPause(); });
}
void CutManager::OnResume() {
    ForRunning([](ICutActorInterface& actor) { actor.OnResume(); });
}
void CutManager::reloadActor() {
    for (const auto& [id, cut] : cuts_) cut->ResetActors();
}

}  // namespace Ovra
