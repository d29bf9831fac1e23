// A step of the build that makes idols or their pictures uses only some of the idols, bodies, poses, faces, things and shots in the texts. It
// records which (BuildRecord::AddUsed), and runs again only when one of them has changed. One step finds this out for all others.
#pragma once
#include <string>

#include "tools/figures/painting/PictureTexts.h"

namespace tools::figures {

// Writes FOLDER/STEP.changed for each step that has used an entry which is now different or gone. steps: a text with the names of all steps
void MarkChanged(const PictureTexts& texts, const std::string& steps, const std::string& folder);

// An entry for steps that share the work on all heads or on all bodies: the names of idols and bodies, which decide what each step makes, and
// the colours that are compared to find tops which look like bare skin.
std::string Roster(const JsonValue& costumes, const std::vector<Idol>& idols);

// An entry for steps that make pictures of every idol, or share the idols: their codes.
std::string CodesOf(const std::vector<Idol>& idols);

}  // namespace tools::figures
