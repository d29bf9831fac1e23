// A button that opens the panels for developers. It is hidden until other code activates it, and again after the first seconds of a live.
#pragma once
#include <array>

#include "engine/core/SceneObject.h"

class Button;
class Text;

namespace Ovra::Live {

class DebugStartBtn : public SceneBehaviour {
    COMPONENT(DebugStartBtn, SceneBehaviour)
public:
    static inline Ref<DebugStartBtn> dsbtn;
    bool started = false;
    int lifeTime = 4;  // seconds

    void OnPressButton();

    void OnWake() override;
    void OnStart() override { StartRoutine(CountDown()); }
    void OnDestroyed() override;

private:
    Routine CountDown();
    void ShowSeconds(int left);

    float lifeTimef_ = 0;
    std::array<Ref<SceneObject>, 4> panels_;  // the pause panel, and three buttons that open other panels
    Ref<Text> text_;
    Ref<Button> btn_;
};

}  // namespace Ovra::Live
