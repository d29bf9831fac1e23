// The cost of mixing. The counter "share" is the share of real time that mixing takes.
#include <benchmark/benchmark.h>

#include <cmath>
#include <fstream>

#include "engine/audio/CueSheetFile.h"
#include "engine/audio/ManualDevice.h"
#include "engine/audio/SoundRegistry.h"
#include "engine/audio/SoundSource.h"
#include "engine/audio/SoundSystem.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Files.h"

namespace {

// Times how long a hand-driven device takes to pull blocks of mixed sound. AddSheet writes a sheet
// holding the same quiet tone twice, plain and compressed, and Hall starts the wanted number of
// sounds from it on one source. Run then times nothing but Pull, and the benchmarks differ in the
// number of sounds, the pitch and the cue. Sound system, clock and registry are shared by the
// process, so Begin sets them up anew for each Hall.
constexpr int Rate = AudioDevice::Rate;
const std::string& folder = Files::TemporaryFolder();

void AddSheet() {
    CueSheetFile::NewWave wave;
    for (int i = 0; i < 2 * Rate; ++i) wave.samples.push_back(0.02f * std::sin(i * 0.03f));
    CueSheetFile::NewWave song = wave;
    song.compressed = true;
    const auto files = CueSheetFile::Write(
        {{.id = 0, .name = "short", .loopEnd = Rate, .tracks = {{.wave = 0}}}, {.id = 1, .name = "long", .loopEnd = Rate, .tracks = {{.wave = 1}}}},
        std::vector{wave, song});
    // The stream is a temporary, so the file is closed at the end of this statement, before the
    // sheet is registered.
    std::ofstream(folder + "/bench.cue", std::ios::binary)
        .write(reinterpret_cast<const char*>(files.sheet.data()), static_cast<std::streamsize>(files.sheet.size()));
    // Every Hall registers the sheet again under the same name, so the old entry goes first.
    SoundRegistry::Remove("bench");
    SoundRegistry::Add("bench", folder + "/bench.cue");
}

struct Hall {
    // Begin runs in the initialiser, because the body needs the fresh sound system and the
    // registered sheet.
    Hall(int sounds, float cents, const char* cue) : device(Begin()) {
        object = SceneObject::Create("bench");
        auto* source = object->Add<SoundSource>();
        source->SetCueSheet("bench");
        source->SetPitch(cents);
        for (int i = 0; i < sounds; ++i) source->Play(cue);
        SoundSystem::Get().HandOver();
        // Four blocks are pulled before timing starts.
        for (int i = 0; i < 4; ++i) device.Pull(Clock::Now());
    }
    ~Hall() { DestroyNow(object); }
    static ManualDevice& Begin() {
        SoundSystem::Reset();
        TestClock::Use();
        AddSheet();
        return SoundSystem::Get().Use<ManualDevice>();
    }
    ManualDevice& device;
    SceneObject* object;
};

void Run(benchmark::State& state, int sounds, float cents, const char* cue) {
    Hall hall(sounds, cents, cue);
    for (auto _ : state) hall.device.Pull(Clock::Now());
    using benchmark::Counter;
    // The value is the seconds of sound pulled. The flags divide it by the measured time and
    // invert the result: 10 seconds of sound mixed in 0.2 seconds give 0.02.
    state.counters["share"] = Counter(static_cast<double>(state.iterations()) * AudioDevice::Block / Rate, Counter::kIsRate | Counter::kInvert);
}

// Arguments: the number of sounds at once, and by how many cents their pitch is changed.
void Mix(benchmark::State& state) { Run(state, static_cast<int>(state.range(0)), static_cast<float>(state.range(1)), "short"); }
BENCHMARK(Mix)->Args({1, 0})->Args({64, 0})->Args({64, 50});

void MixTenSongs(benchmark::State& state) { Run(state, 10, 0, "long"); }
BENCHMARK(MixTenSongs);

}  // namespace
