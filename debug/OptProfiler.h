// Measures each kind of scene for a minute, after a wait of 20 seconds: its mean frame rate, and how many groups of eight frames
// took too long. It is inactive until Begin.
#pragma once
#include <array>
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"

class Text;

namespace Ovra {

class OptProfiler : public SceneBehaviour {
    COMPONENT(OptProfiler, SceneBehaviour)
public:
    static constexpr int STARTING_DELAY_SEC = 20, PROFILING_SEC = 60;
    enum class Scene { Live, MV, Home, Commu, Gasha, Max };  // Max: none
    static constexpr int Scenes = int(Scene::Max);

    struct ProfileElement {
        Ref<Text> text;
        bool isProfilingCompleted = false;
        std::string sceneName;
    };

    static inline Ref<OptProfiler> Instance;

    void Begin();  // needs a child "Panel"; shows the results in its texts "Live", "MV", "Home", "Commu" and "Gasha"

    void ResetAll();
    void ResetElement(Scene scene);
    void SetTextColor(Scene scene, Color color);
    void SetProfileText(Scene scene, float averageFps, int spikeCount, int remainingSec);
    bool InitializeProfileElement(SceneObject& parent, Scene scene, std::string_view label);
    static Text* GetText(SceneObject& parent, std::string_view label);
    void ResetTime();
    void ActivateText(Scene scene);

    void OnWake() override;
    void OnStart() override { ResetTime(); }
    void OnStep() override;
    void OnDestroyed() override;

private:
    ProfileElement& Element(Scene scene) { return profileElements_[size_t(scene)]; }
    Scene NowScene();
    void Measure();

    bool isInitialized_ = false;
    Ref<SceneObject> panelObj_;
    std::array<ProfileElement, Scenes> profileElements_;
    double prevRealTime_ = 0;
    float delta_ = 0, delta8_ = 0, averageFps_ = 0, totalDelta_ = 0, thresholdDelta_ = 0;  // all except averageFps_ in seconds
    int totalFrame_ = 0, frameCounter_ = 0, spikeCount_ = 0;                               // totalFrame_ and spikeCount_ count groups of eight frames
    int startCounter_ = 0, profilingCounter_ = 0;                                          // frames left
    std::string deviceNameString_;
    Ref<Text> deviceNameText_;
    Scene liveProfilingScene_ = Scene::Max, preScene_ = Scene::Max;
};

}  // namespace Ovra
