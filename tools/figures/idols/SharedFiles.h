// What all figures share besides their models.
#pragma once
#include <string>

namespace tools::figures {

void WriteShadows(const std::string& folder);  // on the floor
void WriteShared(const std::string& folder);   // pictures that many models use

}  // namespace tools::figures
