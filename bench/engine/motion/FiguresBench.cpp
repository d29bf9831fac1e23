// Animates ten figures of 57 nodes, and copies as many poses for comparison. Animating should take at most four times as long.
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Pose.h"
#include "engine/motion/StateController.h"
#include "engine/motion/Stepped.h"

namespace {

// Measures animation against the plainest job of the same size, which is reading and writing back
// the pose of every bone. Troupe builds the skeletons, two clips for each figure, a controller to
// play them and a Pose over the same bones. Compare then times both jobs in every iteration and
// reports their average times and ratio as counters, so the benchmark's own time, which includes
// the preparations, is not the result to look at. Time moves only through the test clock.
constexpr int Figures = 10, Nodes = 57, Keys = 90;

struct Troupe {
    std::vector<std::vector<SceneObject*>> bones;
    std::vector<StateController*> players;
    std::vector<Pose> poses;

    // Each figure has chains of bones, as a skeleton has, and clips of its own.
    Troupe() {
        TestClock::Use();
        for (int f = 0; f < Figures; ++f) {
            SceneObject* root = SceneObject::Create("Figure");
            std::vector<SceneObject*> figure;
            std::vector<std::string> paths;
            Asset<Clip> clips[2];
            for (auto& clip : clips) clip = Clip::Make("Dance", 3, true);
            for (int n = 0; n < Nodes; ++n) {
                // Every eighth bone hangs from bone 0 and the others from the bone before them.
                // Bone 9 thus gets the path Bone0/Bone8/Bone9.
                const int parent = n % 8 ? n - 1 : 0;
                const std::string name = "Bone" + std::to_string(n);
                figure.push_back(SceneObject::Create(name, n ? figure[parent] : root));
                paths.push_back(n ? paths[parent] + "/" + name : name);
                for (auto& clip : clips) {
                    Clip::Track position{.node = paths[n], .drive = Clip::Drive::Position};
                    Clip::Track rotation{.node = paths[n], .drive = Clip::Drive::Rotation};
                    for (int k = 0; k < Keys; ++k) {
                        // Spreads the keys evenly from 0 to exactly 3 seconds, the length of the
                        // clip; dividing by Keys - 1 puts the last key at the end.
                        const float time = 3.0f * float(k) / (Keys - 1);
                        const Quaternion q = Maths::Euler(20 * std::sin(time + float(n)), 30 * std::cos(time * 2), 0);
                        // A position key is four numbers, the time and x, y, z. A rotation key
                        // below has five, since a quaternion has four parts.
                        position.keys.insert(position.keys.end(), {time, 0, 0.1f + 0.01f * std::sin(time), 0});
                        rotation.keys.insert(rotation.keys.end(), {time, q.x, q.y, q.z, q.w});
                    }
                    clip->AddTrack(position);
                    clip->AddTrack(rotation);
                }
            }
            auto* player = root->Add<StateController>();
            player->SetController(Controller::Make("Dances", {.states = {{"A", clips[0]}, {"B", clips[1]}}}));
            players.push_back(player);
            // Must come before the move below, which empties figure.
            poses.emplace_back(figure);
            bones.push_back(std::move(figure));
        }
        // Runs one frame before anything is timed.
        FrameLoop::Frame();
    }
    ~Troupe() { FrameLoop::Shutdown(); }

    // Reads the world pose of every bone, as drawing does. The writes that follow must then mark these poses as outdated.
    void Look() {
        for (auto& figure : bones)
            for (SceneObject* bone : figure) benchmark::DoNotOptimize(bone->place.ToWorld());
    }
};

// Copies and animates in turn, so that disturbances by other programs affect both.
void Compare(benchmark::State& state, bool isBlending) {
    Troupe troupe;
    using Timer = std::chrono::steady_clock;
    Timer::duration copying{}, playing{};
    for (auto _ : state) {
        // Asks the first player for all of them, since they are started together and step
        // together. A new blend begins only when the last one has ended, so that blending goes on
        // throughout.
        if (isBlending && !troupe.players[0]->IsBlending())
            for (StateController* player : troupe.players) player->Blend(player->Current().Is("A") ? "B" : "A", 1);
        troupe.Look();
        const auto begin = Timer::now();
        for (Pose& pose : troupe.poses) {
            pose.Capture();
            pose.Apply();
        }
        const auto copied = Timer::now();
        // Copying has just written to the bones, so they are read again. Both jobs then start from
        // the same state.
        troupe.Look();
        // Time moves on by one frame outside both timed stretches, so StepAll finds a new moment
        // to play.
        TestClock::Advance(TestClock::Frame);
        FrameTime::Sample(false);
        const auto restart = Timer::now();
        Stepped<StateController>::StepAll();
        playing += Timer::now() - restart;
        copying += copied - begin;
    }
    const auto micros = [&](auto time) { return std::chrono::duration<double, std::micro>(time).count() / double(state.iterations()); };
    state.counters["copy_us"] = micros(copying);
    state.counters["play_us"] = micros(playing);
    // Playing at 30 and copying at 10 microseconds gives 3, for example.
    state.counters["ratio"] = micros(playing) / micros(copying);
}
void TenFigures(benchmark::State& state) { Compare(state, false); }
void TenFiguresBlending(benchmark::State& state) { Compare(state, true); }
BENCHMARK(TenFigures);
BENCHMARK(TenFiguresBlending);

}  // namespace
