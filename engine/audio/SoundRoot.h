// Stands for the sound in the scene: which settings it runs with, and which cue sheets there are.
#pragma once
#include <string>
#include <vector>

#include "engine/audio/SoundRegistry.h"
#include "engine/core/SceneBehaviour.h"

class SoundRoot : public SceneBehaviour {
    COMPONENT(SoundRoot, SceneBehaviour)
public:
    std::string settingsPath;
    std::vector<std::string> CueSheets() const { return SoundRegistry::Names(); }
};

// Reports what went wrong while sound was made, where nothing may be written down.
class SoundErrors : public SceneBehaviour {
    COMPONENT(SoundErrors, SceneBehaviour)
public:
    void OnStep() override;

private:
    int reported_ = 0;
};
