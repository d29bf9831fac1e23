// Actors for idols' mouths, which follow the voice or are held in one state.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

enum class CharacterLipMode;
struct CommuHoutMumbleRecord;

// Moves the speaker's mouth by the recorded lip movements of her voice. The row of a TextActor creates one, too.
class VoiceMouthCorvaultActor : public ICutActorInterface {
public:
    const std::string characterId;
    bool bSuspendByLipActor = false;  // a LipActor controls the mouth instead; the voice goes on

    VoiceMouthCorvaultActor(const Sequences& row, std::string cuename)
        : ICutActorInterface(row), characterId(row.arg4), cuename_(std::move(cuename)) {}
    void UpdateActorLength();  // sets its end by the length of the lip movements, if there are any

    void onEnter() override;
    void update() override;
    void onExit() override;
    void onBreak() override { onExit(); }
    void onSkip() override { onExit(); }

private:
    std::string cuename_;
    const CommuHoutMumbleRecord* houtMumbleRecord_ = nullptr;
    int selfFrameCount_ = 0;
};

// Makes a mouth mumble while any voice is heard, unless CommuMouthList keeps it closed. Only developers' stories use it.
class VoiceMouthActor : public ICutActorInterface {
public:
    explicit VoiceMouthActor(const Sequences& row) : ICutActorInterface(row), characterId_(row.arg4) {}
    void update() override;
    void onExit() override;
    void onBreak() override { onExit(); }
    void onSkip() override { onExit(); }

private:
    std::string characterId_;
};

// Holds a mouth open or closed, has it mumble, or gives it back to the voice: "Open", "Close", "Mumble", "Corvault".
class LipActor : public ICutActorInterface {
public:
    explicit LipActor(const Sequences& row) : ICutActorInterface(row), characterId_(row.arg4), state_(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string characterId_, state_;
};

struct LoadCVaultActor : ICutActorInterface {  // does nothing: lip movements are loaded before the story begins
    using ICutActorInterface::ICutActorInterface;
};

}  // namespace Ovra
