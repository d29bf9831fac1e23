/*
 * Measures the frame rate of the current scene and shows it in that scene's text. Nothing runs
 * until Begin has found the texts. From then on OnStep resets the counters whenever the scene
 * changes, counts down the wait, and then calls Measure for each frame of the measuring period.
 */
#include "debug/OptProfiler.h"

#include "engine/core/Application.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Scenes.h"
#include "engine/device/DeviceInfo.h"
#include "engine/toolkit/Text.h"
#include "frame/data/SequenceManager.h"
#include "live/core/MainLoop.h"

namespace Ovra {

// In the order of the enum Scene, which indexes it. The names also serve to find the child texts
// and as the labels shown.
static constexpr const char* SceneNames[] = {"Live", "MV", "Home", "Commu", "Gasha"};
static constexpr Color Waiting{0.5f, 0.5f, 0.5f, 1}, Measuring{1, 0.6f, 0, 1}, Done{1, 0, 0, 1};

void OptProfiler::OnWake() {
    if (Instance) return Destroy(static_cast<SceneBehaviour*>(this));
    Instance = this;
    deviceNameString_ = "[" + DeviceInfo::Get().model + "]";
    if (!Host()->Find("Panel")) return;
    if (SceneObject* canvas = ::Scenes::FindObject("OptProfilerCanvas")) canvas->SetActive(false);
}

void OptProfiler::OnDestroyed() {
    if (Instance == this) profileElements_ = {};
}

void OptProfiler::Begin() {
    panelObj_ = Host()->Find("Panel");
    // This replaces the whole element, including sceneName, so it must come before ActivateText,
    // which sets the name. ResetAll comes last because it writes the name into the text.
    for (int i = 0; i < Scenes; ++i) InitializeProfileElement(*panelObj_, Scene(i), SceneNames[i]);
    deviceNameText_ = GetText(*panelObj_, "Device");
    ActivateText(Scene::Max);
    for (int i = 0; i < Scenes; ++i) ActivateText(Scene(i));
    ResetAll();
    Host()->SetActive(true);
    isInitialized_ = true;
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

void OptProfiler::SetProfileText(Scene scene, float averageFps, int spikeCount, int remainingSec) {
    const ProfileElement& line = Element(scene);
    if (!line.text) return;
    // An average of 0 means that no group is complete yet: "Live:19...". Later the text is
    // "Live:59.8(3)-42...", and in the last second and after it "Live:59.8(3)".
    const char* form = averageFps == 0 ? "{0}:{3}..." : remainingSec < 1 ? "{0}:{1:F1}({2})" : "{0}:{1:F1}({2})-{3}...";
    line.text->text = Format(form, line.sceneName, averageFps, spikeCount, remainingSec);
}

// Without such a text the element stays as it was and the result is false; the setters skip an
// element that has no text.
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
    if (panelObj_) panelObj_->SetActive(true);
    if (!deviceNameText_) return;
    deviceNameText_->text = deviceNameString_;
    deviceNameText_->Host()->SetActive(false);
}

// ---- measuring ----

void OptProfiler::ResetTime() {
    prevRealTime_ = FrameTime::UnscaledTime();
    totalFrame_ = frameCounter_ = spikeCount_ = 0;
    delta_ = delta8_ = averageFps_ = totalDelta_ = thresholdDelta_ = 0;
    startCounter_ = STARTING_DELAY_SEC * Application::TargetFrameRate();
    profilingCounter_ = PROFILING_SEC * Application::TargetFrameRate();
}

auto OptProfiler::NowScene() -> Scene {
    switch (SequenceManager::Instance()->GetCurrentMode()) {
        case SequenceManager::Mode::Home: return Scene::Home;
        case SequenceManager::Mode::Commu: return Scene::Commu;
        case SequenceManager::Mode::Gasha: return Scene::Gasha;
        case SequenceManager::Mode::Live: break;
        default: return Scene::Max;
    }
    // Home, Commu and Gasha follow from the mode alone, but Live covers two scenes. Until MainLoop
    // exists the answer is Max; once found, the scene is remembered, even if MainLoop goes away.
    if (liveProfilingScene_ != Scene::Max || !Live::MainLoop::instance) return liveProfilingScene_;
    const Live::GameMode mode = Live::MainLoop::instance->GetGameMode();
    if (mode == Live::GameMode::MVMode) liveProfilingScene_ = Scene::MV;
    if (mode == Live::GameMode::RhythmGame) liveProfilingScene_ = Scene::Live;
    return liveProfilingScene_;
}

void OptProfiler::OnStep() {
    if (!isInitialized_) return;
    const Scene scene = NowScene();
    if (scene != preScene_) {
        ResetTime();
        ActivateText(scene);
        preScene_ = scene;
        // Forgets the remembered scene. If a live has just begun, the next step asks MainLoop
        // again and gets the same scene, so no second reset follows.
        liveProfilingScene_ = Scene::Max;
    }
    if (scene == Scene::Max || Element(scene).isProfilingCompleted) return;
    const int rate = Application::TargetFrameRate();
    int remaining = 0;
    if (startCounter_ >= 1) {
        if (--startCounter_ == 0) {
            profilingCounter_ = PROFILING_SEC * rate;
            // Without this the first group would include the whole wait.
            prevRealTime_ = FrameTime::UnscaledTime();
            SetTextColor(scene, Measuring);
        }
        remaining = startCounter_ / rate;
    } else if (profilingCounter_ > 0) {
        if (--profilingCounter_ == 0) SetTextColor(scene, Done);
        Measure();
        remaining = profilingCounter_ / rate;
    }
    // At a target of 60 this is about 0.0217 s. It is already set during the wait, so Measure
    // doesn't compare with the 0 from ResetTime.
    thresholdDelta_ = 1.3f / float(rate);
    SetProfileText(scene, averageFps_, spikeCount_, remaining);
}

// Works on the mean of eight frames, so one slow frame counts only if it lifts that mean over the
// threshold. At 60, seven normal frames and one of 0.05 s give 0.0208, no spike; with one of 0.1 s
// they give 0.0271, a spike. The average is the number of groups divided by the sum of their
// means.
void OptProfiler::Measure() {
    const double now = FrameTime::UnscaledTime();
    delta8_ += float(now - prevRealTime_);
    prevRealTime_ = now;
    if (++frameCounter_ % 8 != 0) return;
    delta_ = delta8_ / 8;
    delta8_ = 0;
    totalDelta_ += delta_;
    averageFps_ = float(++totalFrame_) / totalDelta_;
    if (delta_ > thresholdDelta_) ++spikeCount_;
}

}  // namespace Ovra

DESCRIBE(Ovra::OptProfiler)
