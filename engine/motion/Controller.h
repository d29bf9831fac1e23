// A graph: states with clips, and the moves (transitions) between them. All StateControllers that play it share this object.
// ControllerFile.cpp shows its file format.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/Clip.h"

class StateController;

class Controller : public Object {
    OBJECT(Controller, void)
public:
    static constexpr float ShortestState = 1.0f / 60;  // the least length of a state in seconds, even without a clip

    struct State {
        std::string name;
        Asset<Clip> clip;
        NameId id, idInLayer;  // the ids of the texts "NAME" and "LAYER.NAME"
    };
    struct Move {
        enum class When : uint8_t { End, Trigger, On, Off };  // at the clip's end, on a trigger, or while a switch is on or off
        int from, to;
        When when;
        NameId name;  // of the trigger or switch
        float blend;  // seconds
    };
    struct Graph {
        std::string layer;
        int start = 0;
        std::vector<State> states;
        std::vector<Move> moves;
        std::vector<NameId> switches, triggers;
    };
    static Asset<Controller> Make(std::string name, Graph graph);

    const Graph& States() const { return *graph_; }
    int Find(NameId state) const;  // the index of the state that has this `id` or `idInLayer`; -1 if there is none
    // Lists the states that have a clip, each in a line "state clip". Overrides are ignored.
    std::string StateList() const;

    // ClipOf: a state's clip; null if it has none. Clips: all clips, each once, in the order of the states. Overrides are applied.
    virtual Clip* ClipOf(int state) const;
    std::vector<Clip*> Clips() const;

protected:
    Controller() = default;

    std::shared_ptr<const Graph> graph_;
    std::vector<StateController*> players_;

private:
    friend class StateController;
    friend class Overrides;
};
