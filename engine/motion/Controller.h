// A graph of states, each playing a clip, and the moves between them. Shared by all who play it. ControllerFile.cpp
// tells how it is written.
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
    static constexpr float ShortestState = 1.0f / 60;  // also for states without a clip

    struct State {
        std::string name;
        Asset<Clip> clip;
        NameId id, idInLayer;  // of "name" and of "layer.name"
    };
    struct Move {
        enum class When : uint8_t { End, Trigger, On, Off };  // at the clip's end; a trigger; a switch on or off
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
    int Find(NameId state) const;  // by either id; -1 when there is none
    // One line "state clip" for each state, by the graph's own clips.
    std::string StateList() const;

    // The clips in effect, one for each own clip, in order.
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
