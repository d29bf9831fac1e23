// What idols wear on the hair or before the eyes: clips, flowers, bands, hats and glasses. For a new kind, add a function and its line in
// HeadwearKinds, at the end of Headwear.cpp.
#pragma once
#include "tools/figures/form/Ornaments.h"
#include "tools/figures/hair/Locks.h"

namespace tools::figures {

struct HeadwearKind {
    std::string_view name;  // in idols.json
    void (*add)(HairMaker& hair, const Color& color, float out) = nullptr;  // out: 1 puts it on her right, -1 on her left
    bool isOnTop = false;   // festive headwear replaces it
    bool pressesHair = false;
};
extern const std::vector<HeadwearKind> HeadwearKinds;

void AddHeadwear(HairMaker& hair);
Hanging OnHair(const HairShape& shape, float length);  // ends of a bow that lie on the hair

}  // namespace tools::figures
