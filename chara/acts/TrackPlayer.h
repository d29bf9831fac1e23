// Runs a track's commands while an actor plays its clip: sets face and gaze, and sends events for sounds and for showing or hiding items.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "chara/acts/Script.h"

class StateController;

namespace Ovra {

class CharacterActorBase;

namespace CharaLumethActScript {

struct TrackEvent {
    float time = 0;
    TrackCommandType commandType = TrackCommandType::None;
    Ref<Character> character;
    std::string itemName;              // SetItem, HideItem
    std::string sheetName, soundName;  // sounds, voices and music
    PlayChance chance = PlayChance::Every;
    bool enableMunble = false;  // PlayVoice: the mouth moves with the voice

    static bool IsEqual(const TrackEvent& a, const TrackEvent& b);  // whether both are PlaySound, with the same sound, time and chance
};
using TrackEventReceiver = std::function<void(const TrackEvent&)>;

namespace Internal {

class TrackPlayer {
public:
    TrackPlayer(CharacterActorBase& actor, ScriptPtr script) : actor_(actor), script_(std::move(script)) {}

    TrackEventReceiver event_receiver;

    void AttachScript(ScriptPtr value) { script_ = std::move(value); }
    void AttachAnimator(StateController* value);

    void PlayTrack(TrackPtr track);
    void StopPlayTrack() { PlayTrack(nullptr); }
    void SetOmitAnimCheck(bool value) { omitAnimCheck_ = value; }  // until the next PlayTrack: runs the track with any clip
    void SetForceNoLoop(bool value) { forceNoLoop_ = value; }      // until the next PlayTrack: runs it once, even if the clip loops
    void SetLipMode(LipMode value) { lipMode_ = value; }

    void Execute();                            // call it once a frame, after the actor has chosen its clip
    void PlayRoomInTrack(const Track& track);  // runs all its commands at once
    void OnResumeFromView();                   // sends the events of sounds with PlayChance::Room again

private:
    void Run(const TrackCommand& command, int passes);  // passes: how often the clip has ended before
    void SetEyes(EyeMode mode);
    void SetLips(LipMode mode);
    void PutItem(const std::string& name, const std::string& placeName);
    void TellOfSound(const TrackCommand& command, int passes);
    void Send(TrackEvent event, bool isRemembered);

    CharacterActorBase& actor_;
    Ref<StateController> anim_;
    ScriptPtr script_;
    TrackPtr currentTrack_;
    bool omitAnimCheck_ = false, forceNoLoop_ = false, updateTimerSelf_ = false;
    float currentTime_ = -1, previousTime_ = -1;
    LipMode lipMode_ = LipMode::Auto;
    std::vector<TrackEvent> onResumeEvents_;
};

}  // namespace Internal
}  // namespace CharaLumethActScript
}  // namespace Ovra
