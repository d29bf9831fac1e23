// A list screen of 500 elements, and the measuring and revealing of texts.
#include <benchmark/benchmark.h>

#include "engine/core/FrameLoop.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Window.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/ClipBox.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"

namespace {

// Builds a list screen from the toolkit's own elements and times how the canvases prepare it when
// nothing changes, when one text changes, when the list moves and when a text is revealed.
// Screen500 makes the scene and keeps pointers to the list and the texts, through which the
// benchmarks make their changes between calls of Canvases::Prepare. WholeFrame runs the complete
// frame loop on the same screen for comparison. Measure2000Widths needs no screen and asks
// TextLayout directly.
SceneObject* MakeBox(SceneObject* parent, Rect at) {
    SceneObject* object = SceneObject::Create("box", parent);
    Rectangle& rect = object->place.MakeRect();
    rect.SetAnchors({0, 0}, {0, 0});
    rect.SetSizeDelta({at.width, at.height});
    // The position given is that of the box's middle: x 40 with width 1200 gives 640.
    rect.SetAnchoredPosition({at.x + at.width / 2, at.y + at.height / 2});
    return object;
}

// A list of 100 rows. Each row has a panel, two coloured areas and two texts.
struct Screen500 {
    std::vector<Text*> texts;
    SceneObject* list;

    Screen500() {
        if (!Window::IsOpen()) Window::Open({.title = "bench", .offScreen = true});
        // Removes what an earlier benchmark left in the scene, since the window is kept but every
        // screen is built anew.
        FrameLoop::Shutdown();
        SceneObject* canvas = SceneObject::Create("canvas")->Add<Canvas>()->Host();
        SceneObject* box = MakeBox(canvas, {40, 20, 1200, 680});
        box->Add<ClipBox>();
        list = MakeBox(box, {0, 0, 1200, 680});
        for (int i = 0; i < 100; ++i) {
            // The rows stand in five columns of twenty. Row 7 is at x 480 and y 34, and 20 lines
            // of 34 fill the height of 680 exactly.
            SceneObject* row = MakeBox(list, {float(i % 5) * 240, float(i / 5) * 34, 236, 32});
            const auto area = [&](Rect at, Color color) {
                auto* image = MakeBox(row, at)->Add<Image>();
                image->isPlainArea = true;
                image->color = color;
            };
            area({0, 0, 236, 32}, {1, 1, 1});
            area({2, 2, 28, 28}, {1, 0.5f, 0.7f});
            area({200, 2, 34, 28}, {0.5f, 0.7f, 1});
            for (float x : {34.0f, 140.0f}) {
                auto* text = MakeBox(row, {x, 2, 100, 28})->Add<Text>();
                text->text = "アイドル " + std::to_string(i);
                text->size = 18;
                text->color = {0.1f, 0.1f, 0.2f};
                texts.push_back(text);
            }
        }
        // Brings the screen to rest before timing, so that the first layout does not count.
        for (int i = 0; i < 3; ++i) Canvases::Prepare();
    }
};

// The toolkit's work in a frame before anything is sent to the graphics card.
void StillList(benchmark::State& state) {
    Screen500 screen;
    for (auto _ : state) Canvases::Prepare();
}
BENCHMARK(StillList)->Unit(benchmark::kMicrosecond);

void ListWithOneTextChanging(benchmark::State& state) {
    Screen500 screen;
    int count = 0;
    for (auto _ : state) {
        // Each row has two texts, so this is the second text of row 38. The number differs from
        // the one before, so the text really changes in each iteration.
        screen.texts[77]->text = std::to_string(count++ % 100000) + " pt";
        Canvases::Prepare();
    }
}
BENCHMARK(ListWithOneTextChanging)->Unit(benchmark::kMicrosecond);

void ScrolledList(benchmark::State& state) {
    Screen500 screen;
    float y = 0;
    for (auto _ : state) {
        // (600, 340) is the middle of the list, where MakeBox put it. y adds a quarter of a unit
        // each time and starts again once it has passed 300.
        screen.list->place.Rect()->SetAnchoredPosition({600, 340 + (y += 0.25f)});
        if (y > 300) y = 0;
        Canvases::Prepare();
    }
}
BENCHMARK(ScrolledList)->Unit(benchmark::kMicrosecond);

// A whole frame. Drawing takes most of the time, since a software driver does it.
void WholeFrame(benchmark::State& state) {
    Screen500 screen;
    int count = 0;
    for (auto _ : state) {
        // Argument 0 leaves the screen still and argument 1 changes one text in each frame.
        if (state.range(0)) screen.texts[77]->text = std::to_string(count++ % 100000) + " pt";
        FrameLoop::Frame();
    }
}
BENCHMARK(WholeFrame)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

void Measure2000Widths(benchmark::State& state) {
    std::vector<std::string> texts;
    for (int i = 0; i < 2000; ++i) texts.push_back("プロデューサーさん、Lesson " + std::to_string(i));
    const TextFormat format;
    for (auto _ : state) {
        float sum = 0;
        for (const std::string& text : texts) sum += TextLayout::WidthOf(text, format);
        // Uses the sum, so that the compiler cannot drop the measuring.
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(Measure2000Widths)->Unit(benchmark::kMicrosecond);

// The text is set again in every frame, and shows one more character every sixth frame.
void Reveal200Characters(benchmark::State& state) {
    Screen500 screen;
    std::string line;
    // Every character has its own pair of colour tags, so the markup is far longer than the 200
    // characters shown.
    for (int i = 0; i < 200; ++i) line += "<color=#203040>あ</color>";
    Text* text = screen.texts[0];
    text->Host()->place.Rect()->SetSize({800, 200});
    int frame = 0;
    for (auto _ : state) {
        text->text = line;
        // Counts 0 for the first five frames, 1 from frame 6 and 2 from frame 12, and returns to 0
        // at frame 1200.
        text->shownCharacters = ++frame / 6 % 200;
        Canvases::Prepare();
    }
}
BENCHMARK(Reveal200Characters)->Unit(benchmark::kMicrosecond);

}  // namespace
