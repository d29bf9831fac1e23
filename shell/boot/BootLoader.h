// The splash: a text fades in, stays and fades out while the main scene loads behind it.
#pragma once
#include <array>

#include "engine/core/Scenes.h"

class Text;

namespace Ovra {

class BootLoader : public SceneBehaviour {
    COMPONENT(BootLoader, SceneBehaviour)
public:
    Ref<Text> text;
    float textScale = 0.91f;
    float attack = 0.6f, sustain = 5, release = 0.6f;  // seconds

    static inline bool splashed = true;  // false while a splash runs

    void OnWake() override;
    void OnStart() override;
    void OnStep() override;

private:
    enum Mode { Before = -1, FadeIn, Hold, FadeOut, Over };

    void quitScene();

    std::array<float, 3> times_{};  // lengths of the three phases
    int mode_ = Before;
    float timer_ = 0, delta_ = 0;  // timer_: seconds left of the present phase; delta_: its length
    bool alive_ = false, done_ = false;
    SceneOperationHandle asyncOp_;
};

}  // namespace Ovra
