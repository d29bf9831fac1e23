// SoundRoot holds the path of the mixer's settings file.
#pragma once
#include <string>

#include "engine/core/SceneBehaviour.h"

class SoundRoot : public SceneBehaviour {
    COMPONENT(SoundRoot, SceneBehaviour)
public:
    std::string settingsPath;
};

// Logs how often compressed sounds were decoded too late. The sound thread only counts this, as it must not log anything itself.
class SoundErrors : public SceneBehaviour {
    COMPONENT(SoundErrors, SceneBehaviour)
public:
    void OnStep() override;

private:
    int reported_ = 0;
};
