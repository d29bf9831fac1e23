// Large things on which idols sit or lean in their pictures, or which stand before them.
#pragma once
#include <string_view>

#include "tools/figures/form/Model.h"
#include "tools/figures/poses/Poser.h"

namespace tools::figures {

// Puts it where she sits or stands in this pose. own: her colour. Raises an error for an unknown name.
void SetOn(Model& body, std::string_view name, const PoseValues& pose, const Color& own);

}  // namespace tools::figures
