// Films for a stage's screen. Each is a single picture that holds 32 frames, in four rows of eight. After the last frame, the film repeats.
#pragma once
#include <string>

#include "tools/shared/Picture.h"

namespace tools::stages {

Picture DrawSheet(const std::string& name);  // raises an error if no film has this name

// Writes each film into a bundle of its own, so that songs can show it.
void WriteFilms(const std::string& folder);

}  // namespace tools::stages
