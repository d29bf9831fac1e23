// Plays the voice of a line, or the sound of typing if the line has none or the story is played without voices.
#pragma once
#include "engine/audio/Playback.h"
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class VoiceActor : public ICutActorInterface {
public:
    std::string cuesheet, cuename;
    explicit VoiceActor(const Sequences& row) : ICutActorInterface(row), cuesheet(row.arg7), cuename(row.arg8) {}

    bool IsVoice() const;  // false: the sound of typing

    void onEnter() override;
    void onExit() override { playback_.Stop(); }
    void onBreak() override { onExit(); }

private:
    Playback playback_;
};

}  // namespace Ovra
