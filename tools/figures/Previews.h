// Pictures to look at while writing the texts in content/figures. The build doesn't make them.
#pragma once
#include "tools/shared/Commands.h"

namespace tools::figures {

std::vector<Command> PreviewCommands();

}  // namespace tools::figures
