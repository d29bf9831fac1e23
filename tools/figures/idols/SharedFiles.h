// What figures need besides their models: the table of expressions, shadows on the floor, shared pictures.
#pragma once
#include "tools/figures/idols/Expressions.h"
#include "tools/shared/Picture.h"

namespace tools::figures {

void WriteFaces(const std::vector<Idol>& idols, const std::string& folder);
void WriteShadows(const std::string& folder);
void WriteShared(const std::string& folder);  // pictures that many models use

}  // namespace tools::figures
