// Plays named clips on its object, one at a time. StateController plays graphs of clips.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/motion/Clip.h"

struct PlayedClip {
    RECORD(PlayedClip)
    std::string name;  // its alias; if none is stored, the clip's name
    Asset<::Clip> clip;

    float speed = 1;
    double time = 0;  // may be set: the next step shows exactly this time
    // isEnabled is true and weight is 1 from Play until the clip ends, is stopped or replaced.
    bool isEnabled = false;
    float weight = 0;

    float Length() const { return clip ? clip->Length() : 0; }
};

class ClipPlayer : public SceneBehaviour {
    COMPONENT(ClipPlayer, SceneBehaviour)
public:
    ClipPlayer();
    ~ClipPlayer() override;

    std::string defaultClip;     // an alias; empty: the first clip
    bool startsByItself = true;  // plays the default clip when the object wakes

    void Add(Asset<Clip> clip, const std::string& alias = {});  // replaces the clip that has this alias, if there is one
    PlayedClip* Find(std::string_view alias);
    const std::vector<PlayedClip>& Clips() const { return clips; }

    // Plays a clip in place of the present one. A clip that already plays goes on. No alias: the default clip. False if there is no such clip.
    bool Play(std::string_view alias = {});
    void Stop();  // rewinds the clip, but keeps the pose
    bool IsPlaying() const;
    void JumpToEnd();
    void Evaluate();  // writes the pose at once, without advancing time or calling events
    void Bind();      // looks up again the objects and fields that the clips drive

    void OnWake() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    template <class> friend class Stepped;
    struct Player;
    Player& Need();
    void Move(double delta);

    std::vector<PlayedClip> clips;
    std::unique_ptr<Player> player_;
};
