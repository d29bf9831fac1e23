// Runs a track beside the clip that an actor plays: it sets face and gaze itself; sounds and items go to the actor's owner as events.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "chara/acts/Script.h"

class StateController;

namespace Ovra {

class CharacterActorBase;

namespace CharaLumethActScript {

// An event for the actor's owner.
struct TrackEvent {
    float time = 0;
    TrackCommandType commandType = TrackCommandType::None;
    Ref<Character> character;
    std::string itemName;              // SetItem, HideItem
    std::string sheetName, soundName;  // sounds, voices and music
    PlayChance chance = PlayChance::Every;
    bool enableMunble = false;         // PlayVoice: the mouth moves with it

    static bool IsEqual(const TrackEvent& a, const TrackEvent& b);  // the same sound at the same time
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
    // Options of the present track: it runs with any clip, and only once.
    void SetOmitAnimCheck(bool value) { omitAnimCheck_ = value; }
    void SetForceNoLoop(bool value) { forceNoLoop_ = value; }
    void SetLipMode(LipMode value) { lipMode_ = value; }

    void Execute();  // call it each frame, after the actor
    void PlayRoomInTrack(const Track& track);  // all of it at once
    void OnResumeFromView();  // restarts the room's sounds

private:
    void Run(const TrackCommand& command, int passes);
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
