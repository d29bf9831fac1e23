/*
 * Derives the current mode from loaded scenes and from screens that call OnViewStart, and has
 * PerformanceController apply the mode's profile. The mode is stored before BeginScene, because
 * the controller reads it back through GetCurrentMode. Scenes that aren't in SceneModes leave the
 * mode as it is.
 */
#include "frame/data/SequenceManager.h"

#include "engine/core/Scenes.h"
#include "frame/data/PerformanceController.h"

namespace Ovra {
namespace {

struct {
    std::string_view scene;
    SequenceManager::Mode mode;
} constexpr SceneModes[] = {
    {"Lumeth", SequenceManager::Mode::Greeting},          {"LumethHome", SequenceManager::Mode::Home},
    {"LumethCommu", SequenceManager::Mode::Commu},        {"Only", SequenceManager::Mode::Commu},
    {"Live_yoko", SequenceManager::Mode::Live},           {"Live_tate", SequenceManager::Mode::Live},
    {"GreetingSetting", SequenceManager::Mode::Greeting},
};

void BeginScene() {
    if (auto controller = PerformanceController::Instance()) controller->OnBeginScene();
}

}  // namespace

void SequenceManager::OnWake() {
    Scenes::onLoaded.Add(this, [this](const std::string& name, LoadMode) { OnSceneLoaded(name); });
    SettingUtility::Initialize();
    BeginScene();
}

void SequenceManager::OnSceneLoaded(std::string_view name) {
    for (const auto& [scene, mode] : SceneModes) {
        if (scene != name) continue;
        currentMode_ = mode;
        if (mode == Mode::Live) isCurrentLiveScreenPortrait_ = name == "Live_tate";
        BeginScene();
    }
}

void SequenceManager::OnViewStart(Mode mode) {
    // Repeated calls don't apply the profile again, whereas loading a scene does so even if the
    // mode stays the same.
    if (mode == currentMode_) return;
    currentMode_ = mode;
    BeginScene();
}

}  // namespace Ovra

DESCRIBE(Ovra::SequenceManager)
