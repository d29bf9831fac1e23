// Crowns for the rarest gowns: metal and stones on a thin hoop, with a shape for each gown.
#pragma once
#include "tools/figures/hair/Locks.h"

namespace tools::figures {

void AddCrown(HairMaker& hair, std::string_view gown, const Color& stones);

}  // namespace tools::figures
