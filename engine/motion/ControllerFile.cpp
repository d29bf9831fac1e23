// Controllers as text:
//
//   {"layer": "Base", "start": "p01", "switches": ["touched"], "triggers": ["Start"],
//    "states": [["p01", "dmy_com_p01"], ["in", "Motions/WalkIn"], ["nothing"]],
//    "moves": [{"from": "in", "to": "p01", "on": "end", "blend": 0}, {"from": "p01", "to": "in", "on": "touched"}]}
//
// A clip is named by its path. A bare name makes an empty clip, which Overrides can replace.
// A move happens at the clip's end, on a trigger, or while a switch is on ("touched") or off ("!touched").
#include "engine/data/AssetKinds.h"
#include "engine/motion/Controller.h"

namespace {

using When = Controller::Move::When;

Asset<Object> ReadController(AssetReader& reader) {
    const JsonValue text = reader.Json();
    if (!text.Exists()) return nullptr;
    Controller::Graph graph;
    graph.layer = text["layer"].Text("Base");

    const auto find = [&](const JsonValue& name) {
        for (size_t i = 0; i < graph.states.size(); ++i)
            if (graph.states[i].name == name.Text()) return int(i);
        reader.Fault("there is no state \"" + std::string(name.Text()) + "\"", name);
        return -1;
    };
    std::vector<Asset<Clip>> standIns;
    for (const JsonValue& state : text["states"]) {
        const std::string_view clipName = state[1].Text();
        Asset<Clip> clip;
        if (clipName.find('/') != clipName.npos) {
            clip = reader.Get<Clip>(clipName, state[1]);
        } else if (!clipName.empty()) {
            for (const Asset<Clip>& other : standIns)
                if (other->Name() == clipName) clip = other;
            if (!clip) standIns.push_back(clip = Clip::Make(std::string(clipName), 0));
        }
        graph.states.push_back({std::string(state[0].Text()), clip, {}, {}});
    }
    if (text["start"]) graph.start = std::max(find(text["start"]), 0);
    for (const JsonValue& name : text["switches"]) graph.switches.push_back(name.Text());
    for (const JsonValue& name : text["triggers"]) graph.triggers.push_back(name.Text());

    const auto knows = [](const std::vector<NameId>& names, NameId name) { return std::ranges::find(names, name) != names.end(); };
    for (const JsonValue& move : text["moves"]) {
        std::string_view on = move["on"].Text("end");
        const bool isOff = on.starts_with('!');
        if (isOff) on.remove_prefix(1);
        When when = When::End;
        if (on != "end") {
            when = knows(graph.triggers, on) ? When::Trigger : isOff ? When::Off : When::On;
            if (when != When::Trigger && !knows(graph.switches, on))
                reader.Fault("there is no trigger or switch \"" + std::string(on) + "\"", move["on"]);
        }
        const int from = find(move["from"]), to = find(move["to"]);
        if (from >= 0 && to >= 0) graph.moves.push_back({from, to, when, on == "end" ? NameId() : NameId(on), float(move["blend"].Number())});
    }
    return Controller::Make(reader.Name(), std::move(graph));
}

const AssetKind controllers({.ending = ".controller", .type = &Controller::Info, .read = ReadController});

}  // namespace
