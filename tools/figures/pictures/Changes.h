// A step of the build that makes idols or their pictures uses only some of the idols, bodies, poses, faces, things and shots in the texts. It
// records which (BuildRecord::AddUsed), and runs again only when one of them has changed. One step finds this out for all others.
#pragma once
#include <string>

#include "tools/figures/painting/PictureTexts.h"

namespace tools::figures {

// Writes FOLDER/STEP.changed for each step that has used something which is now different or gone. steps: a text with their names.
void MarkChanged(const PictureTexts& texts, const std::string& steps, const std::string& folder);

// What steps use that share the work on all heads or bodies: who and what there is, and whose skin a top could be taken for.
std::string Roster(const JsonValue& costumes, const std::vector<Idol>& idols);

}  // namespace tools::figures
