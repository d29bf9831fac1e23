// Plays named clips on its object, one at a time, without a graph.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/motion/Clip.h"

// A clip in a player.
struct PlayedClip {
    RECORD(PlayedClip)
    std::string name;  // its alias; the clip's own when none is stored
    Asset<::Clip> clip;

    float speed = 1;
    double time = 0;  // may be set: the next step shows exactly that
    // From the call to Play until it ends, is stopped or replaced, it is enabled and weighs 1.
    bool isEnabled = false;
    float weight = 0;

    float Length() const { return clip ? clip->Length() : 0; }
};

class ClipPlayer : public SceneBehaviour {
    COMPONENT(ClipPlayer, SceneBehaviour)
public:
    ClipPlayer();
    ~ClipPlayer() override;

    std::string defaultClip;     // the first one when empty
    bool startsByItself = true;  // the default clip, with the object

    void Add(Asset<Clip> clip, std::string alias = {});  // replaces one of that alias
    PlayedClip* Find(std::string_view alias);
    const std::vector<PlayedClip>& Clips() const { return clips; }

    // The one that runs runs on; another one is replaced. False when there is none of that name.
    bool Play(std::string_view alias = {});
    void Stop();  // rewinds and leaves the pose
    bool IsPlaying() const;
    void JumpToEnd();  // of whatever is enabled and weighs anything
    void Evaluate();   // writes the pose inside the call; time stands, events wait
    void Bind();       // looks up anew what the clips name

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
