/*
 * Runs a stage without a song, with lamps and camera led by the clock or by settings. Play opens
 * the bundles, loads the stage's two scenes and sets up their colours and manager, then sets
 * isReady_, before which OnStep does nothing. From then on OnStep chooses the lamps, places the
 * camera and only then updates the audience, which needs the camera's new direction.
 */
#include "debug/StageTrial.h"

#include "chara/model/GlobalColorCtrl.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/data/Bundle.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/draw/Camera.h"
#include "live/direction/EventScenarioData.h"
#include "live/stage/CyaGen.h"
#include "live/stage/StageMgr.h"

DESCRIBE(Ovra::Live::StageTrial, FIELDS(eye))

namespace Ovra::Live {

namespace {

using enum StageTarget;

struct View {
    Vector3 from, to;
    float fieldOfView;
};
constexpr View Places[] = {
    {{0, 2.2f, 8.6f}, {0, 1.5f, 0}, 38},      {{-4.5f, 1.6f, 6}, {0.5f, 1.6f, -1}, 42}, {{5, 4.3f, 15.5f}, {0, 1.9f, 0}, 32},
    {{6.5f, 6.5f, 6}, {-0.5f, 0.6f, -1}, 40}, {{0.8f, 0.7f, 5.4f}, {0, 2.4f, -2}, 48},  {{-1.2f, 2.3f, -5}, {0.6f, 1.2f, 5}, 46},
    {{0.3f, 1.5f, 2.6f}, {0, 1.35f, 0}, 27},
};

struct Lamp {
    StageTarget target;
    Color color;
};
// Three sets, from dim to bright. A target that a set leaves out is dark in it.
const std::vector<Lamp> Lights[] = {
    {{GLOBAL_COLOR, {0.16f, 0.16f, 0.2f}},
     {LT_SPOT_01, {0.1f, 0.2f, 0.32f}},
     {LED_SCREEN, {0.14f, 0.2f, 0.3f}},
     {LTMAP_CENTER, {0.2f, 0.25f, 0.35f}}},
    {{GLOBAL_COLOR, {0.4f, 0.4f, 0.4f}},
     {LT_SPOT_01, {0.25f, 0.45f, 0.65f}},
     {LT_SPOT_02, {0.3f, 0.15f, 0.3f}},
     {LED_SCREEN, {0.4f, 0.45f, 0.6f}},
     {LTMAP_CENTER, {0.4f, 0.4f, 0.5f}}},
    {{GLOBAL_COLOR, {0.5f, 0.5f, 0.5f}},
     {LT_SPOT_01, {0.4f, 0.7f, 0.9f}},
     {LT_SPOT_02, {0.8f, 0.35f, 0.6f}},
     {LT_SPOT_03, {0.7f, 0.6f, 0.35f}},
     {LT_SEARCH, {0.8f, 0.4f, 0.65f}},
     {LT_GOBO, {0.7f, 0.6f, 0.35f}},
     {LTMAP_FLOOR, {0.35f, 0.6f, 0.8f}},
     {LTMAP_CENTER, {0.6f, 0.55f, 0.5f}},
     {LED_SCREEN, {0.7f, 0.75f, 0.85f}}},
};
// Must contain each target used in Lights, because Light sends colours only to these.
constexpr StageTarget All[] = {GLOBAL_COLOR, LT_SPOT_01, LT_SPOT_02, LT_SPOT_03, LT_SEARCH, LT_GOBO, LTMAP_FLOOR, LTMAP_CENTER, LED_SCREEN};

constexpr float ViewSeconds = 3, LightSeconds = 7;

Asset<Bundle> OpenBundle(const std::string& name) {
    const Asset<Bundle> bundle = Bundle::Open(Files::Join(Files::BuiltInFolder(), "bundles/" + name + std::string(Bundle::Extension)));
    if (!bundle) Log::Error("There is no bundle " + name);
    return bundle;
}

}  // namespace

Routine StageTrial::Play() {
    const std::string stage = Settings::Text("Stage", "stage001");
    // All three are opened before the check, so the log names each one that is missing.
    const Asset<Bundle> bundles[] = {OpenBundle(stage), OpenBundle(stage + "_ts01"), OpenBundle("chemicallight_motion")};
    // isReady_ stays false after this, so OnStep remains idle.
    if (!bundles[0] || !bundles[1] || !bundles[2]) co_return;
    // Set before the stage's scenes load, so that it is there when their objects wake.
    CyaGen::animObj = Clone(bundles[2]->Get<SceneObject>("ChemicalLight_Motion").Get());
    for (const std::string& name : {stage, stage + "_ts01"}) {
        // Additive loading keeps this scene, with the camera and this component, beside the new
        // ones.
        const auto loading = Scenes::Load(name, LoadMode::Additive);
        co_await Until([loading] { return loading->IsDone(); });
    }
    // Gives the new objects a frame to start before their shared pointers are read.
    co_await NextFrame();
    StageMgr* manager = StageMgr::stageMgr;
    const auto colors = GlobalColorCtrl::gcol;
    colors->SetupObj(manager->stageObj(), GlobalColorCtrl::PlainObject, "", false);
    colors->SetupObj(manager->ctrlObj(), GlobalColorCtrl::StageControl, "", false);
    manager->Init();
    manager->SetAnimationSpeedAllByTempo(120);
    isReady_ = true;
    for (;;) co_await NextFrame();  // keeps the bundles open
}

void StageTrial::Light(size_t light) {
    for (const StageTarget target : All) {
        EventScenarioData order;
        order.target = target;
        // Starts from black, so lamps lit by the previous set go out if this one doesn't name
        // them.
        order.col = Color(0, 0, 0);
        for (const Lamp& lamp : Lights[light])
            if (lamp.target == target) order.col = lamp.color;
        StageMgr::stageMgr->SetColor(order);
    }
}

void StageTrial::OnStep() {
    if (!isReady_) return;
    time_ += FrameTime::Delta();
    // A number from the settings wraps too: 5 gives 5 % 3 = 2. By the clock, 10 seconds give set 1
    // and, below, place 3.
    const int light = Settings::Int("Light", int(time_ / LightSeconds)) % int(std::size(Lights));
    // Colours are sent only when the set changes. light_ starts at -1, which is no set, so the
    // first step sends them.
    if (std::exchange(light_, light) != light) Light(size_t(light));
    const View& view = Places[size_t(Settings::Int("Place", int(time_ / ViewSeconds))) % std::size(Places)];
    eye->Place().SetPosition(view.from);
    eye->Place().LookAt(view.to);
    eye->fieldOfView = view.fieldOfView;
    MeshNR::camTra = eye->Host();
    CyaGen* audience = CyaGen::cyagen;
    if (!audience) return;
    audience->update_afterCam(eye->Place().Forward());
    if (audience->IsPlaying()) return;
    constexpr int Motions[] = {46, 3, 9, 33, 65, 24};
    // Reached only when the last motion has ended. Halving the counter plays each motion twice:
    // 46, 46, 3, 3 and so on, with a new round after twelve.
    audience->PlayMotion(Motions[size_t(motion_++ / 2) % std::size(Motions)]);
}

}  // namespace Ovra::Live
