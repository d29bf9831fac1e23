#include "chara/acts/TrackPlayer.h"

#include <algorithm>

#include "chara/actors/CharacterActorBase.h"
#include "chara/runtime/Character.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Numbers.h"

namespace Ovra::CharaLumethActScript {

bool TrackEvent::IsEqual(const TrackEvent& a, const TrackEvent& b) {
    return a.time == b.time && a.commandType == TrackCommandType::PlaySound && b.commandType == TrackCommandType::PlaySound && a.sheetName == b.sheetName &&
           a.soundName == b.soundName && a.chance == b.chance;
}

namespace Internal {
namespace {
constexpr float GazeTime = 0.1f;
}

void TrackPlayer::AttachAnimator(StateController* value) { anim = value; }

void TrackPlayer::PlayTrack(TrackPtr track) {
    current_track = std::move(track);
    omit_anim_check = force_no_loop = update_timer_self = false;
    current_time = previous_time = -1;
}

void TrackPlayer::Execute() {
    const Clip* clip = current_track && anim ? actor.GetCurrentAnimation() : nullptr;
    if (!clip) return;
    // What she comes from may have played the same clip.
    if (!omit_anim_check && (clip->Name() != current_track->anim_name || !actor.IsIn(actor.GetCurrentAnimationStateName()))) return;

    const float delta = FrameTime::Delta();
    previous_time = current_time;
    if (update_timer_self) {
        current_time += delta;
    } else {
        current_time = actor.GetCurrentAnimationTime();
        if (actor.IsNowAnimationLooped() && previous_time >= 0) {
            if (force_no_loop) {
                current_time = previous_time + delta;
                update_timer_self = true;
            } else {
                previous_time = current_time - delta;
            }
        }
    }
    const int passes = actor.GetAnimationLoopCount();
    const float before = update_timer_self ? 0 : float(passes) * clip->Length();
    // A track that is started anew with each pass goes on counting: the pass before has had its end.
    const float since = previous_time < 0 && passes > 0 ? current_time - delta : previous_time;
    const TrackPtr track = current_track;  // a command may start another one
    for (const TrackCommand& command : track->commands) {
        const bool isAbsolute = command.frame_space == TrackFrameSpace::Absolute;
        const float offset = isAbsolute ? before : 0, from = isAbsolute ? since : previous_time;
        if (offset + from < command.time && command.time <= offset + current_time) Run(command, passes);
    }
}

void TrackPlayer::PlayRoomInTrack(const Track& track) {
    for (const TrackCommand& command : track.commands) Run(command, 0);
}

void TrackPlayer::OnResumeFromView() {
    if (!event_receiver) return;
    for (const TrackEvent& event : std::vector(on_resume_events)) event_receiver(event);
}

void TrackPlayer::Send(TrackEvent event, bool isRemembered) {
    if (event_receiver) event_receiver(event);
    if (isRemembered && !std::ranges::any_of(on_resume_events, [&](const TrackEvent& other) { return TrackEvent::IsEqual(event, other); }))
        on_resume_events.push_back(std::move(event));
}

void TrackPlayer::Run(const TrackCommand& command, int passes) {
    const auto& [first, second, third] = command.parameters;
    TrackEvent event{.time = command.time, .commandType = command.type, .character = &actor.GetCharacter()};
    event.chance = Named<PlayChance>(third).value_or(PlayChance::Every);
    const bool isAgain = command.frame_space == TrackFrameSpace::InLoop && passes > 0;

    switch (command.type) {
        case TrackCommandType::Expression:
            if (const auto id = Numbers::ParseInt(first)) actor.SetExpression(*id);
            return;
        case TrackCommandType::Eye:
            switch (Named<EyeMode>(first).value_or(EyeMode::None)) {
                case EyeMode::Blink: return actor.SetEyeMode(CharacterEyeMode::Blink);
                case EyeMode::Open: return actor.SetEyeMode(CharacterEyeMode::Open);
                case EyeMode::Close: return actor.SetEyeMode(CharacterEyeMode::Close);
                default: return;
            }
        case TrackCommandType::Cheek:
            if (const auto level = Numbers::ParseInt(first); level && *level != -1) actor.SetCheekRedden(int(*level));
            return;
        case TrackCommandType::Lip: {
            const LipMode mode = Named<LipMode>(first).value_or(LipMode::None);
            if (mode == LipMode::None) return;
            lip_mode = mode;
            switch (mode) {
                case LipMode::Auto:
                case LipMode::Close: return actor.SetLipMode(CharacterLipMode::Close);
                case LipMode::Mumble: return actor.SetLipMode(CharacterLipMode::Mumble);
                case LipMode::Open: return actor.SetLipMode(CharacterLipMode::Open);
                default: return;
            }
        }
        case TrackCommandType::SetItem: {
            event.itemName = first;
            Send(std::move(event), false);
            const ItemPlace* place = script ? script->FindItemPlace(second) : nullptr;
            SceneObject* item = place ? actor.GetItem(first) : nullptr;
            SceneObject* joint = item ? actor.GetCharacter().FindJoint(place->attach_joint) : nullptr;
            if (!joint) return;
            item->SetParent(joint, false);
            item->place.SetLocalPosition(place->position);
            item->place.SetLocalEuler(place->rotation);
            return;
        }
        case TrackCommandType::HideItem:
            event.itemName = first;
            return Send(std::move(event), false);
        case TrackCommandType::PlayItemAnim:
            if (event.chance != PlayChance::Once || passes == 0) actor.PlayItemAnimation(first, second);
            return;
        case TrackCommandType::PlaySound:
        case TrackCommandType::PlayVoice:
        case TrackCommandType::StopSound:
        case TrackCommandType::ChangeBGM: {
            const bool isStop = command.type == TrackCommandType::StopSound, isVoice = command.type == TrackCommandType::PlayVoice;
            if (isAgain && (event.chance == PlayChance::Once || (event.chance == PlayChance::Room && !isStop))) return;
            const Script::SoundName name = script ? script->ResolveSoundName(command, actor.GetCharacter().GetCharacterID()) : Script::SoundName();
            event.sheetName = name.sheet;
            event.soundName = name.sound;
            if (!isVoice && (event.sheetName.empty() || event.soundName.empty())) return;
            event.enableMunble = isVoice && lip_mode == LipMode::Auto;
            const bool isRemembered = event.chance == PlayChance::Room && !isStop;
            return Send(std::move(event), isRemembered);
        }
        case TrackCommandType::LookAt:
            if (first != "on") actor.StopEyeDirectionControl(GazeTime);
            else if (actor.GetMainCamera()) actor.SetEyeTarget(actor.GetMainCamera(), GazeTime);
            return;
        default: return;
    }
}

}  // namespace Internal
}  // namespace Ovra::CharaLumethActScript
