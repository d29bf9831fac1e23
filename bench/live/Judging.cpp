// Plays lives of 10 and 120 seconds without a picture: six lanes, ten fingers. The counter "frame" is the time of one frame.
#include <benchmark/benchmark.h>

#include "tests/live/core/LiveRig.h"

using namespace Ovra::Live;

namespace {

// Two notes every eighth of a second, some of them holds.
std::vector<EventNoteData> DenseNotes(double seconds) {
    std::vector<EventNoteData> notes;
    for (int i = 0; i / 8.0 < seconds; ++i)
        for (const int lane : {i * 5 % 6, (i * 5 + 3) % 6}) {
            const int type = i % 4 == 0 ? EventNoteData::HOLD : i % 4 == 2 ? EventNoteData::FLICK_UP : EventNoteData::SMALL;
            notes.push_back(MakeNote(25, 2 + i / 8.0, lane, type, type == EventNoteData::HOLD ? 0.5 : 0));
        }
    return notes;
}

// Ten moving fingers on six lanes. In nearly every frame one is put down, and one lifted.
void MoveFingers(const LiveRig& rig, std::span<RhythmGameInput::Finger> fingers, int frame) {
    for (int i = 0; i < int(fingers.size()); ++i) {
        const int age = (frame + i) % 12;
        fingers[i] = {i,
                      age == 0    ? TouchPhase::Began
                      : age == 11 ? TouchPhase::Ended
                                  : TouchPhase::Moved,
                      rig.At(i % 6) + Vector2(0, float(age * 6))};
    }
}

void Play(benchmark::State& state) {
    const double length = double(state.range(0));
    int frames = 0;
    for (auto _ : state) {
        state.PauseTiming();
        LiveRig rig(6);
        rig.sounds.listens = false;
        rig.param->rhythmGameData.timingLine = true;
        rig.param->rhythmGameData.speedMul = 0.5f;  // twice as many notes are in view
        rig.Start(MakeChart(DenseNotes(length)));
        rig.playLog->SetMode(PlayLog::Mode::Through);
        std::array<RhythmGameInput::Finger, 10> fingers;
        state.ResumeTiming();
        for (int frame = 0; frame < int(length * 60); ++frame, ++frames) {
            MoveFingers(rig, fingers, frame);
            rig.Frame(frame / 60.0, fingers);
        }
        benchmark::DoNotOptimize(rig.score.score());
    }
    state.counters["frame"] = benchmark::Counter(frames, benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
BENCHMARK(Play)->Arg(10)->Arg(120)->Unit(benchmark::kMillisecond);

}  // namespace
