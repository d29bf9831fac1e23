// Round pictures of all faces, for story logs and other lists.
#pragma once
#include <string>

#include "tools/figures/pictures/CardTexts.h"

namespace tools::figures {

// Writes the picture "DefaultIcons" with "icon_CODE" and "chat_icon_NUMBER" for each idol; staff, with codes from 900 on, also have "icon_NUMBER".
void WriteFaceIcons(const CardTexts& texts, const std::string& folder);

}  // namespace tools::figures
