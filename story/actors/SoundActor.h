// One command to one of the story's sound sources. A sound goes on after the cut, until it ends or another command stops it.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class SoundActor : public ICutActorInterface {
public:
    explicit SoundActor(const Sequences& row)
        : ICutActorInterface(row), soundTypeId_(row.arg5), soundOperateId_(row.arg6), soundCueSheet_(row.arg7), soundCueName_(row.arg8) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string soundTypeId_;     // "bgm", "se", "ambi" or "voice"
    std::string soundOperateId_;  // "play", "play_oneshot" (doesn't stop the sound that is playing), "stop", "suspend" or "resume"
    std::string soundCueSheet_, soundCueName_;
};

struct LoadCuesheetActor : ICutActorInterface {  // does nothing: cue sheets are loaded before the story begins
    using ICutActorInterface::ICutActorInterface;
};

}  // namespace Ovra
