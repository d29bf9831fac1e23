// Tied hair: tails, braids, buns and ringlets. For a new kind, add a function and its line in TailKinds, at the end of Tails.cpp.
#pragma once
#include "tools/figures/hair/Locks.h"

namespace tools::figures {

struct TailKind {
    std::string_view name;     // in idols.json
    int ties = 0;              // 2: one on each side; 0: it isn't tied, or holds only some hair
    float around = 0, up = 0;  // where it is tied: see Way()
    // Adds what hangs from a tie. bones: the name of its chain
    void (*add)(HairMaker& hair, Vector3 tie, const std::string& bones) = nullptr;
};
extern const std::vector<TailKind> TailKinds;

std::vector<Vector3> TiesOf(const HairShape& shape);  // as directions from the middle of the head
void AddTails(HairMaker& hair);
// Hair that is wound around a path, which it begins to follow at the share `from`.
void AddRinglet(HairMaker& hair, const std::vector<Vector3>& path, float from, float radius, const std::vector<int>& chain, float swingFrom);
// The path of what hangs over a shoulder to the front.
std::vector<Vector3> OverShoulder(const HairShape& shape, Vector3 tie, float length);

}  // namespace tools::figures
