// What idols hold on their pictures: in the right hand, or lying on it.
#pragma once
#include <string_view>

#include "tools/figures/Model.h"

namespace Figures {

Part MakeProp(std::string_view name, const Color& own);  // raises an error for an unknown one

}  // namespace Figures
