// Measures how smoothly each kind of scene runs: its mean frame rate, and how often frames came late, in the minute after the
// first twenty seconds. It sleeps until Begin.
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

    void Begin();  // with the texts "Live", "MV", "Home", "Commu", "Gasha" and "Device" on its child "Panel"

    void ResetAll();
    void ResetElement(Scene scene);
    void SetTextColor(Scene scene, Color color);
    void SetProfileText(Scene scene, float avarageFps, int spikeCount, int remainingSec);
    bool InitializeProfileElement(SceneObject& parent, Scene scene, std::string_view label);
    static Text* GetText(SceneObject& parent, std::string_view label);
    void ResetTime();
    void ActivateText(Scene scene);

    void OnWake() override;
    void OnStart() override { ResetTime(); }
    void OnStep() override;
    void OnDestroyed() override;

private:
    ProfileElement& Element(Scene scene) { return m_profileElements[size_t(scene)]; }
    Scene NowScene();
    void Measure();

    bool m_isInitialized = false;
    Ref<SceneObject> m_panelObj;
    std::array<ProfileElement, Scenes> m_profileElements;
    double prevRealTime = 0;
    float delta = 0, delta8 = 0, m_avarageFps = 0, totalDelta = 0, m_thresholdDelta = 0;  // seconds; of groups of 8 frames
    int totalFrame = 0, frameCounter = 0, m_spikeCount = 0;
    int m_startCounter = 0, m_profilingCounter = 0;  // frames left
    std::string m_deviceNameString;
    Ref<Text> m_deviceNameText;
    Scene m_liveProfilingScene = Scene::Max, m_preScene = Scene::Max;
};

}  // namespace Ovra
