// A thousand objects moving at once, and the breaking of a long text into lines.
#include <benchmark/benchmark.h>

#include "engine/core/FrameLoop.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Canvas.h"
#include "ui/anim/VyxoGUIAnimationController.h"
#include "ui/core/LineBreaks.h"

using namespace Vyxo::Components;

namespace {

std::vector<VyxoGUIAnimationController*> ThousandControllers() {
    FrameLoop::Shutdown();
    SceneObject* canvas = SceneObject::Create("canvas");
    canvas->Add<Canvas>();
    std::vector<VyxoGUIAnimationController*> controllers;
    for (int i = 0; i < 1000; ++i) {
        SceneObject* object = SceneObject::Create("moved", canvas);
        object->place.MakeRect();
        auto* controller = object->Add<VyxoGUIAnimationController>();
        VyxoGUIAnimationTimeline& timeline = controller->CreateTimeline();
        timeline.AddMoveX(0, 100, 1, 0, Vyxo::Easing::VyxoEaseOutQuad());
        timeline.Loop = true;
        controller->Pause = false;
        controllers.push_back(controller);
    }
    return controllers;
}

void RunningTimelines(benchmark::State& state) {
    const auto controllers = ThousandControllers();
    for (auto _ : state)
        for (VyxoGUIAnimationController* controller : controllers) controller->GetTimeline(0).AdvanceTime(1.0f / 60);
}
// A fixed number of iterations: the longer a timeline has looped, the longer it takes to compute its time's remainder.
BENCHMARK(RunningTimelines)->Unit(benchmark::kMicrosecond)->Iterations(10000);

// Like RunningTimelines, but with the rest of a frame's work.
void FramesOfRunningTimelines(benchmark::State& state) {
    ThousandControllers();
    for (auto _ : state) FrameLoop::Frame();
}
BENCHMARK(FramesOfRunningTimelines)->Unit(benchmark::kMicrosecond);

void Wrap2000Characters(benchmark::State& state) {
    std::string text;
    for (int i = 0; i < 80; ++i) text += "きょうのLessonは、「Dance」と歌です。100点!";
    for (auto _ : state) benchmark::DoNotOptimize(Vyxo::LineBreaks::Wrap(text, {}, 600));
}
BENCHMARK(Wrap2000Characters)->Unit(benchmark::kMicrosecond);

}  // namespace
