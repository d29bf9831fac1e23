// Hands, fingers and nails.
#pragma once
#include "tools/figures/body/Body.h"

namespace tools::figures {

void AddHand(Solid& body, int side, std::vector<int> wrist);  // wrist: the arm's last ring
Solid MakeNails();

}  // namespace tools::figures
