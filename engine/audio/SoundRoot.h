// Stands for the sound in the scene: which settings it runs with.
#pragma once
#include <string>

#include "engine/core/SceneBehaviour.h"

class SoundRoot : public SceneBehaviour {
    COMPONENT(SoundRoot, SceneBehaviour)
public:
    std::string settingsPath;
};

// Logs what went wrong on the sound thread, which must not write itself.
class SoundErrors : public SceneBehaviour {
    COMPONENT(SoundErrors, SceneBehaviour)
public:
    void OnStep() override;

private:
    int reported_ = 0;
};
