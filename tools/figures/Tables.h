// Small things beside the models: expressions by numbers, shadows on the floor, shared pictures.
#pragma once
#include "tools/figures/Idol.h"
#include "tools/figures/Picture.h"

namespace Figures {

void WriteFaces(const std::vector<Idol>& idols, const std::string& folder);
void WriteShadows(const std::string& folder);
Picture PaintPlaid();  // lighter and darker, for any colour of cloth
Picture PaintLace();   // one scallop: its upper edge is sewn on
void WriteShared(const std::string& folder);  // pictures that many models use

}  // namespace Figures
