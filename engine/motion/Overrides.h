// A controller with other clips in the places of its own.
#pragma once
#include "engine/motion/Controller.h"

class Overrides : public Controller {
    OBJECT(Overrides, Controller)
public:
    struct Pair {
        Asset<Clip> own, with;  // none: plays as it is
    };
    static Asset<Overrides> Make(const Controller& over);

    std::span<const Pair> Pairs() const { return pairs_; }  // in the order of the controller's file
    // Whoever plays it goes on in the same state at the same second. The own clip, or none, resets the pair;
    // false when the controller has no clip of that name.
    bool Set(std::string_view ownClip, Asset<Clip> with);

    Clip* ClipOf(int state) const override;

protected:
    Overrides() = default;

private:
    std::vector<Pair> pairs_;
    std::vector<int> pairOfState_;  // -1 for states without clip
};
