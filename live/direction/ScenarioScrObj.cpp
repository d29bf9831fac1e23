#include "live/direction/ScenarioScrObj.h"

#include <algorithm>

#include "engine/core/Sorting.h"
#include "engine/data/AssetKinds.h"

DESCRIBE(Ovra::Live::ScenarioScrObj)

namespace Ovra::Live {

namespace {

Asset<Object> ReadScenario(AssetReader& reader) {
    auto stored = MakeAsset<ScenarioScrObj>();
    stored->SetName(reader.Name());
    for (const JsonValue& entry : reader.Json()["scenario"]) {
        EventScenarioData event;
        event.type = EventScenarioData::getTypeIndex(entry["type"].Text());
        if (event.type == EventScenarioData::NONE) {
            reader.Fault("is no type of event", entry["type"]);
            continue;
        }
        event.track = int(entry["track"].Int(event.track));
        event.tick = entry["tick"].Int();
        event.absTime = entry["absTime"].Number();
        event.param = int(entry["param"].Int());
        event.duration = entry["duration"].Int();
        event.str = entry["str"].Text();
        if (const JsonValue mute = entry["mute"]) {
            event.mute.emplace();
            for (size_t i = 0; i < event.mute->size(); ++i) (*event.mute)[i] = mute[i].Flag();
        }
        stored->scenario.push_back(std::move(event));
    }
    SortStably(stored->scenario, [](auto& a, auto& b) { return a.absTime < b.absTime; });
    return stored;
}
const AssetKind scenarios({.ending = ".scenario", .type = &ScenarioScrObj::Info, .read = ReadScenario, .onAnyThread = true});

}  // namespace

}  // namespace Ovra::Live
