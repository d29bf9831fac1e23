// What a step of the build reads and writes, so that ninja runs it again when it must: see step() in cmake/steps.cmake.
#pragma once
#include <string>

namespace tools::BuildRecord {

// From Begin() on, the step counts as unfinished, until Finish() writes its records. name: their path without endings
void Begin(const std::string& name);
void Finish();

// Any thread may call these functions.
void AddRead(const std::string& path);  // a file, or a folder if files that appear there or vanish count, too
void AddWritten(const std::string& file);
void AddUsed(const std::string& entry);  // of a text whose other entries don't matter: see tools/figures/pictures/Changes.h

}  // namespace tools::BuildRecord
