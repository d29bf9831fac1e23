// The hair of the back and the sides: combed to its ties, or loose. Its cuts are listed at the end of BackHair.cpp.
#pragma once
#include "tools/figures/hair/Locks.h"

namespace tools::figures {

struct BackChains {  // three chains sway the back: one in the middle, and one on each side
    std::vector<int> left, middle, right;
};

struct HairCut {
    std::string_view name;    // in idols.json
    bool isEven = false;      // all ends are at about one height
    bool isStraight = false;  // and cut off straight; side locks only reach the cheeks
    bool isWild = false;
    float slant = 0;          // 1: it is short at the nape, and long beside the face
    float wound = 0;          // the share of its length that is wound up
    void (*addOver)(HairMaker& hair, const BackChains& chains) = nullptr;  // adds what lies on the other locks
};
extern const std::vector<HairCut> HairCuts;

void AddBack(HairMaker& hair);

}  // namespace tools::figures
