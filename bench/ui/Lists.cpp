// A list of 10,000 rows of unequal heights while it scrolls after a fling.
#include <benchmark/benchmark.h>

#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/data/AssetStore.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Canvas.h"
#include "ui/lists/VyxoScroll.h"

using namespace Vyxo::CustomGUI;

namespace {

int comers = 0;  // rows that have come into view

void Frame() {
    FrameLoop::Frame();
    Clock::WaitForFrame(60);
}

VyxoScroll& List(bool hasTexts) {
    FrameLoop::Shutdown();
    TestClock::Use();
    AssetStore::SetBuiltIn(nullptr);
    SceneObject* screen = SceneObject::Create("screen");
    screen->Add<Canvas>();
    SceneObject* object = Clone(Resources::Get<SceneObject>("UI/Common/List").Get(), screen);
    const auto list = object->Get<VyxoScroll>();
    SceneObject* row = hasTexts ? Clone(Resources::Get<SceneObject>("UI/Kit/Row").Get(), object) : SceneObject::Create("row", object);
    Rectangle& place = row->place.MakeRect();
    place.SetAnchors({0, 1}, {1, 1});
    place.SetSizeDelta({0, 60});
    row->SetActive(false);
    list->ScrollElementObject = row;
    auto rows = std::make_shared<VyxoPlacementItemManager>();
    for (int i = 0; i < 10000; ++i) rows->AddItem(60 + float(i * 7 % 50), 8);
    list->RefreshElementCallback.Add([](int, int, SceneObject*) { ++comers; });
    list->SetScrollItemVal(10000, rows);
    for (int i = 0; i < 3; ++i) Frame();
    return *list;
}

void Fling(VyxoScroll& list) {
    if (list.GetScrollPosition() == list.MaxScrollPosition()) list.SetScrollPosition(0);
    list.Scroll()->SetVelocity({0, 3000});
}

// The list's own work in a frame: it scrolls, and fills the rows that come into view.
void FlungList(benchmark::State& state) {
    VyxoScroll& list = List(false);
    comers = 0;
    for (auto _ : state) {
        Fling(list);
        list.OnStep();
        list.Scroll()->OnLateStep();
    }
    state.counters["new rows"] = benchmark::Counter(comers, benchmark::Counter::kAvgIterations);
}
BENCHMARK(FlungList)->Unit(benchmark::kMicrosecond);

// Like FlungList, but with the rest of a frame's work, and with rows that show something.
void FramesOfAFlungList(benchmark::State& state) {
    VyxoScroll& list = List(true);
    comers = 0;
    for (auto _ : state) {
        Fling(list);
        Frame();
        Canvases::Prepare();
    }
    state.counters["new rows"] = benchmark::Counter(comers, benchmark::Counter::kAvgIterations);
}
BENCHMARK(FramesOfAFlungList)->Unit(benchmark::kMicrosecond);

}  // namespace
