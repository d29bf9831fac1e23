// One command to one of the story's sound sources. A sound plays until another command ends it.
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
    std::string soundOperateId_;  // "play", "play_oneshot" beside what plays, "stop", "suspend" or "resume"
    std::string soundCueSheet_, soundCueName_;
};

struct LoadCuesheetActor : ICutActorInterface {  // does nothing: it was loaded before the story began
    using ICutActorInterface::ICutActorInterface;
};

}  // namespace Ovra
