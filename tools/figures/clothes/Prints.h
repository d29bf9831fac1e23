// Patterns of cloth: small pictures that repeat, and multiply the colour of the cloth.
#pragma once
#include <string>
#include <string_view>

#include "tools/shared/Picture.h"

namespace tools::figures {

// The pattern of a material, which its name ends with ("figures/mat_cloth_dots"); null for plain cloth.
const Picture* PrintOf(std::string_view material);
void WritePrints(const std::string& folder);

}  // namespace tools::figures
