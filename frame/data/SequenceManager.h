// Which part of the game the player is in. It changes when a scene that has a mode is loaded, or a screen calls OnViewStart.
#pragma once
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class SequenceManager : public Vyxo::SceneBehaviourSingleton<SequenceManager> {
    COMPONENT(SequenceManager, SceneBehaviour)
public:
    enum class Mode { None = -1, Unknown, Title, Greeting, Home, View, Commu, Gasha, Job, Live, LiveResult, Num };

    Mode GetCurrentMode() const { return currentMode_; }
    bool IsCurrentLiveScreenPortrait() const { return isCurrentLiveScreenPortrait_; }
    void OnViewStart(Mode mode);

    void OnWake() override;

private:
    void OnSceneLoaded(std::string_view name);

    Mode currentMode_ = Mode::Unknown;
    bool isCurrentLiveScreenPortrait_ = false;
};

}  // namespace Ovra
