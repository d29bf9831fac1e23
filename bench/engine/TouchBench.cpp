// The cost of the input phase on a list screen.
#include <benchmark/benchmark.h>

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/TouchArea.h"
#include "engine/toolkit/Touches.h"

// 500 elements, nested up to nine levels deep, under a moving mouse and as many fingers as the argument says.
static void Judge(benchmark::State& state) {
    SceneObject* root = SceneObject::Create("root");
    root->Add<Canvas>();
    const auto place = [](SceneObject* parent, Rect rect) {
        SceneObject* object = SceneObject::Create("element", parent);
        Rectangle& at = object->place.MakeRect();
        at.SetAnchors({0, 0}, {0, 0});
        // With anchors and pivot at the corner, the position is the rectangle's lowest corner and
        // needs no half size added.
        at.SetPivot({0, 0});
        at.SetSizeDelta({rect.width, rect.height});
        at.SetAnchoredPosition(rect.Min());
        object->Add<TouchArea>();
        return object;
    };
    SceneObject* parent = root;
    // Seven areas of full size lie inside each other. The rows form the eighth level and their
    // small areas the ninth.
    for (int i = 0; i < 7; ++i) parent = place(parent, {0, 0, 1280, 720});
    for (int i = 0; i < 250; ++i) {
        // Rows are 9 high at a distance of 10, which leaves gaps of 1 where a pointer meets no
        // row.
        SceneObject* row = place(parent, {0, 10.0f * i, 1280, 9});
        row->Add<Button>();
        place(row, {0, 0, 100, 9});
    }
    Touches::Update();
    for (int64_t finger = 0; finger < state.range(0); ++finger) TouchSource::Press(finger, {100.0f * finger, 300});
    int step = 0;
    for (auto _ : state) {
        // Runs from 0 to 699, so mouse and fingers stay within the height of 720 as they cross the
        // rows.
        step = (step + 1) % 700;
        TouchSource::Hover(Vector2(600, step));
        for (int64_t finger = 0; finger < state.range(0); ++finger) TouchSource::Move(finger, {100.0f * finger, float(step)});
        Touches::Update();
        Pointer::Update();
    }
    // The fingers are still down and this state is global, so it is cleared before the next run.
    Touches::Reset();
    Pointer::Reset();
    DestroyNow(root);
}
BENCHMARK(Judge)->Arg(0)->Arg(1)->Arg(10)->Unit(benchmark::kMicrosecond);
