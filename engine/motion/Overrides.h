// A controller with the graph of another one, and with clips that can be replaced.
#pragma once
#include "engine/motion/Controller.h"

class Overrides : public Controller {
    OBJECT(Overrides, Controller)
public:
    struct Pair {
        Asset<Clip> own, with;  // if `with` is null, `own` plays
    };
    static Asset<Overrides> Make(const Controller& over);

    std::span<const Pair> Pairs() const { return pairs_; }  // in the order of the states
    // Plays `with` in place of the controller's clip named `ownClip`; null restores that clip. A playing state goes on at the same
    // second. False when the controller has no clip of that name.
    bool Set(std::string_view ownClip, Asset<Clip> with);

    Clip* ClipOf(int state) const override;

protected:
    Overrides() = default;

private:
    std::vector<Pair> pairs_;
    std::vector<int> pairOfState_;  // for each state the index in pairs_; -1 if it has no clip
};
