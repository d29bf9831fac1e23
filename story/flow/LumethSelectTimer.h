// A countdown of six seconds for an answer: a number, and a light that goes round a ring of dots. It stops while the game's window
// isn't active.
#pragma once
#include <functional>

#include "story/engine/ADVSingletonSceneBehaviour.h"

namespace Ovra {

class LumethSelectTimer : public SceneBehaviour {
    COMPONENT(LumethSelectTimer, SceneBehaviour)
public:
    Ref<SceneObject> display;  // has the children "countImg" and "dot0" to "dot11"; shown while the timer runs

    void setup(std::function<void()> onExpire, float seconds = 0);  // starts the countdown; 0 means six seconds
    float SecondsLeft() const { return time_; }
    void breakOff();  // stops the countdown without calling onExpire
    bool IsRunning() const { return onExpire_ != nullptr; }

    void OnStep() override;

protected:
    virtual bool IsUrgent(int seconds) const { return false; }  // whether this number is shown in another colour

private:
    void ShowDigit(int digit);
    void Light(int dot, bool isOn);

    std::function<void()> onExpire_;  // null while the timer doesn't run
    float time_ = 0, sumDeltaTime_ = 0;
    int shownDigit_ = -1, dotCurrentIndex_ = 0;
};

class LumethSelect3Timer : public LumethSelectTimer {  // for questions with three answers
    COMPONENT(LumethSelect3Timer, LumethSelectTimer)
protected:
    bool IsUrgent(int seconds) const override { return seconds <= 3; }
};

}  // namespace Ovra
