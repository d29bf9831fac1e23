// Opens the panels for developers in the first seconds of a live. It stays hidden until somebody shows it.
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
    std::array<Ref<SceneObject>, 4> panels_;  // the pause panel and the buttons that open the others
    Ref<Text> text_;
    Ref<Button> btn_;
};

}  // namespace Ovra::Live
