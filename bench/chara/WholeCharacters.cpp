// The cost of creating ten idols of the real content, and of a frame in which all of them move and sway. Nothing is drawn.
#include <benchmark/benchmark.h>

#include <ctime>

#include "assets/AssetBundleManager.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/data/Files.h"
#include "engine/link/HttpServer.h"

using namespace Ovra;

namespace {

// Runs the whole character system without a window and times it in two ways. Stage starts a local
// server for the asset bundles, points the bundle manager at it, steps its start-up routine to the
// end and then makes the character manager. CreatingTen builds a new Stage in each iteration and
// reports the worst frame, while FramesOfTen keeps one Stage and times frames after the idols are
// ready. The frame loop and bundle settings are global, so a Stage shuts the loop down both before
// and after its use.
double ThreadSeconds() {
    timespec now;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

struct Stage {
    Stage() {
        FrameLoop::Shutdown();
        TestClock::Use();
        AssetBundles::AssetBundleManager::SetSourceAssetBundleURL(server.Address());
        AssetBundles::AssetBundleManager::SetAssetsInfoName("catalogue");
        // The routine is stepped by hand, with a frame between the steps, until Step returns
        // false.
        for (Routine start = AssetBundles::AssetBundleManager::InitDefaultSettings(true); start.Step();) Pass();
        manager = SceneObject::Create("Characters")->Add<CharacterManager>();
    }
    ~Stage() { FrameLoop::Shutdown(); }

    static void Pass() {
        FrameLoop::Frame();
        Clock::WaitForFrame(60);
    }
    // Runs until all are ready. Returns the longest frame, in seconds of this thread's processor time.
    double CreateTen() {
        std::vector<Character*> idols;
        for (int i = 0; i < 10; ++i) {
            CharacterDescriptor desc;
            // The content must list at least ten ids.
            desc.id = CharacterManager::GetCharaIDs()[size_t(i)];
            desc.mode = CharacterDescriptor::Mode::Commu;
            desc.dispLoadProgressBar = false;
            idols.push_back(manager->CreateCharacter(desc));
        }
        double longest = 0;
        while (!std::ranges::all_of(idols, &Character::IsReady)) {
            // Only Frame lies between the two readings, so waiting for the next frame does not
            // count.
            const double before = ThreadSeconds();
            FrameLoop::Frame();
            longest = std::max(longest, ThreadSeconds() - before);
            Clock::WaitForFrame(60);
        }
        // Being ready does not mean success, so the result decides which idols are shown.
        for (Character* idol : idols) idol->SetVisible(idol->GetCreationResult() == CharacterResult::ID::Success);
        return longest;
    }

    // Declared before manager, so it is already there when the constructor body asks for its
    // address, and it outlives the Shutdown in the destructor.
    HttpServer server{[](const HttpServer::Request& request, HttpServer::Answer& answer) {
        if (const auto file = Files::Read(Files::Join(Files::BuiltInFolder(), "bundles" + request.path))) answer.Send(200, *file);
    }};
    Ref<CharacterManager> manager;
};

void CreatingTen(benchmark::State& state) {
    double longest = 0;
    for (auto _ : state) longest = std::max(longest, Stage().CreateTen());
    state.counters["longest frame ms"] = longest * 1000;
}
BENCHMARK(CreatingTen)->Unit(benchmark::kMillisecond)->Iterations(2);

void FramesOfTen(benchmark::State& state) {
    Stage stage;
    stage.CreateTen();
    for (auto _ : state) Stage::Pass();
}
BENCHMARK(FramesOfTen)->Unit(benchmark::kMicrosecond);

}  // namespace
