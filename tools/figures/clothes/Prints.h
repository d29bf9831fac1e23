// Patterns of cloth: small pictures that repeat, and multiply the colour of the cloth.
#pragma once
#include <string>
#include <string_view>

#include "tools/shared/Picture.h"

namespace tools::figures {

const Picture& PrintOf(std::string_view name);  // such as "dots"
void WritePrints(const std::string& folder);

}  // namespace tools::figures
