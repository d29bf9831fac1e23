#include "debug/OptProfiler.h"

#include "engine/core/Application.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Scenes.h"
#include "engine/device/Identity.h"
#include "engine/toolkit/Text.h"
#include "frame/data/SequenceManager.h"
#include "live/core/MainLoop.h"

namespace Ovra {

static constexpr const char* SceneNames[] = {"Live", "MV", "Home", "Commu", "Gasha"};
static constexpr Color Waiting{0.5f, 0.5f, 0.5f, 1}, Measuring{1, 0.6f, 0, 1}, Done{1, 0, 0, 1};

void OptProfiler::OnWake() {
    if (Instance) return Destroy(static_cast<SceneBehaviour*>(this));
    Instance = this;
    m_deviceNameString = "[" + Identity::Get().model + "]";
    if (!Host()->Find("Panel")) return;
    if (SceneObject* canvas = ::Scenes::FindObject("OptProfilerCanvas")) canvas->SetActive(false);
}

void OptProfiler::OnDestroyed() {
    if (Instance == this) m_profileElements = {};
}

void OptProfiler::Begin() {
    m_panelObj = Host()->Find("Panel");
    for (int i = 0; i < Scenes; ++i) InitializeProfileElement(*m_panelObj, Scene(i), SceneNames[i]);
    m_deviceNameText = GetText(*m_panelObj, "Device");
    ActivateText(Scene::Max);
    for (int i = 0; i < Scenes; ++i) ActivateText(Scene(i));
    ResetAll();
    Host()->SetActive(true);
    m_isInitialized = true;
}

// ---- the display ----

void OptProfiler::ResetAll() {
    for (int i = 0; i < Scenes; ++i) ResetElement(Scene(i));
}

void OptProfiler::ResetElement(Scene scene) {
    Element(scene).isProfilingCompleted = false;
    SetTextColor(scene, Waiting);
    SetProfileText(scene, 0, 0, 0);
}

void OptProfiler::SetTextColor(Scene scene, Color color) {
    if (const auto& text = Element(scene).text) text->color = color;
}

void OptProfiler::SetProfileText(Scene scene, float avarageFps, int spikeCount, int remainingSec) {
    const ProfileElement& line = Element(scene);
    if (!line.text) return;
    const char* form = avarageFps == 0 ? "{0}:{3}..." : remainingSec < 1 ? "{0}:{1:F1}({2})" : "{0}:{1:F1}({2})-{3}...";
    line.text->text = Format(form, line.sceneName, avarageFps, spikeCount, remainingSec);
}

bool OptProfiler::InitializeProfileElement(SceneObject& parent, Scene scene, std::string_view label) {
    Text* text = GetText(parent, label);
    if (text) Element(scene) = {.text = text};
    return text;
}

Text* OptProfiler::GetText(SceneObject& parent, std::string_view label) {
    SceneObject* child = parent.Find(label);
    return child ? child->Get<Text>() : nullptr;
}

void OptProfiler::ActivateText(Scene scene) {
    if (scene != Scene::Max) {
        Element(scene).sceneName = SceneNames[size_t(scene)];
        SetTextColor(scene, Waiting);
    }
    if (m_panelObj) m_panelObj->SetActive(true);
    if (!m_deviceNameText) return;
    m_deviceNameText->text = m_deviceNameString;
    m_deviceNameText->Host()->SetActive(false);
}

// ---- measuring ----

void OptProfiler::ResetTime() {
    prevRealTime = FrameTime::UnscaledTime();
    totalFrame = frameCounter = m_spikeCount = 0;
    delta = delta8 = m_avarageFps = totalDelta = m_thresholdDelta = 0;
    m_startCounter = STARTING_DELAY_SEC * Application::TargetFrameRate();
    m_profilingCounter = PROFILING_SEC * Application::TargetFrameRate();
}

auto OptProfiler::NowScene() -> Scene {
    switch (SequenceManager::Instance()->GetCurrentMode()) {
        case SequenceManager::Mode::Home: return Scene::Home;
        case SequenceManager::Mode::Commu: return Scene::Commu;
        case SequenceManager::Mode::Gasha: return Scene::Gasha;
        case SequenceManager::Mode::Live: break;
        default: return Scene::Max;
    }
    if (m_liveProfilingScene != Scene::Max || !Live::MainLoop::instance) return m_liveProfilingScene;
    const Live::GameMode mode = Live::MainLoop::instance->GetGameMode();
    if (mode == Live::GameMode::MVMode) m_liveProfilingScene = Scene::MV;
    if (mode == Live::GameMode::RhythmGame) m_liveProfilingScene = Scene::Live;
    return m_liveProfilingScene;
}

void OptProfiler::OnStep() {
    if (!m_isInitialized) return;
    const Scene scene = NowScene();
    if (scene != m_preScene) {
        ResetTime();
        ActivateText(scene);
        m_preScene = scene;
        m_liveProfilingScene = Scene::Max;
    }
    if (scene == Scene::Max || Element(scene).isProfilingCompleted) return;
    const int rate = Application::TargetFrameRate();
    int remaining = 0;
    if (m_startCounter >= 1) {
        if (--m_startCounter == 0) {
            m_profilingCounter = PROFILING_SEC * rate;
            prevRealTime = FrameTime::UnscaledTime();
            SetTextColor(scene, Measuring);
        }
        remaining = m_startCounter / rate;
    } else if (m_profilingCounter > 0) {
        if (--m_profilingCounter == 0) SetTextColor(scene, Done);
        Measure();
        remaining = m_profilingCounter / rate;
    }
    m_thresholdDelta = 1.3f / float(rate);
    SetProfileText(scene, m_avarageFps, m_spikeCount, remaining);
}

void OptProfiler::Measure() {
    const double now = FrameTime::UnscaledTime();
    delta8 += float(now - prevRealTime);
    prevRealTime = now;
    if (++frameCounter % 8 != 0) return;
    delta = delta8 / 8;
    delta8 = 0;
    totalDelta += delta;
    m_avarageFps = float(++totalFrame) / totalDelta;
    if (delta > m_thresholdDelta) ++m_spikeCount;
}

}  // namespace Ovra

DESCRIBE(Ovra::OptProfiler)
