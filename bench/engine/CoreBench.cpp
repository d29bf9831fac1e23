// The cost of components and routines in each frame, and of cloning a screen.
#include <benchmark/benchmark.h>

#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"
#include "engine/core/World.h"

namespace {

// Measures what the engine adds around very small pieces of work. Counter is the test component:
// its step only adds one, and its other fields give cloning various kinds of data to copy.
// PlainCalls makes bare virtual calls as the yardstick for SteppedComponents, which runs the same
// steps through the World. The world is global, so every benchmark calls Clean before it creates
// objects.
class Counter : public SceneBehaviour {
    COMPONENT(Counter, SceneBehaviour)
public:
    void OnStep() override { ++steps; }
    Routine Wait() {
        // steps starts at 0 and is not lowered here, so the condition stays false and the routine
        // is still waiting at each Step.
        for (;;) co_await Until([this] { return steps < 0; });
    }
    int64_t steps = 0;
    float alpha = 1;
    Color color;
    std::string text = "a label";
    Ref<SceneObject> target;
    std::vector<Ref<Counter>> others;
    Event<int> clicked;
};

void Clean() {
    FrameLoop::Shutdown();
    TestClock::Use();
    FrameTime::Reset();
}

void PlainCalls(benchmark::State& state) {
    Clean();
    std::vector<SceneBehaviour*> all;
    for (int i = 0; i < 10'000; ++i) all.push_back(SceneObject::Create("c")->Add<Counter>());
    for (auto _ : state)
        for (SceneBehaviour* component : all) component->OnStep();
}
BENCHMARK(PlainCalls);

void SteppedComponents(benchmark::State& state) {
    Clean();
    for (int i = 0; i < 10'000; ++i) SceneObject::Create("c")->Add<Counter>();
    // One frame runs untimed, so that the first frame of new components is not part of the result.
    FrameLoop::Frame();
    for (auto _ : state) World::Get().RunSteps(World::PerFrame);
}
BENCHMARK(SteppedComponents);

void ThousandWaitingRoutines(benchmark::State& state) {
    Clean();
    for (int i = 0; i < 1000; ++i) {
        auto* component = SceneObject::Create("r")->Add<Counter>();
        component->StartRoutine(component->Wait());
    }
    for (auto _ : state) Routines::Step();
}
BENCHMARK(ThousandWaitingRoutines);

void CloneScreenOf300(benchmark::State& state) {
    Clean();
    Asset<SceneObject> screen = SceneObject::CreateTemplate("screen");
    screen->place.MakeRect();
    Counter* first = screen->Add<Counter>();
    for (int i = 0; i < 299; ++i) {
        // Every tenth object hangs from the screen and the next nine from that object: 10 goes
        // under the screen as its child 1, and 11 to 19 go under child 1. With the root this makes
        // 300 objects.
        SceneObject* child = SceneObject::Create("row", i % 10 ? screen->Child(i / 10) : screen.Get());
        for (int k = 0; k < 2; ++k) {
            auto* counter = child->Add<Counter>();
            // Both references point inside the template, to the object itself and to the root's
            // counter.
            counter->target = child;
            counter->others = {first};
        }
    }
    for (auto _ : state) {
        SceneObject* copy = Clone(screen.Get());
        state.PauseTiming();
        // Each copy is removed while the timer is paused, so copies do not pile up and only Clone
        // is timed.
        DestroyNow(copy);
        World::Get().Bury();
        state.ResumeTiming();
    }
}
BENCHMARK(CloneScreenOf300);

}  // namespace
DESCRIBE(Counter, FIELDS(steps, alpha, color, text, target, others, clicked))
