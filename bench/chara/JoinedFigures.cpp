// A frame of ten figures, each a head joined to a body: a motion turns their bones, and the world positions of all bones are read, as
// drawing does. With argument 1, faces also follow a target; with 2, helper bones follow the other bones, too.
#include <benchmark/benchmark.h>

#include <cmath>

#include "chara/model/CalcBone.h"
#include "chara/model/IK/TurnFace.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Maths.h"
#include "tests/chara/model/Figures.h"

using namespace Ovra;

namespace {

struct Dancer {
    explicit Dancer(int number) : figure("Idol" + std::to_string(number)), face(figure.Join().joint->body) {
        for (const auto& bone : CharacterSkeleton::GetAnimatedBones())
            if (bone.has_angle) bones.push_back(figure.joint->body->Find(bone.bone));
        figure.joint->body->Walk(Search::All, [&](SceneObject& node) { return all.push_back(&node), false; });
        face.Create();
        face.SetWeights({.atama = {0.5f, 0.5f}, .kubi = {0.3f, 0.3f}, .mune2 = {0.1f, 0.1f}, .mune1 = {0.1f, 0.1f}});
        face.SetActive(true);
    }
    void Move(float time) {
        for (size_t i = 0; i < bones.size(); ++i) {
            const float half = 0.1f * std::sin(time + float(i));
            bones[i]->place.SetLocalRotation({0, 0, half, std::sqrt(1 - half * half)});
        }
    }

    Figures::Figure figure;
    CharaInternal::IK::TurnFace face;
    std::vector<SceneObject*> bones, all;
};

void TenFigures(benchmark::State& state) {
    const bool turnsFaces = state.range(0) > 0, hasHelpers = state.range(0) > 1;
    SceneObject* target = SceneObject::Create("target");
    target->place.SetPosition({0, 1.5f, 2});
    std::vector<std::unique_ptr<Dancer>> dancers;
    for (int i = 0; i < 10; ++i) dancers.push_back(std::make_unique<Dancer>(i));
    if (turnsFaces)
        for (auto& dancer : dancers) dancer->face.SetLookTarget(target);
    float time = 0;
    for (auto _ : state) {
        time += 1.0f / 60;
        for (auto& dancer : dancers) {
            dancer->Move(time);
            dancer->face.Execute(1.0f / 60);
            if (hasHelpers) dancer->figure.joint->calcBone->ExplictUpdate();
            for (const SceneObject* node : dancer->all) benchmark::DoNotOptimize(node->place.ToWorld());
        }
    }
    dancers.clear();
    FrameLoop::Shutdown();
}
BENCHMARK(TenFigures)->ArgName("0 motion, 1 and faces, 2 and helper bones")->DenseRange(0, 2)->Unit(benchmark::kMicrosecond);

}  // namespace
