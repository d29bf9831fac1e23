// Clothes: cut from the body's own surface and blown up a little, or hung around it.
#pragma once
#include <string>

#include "engine/data/JsonValue.h"
#include "tools/figures/Body.h"
#include "tools/figures/Model.h"

namespace Figures {

Model MakeCostume(const std::string& name);

}  // namespace Figures
