// A thousand objects moving at once.
#include <benchmark/benchmark.h>

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Canvas.h"
#include "ui/anim/VyxoGUIAnimationTimeline.h"

namespace {

void RunningTimelines(benchmark::State& state) {
    SceneObject* canvas = SceneObject::Create("canvas");
    canvas->Add<Canvas>();
    std::vector<std::unique_ptr<Vyxo::Components::VyxoGUIAnimationTimeline>> timelines;
    for (int i = 0; i < 1000; ++i) {
        SceneObject* object = SceneObject::Create("moved", canvas);
        object->place.MakeRect();
        timelines.push_back(std::make_unique<Vyxo::Components::VyxoGUIAnimationTimeline>());
        timelines.back()->Initialize(object);
        timelines.back()->AddMoveX(0, 100, 1, 0, Vyxo::Easing::VyxoEaseOutQuad());
        timelines.back()->Loop = true;
    }
    for (auto _ : state)
        for (auto& timeline : timelines) timeline->AdvanceTime(1.0f / 60);
}
BENCHMARK(RunningTimelines)->Unit(benchmark::kMicrosecond);

}  // namespace
