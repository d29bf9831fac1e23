// One frame of ten dancing figures with swaying hair and skirts: 320 bones in all, each with two colliders.
#include <benchmark/benchmark.h>

#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"
#include "tests/chara/model/SwayFigure.h"

static void Swaying(benchmark::State& state) {
    FrameLoop::Shutdown();
    TestClock::Use();
    std::vector<std::unique_ptr<SwayFigure>> figures;
    for (int i = 0; i < 10; ++i) figures.push_back(std::make_unique<SwayFigure>("figure" + std::to_string(i)));
    float beat = 0;
    for (auto _ : state) {
        FrameTime::Sample(false);
        // The sine repeats after about 63 passes, since 2π / 0.1 is about 62.8.
        beat += 0.1f;
        for (const auto& figure : figures) {
            // Roots shift by up to 0.3 to either side while the heads tilt, so the bones' anchors
            // move in each pass.
            figure->root->place.SetLocalPosition({0.3f * std::sin(beat), 0, 0});
            figure->head->place.SetLocalEuler({15 * std::sin(beat), 0, 0});
        }
        // A second loop, so that all figures have moved before the first manager runs.
        for (const auto& figure : figures)
            for (auto* manager : figure->managers) manager->OnLateStep();
    }
    // Counted after the timed loop; ten figures with 32 bones each give the 320.
    size_t bones = 0;
    for (const auto& figure : figures) bones += figure->bones.size();
    state.counters["bones"] = double(bones);
    FrameLoop::Shutdown();
}
BENCHMARK(Swaying)->Unit(benchmark::kMicrosecond);
