/*
 * Steps through a track in time with the actor's clip. PlayTrack rewinds the clock; each Execute
 * then moves a window from the previous frame's time to the current one, and Run carries out the
 * commands inside it. Face, gaze and item placement are set on the actor directly, while sounds
 * and item changes go to event_receiver through Send. Send also keeps the events meant for the
 * room, which OnResumeFromView sends again.
 */
#include "chara/acts/TrackPlayer.h"

#include <algorithm>

#include "chara/actors/CharacterActorBase.h"
#include "chara/runtime/Character.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Numbers.h"

namespace Ovra::CharaLumethActScript {

bool TrackEvent::IsEqual(const TrackEvent& a, const TrackEvent& b) {
    return a.time == b.time && a.commandType == TrackCommandType::PlaySound && b.commandType == TrackCommandType::PlaySound &&
           a.sheetName == b.sheetName && a.soundName == b.soundName && a.chance == b.chance;
}

namespace Internal {
namespace {
constexpr float GazeTime = 0.1f;
}

void TrackPlayer::AttachAnimator(StateController* value) { anim_ = value; }

void TrackPlayer::PlayTrack(TrackPtr track) {
    currentTrack_ = std::move(track);
    omitAnimCheck_ = forceNoLoop_ = updateTimerSelf_ = false;
    // Starting at -1 rather than 0 lets a command at time 0 pass the strict lower bound in
    // Execute.
    currentTime_ = previousTime_ = -1;
}

void TrackPlayer::Execute() {
    const Clip* clip = currentTrack_ && anim_ ? actor_.GetCurrentAnimation() : nullptr;
    if (!clip) return;
    // During a transition, the clip is still the former state's. It can have the right name, so the state is checked, too.
    if (!omitAnimCheck_ && (clip->Name() != currentTrack_->anim_name || !actor_.IsIn(actor_.GetCurrentAnimationStateName()))) return;

    // The returns above leave the times alone, so a track that waits for its clip still starts
    // from -1. If the clip is first seen at 0.3 s of its first pass, the commands from 0 to 0.3
    // run in that frame.
    const float delta = FrameTime::Delta();
    previousTime_ = currentTime_;
    if (updateTimerSelf_) {
        currentTime_ += delta;
    } else {
        currentTime_ = actor_.GetCurrentAnimationTime();
        if (actor_.IsNowAnimationLooped() && previousTime_ >= 0) {
            if (forceNoLoop_) {
                // The clip has jumped back, but from here the track's clock goes on by itself,
                // past the clip's length, so in-loop commands at the start aren't reached again.
                currentTime_ = previousTime_ + delta;
                updateTimerSelf_ = true;
            } else {
                // Puts the window's start just before the jump: at 0.01 s with a delta of 0.03 the
                // window is (-0.02, 0.01], which contains a command at 0.
                previousTime_ = currentTime_ - delta;
            }
        }
    }
    const int passes = actor_.GetAnimationLoopCount();
    // Absolute times count from the start of the first pass. In the second pass of a 2 s clip, at
    // 0.5 s, before is 2 and absolute commands are matched up to 2.5. A clock that runs by itself
    // needs no offset.
    const float before = updateTimerSelf_ ? 0 : float(passes) * clip->Length();
    // If the track is started again in a later pass of the clip, its absolute commands up to the previous frame have already run.
    const float since = previousTime_ < 0 && passes > 0 ? currentTime_ - delta : previousTime_;
    const TrackPtr track = currentTrack_;  // keeps it alive: an event's receiver may change currentTrack_
    for (const TrackCommand& command : track->commands) {
        const bool isAbsolute = command.frame_space == TrackFrameSpace::Absolute;
        const float offset = isAbsolute ? before : 0, from = isAbsolute ? since : previousTime_;
        // The lower bound is open and the upper one closed, so a command on the border of two
        // frames runs once. If a receiver calls PlayTrack, currentTime_ becomes -1 and no later
        // in-loop command of the old track passes.
        if (offset + from < command.time && command.time <= offset + currentTime_) Run(command, passes);
    }
}

// The commands' times are ignored, and passes is 0, so sounds with Once or Room are sent as in a
// first pass.
void TrackPlayer::PlayRoomInTrack(const Track& track) {
    for (const TrackCommand& command : track.commands) Run(command, 0);
}

void TrackPlayer::OnResumeFromView() {
    if (!event_receiver) return;
    // Walks a copy, because a receiver could cause Send to append to onResumeEvents_, which would
    // invalidate the iteration.
    for (const TrackEvent& event : std::vector(onResumeEvents_)) event_receiver(event);
}

void TrackPlayer::Send(TrackEvent event, bool isRemembered) {
    if (event_receiver) event_receiver(event);
    if (isRemembered && !std::ranges::any_of(onResumeEvents_, [&](const TrackEvent& other) { return TrackEvent::IsEqual(event, other); }))
        onResumeEvents_.push_back(std::move(event));
}

void TrackPlayer::Run(const TrackCommand& command, int passes) {
    const auto& [first, second, third] = command.parameters;
    const auto tellOfItem = [&] {
        Send({.time = command.time, .commandType = command.type, .character = &actor_.GetCharacter(), .itemName = first}, false);
    };

    switch (command.type) {
        case TrackCommandType::Expression:
            if (const auto id = Numbers::ParseInt(first)) actor_.SetExpression(*id);
            return;
        case TrackCommandType::Eye: return SetEyes(Named<EyeMode>(first).value_or(EyeMode::None));
        case TrackCommandType::Cheek:
            if (const auto level = Numbers::ParseInt(first); level && *level != -1) actor_.SetCheekRedden(int(*level));
            return;
        case TrackCommandType::Lip: return SetLips(Named<LipMode>(first).value_or(LipMode::None));
        // The event goes out first, so PutItem looks for the item after the receiver has acted.
        case TrackCommandType::SetItem: tellOfItem(); return PutItem(first, second);
        case TrackCommandType::HideItem: return tellOfItem();
        case TrackCommandType::PlayItemAnim:
            if (passes == 0 || Named<PlayChance>(third) != PlayChance::Once) actor_.PlayItemAnimation(first, second);
            return;
        case TrackCommandType::PlaySound:
        case TrackCommandType::PlayVoice:
        case TrackCommandType::StopSound:
        case TrackCommandType::ChangeBGM: return TellOfSound(command, passes);
        case TrackCommandType::LookAt:
            if (first != "on") actor_.StopEyeDirectionControl(GazeTime);
            else if (actor_.GetMainCamera()) actor_.SetEyeTarget(actor_.GetMainCamera(), GazeTime);
            return;
        default: return;
    }
}

void TrackPlayer::SetEyes(EyeMode mode) {
    switch (mode) {
        case EyeMode::Blink: return actor_.SetEyeMode(CharacterEyeMode::Blink);
        case EyeMode::Open: return actor_.SetEyeMode(CharacterEyeMode::Open);
        case EyeMode::Close: return actor_.SetEyeMode(CharacterEyeMode::Close);
        default: return;
    }
}

void TrackPlayer::SetLips(LipMode mode) {
    if (mode == LipMode::None) return;
    lipMode_ = mode;
    switch (mode) {
        case LipMode::Auto:
        // Auto closes the mouth for now, too. What sets it apart is lipMode_, from which
        // TellOfSound derives enableMunble for voices.
        case LipMode::Close: return actor_.SetLipMode(CharacterLipMode::Close);
        case LipMode::Mumble: return actor_.SetLipMode(CharacterLipMode::Mumble);
        case LipMode::Open: return actor_.SetLipMode(CharacterLipMode::Open);
        default: return;
    }
}

// Moves an item that she has to another place, which the script defines.
void TrackPlayer::PutItem(const std::string& name, const std::string& placeName) {
    // Each lookup depends on the one before, so a missing script, place, item or joint leaves the
    // item where it was.
    const ItemPlace* place = script_ ? script_->FindItemPlace(placeName) : nullptr;
    SceneObject* item = place ? actor_.GetItem(name) : nullptr;
    SceneObject* joint = item ? actor_.GetCharacter().FindJoint(place->attach_joint) : nullptr;
    if (!joint) return;
    item->SetParent(joint, false);
    item->place.SetLocalPosition(place->position);
    item->place.SetLocalEuler(place->rotation);
}

void TrackPlayer::TellOfSound(const TrackCommand& command, int passes) {
    const PlayChance chance = Named<PlayChance>(command.parameters[2]).value_or(PlayChance::Every);
    const bool isVoice = command.type == TrackCommandType::PlayVoice;
    const bool isForRoom = chance == PlayChance::Room && command.type != TrackCommandType::StopSound;
    // An in-loop command comes round with each pass, while an absolute time is passed only once,
    // so absolute commands are sent whatever the pass.
    const bool isAgain = command.frame_space == TrackFrameSpace::InLoop && passes > 0;
    if (isAgain && (chance == PlayChance::Once || isForRoom)) return;

    const Script::SoundName name = script_ ? script_->ResolveSoundName(command, actor_.GetCharacter().GetCharacterID()) : Script::SoundName();
    // Only a voice may go out without a sheet or sound name; without a script, nothing else is
    // sent.
    if (!isVoice && (name.sheet.empty() || name.sound.empty())) return;
    Send({.time = command.time,
          .commandType = command.type,
          .character = &actor_.GetCharacter(),
          .sheetName = name.sheet,
          .soundName = name.sound,
          .chance = chance,
          .enableMunble = isVoice && lipMode_ == LipMode::Auto},
         isForRoom);
}

}  // namespace Internal
}  // namespace Ovra::CharaLumethActScript
