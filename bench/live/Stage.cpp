// A stage's work in a frame, without drawing: the audience with its glow sticks, running fades, turning beams.
#include <benchmark/benchmark.h>

#include "chara/model/GlobalColorCtrl.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshShape.h"
#include "engine/motion/ClipPlayer.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/direction/EventScenarioData.h"
#include "live/stage/AnimWatcher.h"
#include "live/stage/BGBake.h"
#include "live/stage/CyaGen.h"
#include "live/stage/FloorMesh.h"
#include "live/stage/SeatPlan.h"
#include "live/stage/SpotCtrl.h"
#include "live/stage/StageMgr.h"

using namespace Ovra::Live;

namespace {

// Makes a quad from two opposite corners. Height and depth change together from the lower to the
// upper edge, so the same code gives an upright quad (equal z) or a flat one (equal y), such as
// the floor from {-13, 0, 0} to {13, 0, 26}. The two triangles share the edge between vertices 1
// and 2.
MeshShape* AddQuad(const std::string& name, SceneObject* parent, Vector3 low, Vector3 high) {
    auto* shape = SceneObject::Create(name, parent)->Add<MeshShape>();
    const Asset<Mesh> mesh = Mesh::Make(name);
    mesh->EditPositions() = {low, {high.x, low.y, low.z}, {low.x, high.y, high.z}, high};
    mesh->SetTriangles({0, 2, 1, 1, 2, 3});
    shape->SetMesh(mesh);
    return shape;
}

void AFrameOfTheStage(benchmark::State& state) {
    FrameLoop::Shutdown();
    TestClock::Use();
    SequencePlayer player;
    // The player is a local variable, so this pointer has to be cleared again before the function
    // ends.
    MainLoop::player = &player;
    auto* colors = SceneObject::Create("colors")->Add<GlobalColorCtrl>();
    SceneObject::Create("camera")->Add<Camera>()->Host()->SetTag("MainCamera");

    // The model for the audience's figures: a body quad, and under each hand a stick quad, named
    // cya_L3 and cya_R3. It is complete, and set as animObj, before the CyaGen component is
    // created.
    SceneObject* figure = SceneObject::Create("template");
    figure->Add<ClipPlayer>();
    AddQuad("grid", figure, {-0.1f, 0, 0}, {0.1f, 0.3f, 0});
    for (const char* hand : {"L", "R"}) AddQuad(std::string("cya_") + hand + "3", SceneObject::Create(hand, figure), {0, 0.3f, 0}, {0.01f, 0.4f, 0});
    CyaGen::animObj = figure;
    const Asset<SceneObject> hall = SceneObject::CreateTemplate("hall");
    AddQuad("Floor0", SceneObject::Create("Zaseki", hall.Get()), {-13, 0, 0}, {13, 0, 26})->Host()->Add<SeatPlan>()->nYokos = "7 10 7";
    hall->Add<BGBake>();
    Clone(hall.Get());
    auto* audience = SceneObject::Create("audience")->Add<CyaGen>();
    audience->cyaMaterial = Material::Make(std::string_view("Custom/CyaMoveBB"), "sticks");
    audience->silMaterial = Material::Make(std::string_view("Custom/CyaSilBB"), "people");

    SceneObject* control = SceneObject::Create("Ts_Controll");
    SceneObject* group = SceneObject::Create("lt_spot_01", control);
    for (int i = 0; i < 30; ++i) {
        auto* beam = SceneObject::Create("lt_glow_beam", group)->Add<MeshShape>();
        beam->SetMaterial(Material::Make(std::string_view("Custom/Bg_Add_Spot"), "beam"));
    }
    auto* stage = SceneObject::Create("stage")->Add<StageMgr>();
    auto* spots = stage->Host()->Add<SpotCtrl>();
    stage->Init();
    // An untimed frame, so that work done once after creation stays out of the measurement.
    FrameLoop::Frame();
    EventScenarioData order;
    order.target = StageTarget::LT_SPOT_01;
    order.duration = 480'000'000;
    // All orders are given before the loop. The loop therefore measures how they run on, not what
    // it costs to accept them.
    for (int i = 0; i < 12; ++i) stage->StageTargetControl(order, false);
    for (auto _ : state) {
        // The four steps are called directly instead of through FrameLoop::Frame, so the rest of a
        // frame, drawing included, adds nothing to the time.
        stage->UpdateColor();
        spots->OnLateStep();
        audience->OnLateStep();
        colors->OnLateStep();
    }
    // Read before Shutdown, while the floor still exists.
    state.counters["sticks"] = double(BGBake::Zaseki->Get<FloorMesh>()->StickCount());
    MainLoop::player = nullptr;
    FrameLoop::Shutdown();
}

}  // namespace

BENCHMARK(AFrameOfTheStage)->Unit(benchmark::kMicrosecond);
