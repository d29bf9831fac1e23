// Lets a line be heard.
#pragma once
#include "engine/audio/Playback.h"
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class VoiceActor : public ICutActorInterface {
public:
    std::string cuesheet, cuename;
    explicit VoiceActor(const Sequences& row) : ICutActorInterface(row), cuesheet(row.arg7), cuename(row.arg8) {}

    bool IsVoice() const;  // or the sound of writing

    void onEnter() override;
    void onExit() override { playback_.Stop(); }
    void onBreak() override { onExit(); }

private:
    Playback playback_;
};

}  // namespace Ovra
