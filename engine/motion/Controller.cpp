/*
 * Builds controllers and answers questions about their graph. Make fills in the ids that Find
 * later compares, then freezes the graph behind a shared pointer, so that Overrides can use the
 * same one.
 */
#include "engine/motion/Controller.h"

#include <algorithm>

Asset<Controller> Controller::Make(std::string name, Graph graph) {
    // Callers leave the ids empty. State "in" of layer "Base" gets the ids of "in" and "Base.in".
    for (State& state : graph.states) {
        state.id = state.name;
        state.idInLayer = graph.layer + "." + state.name;
    }
    Asset<Controller> controller(new Controller);
    controller->SetName(std::move(name));
    controller->graph_ = std::make_shared<const Graph>(std::move(graph));
    return controller;
}

int Controller::Find(NameId state) const {
    // Keeps an empty id from matching a state whose own id is 0.
    if (state == 0) return -1;
    for (size_t i = 0; i < graph_->states.size(); ++i)
        if (graph_->states[i].id == state || graph_->states[i].idInLayer == state) return int(i);
    return -1;
}

std::string Controller::StateList() const {
    std::string list;
    for (const State& state : graph_->states)
        if (state.clip) list += state.name + " " + state.clip->Name() + "\n";
    return list;
}

// The index isn't checked, so a -1 from Find must not get here.
Clip* Controller::ClipOf(int state) const { return graph_->states[state].clip.Get(); }

std::vector<Clip*> Controller::Clips() const {
    std::vector<Clip*> clips;
    // Goes through the virtual ClipOf, so that replaced clips are listed.
    for (size_t i = 0; i < graph_->states.size(); ++i)
        if (Clip* clip = ClipOf(int(i)); clip && std::ranges::find(clips, clip) == clips.end()) clips.push_back(clip);
    return clips;
}

DESCRIBE(Controller)
