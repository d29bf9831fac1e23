// A frame of the note field: the meshes of hold notes that change lanes are built, and many notes and sparks are drawn. What the
// graphics card does is left out, as in bench/engine/DrawBench.cpp.
#include <benchmark/benchmark.h>

#include <epoxy/gl.h>

#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Resources.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Window.h"
#include "live/core/LaneGeometry.h"
#include "live/core/NoteFieldParts.h"
#include "live/hud/HoldRibbon.h"

using namespace Ovra::Live;

namespace {

LaneGeometry SixLanes() {
    LaneGeometry lanes;
    lanes.maxLane = 6;
    std::array<LaneGeometry::LanePoints, 6> points;
    // The first points lie 96 apart, from -240 to 240, and the second ones 192 apart, from -480 to
    // 480. The lanes are therefore symmetrical about x = 0 and twice as wide at the lower end.
    for (int i = 0; i < 6; ++i) points[i] = {{float(i) * 96 - 240, 380, 1}, {float(i) * 192 - 480, -222}};
    lanes.SetPosInfo(points, 1, false);
    return lanes;
}

void ThirtyWindingHolds(benchmark::State& state) {
    const LaneGeometry lanes = SixLanes();
    HoldRibbon ribbon(lanes);
    const std::vector<HoldCourse::Node> nodes{{0, 0}, {3, -0.3}, {1, -0.6}, {5, -0.9}, {4, -1.2}};
    size_t vertices = 0;
    for (auto _ : state)
        for (int i = 0; i < 30; ++i) {
            // The time runs from 0.2 to 0.229, so no two of the thirty builds in a pass get the
            // same input.
            ribbon.Build({nodes, 0, 0, 44}, 0.2 + i * 0.001, 0.5);
            vertices = ribbon.Vertices().size();
        }
    state.counters["vertices of each"] = double(vertices);
}
BENCHMARK(ThirtyWindingHolds)->Unit(benchmark::kMicrosecond);

void ThreeHundredNotesAndSparks(benchmark::State& state) {
    // Clears what an earlier benchmark in the same program may have left behind.
    FrameLoop::Shutdown();
    TestClock::Use();
    Window::Open({.title = "bench", .offScreen = true});
    // These epoxy names are function pointers. Empty functions take their place, so the engine
    // still prepares and issues each call, but the driver does nothing for it.
    epoxy_glDrawElements = [](GLenum, GLsizei, GLenum, const void*) {};
    epoxy_glClear = [](GLbitfield) {};
    epoxy_glFlush = [] {};
    SceneObject* screen = Clone(Resources::Get<SceneObject>("Trials/Notes/Notes").Get());
    const LaneGeometry lanes = SixLanes();
    auto field = MakeNoteField({.noteLayer = *screen->Find("Notes"),
                                .effectLayer = *screen->Find("Effects"),
                                .sprites = *screen->Find("Sprites"),
                                .lanes = lanes,
                                .visualMode = VisualMode::Rich3D});
    std::vector<NotePiece*> notes;
    for (int i = 0; i < 200; ++i) {
        // The remainders by 5 and by 6 run against each other, so all 30 combinations occur before
        // the pattern repeats.
        EventNoteData note(0, i % 5, 0, float(i % 6), float(i % 6), 1, {}, 0);
        note.leadTime = 2;
        notes.push_back(field->CreateNote(note, true));
    }
    uint32_t materials = 0;
    for (auto _ : state) {
        field->Begin();
        // The notes get times from 0 down to -0.995, half a hundredth apart, all within the lead
        // time of 2.
        for (size_t i = 0; i < notes.size(); ++i) notes[i]->UpdateFromGame(-double(i) / 200);
        for (int i = 0; i < 3; ++i) field->ShowBound({0, -222}, BoundCourse::Straight, {});
        field->RequestDrawAll();
        FrameLoop::Frame();
        Clock::WaitForFrame(60);
        // Overwritten in each pass, so the counter shows the last frame and not a sum.
        materials = Graphics::counts.materials;
    }
    state.counters["materials of the frame"] = materials;
    // The field was made from the screen's layers and the lanes, so it goes before the scene is
    // shut down.
    field.reset();
    FrameLoop::Shutdown();
}
BENCHMARK(ThreeHundredNotesAndSparks)->Unit(benchmark::kMicrosecond);

}  // namespace
