// One order to one of the story's sources of sound. What plays goes on until another order ends it.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class SoundActor : public ICutActorInterface {
public:
    explicit SoundActor(const Sequences& row)
        : ICutActorInterface(row), soundTypeId(row.arg5), soundOperateId(row.arg6), soundCueSheet(row.arg7), soundCueName(row.arg8) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string soundTypeId;     // "bgm", "se", "ambi" or "voice"
    std::string soundOperateId;  // "play", "play_oneshot" beside what plays, "stop", "suspend" or "resume"
    std::string soundCueSheet, soundCueName;
};

struct LoadCuesheetActor : ICutActorInterface {  // has been done before the story began
    using ICutActorInterface::ICutActorInterface;
};

}  // namespace Ovra
