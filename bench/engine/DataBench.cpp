// The cost of reading and cloning templates, and of reading server replies compared with bare parsing.
#include <benchmark/benchmark.h>
#include <rapidjson/reader.h>

#include "engine/core/Clock.h"
#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"
#include "engine/data/AssetStore.h"
#include "engine/data/Json.h"
#include "engine/data/Template.h"

namespace {

// Compares three ways to read one large JSON reply, then times reading a screen template from text
// and cloning it. The reply is built from Card and Price records and written with the engine's own
// Json::Write; BareParse, IntoRecords and IntoATree all read that same text, so their byte rates
// can be compared directly. Label and Push are components that the screen text names, and the
// DESCRIBE lines at the end list their fields. Both texts are built on first use and kept for the
// rest of the run.
struct Price {
    RECORD(Price)
    std::string item_id;
    int amount = 0;
};
struct Card {
    RECORD(Card)
    std::string card_id, mst_card_id, name, resource_id;
    int level = 0, level_max = 0, rank = 0, vocal = 0, dance = 0, visual = 0, life = 0;
    // Needs 64 bits: the last card has 12999 * 1000003 = 12999038997, which does not fit in an
    // int.
    int64_t exp = 0;
    bool is_new = false, is_locked = false;
    float ratio = 0;
    std::string begin_date;
    std::vector<int> skills;
    std::vector<Price> prices;
};
struct Reply {
    RECORD(Reply)
    std::vector<Card> cards;
};

// Returns the text by reference to a static, so it is made once for all three benchmarks. They
// fetch it before their loops, which keeps the building out of the timing.
const std::string& FiveMegabytes() {
    static const std::string text = [] {
        Reply reply;
        for (int i = 0; i < 13000; ++i) {
            const std::string number = std::to_string(i);
            // The values are matched to Card's fields by position, so a field added or moved there
            // must be added or moved here too. Card 14, for example, gets level 14, rank 4, vocal
            // 98 and ratio 2.
            reply.cards.push_back({"card_" + number,
                                   "10" + number,
                                   "A star on the way to the stage",
                                   "001chr0001_" + number,
                                   i % 90,
                                   90,
                                   i % 5,
                                   i * 7,
                                   i * 11,
                                   i * 13,
                                   30,
                                   i * 1000003ll,
                                   i % 2 == 0,
                                   i % 3 == 0,
                                   i / 7.0f,
                                   "2020-01-01T00:00:00+0900",
                                   {i, i + 1},
                                   {{"item_1", 5}, {"item_2", i}}});
        }
        return Json::Write(reply);
    }();
    return text;
}

void BareParse(benchmark::State& state) {
    const std::string& text = FiveMegabytes();
    for (auto _ : state) {
        rapidjson::Reader reader;
        // This handler accepts every event and stores nothing, so what remains is the cost of
        // parsing alone. It is the lower bound for the two benchmarks below.
        rapidjson::BaseReaderHandler<> nobody;
        // The stream finds its end by the closing null character, so it needs no length.
        rapidjson::StringStream stream(text.c_str());
        benchmark::DoNotOptimize(reader.Parse(stream, nobody).IsError());
    }
    state.SetBytesProcessed(int64_t(state.iterations() * text.size()));
}
BENCHMARK(BareParse)->Unit(benchmark::kMillisecond);

void IntoRecords(benchmark::State& state) {
    const std::string& text = FiveMegabytes();
    // The records are a temporary, so freeing them is part of the measured time.
    for (auto _ : state) benchmark::DoNotOptimize(Json::Read<Reply>(text));
    state.SetBytesProcessed(int64_t(state.iterations() * text.size()));
}
BENCHMARK(IntoRecords)->Unit(benchmark::kMillisecond);

void IntoATree(benchmark::State& state) {
    const std::string& text = FiveMegabytes();
    // Asking for the size gives a small value to hold on to. The tree itself is built and freed in
    // each iteration.
    for (auto _ : state) benchmark::DoNotOptimize(JsonValue::Parse(text).Size());
    state.SetBytesProcessed(int64_t(state.iterations() * text.size()));
}
BENCHMARK(IntoATree)->Unit(benchmark::kMillisecond);

class Label : public SceneBehaviour {
    COMPONENT(Label, SceneBehaviour)
public:
    std::string text;
    int size = 24;
    Color color;
    bool wraps = false;
};
class Push : public SceneBehaviour {
    COMPONENT(Push, SceneBehaviour)
public:
    Ref<Label> label;
    Event<> onClick;
    float fade = 0.1f;
    // Does nothing, but gives the rows' onClick entries a handler to name. Each row passes its own
    // number as the argument.
    void Pressed(int) {}
};

// A screen of a hundred rows. Each row has three objects with four components in all.
const std::string& Screen() {
    static const std::string text = [] {
        std::string rows;
        // Rows are 80 high and go downwards, so row 3 is at -240. The comma goes before every row
        // but the first, since JSON allows none after the last. A hundred rows of three objects
        // and the root make 301 objects.
        for (int i = 0; i < 100; ++i)
            rows += (i ? ",\n" : "") + std::string(R"({"name": "Row)") + std::to_string(i) +
                    R"(", "anchor": "stretch-top", "size": [0, 80], "at": [0, -)" + std::to_string(i * 80) +
                    R"(], "Push": {"label": "Title", "fade": 0.2, "onClick": [["", "Pressed", )" + std::to_string(i) + R"(]]},
                    "children": [{"name": "Title", "anchor": "left", "at": [20, 0], "size": [300, 40], "Label": {"text": "A row among many", "size": 28, "color": "#203040"}},
                                 {"name": "Count", "anchor": "right", "at": [-20, 0], "size": [80, 40], "Label": {"text": "12", "wraps": true}, "Push": {}}]})";
        return R"({"anchor": "stretch", "children": [)" + rows + "]}";
    }();
    return text;
}

void Clean() {
    FrameLoop::Shutdown();
    TestClock::Use();
    FrameTime::Reset();
    // Installs a store packed from nothing as the built-in one, so the templates here do not
    // depend on the game's content.
    AssetStore::SetBuiltIn(AssetStore::FromBytes(AssetStore::Pack({}, {})));
}

void ReadScreenOf300(benchmark::State& state) {
    Clean();
    for (auto _ : state) benchmark::DoNotOptimize(Template::FromText(Screen()));
}
BENCHMARK(ReadScreenOf300)->Unit(benchmark::kMicrosecond);

void CloneScreenOf300(benchmark::State& state) {
    Clean();
    Asset<SceneObject> screen = Template::FromText(Screen());
    for (auto _ : state) {
        SceneObject* copy = Clone(screen.Get());
        // Destroying the copy and running a frame after it are left out of the timing, so that
        // only Clone counts.
        state.PauseTiming();
        DestroyNow(copy);
        FrameLoop::Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(CloneScreenOf300)->Unit(benchmark::kMicrosecond);

}  // namespace
// The keys in Screen's text, such as label, wraps and fade, and the handler name Pressed are the
// names listed here. Renaming one means changing the text as well.
DESCRIBE(Label, FIELDS(text, size, color, wraps))
DESCRIBE(Push, FIELDS(label, onClick, fade), HANDLERS(Pressed))
DESCRIBE(Price, FIELDS(item_id, amount))
DESCRIBE(Card, FIELDS(card_id, mst_card_id, name, resource_id, level, level_max, rank, vocal, dance, visual, life, exp, is_new,
                      is_locked, ratio, begin_date, skills, prices))
DESCRIBE(Reply, FIELDS(cards))
