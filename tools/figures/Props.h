// What idols hold on their pictures: in the right hand, or lying on it.
#pragma once
#include <string_view>

#include "tools/figures/Model.h"

namespace Figures {

// Her body with it, or as it is where the name is empty. Raises an error for an unknown one.
Model Holding(const Model& body, std::string_view prop, const Color& own);

}  // namespace Figures
