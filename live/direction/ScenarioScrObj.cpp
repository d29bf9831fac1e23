/*
 * Turns a stored direction from JSON into a ScenarioScrObj. The textures are read first, because
 * each event refers to its texture by its index in texs. An event that can't be read is reported
 * and left out, and reading goes on with the next one.
 */
#include "live/direction/ScenarioScrObj.h"

#include <algorithm>

#include "engine/data/AssetKinds.h"
#include "live/direction/ScenarioText.h"

DESCRIBE(Ovra::Live::ScenarioScrObj)

namespace Ovra::Live {

// A later event of the same type replaces the earlier one. ReadScenario calls this before it
// sorts, so the order in the text decides, not the time.
void ScenarioScrObj::Mark(const ScenarioEvent& ev) {
    switch (ev->type) {
        case EventScenarioData::APPEAL_START: ap_st = ev; break;
        case EventScenarioData::APPEAL_POSE: ap_pose = ev; break;
        case EventScenarioData::APPEAL_END: ap_end = ev; break;
        case EventScenarioData::FINE_START: fine_ev = ev; break;
        default: break;
    }
}

namespace {

Asset<Object> ReadScenario(AssetReader& reader) {
    auto stored = MakeAsset<ScenarioScrObj>();
    stored->SetName(reader.Name());
    const JsonValue text = reader.Json();
    for (const JsonValue& texture : text["texs"]) {
        const auto target = ScenarioText::FindTarget(texture[0].Text());
        if (target) stored->texs.push_back({*target, std::string(texture[1].Text())});
        else reader.Fault("is no target of the stage", texture);
    }
    // Lives outside the loop because ReadEvent carries the dancer over: after an entry with idol
    // 2, entries without idol also get 2.
    int idol = 0;
    for (const JsonValue& entry : text["scenario"]) try {
            const auto event =
                std::make_shared<EventScenarioData>(ScenarioText::ReadEvent(entry, EventScenarioData::EVENT_TRACK, idol, stored->texs));
            event->absTime = entry["absTime"].Number();
            event->tick = entry["tick"].Int();
            if (event->type == EventScenarioData::NONE) reader.Fault("is no type of event", entry["type"]);
            stored->scenario.push_back(event);
            stored->Mark(event);
        } catch (const std::exception& fault) {
            reader.Fault(fault.what(), entry);
        }
    // Stable, so that events of the same time keep their order in the text.
    std::ranges::stable_sort(stored->scenario, [](auto& a, auto& b) { return a->absTime < b->absTime; });
    return stored;
}
const AssetKind scenarios({.ending = ".scenario", .type = &ScenarioScrObj::Info, .read = ReadScenario, .onAnyThread = true});

}  // namespace

}  // namespace Ovra::Live
