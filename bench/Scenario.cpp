// The cost of reading a long story, and of turning it into cuts and commands.
#include <benchmark/benchmark.h>

#include "engine/core/SceneObject.h"
#include "engine/data/Json.h"
#include "frame/data/TextManager.h"
#include "session/CommuSettings.h"
#include "story/engine/LumethScenarioLoader.h"

using namespace Ovra;

// Each of the 290 cuts has six CutRecord rows (one create_cut, one actor_text, four actor_wait)
// and one Scenario row that plays it: 1740 and 290 rows in all.
static std::string Long() {
    ScenarioData data;
    for (int i = 0; i < 290; ++i) {
        const std::string cut = std::to_string(i);
        const auto add = [&](const char* command, const char* fifth, const char* sixth) {
            // The reference is valid only until the next emplace_back, which may move the rows, so
            // each row is filled at once.
            Sequences& row = data.datas.CutRecord.emplace_back();
            row.command = command;
            row.arg1 = cut, row.arg2 = "0", row.arg3 = "60", row.arg4 = "001mir", row.arg5 = fifth, row.arg6 = sixth;
        };
        add("create_cut", "60", "n");
        add("actor_text", "001mir", "key");
        for (int k = 0; k < 4; ++k) add("actor_wait", "", "");
        Sequences& row = data.datas.Scenario.emplace_back();
        row.seq_id = i + 1;
        row.command = "play_cut";
        // The same text as arg1 of the cut's own rows, which ties them together.
        row.arg1 = cut;
    }
    return Json::Write(data);
}

static void LoadScenario(benchmark::State& state) {
    SceneObject* host = SceneObject::Create("story");
    host->Add<TextManager>();
    host->Add<CommuCommandSequence>();
    auto* loader = host->Add<LumethScenarioLoader>();
    CommuSettings::SetStory(std::make_shared<LumethADVScenario>(), CommuType::debug);
    CommuSettings::isVoice = false;
    // Written before the loop, so that the time contains the reading of the text but not its
    // making.
    const std::string text = Long();
    for (auto _ : state) {
        // Parsed anew in each pass, so ComposeScriptData starts from fresh data.
        loader->loaded = std::make_shared<ScenarioData>(Json::Read<ScenarioData>(text));
        loader->ComposeScriptData();
    }
}
BENCHMARK(LoadScenario)->Unit(benchmark::kMillisecond);
