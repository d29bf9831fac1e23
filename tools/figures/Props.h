// What idols hold in their pictures: in the right hand, or lying on it.
#pragma once
#include <string_view>

#include "tools/figures/Model.h"

namespace Figures {

// Her body with the prop; without one if the name is empty or "none". own: her colour. Raises an error for an unknown prop.
Model Holding(const Model& body, std::string_view prop, const Color& own);

}  // namespace Figures
