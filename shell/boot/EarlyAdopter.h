// The times of the current frame. They are updated once a frame.
#pragma once
#include <functional>

#include "engine/core/Scenes.h"
#include "engine/core/Stopwatch.h"

namespace Ovra {

class EarlyAdopter : public SceneBehaviour {
    COMPONENT(EarlyAdopter, SceneBehaviour)
public:
    static constexpr int StepOrder = -10000;  // it steps before all components that read these values

    static inline Ref<EarlyAdopter> ea;
    static inline bool ready = false;
    static inline int frameCount = 0;
    static inline double time = 0, realtimeSinceStartup = 0, sceneLoadTime = 0;  // seconds
    static inline float deltaTime = 0, smoothDeltaTime = 0, timeSinceSceneLoad = 0;
    static inline std::function<void()> earlyUpdate;
    static inline Stopwatch stopWatch;

    void OnWake() override;
    void OnStep() override;
    void OnDestroyed() override;
};

}  // namespace Ovra
